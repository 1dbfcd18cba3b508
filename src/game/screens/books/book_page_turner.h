#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"
#include "game/screens/books/page_fold.h"

namespace Tovrik::Wrenfold {

class Book;
class BookPageLoader;

/// Forwards turns the right page to the left.
enum class DiaryFlipMode { Forwards, Backwards };

/// Turns the pages of a book as paper: a bottom corner follows the hand, and when that lets go the sheet falls back or
/// over. Two masks stand on the fold; one shows the sheet, the other the page below. Points are in the space of
/// `BookPanel`.
class BookPageTurner : public Vantor::ManagedBehaviour {
  public:
    using ImageRef = Engine::Ref<Engine::Image>;

    /// Both pages.
    Engine::Ref<Engine::RectTransform> BookPanel;
    /// The pages that lie still, and the two faces of the sheet that turns; `Left` is the one with text.
    ImageRef LeftNext, RightNext, Left, Right;
    ImageRef ClippingPlane, NextPageClip;
    /// On the lifted face of a turn forwards, and backwards; and, if there is one, on the page below.
    ImageRef Shadow, ShadowLTR, CastShadow;
    bool interactable = true, enableShadowEffect = true;
    Engine::CallbackList<void()> OnFlip;

    /// From the first pull until the sheet lies still.
    bool IsFlipping() const { return _isFlipping; }
    int TotalPageCount() const;
    Engine::Vector2 EndBottomLeft() const { return _fold.EdgeBottomLeft(); }
    Engine::Vector2 EndBottomRight() const { return _fold.EdgeBottomRight(); }
    float Height() const { return BookPanel->Rect().Height; }

    /// The hand takes a corner, unless a sheet is on its way already.
    void OnMouseDragRightPage();
    void OnMouseDragLeftPage();
    void OnMouseRelease();

    /// Begin a turn, where there is a page to turn.
    void DragRightPageToPoint(Engine::Vector2 point);
    void DragLeftPageToPoint(Engine::Vector2 point);
    void UpdateBookRTLToPoint(Engine::Vector2 point);
    void UpdateBookLTRToPoint(Engine::Vector2 point);
    /// Whichever way the sheet is going.
    void TweenToInstant(Engine::Vector2 point);
    /// The sheet falls to the side that its corner is nearer to.
    void ReleasePage();
    /// Nothing is turned any more, and the pages lie flat.
    void BreakOff();

    /// Measures the book, and lays its pages flat.
    void ResetObjects();
    void UpdatePages();
    /// Before the first page there is none.
    void ShowLeftPageOf(int index);
    /// All children but shadows.
    static void DestroyChildrenPopulaters(Engine::Ref<Engine::SceneObject> holder);

    void EngineFrame() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = BookPageTurner;
        ManagedBehaviour::Describe(type);
        type.Field("_book", &Self::_book)
            .Field("_bookPageLoader", &Self::_bookPageLoader)
            .Field("canvas", &Self::canvas)
            .Field("BookPanel", &Self::BookPanel)
            .Field("LeftNext", &Self::LeftNext)
            .Field("RightNext", &Self::RightNext)
            .Field("Left", &Self::Left)
            .Field("Right", &Self::Right)
            .Field("ClippingPlane", &Self::ClippingPlane)
            .Field("NextPageClip", &Self::NextPageClip)
            .Field("Shadow", &Self::Shadow)
            .Field("ShadowLTR", &Self::ShadowLTR)
            .Field("CastShadow", &Self::CastShadow)
            .Field("interactable", &Self::interactable)
            .Field("enableShadowEffect", &Self::enableShadowEffect)
            .Field("OnFlip", &Self::OnFlip)
            .Operation("OnMouseDragRightPage", &Self::OnMouseDragRightPage)
            .Operation("OnMouseDragLeftPage", &Self::OnMouseDragLeftPage)
            .Operation("OnMouseRelease", &Self::OnMouseRelease)
            .Operation("UpdatePages", &Self::UpdatePages);
    }

    void EngineEnabled() override;

  protected:
    void OnGameLoaded() override;

  private:
    bool IsForwards() const { return mode == DiaryFlipMode::Forwards; }
    /// Where the corner of this turn lay.
    Engine::Vector2 HomeCorner() const { return IsForwards() ? EndBottomRight() : EndBottomLeft(); }
    float CanvasScale();
    Engine::Vector2 transformPoint(Engine::Vector2 screenPoint) const;
    void Place(const ImageRef& image, const Engine::Ref<Engine::Transform>& parent, Engine::Vector2 point,
               float degrees = 0);
    void FillWithPage(const ImageRef& holder, int index);
    void FillWithLeftPage(const ImageRef& holder);

    void BeginTurn(DiaryFlipMode direction);
    Engine::Task TweenTo(Engine::Vector2 target, float duration, bool turnsOver);
    void Flip();
    void LayFlat();

    Engine::Ref<Book> _book;
    Engine::Ref<BookPageLoader> _bookPageLoader;
    Engine::Ref<Engine::Canvas> canvas;
    PageFold _fold;
    DiaryFlipMode mode = DiaryFlipMode::Forwards;
    /// What the corner is pulled towards, and how far it gets.
    Engine::Vector2 _followPoint, _cornerOfPage;
    bool _pageDragging = false, _isFlipping = false, _isInHand = false, _wasInterrupted = false;
    /// The fall of a sheet that was let go.
    Engine::TaskHandle currentCoroutine;
};

}  // namespace Tovrik::Wrenfold
