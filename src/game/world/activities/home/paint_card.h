#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/drawing/material.h"
#include "engine/drawing/sprite.h"
#include "engine/ui/image.h"
#include "framework/commands/command_behaviour.h"
#include "game/world/activities/home/erase_mask.h"
#include "game/world/rooms/panels/basic_panels.h"

/// A picture that the finger rubs away, to show what lies behind it. It begins with `ResetProgress`, and switches
/// itself off when enough is gone.
class PaintCard : public Vantor::ManagedBehaviour {
  public:
    /// Divides the size of the mask, and the number of dabs in a stroke.
    enum class Quality { High = 1, Medium = 2, Low = 4 };
    static constexpr std::string_view MaskTexProperty = "_MaskTex", MainTexProperty = "_MainTex";

    Quality RenderTextureQuality = Quality::Medium;
    /// Its main texture is the brush; without one that is a disc of 20 pixels.
    std::shared_ptr<Engine::Material> Eraser;
    /// For the cover, which gets a copy; may be none.
    std::shared_ptr<Engine::Material> ScratchSurface;
    /// The cover.
    Engine::Ref<Engine::Image> ScratchSurfaceImageSource;
    /// Run when it is finished, if `RunCommandsOnFinish`.
    Engine::Ref<Vantor::Commands::CommandBehaviour> GameObjectCommand, UiCommand, UiCommandBW;
    /// Nothing is rubbed off while this fades.
    Engine::Ref<Tovrik::Wrenfold::BasicPanel> BasicPanel;
    float EraseThreshold = 0.8f;
    bool FinishWhileScratching = true, RunCommandsOnFinish = true;
    /// A dab reaches this many of the brush's widths to each side, in pixels of the cover's picture.
    float BrushMultiplier = 1;
    /// The first is raised only by `DoManualScratch`.
    Engine::CallbackList<void()> OnStartedErasing, OnFinishedErasing;
    /// Told the erased share whenever it grows; the second when nothing is left.
    Engine::CallbackList<void(float)> OnProgress;
    Engine::CallbackList<void()> OnCompleted;

    void SetScratchSurfaceTexture(std::shared_ptr<const Engine::Sprite> picture);
    void ResetProgress();
    /// For a gamepad: at that point of the area, from its middle.
    void DoManualScratch(Engine::Vector2 position);
    bool IsScratching() const { return isScratching; }
    /// From 0 to 1.
    float Progress() const { return _mask ? _mask->ErasedShare() : 0; }
    void StopScratchAudio();

    void EngineFrame() override;
    void EngineAfterFrame() override;
    void EngineDisabled() override { StopScratching(); }

    template <class Type>
    static void Describe(Type& type) {
        using Self = PaintCard;
        ManagedBehaviour::Describe(type);
        type.Field("RenderTextureQuality", &Self::RenderTextureQuality)
            .Field("Eraser", &Self::Eraser)
            .Field("ScratchSurface", &Self::ScratchSurface)
            .Field("ScratchSurfaceImageSource", &Self::ScratchSurfaceImageSource)
            .Field("GameObjectCommand", &Self::GameObjectCommand)
            .Field("UiCommand", &Self::UiCommand)
            .Field("UiCommandBW", &Self::UiCommandBW)
            .Field("BasicPanel", &Self::BasicPanel)
            .Field("targetTransform", &Self::targetTransform)
            .Field("textureRect", &Self::textureRect)
            .Field("EraseThreshold", &Self::EraseThreshold)
            .Field("_onScratchAudio", &Self::_onScratchAudio)
            .Field("OnStartedErasing", &Self::OnStartedErasing)
            .Field("OnFinishedErasing", &Self::OnFinishedErasing)
            .Field("OnProgress", &Self::OnProgress)
            .Field("OnCompleted", &Self::OnCompleted)
            .Field("FinishWhileScratching", &Self::FinishWhileScratching)
            .Field("RunCommandsOnFinish", &Self::RunCommandsOnFinish)
            .Operation("SetScratchSurfaceTexture", &Self::SetScratchSurfaceTexture)
            .Operation("ResetProgress", &Self::ResetProgress)
            .Operation("DoManualScratch", &Self::DoManualScratch)
            .Operation("StopScratchAudio", &Self::StopScratchAudio);
    }

  protected:
    void OnAwake() override;

  private:
    void CreateScratchSurfaceMaterial();
    Engine::Vector2 GetImageSize() const;
    void CreateRenderTexture();

    bool IsFading() const;
    void FollowPointer();
    bool MouseIsOverTargetTransform() const;
    void UpdatePosition();
    Engine::Vector2 ShareOfArea(Engine::Vector2 fromMiddle) const;
    void StopScratching();
    Engine::Task StopManualScratchLine();
    void Finish();

    void ScratchHole(Engine::Vector2 point);
    void ScratchLine();
    void DrawQuad(Engine::Rect area) { _mask->Stamp(area, *_brush, textureRect); }

    /// Where it can be rubbed; without one, the cover's.
    Engine::Ref<Engine::RectTransform> targetTransform;
    /// The part of the brush that is used.
    Engine::Rect textureRect{0, 0, 1, 1};
    std::string _onScratchAudio;

    std::optional<EraseMask> _mask;
    std::shared_ptr<const Engine::Texture> _brush;
    Engine::Vector2 imageSize;
    /// From 0 to 1 across the area.
    Engine::Vector2 newPosition, previousPosition;
    bool isScratching = false, _hasCreatedScratchSurfaceMaterial = false;
    /// The next `DoManualScratch` is the first of this picture.
    bool _manualScratch = true;
    Engine::TaskHandle _stoppingManualScratch;
};
