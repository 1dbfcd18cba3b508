/*
 * Turns pages without a hand on them: leads the page turner's corner along a computed path and
 * lets go, after which the turner drops the page and moves the book's index. The running turns are
 * kept in the book itself, so several of these components on one book see each other's turns. The
 * instant flips skip the path and change the page at once.
 */
#include "game/screens/books/book_auto_flip.h"

#include <algorithm>
#include <cmath>

#include "game/screens/books/book.h"

namespace Tovrik::Wrenfold {

void BookAutoFlip::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (!_book) _book = GameObject()->GetComponentInChildren<Book>();
    if (!_bookPageTurner) _bookPageTurner = GameObject()->GetComponentInChildren<BookPageTurner>();
}

bool BookAutoFlip::IsBusy() const {
    return _bookPageTurner->IsFlipping() || _book->FlippingCoroutine.Running() || _book->AutoFlipCoroutine.Running();
}

void BookAutoFlip::FlipForward() {
    // Up to and including the last page, whereas the next button is locked there: with 5 pages
    // this still turns at index 4, to the blank index 5.
    if (!IsBusy() && _book->Index < _book->TotalPageCount())
        _book->FlippingCoroutine = StartTask(Turn(DiaryFlipMode::Forwards));
}

void BookAutoFlip::FlipBackward() {
    if (!IsBusy() && _book->Index > 0) _book->FlippingCoroutine = StartTask(Turn(DiaryFlipMode::Backwards));
}

void BookAutoFlip::FlipForwardInstantly() {
    if (_bookPageTurner->IsFlipping() || !_book->CanLoadNextPage()) return;
    _book->LoadNextPage();
    AfterInstantFlip();
}

void BookAutoFlip::FlipBackwardInstantly() {
    if (_bookPageTurner->IsFlipping() || !_book->CanLoadPreviousPage()) return;
    _book->LoadPreviousPage();
    AfterInstantFlip();
}

void BookAutoFlip::AfterInstantFlip() {
    _bookPageTurner->OnFlip();
    SetButtonStatesCorrespondingAvailablePages();
}

void BookAutoFlip::SetButtonStatesCorrespondingAvailablePages() {
    if (_previousButton) _previousButton->Interactable(_book->CanLoadPreviousPage());
    if (_nextButtons) _nextButtons->Interactable(_book->CanLoadNextPage());
}

void BookAutoFlip::FlipToPage() {
    // An empty book gives -1 here and is left alone below.
    const int target = std::min(PageToFlipTo, _book->TotalPageCount() - 1);
    if (IsBusy() || target < 0 || target == _book->Index) return;
    _book->SkippedFromIndex = _book->Index;
    _mode = target < _book->Index ? DiaryFlipMode::Backwards : DiaryFlipMode::Forwards;
    // One short of the target, so that a single turn ends on it. From 2 to 7 the index becomes 6,
    // page 2 is still the one seen lifting, and the finished turn adds 1.
    _book->Index = _mode == DiaryFlipMode::Forwards ? target - 1 : target + 1;
    _book->AutoFlipCoroutine = StartTask(FlipToSpecificPage(target));
}

Engine::Task BookAutoFlip::FlipToSpecificPage(int target) {
    // A turn that falls back leaves the index as it was, and is then tried again.
    while (_mode == DiaryFlipMode::Forwards ? _book->Index < target : _book->Index > target) {
        StartTask(Turn(_mode));
        co_await Engine::Seconds(TimeBetweenPages);
        while (_bookPageTurner->IsFlipping()) co_await Engine::NextFrame();
    }
}

/// The corner goes in an arch from near the one bottom corner to near the other.
Engine::Task BookAutoFlip::Turn(DiaryFlipMode direction) {
    const bool isForwards = direction == DiaryFlipMode::Forwards;
    const Engine::Vector2 left = _bookPageTurner->EndBottomLeft(), right = _bookPageTurner->EndBottomRight();
    const float spine = (right.X + left.X) / 2, reach = (right.X - left.X) / 2 * 0.9f, depth = std::abs(right.Y) * 0.9f;
    // At least three, or the corner would be let go before it has passed the spine.
    const int frames = std::max(AnimationFramesCount, 3);
    const auto cornerAt = [=](int frame) {
        // Forwards this runs from 1 at the right through 0 at the spine towards -1: of 40 frames,
        // frame 20 gives 0 and the last, 39, gives -0.95.
        const float side =
            (1 - 2.f * static_cast<float>(frame) / static_cast<float>(frames)) * (isForwards ? 1.f : -1.f);
        return Engine::Vector2{spine + side * reach, -depth * side * side};
    };

    if (isForwards) _bookPageTurner->DragRightPageToPoint(cornerAt(0));
    else _bookPageTurner->DragLeftPageToPoint(cornerAt(0));
    // A turn that is broken off ends the loop early; ReleasePage then finds nothing being dragged
    // and does nothing.
    for (int frame = 0; frame < frames && _bookPageTurner->IsFlipping(); ++frame) {
        _bookPageTurner->TweenToInstant(cornerAt(frame));
        co_await Engine::Seconds(PageFlipTime / static_cast<float>(frames));
    }
    _bookPageTurner->ReleasePage();
}

}  // namespace Tovrik::Wrenfold
