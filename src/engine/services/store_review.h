#pragma once

#include "engine/core/task.h"

namespace Engine {

/// Asks the player to rate the game in the store that it came from: `co_await RunState<StoreReview>().Prompt()`.
class StoreReview {
  public:
    /// A store's own dialogue. Each step is awaited, and may fail.
    class Storefront {
      public:
        virtual ~Storefront() = default;
        virtual std::shared_ptr<Operation> RequestReviewFlow() = 0;
        virtual std::shared_ptr<Operation> LaunchReviewFlow() = 0;
    };

    /// None on a desktop: then a review is not available.
    std::shared_ptr<Storefront> Store;

    bool IsAvailable() const { return Store != nullptr; }
    /// Ends when the player has answered, and at once when the store cannot ask.
    Task Prompt() {
        const std::shared_ptr<Storefront> store = Store;
        if (!store || co_await store->RequestReviewFlow() != TaskResult::Done) co_return;
        co_await store->LaunchReviewFlow();
        co_await NextFrame();
    }
};

}  // namespace Engine
