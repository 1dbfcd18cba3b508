/*
 * Shows a page being turned, as a fold whose corner follows a point, and moves the book's index
 * when the turn is complete. The drag methods fill the images and begin a turn; TweenToInstant
 * lays everything out for one point, whether that comes from the hand, a scripted turn or the
 * closing tween; ReleasePage decides whether the page goes over or falls back. Both outcomes pass
 * through LayFlat, which refills the open pages from the index and clears the turn's state.
 * ResetObjects has to come before any turn, as it sets up the fold.
 */
#include "game/screens/books/book_page_turner.h"

#include <algorithm>
#include <cmath>

#include "engine/core/application.h"
#include "engine/input/input.h"
#include "framework/core/log.h"
#include "game/screens/books/book.h"
#include "game/screens/books/book_page_loader.h"
#include "game/world/rooms/canvas_panel.h"

namespace Tovrik::Wrenfold {

using Engine::Vector2;

void BookPageTurner::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    ResetObjects();
}

void BookPageTurner::EngineDisabled() {
    currentCoroutine.Stop();
    // The pages are tidied when it comes back: now they may be on their way out of the world.
    _wasInterrupted |= _isFlipping;
    _pageDragging = _isFlipping = _isInHand = false;
}

void BookPageTurner::BreakOff() {
    // Flip is then not reached, so the index stays as it is and LayFlat shows its pages again.
    currentCoroutine.Stop();
    if (_isFlipping) LayFlat();
}

void BookPageTurner::EngineEnabled() {
    if (std::exchange(_wasInterrupted, false)) LayFlat();
}

int BookPageTurner::TotalPageCount() const { return _bookPageLoader->TotalPageCount(); }

float BookPageTurner::CanvasScale() {
    if (const auto panel = canvas ? nullptr : FindObject<CanvasPanel>())
        canvas = Engine::Canvas::Of(*panel->GameObject());
    if (canvas) return canvas->ScaleFactor();
    Vantor::Log::Error("Diary", "Having probling finding canvas to get scalefactor");
    return 1;
}

void BookPageTurner::ResetObjects() {
    // The pages overlap by half a pixel, so that no seam shows at the spine.
    const Vector2 page = {(BookPanel->Rect().Width - 1 / CanvasScale()) / 2, Height()};
    // LayFlat below takes the place of the spine from this fold, so it is made first. A panel 1000
    // wide at scale 2 gives pages of (1000 - 0.5) / 2 = 499.75.
    _fold = PageFold({}, page);
    ClippingPlane->RectTransform()->SizeDelta({2 * page.X, page.Y + 2 * page.X});
    for (const ImageRef& image : {Shadow, ShadowLTR, CastShadow, NextPageClip})
        if (image) image->RectTransform()->SizeDelta({page.X, page.Y + 0.6f * page.X});
    LayFlat();
}

void BookPageTurner::LayFlat() {
    for (const ImageRef& image : {Left, Right, Shadow, ShadowLTR, CastShadow})
        if (image) image->GameObject()->Active(false);
    Place(LeftNext, BookPanel, EndBottomLeft());
    Place(RightNext, BookPanel, _fold.SpineBottom());
    UpdatePages();
    _book->SkippedFromIndex = -1;
    _pageDragging = _isFlipping = _isInHand = false;
}

void BookPageTurner::UpdatePages() {
    ShowLeftPageOf(_book->Index);
    FillWithPage(RightNext, _book->Index);
}

void BookPageTurner::ShowLeftPageOf(int index) {
    // Index 0 has nothing to its left, while the blank index after the last page does: with 5
    // pages, 1 to 5 get a left page.
    if (index > 0 && index <= TotalPageCount()) FillWithLeftPage(LeftNext);
    else DestroyChildrenPopulaters(LeftNext->GameObject());
}

void BookPageTurner::FillWithPage(const ImageRef& holder, int index) {
    DestroyChildrenPopulaters(holder->GameObject());
    if (index >= 0 && index < TotalPageCount()) _bookPageLoader->LoadPage(index, holder->Transform(), false);
}

void BookPageTurner::FillWithLeftPage(const ImageRef& holder) {
    DestroyChildrenPopulaters(holder->GameObject());
    _bookPageLoader->LoadLeftPage(holder->Transform());
}

void BookPageTurner::DestroyChildrenPopulaters(Engine::Ref<Engine::SceneObject> holder) {
    // Goes over a copy, as destroying may change the list of children. Shadows are spared because
    // TweenToInstant hangs them below the page images, and later turns use them again.
    for (Engine::Transform* child : std::vector(holder->Transform()->Children()))
        if (child->Name().find("Shadow") == std::string::npos) Engine::Destroy(child->GameObject());
}

void BookPageTurner::OnMouseDragRightPage() {
    if (!interactable || IsFlipping() || !_book->CanLoadNextPage()) return;
    // The corner sets out from where it lies, and does not jump to the hand.
    DragRightPageToPoint(EndBottomRight());
    _isInHand = _pageDragging;
}

void BookPageTurner::OnMouseDragLeftPage() {
    if (!interactable || IsFlipping()) return;
    DragLeftPageToPoint(EndBottomLeft());
    // At index 0 no turn has begun, and so nothing is in the hand.
    _isInHand = _pageDragging;
}

void BookPageTurner::OnMouseRelease() {
    // A scripted turn is not in the hand, so letting go of the mouse does not end it.
    if (interactable && _isInHand) ReleasePage();
}

Vector2 BookPageTurner::transformPoint(Vector2 screenPoint) const {
    const Engine::Vector3 local = BookPanel->PointToLocal({screenPoint.X, screenPoint.Y, 0});
    return {local.X, local.Y};
}

void BookPageTurner::EngineFrame() {
    if (!_isInHand || !interactable) return;
    const Vector2 hand = transformPoint(Engine::RunState<Engine::Input>().Pointer());
    // At 1/60 s the corner covers a sixth of its distance to the hand. From 0.1 s on the clamp
    // makes it the whole distance, so it never overshoots.
    const float share = std::clamp(Engine::Application::Current().Clock.DeltaTime() * 10, 0.f, 1.f);
    TweenToInstant(_followPoint + (hand - _followPoint) * share);
}

void BookPageTurner::DragRightPageToPoint(Vector2 point) {
    if (_book->Index >= TotalPageCount()) return;
    BeginTurn(DiaryFlipMode::Forwards);
    const int skippedFrom = std::exchange(_book->SkippedFromIndex, -1);
    // Left holds the page that is being turned away from. In a jump from 2 to 7 the index is 6
    // here: this shows page 2, and RightNext beneath it page 7.
    FillWithPage(Left, skippedFrom == -1 ? _book->Index : skippedFrom);
    FillWithLeftPage(Right);
    FillWithPage(RightNext, _book->Index + 1);
    UpdateBookRTLToPoint(point);
}

void BookPageTurner::DragLeftPageToPoint(Vector2 point) {
    if (_book->Index <= 0) return;
    BeginTurn(DiaryFlipMode::Backwards);
    FillWithLeftPage(Right);
    FillWithPage(Left, _book->Index - 1);
    // This is the side that the turn uncovers; from index 1 it is emptied, as index 0 has no left
    // page. RightNext is not refilled and goes on showing the page that gets covered.
    ShowLeftPageOf(_book->Index - 1);
    UpdateBookLTRToPoint(point);
}

void BookPageTurner::BeginTurn(DiaryFlipMode direction) {
    mode = direction;
    _pageDragging = _isFlipping = true;
    const float side = IsForwards() ? 0 : 1;
    NextPageClip->RectTransform()->Pivot({side, 0.12f});
    ClippingPlane->RectTransform()->Pivot({1 - side, 0.35f});
    Left->RectTransform()->Pivot({side, 0});
    Left->GameObject()->Active(true);
    Right->GameObject()->Active(true);
    (IsForwards() ? LeftNext : RightNext)->Transform()->SiblingIndex(0);
    (IsForwards() ? Shadow : ShadowLTR)->GameObject()->Active(enableShadowEffect);
    if (!CastShadow) return;
    CastShadow->GameObject()->Active(enableShadowEffect);
    CastShadow->Transform()->LocalScale({IsForwards() ? 1.f : -1.f, 1, 1});
}

void BookPageTurner::UpdateBookRTLToPoint(Vector2 point) {
    mode = DiaryFlipMode::Forwards;
    TweenToInstant(point);
}

void BookPageTurner::UpdateBookLTRToPoint(Vector2 point) {
    mode = DiaryFlipMode::Backwards;
    TweenToInstant(point);
}

void BookPageTurner::TweenToInstant(Vector2 point) {
    // Kept apart from the corner that the fold allows: EngineFrame and TweenTo go on from this
    // point, while ReleasePage measures from the corner.
    _followPoint = point;
    _cornerOfPage = _fold.CalculateCornerPosition(point);
    const auto [foot, tilt] = _fold.Calc_T0_T1_Angle(_cornerOfPage, HomeCorner());
    const ImageRef &lying = IsForwards() ? Left : Right, &lifted = IsForwards() ? Right : Left;
    const ImageRef& below = IsForwards() ? RightNext : LeftNext;
    const Vector2 restingPlace = IsForwards() ? _fold.SpineBottom() : EndBottomLeft();

    // From back to front.
    Place(NextPageClip, BookPanel, foot, tilt);
    // A parent is placed before its children, because moving it afterwards would carry them along.
    // The page keeps its resting place although the clip around it is tilted.
    Place(below, NextPageClip->Transform(), restingPlace);
    if (CastShadow) Place(CastShadow, below->Transform(), foot, tilt);
    Place(ClippingPlane, BookPanel, foot, tilt);
    Place(lying, ClippingPlane->Transform(), restingPlace);
    // Folded over a tilted line, the page itself turns by twice the tilt: 30 degrees of fold give
    // 60 of page.
    Place(lifted, ClippingPlane->Transform(), _cornerOfPage, 2 * tilt);
    Place(IsForwards() ? Shadow : ShadowLTR, lifted->Transform(), foot, tilt);
}

/// In front of all else below that parent.
void BookPageTurner::Place(const ImageRef& image, const Engine::Ref<Engine::Transform>& parent, Vector2 point,
                           float degrees) {
    const auto transform = image->Transform();
    if (transform->Parent() != parent) transform->Parent(parent, false);
    transform->SiblingIndex(parent->ChildCount());
    // Set in world terms, so the tilt of the parent does not add to that of the image.
    transform->Position(BookPanel->PointToWorld({point.X, point.Y, 0}));
    transform->Rotation(BookPanel->Rotation() * Engine::Quaternion::FromEuler({0, 0, degrees}));
}

void BookPageTurner::ReleasePage() {
    constexpr float FallSeconds = 0.15f;
    // A second release during the fall does nothing.
    if (!std::exchange(_pageDragging, false)) return;
    _isInHand = false;
    const Vector2 farCorner = IsForwards() ? EndBottomLeft() : EndBottomRight();
    // The nearer corner wins, and on a tie the page turns over.
    const bool turnsOver = (_cornerOfPage - farCorner).Length() <= (_cornerOfPage - HomeCorner()).Length();
    currentCoroutine = StartTask(TweenTo(turnsOver ? farCorner : HomeCorner(), FallSeconds, turnsOver));
}

Engine::Task BookPageTurner::TweenTo(Vector2 target, float duration, bool turnsOver) {
    constexpr float StepSeconds = 0.025f;
    // 0.15 / 0.025 gives 6 steps, rounded because the float quotient may fall just short of it.
    const int steps = static_cast<int>(std::lround(duration / StepSeconds));
    const Vector2 step = (target - _followPoint) * (1.f / static_cast<float>(steps));
    // Five of the six steps are drawn; the last is left to LayFlat, which puts the pages where it
    // would end.
    for (int i = 0; i < steps - 1; ++i) {
        TweenToInstant(_followPoint + step);
        co_await Engine::Seconds(StepSeconds);
    }
    if (turnsOver) Flip();
    else LayFlat();
}

void BookPageTurner::Flip() {
    // Before LayFlat, which fills the pages by the index. OnFlip comes last, when the turn's state
    // has been cleared.
    _book->Index += IsForwards() ? 1 : -1;
    LayFlat();
    OnFlip();
}

}  // namespace Tovrik::Wrenfold
