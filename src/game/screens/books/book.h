#pragma once

#include <string>

#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {

class BookPageLoader;
class BookPageTurner;

/// The album or the Hedge Book: knows which page lies on the right. The left one is the same throughout.
class Book : public Vantor::ManagedBehaviour {
  public:
    /// One beyond the last page once that has been turned.
    int Index = 0;
    /// The page that still shows while the book jumps to another; -1 for none.
    int SkippedFromIndex = -1;
    /// A turn to a chosen page, and a single turn by a button.
    Engine::TaskHandle AutoFlipCoroutine, FlippingCoroutine;
    Engine::CallbackList<void()> OnBookOpened;

    /// Opens it, with the pages that there are now.
    virtual void Run();
    /// Both at once, without a turn.
    void LoadNextPage();
    void LoadPreviousPage();
    bool CanLoadNextPage() const { return Index < TotalPageCount() - 1; }
    bool CanLoadPreviousPage() const { return Index > 0; }
    int TotalPageCount() const;
    int TryGetIndexFromProperty() const;
    void SaveIndexToProperty() const;
    /// A tip belongs either to the room or to the book: call this on the way out, too.
    void DismissTip();
    void ShowTutorialNotification() const;

    void EngineDisabled() override { AutoFlipCoroutine = FlippingCoroutine = {}; }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_PageLoader", &Book::_PageLoader)
            .Field("_pageTurner", &Book::_pageTurner)
            .Field("_saveIndexToProperty", &Book::_saveIndexToProperty)
            .Field("_unreadProperty", &Book::_unreadProperty)
            .Field("OnBookOpened", &Book::OnBookOpened)
            .Operation("Run", &Book::Run)
            .Operation("DismissTip", &Book::DismissTip);
    }

  private:
    void GoTo(int index);
    void ShowPage();

    Engine::Ref<BookPageLoader> _PageLoader;
    Engine::Ref<BookPageTurner> _pageTurner;
    /// Names of properties, both optional: a whole number, and a truth value that opening clears.
    std::string _saveIndexToProperty, _unreadProperty;
};

}  // namespace Tovrik::Wrenfold
