#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/application.h"

namespace Engine {

class TweenStep;

/// Moves all tweens and sequences that play by themselves, in game time.
class TweenPlayer : public FrameModule {
  public:
    TweenPlayer();
    ~TweenPlayer() override;

    void Add(std::shared_ptr<TweenStep> step);
    void Kill(std::string_view id);
    void Motion() override;

  private:
    struct Entry {
        std::shared_ptr<TweenStep> Step;
        /// Made since the last step: the time before it does not count.
        bool IsNew;
    };

    std::vector<Entry> _playing;
    bool _isAdvancing = false;
};

}  // namespace Engine
