#pragma once

#include "engine/ui/controls/button.h"
#include "framework/core/managed_behaviour.h"
#include "game/screens/books/book_page_turner.h"

namespace Tovrik::Wrenfold {

/// Turns the pages of a book for its buttons, as a hand would. While one turns, the others do nothing.
class BookAutoFlip : public Vantor::ManagedBehaviour {
  public:
    float PageFlipTime = 1, TimeBetweenPages = 1;
    int AnimationFramesCount = 40;
    /// Any index beyond the last page stands for the last.
    int PageToFlipTo = 0;

    /// The last page can be turned too, and leaves a blank one.
    void FlipForward();
    void FlipBackward();
    void FlipForwardInstantly();
    void FlipBackwardInstantly();
    /// In one turn, however far it is.
    void FlipToPage();
    void SetButtonStatesCorrespondingAvailablePages();

    template <class Type>
    static void Describe(Type& type) {
        using Self = BookAutoFlip;
        ManagedBehaviour::Describe(type);
        type.Field("PageFlipTime", &Self::PageFlipTime)
            .Field("TimeBetweenPages", &Self::TimeBetweenPages)
            .Field("AnimationFramesCount", &Self::AnimationFramesCount)
            .Field("PageToFlipTo", &Self::PageToFlipTo)
            .Field("_book", &Self::_book)
            .Field("_bookPageTurner", &Self::_bookPageTurner)
            .Field("_previousButton", &Self::_previousButton)
            .Field("_nextButtons", &Self::_nextButtons)
            .Operation("FlipForward", &Self::FlipForward)
            .Operation("FlipBackward", &Self::FlipBackward)
            .Operation("FlipForwardInstantly", &Self::FlipForwardInstantly)
            .Operation("FlipBackwardInstantly", &Self::FlipBackwardInstantly)
            .Operation("FlipToPage", &Self::FlipToPage)
            .Operation("SetButtonStatesCorrespondingAvailablePages", &Self::SetButtonStatesCorrespondingAvailablePages);
    }

  protected:
    void OnAwake() override;

  private:
    bool IsBusy() const;
    void AfterInstantFlip();
    Engine::Task Turn(DiaryFlipMode direction);
    Engine::Task FlipToSpecificPage(int target);

    Engine::Ref<Book> _book;
    Engine::Ref<BookPageTurner> _bookPageTurner;
    Engine::Ref<Engine::Button> _previousButton, _nextButtons;
    DiaryFlipMode _mode = DiaryFlipMode::Forwards;
};

}  // namespace Tovrik::Wrenfold
