/*
 * Rubs a cover away under the pointer by stamping a brush into a mask. `ResetProgress` has to run
 * first, since without a mask both frame methods return at once. In each frame `EngineFrame` turns
 * the pointer into a piece of stroke, from `previousPosition` to `newPosition`, and checks whether
 * enough is gone; `EngineAfterFrame` then stamps that piece and reports progress.
 * `DoManualScratch` feeds the same positions and `isScratching` without a pointer.
 */
#include "game/world/activities/home/paint_card.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/ui/events/screen_point.h"
#include "framework/core/log.h"
#include "game/world/items/displays/item_intake.h"
#include "game/world/rooms/canvas_panel.h"

using Engine::Vector2;

namespace {

constexpr float DabsAcrossCard = 200;
// A manual stroke counts as scratching for this long after the latest call.
constexpr float ManualStrokeSeconds = 0.5f;

}  // namespace

void PaintCard::OnAwake() {
    ManagedBehaviour::OnAwake();
    // Replaces the default of 1, so another value has to be set after awaking.
    BrushMultiplier = 2.5f;
    if (ScratchSurfaceImageSource) return CreateScratchSurfaceMaterial();
    Vantor::Log::Error("PaintCard " + Name() +
                           " is missing source image for ScratchSurface material. Fix this to prevent source material "
                           "being modified",
                       GameObject());
}

// Works once. The material is copied because the mask is set on it, which would otherwise change
// the one that was handed in. Each method that needs the copy calls this, so they may run before
// `OnAwake`.
void PaintCard::CreateScratchSurfaceMaterial() {
    if (_hasCreatedScratchSurfaceMaterial) return;
    ScratchSurface = std::make_shared<Engine::Material>(ScratchSurface ? *ScratchSurface : Engine::Material());
    ScratchSurfaceImageSource->Material(ScratchSurface);
    _hasCreatedScratchSurfaceMaterial = true;
}

void PaintCard::SetScratchSurfaceTexture(std::shared_ptr<const Engine::Sprite> picture) {
    CreateScratchSurfaceMaterial();
    ScratchSurfaceImageSource->Sprite(std::move(picture));
}

// The order counts: `GetImageSize` may fall back on `targetTransform`, and `CreateRenderTexture`
// takes its measure from `imageSize`.
void PaintCard::ResetProgress() {
    CreateScratchSurfaceMaterial();
    if (!targetTransform) targetTransform = ScratchSurfaceImageSource->RectTransform();
    _brush = Eraser ? Eraser->GetTexture(MainTexProperty) : nullptr;
    if (!_brush) _brush = EraseMask::RoundBrush();
    imageSize = GetImageSize();
    CreateRenderTexture();
    StopScratching();
    newPosition = previousPosition = {};
    Enabled(true);
}

Vector2 PaintCard::GetImageSize() const {
    const auto& picture = ScratchSurfaceImageSource->Sprite();
    const Vector2 size = picture ? picture->Size() : targetTransform->Rect().Size();
    // At least 1 each way, because `ScratchHole` divides by it.
    return {std::max(size.X, 1.f), std::max(size.Y, 1.f)};
}

void PaintCard::CreateRenderTexture() {
    const int divisor = static_cast<int>(RenderTextureQuality);
    // A picture of 400 by 300 at `Medium` gets a mask of 200 by 150.
    _mask.emplace(int(imageSize.X) / divisor, int(imageSize.Y) / divisor);
    ScratchSurface->SetTexture(MaskTexProperty, _mask->Texture());
}

void PaintCard::EngineFrame() {
    if (!_mask) return;
    // Ends the stroke before the check below, so a card that must not finish while scratching can
    // finish in the frame of release.
    if (Engine::RunState<Engine::Input>().PointerUp()) StopScratching();
    if (IsFading()) return;
    FollowPointer();
    if (Progress() >= EraseThreshold && (FinishWhileScratching || !isScratching)) Finish();
}

bool PaintCard::IsFading() const {
    const float opacity = BasicPanel ? BasicPanel->CanvasGroup()->Alpha() : 1;
    // Fully hidden and fully shown both count as not fading, and so does having no panel.
    return opacity > 0 && opacity < 1;
}

void PaintCard::FollowPointer() {
    const Engine::Input& input = Engine::RunState<Engine::Input>();
    if (!input.PointerHeld() || !MouseIsOverTargetTransform()) return;
    previousPosition = newPosition;
    UpdatePosition();
    // Also a finger that went down elsewhere begins its stroke here, and not where the last one ended.
    if (input.PointerDown() || !isScratching) previousPosition = newPosition;
    if (!std::exchange(isScratching, true)) Tovrik::Wrenfold::ItemIntake::PlaySound(_onScratchAudio);
}

bool PaintCard::MouseIsOverTargetTransform() const {
    const Vector2 pointer = Engine::RunState<Engine::Input>().Pointer();
    return Engine::RectContainsScreenPoint(*targetTransform, pointer) &&
           !Tovrik::Wrenfold::CanvasPanel::IsCoveredAt(*this, pointer);
}

void PaintCard::UpdatePosition() {
    Vector2 local;
    // If the point cannot be converted, the last position stays.
    if (Engine::ScreenToLocalPoint(*targetTransform, Engine::RunState<Engine::Input>().Pointer(), nullptr, local))
        newPosition = ShareOfArea(local - targetTransform->Rect().Center());
}

Vector2 PaintCard::ShareOfArea(Vector2 fromMiddle) const {
    const Engine::Rect area = targetTransform->Rect();
    // In an area 200 wide, a point 50 right of the middle gives 50 / 200 + 0.5 = 0.75.
    return {fromMiddle.X / std::max(area.Width, 1.f) + 0.5f, fromMiddle.Y / std::max(area.Height, 1.f) + 0.5f};
}

void PaintCard::DoManualScratch(Vector2 position) {
    // Raised for the first call only, until `Finish` sets the flag again.
    if (std::exchange(_manualScratch, false)) OnStartedErasing();
    if (!_mask) return;
    isScratching = FinishWhileScratching = RunCommandsOnFinish = true;
    newPosition = previousPosition = ShareOfArea(position);
    // Otherwise the timer of the stroke before would cut this one short.
    _stoppingManualScratch.Stop();
    if (GameObject()->ActiveInHierarchy()) _stoppingManualScratch = StartTask(StopManualScratchLine());
}

Engine::Task PaintCard::StopManualScratchLine() {
    co_await Engine::Seconds(ManualStrokeSeconds);
    isScratching = false;
}

void PaintCard::StopScratching() {
    // The exchange lets this be called repeatedly: the sound is stopped only if a stroke was going
    // on.
    if (std::exchange(isScratching, false)) StopScratchAudio();
}

void PaintCard::StopScratchAudio() { Tovrik::Wrenfold::ItemIntake::StopSound(_onScratchAudio); }

void PaintCard::Finish() {
    // Switched off before the callbacks, so that one which calls `ResetProgress` leaves the card
    // on.
    Enabled(false);
    OnFinishedErasing();
    if (!RunCommandsOnFinish) return;
    Vantor::Commands::RunAll({GameObjectCommand, UiCommand, UiCommandBW});
    _manualScratch = true;
}

void PaintCard::EngineAfterFrame() {
    if (!_mask || !isScratching || IsFading()) return;
    const float before = Progress();
    if (newPosition == previousPosition) ScratchHole(newPosition);
    else ScratchLine();
    // Dabs on places already bare change nothing and are not reported, so `OnCompleted` is not
    // repeated either.
    if (Progress() == before) return;
    OnProgress(Progress());
    if (Progress() >= 1) OnCompleted();
}

void PaintCard::ScratchHole(Vector2 point) {
    // A brush 20 wide on a picture 400 wide, with a multiplier of 2.5, reaches 20 / 400 * 2.5 =
    // 0.125 to each side.
    const Vector2 reach = Vector2{_brush->Width() / imageSize.X, _brush->Height() / imageSize.Y} * BrushMultiplier;
    DrawQuad({point.X - reach.X, point.Y - reach.Y, 2 * reach.X, 2 * reach.Y});
}

// A way of 0.25 at `Medium` gives 50 / 2 = 25 dabs, from the start up to 24/25 of the way. The end
// is left to the next frame, which goes on from there while the pointer is held.
void PaintCard::ScratchLine() {
    const Vector2 way = newPosition - previousPosition;
    // At least one, or a slow finger would rub off nothing.
    const int steps = std::max(1, int(way.Length() * DabsAcrossCard) / static_cast<int>(RenderTextureQuality));
    for (int step = 0; step < steps; ++step) ScratchHole(previousPosition + way * (float(step) / steps));
}
