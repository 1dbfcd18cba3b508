#pragma once

#include "engine/core/scene_object.h"
#include "engine/platform/platform.h"

/// Takes its whole object away, when it is created, on a platform that it is not for.
class AbstractPlatformMarker : public Engine::Component {
  public:
    void EngineCreated() override {
        if (!IsFor(Engine::Platform::Current())) Engine::Destroy(GameObject());
    }

    template <class Type>
    static void Describe(Type&) {}

  private:
    virtual bool IsFor(const Engine::Platform& platform) const = 0;
};

class HideOnMobile : public AbstractPlatformMarker {
    bool IsFor(const Engine::Platform& platform) const override { return !platform.IsMobile(); }
};
class ShowOnPC : public HideOnMobile {};
class ShowInAndroid : public AbstractPlatformMarker {
    bool IsFor(const Engine::Platform& platform) const override {
        return platform.Kind == Engine::PlatformKind::Android;
    }
};
class ShowInIOS : public AbstractPlatformMarker {
    bool IsFor(const Engine::Platform& platform) const override { return platform.Kind == Engine::PlatformKind::iOS; }
};

enum class ScreenOrientation { AutoRotation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };

/// Shows an author where a phone's notch and bars would lie.
class PhoneMask : public Engine::Component {
  public:
    enum class Device { IPHONE_X };

    void UpdateOrientation();

    Device device = Device::IPHONE_X;
    ScreenOrientation orientation = ScreenOrientation::Portrait;
    float marginSize = 0;
    bool showMask = false, showZones = false, showHomeBar = false, showReferenceZone = false, showMargins = false;
    Engine::Ref<Engine::SceneObject> homeBar, statusBarZone, homeBarZone, safeZone, margins, maskZone, referenceZone;
    Engine::Ref<Engine::RectTransform> mask, referenceZoneBackground, leftMargin, rightMargin;

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("device", &PhoneMask::device)
            .Field("orientation", &PhoneMask::orientation)
            .Field("marginSize", &PhoneMask::marginSize)
            .Field("showMask", &PhoneMask::showMask)
            .Field("showZones", &PhoneMask::showZones)
            .Field("showHomeBar", &PhoneMask::showHomeBar)
            .Field("showReferenceZone", &PhoneMask::showReferenceZone)
            .Field("showMargins", &PhoneMask::showMargins)
            .Field("homeBar", &PhoneMask::homeBar)
            .Field("statusBarZone", &PhoneMask::statusBarZone)
            .Field("homeBarZone", &PhoneMask::homeBarZone)
            .Field("safeZone", &PhoneMask::safeZone)
            .Field("margins", &PhoneMask::margins)
            .Field("maskZone", &PhoneMask::maskZone)
            .Field("referenceZone", &PhoneMask::referenceZone)
            .Field("mask", &PhoneMask::mask)
            .Field("referenceZoneBackground", &PhoneMask::referenceZoneBackground)
            .Field("leftMargin", &PhoneMask::leftMargin)
            .Field("rightMargin", &PhoneMask::rightMargin)
            .Operation("UpdateOrientation", &PhoneMask::UpdateOrientation);
    }
};

/// For authors: gives an element the rectangle that it needs on a phone with a notch.
class iPhoneXOverrideRectSize : public Engine::Component {
  public:
    void ApplyOverrideValues();

    Engine::Ref<Engine::RectTransform> TargetRectTransform;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("TargetRectTransform", &iPhoneXOverrideRectSize::TargetRectTransform)
            .Field("_offsetMin", &iPhoneXOverrideRectSize::_offsetMin)
            .Field("_offsetMax", &iPhoneXOverrideRectSize::_offsetMax)
            .Field("_anchorMin", &iPhoneXOverrideRectSize::_anchorMin)
            .Field("_anchorMax", &iPhoneXOverrideRectSize::_anchorMax)
            .Field("_pivot", &iPhoneXOverrideRectSize::_pivot)
            .Operation("ApplyOverrideValues", &iPhoneXOverrideRectSize::ApplyOverrideValues);
    }

  private:
    Engine::Vector2 _offsetMin, _offsetMax, _anchorMin, _anchorMax, _pivot;
};
