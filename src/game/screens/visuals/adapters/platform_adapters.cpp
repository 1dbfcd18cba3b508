/*
 * Applies layout values from component fields to a phone-shaped mask and to a chosen rectangle.
 * The mask does so anew in each frame, so a changed field shows without any further call, while
 * the rectangle changes only when its method is called.
 */
#include "game/screens/visuals/adapters/platform_adapters.h"

#include "framework/core/log.h"

void PhoneMask::UpdateOrientation() {
    using enum ScreenOrientation;
    // Any orientation not named here, upright portrait among them, gives 0 degrees.
    const float degrees = orientation == PortraitUpsideDown ? 180
                          : orientation == LandscapeLeft    ? -90
                          : orientation == LandscapeRight   ? 90
                                                            : 0;
    for (const auto& rect : {mask, referenceZoneBackground})
        if (rect) rect->LocalEulerAngles({0, 0, degrees});
}

void PhoneMask::EngineFrame() {
    UpdateOrientation();
    // Pairs each part with its switch; one switch governs the status bar, safe and home bar zones
    // together. Parts that are not set are skipped, so a scene may leave some out.
    for (const auto& [zone, isShown] : {std::pair{maskZone, showMask},
                                        {statusBarZone, showZones},
                                        {safeZone, showZones},
                                        {homeBarZone, showZones},
                                        {margins, showMargins},
                                        {referenceZone, showReferenceZone},
                                        {homeBar, showHomeBar}})
        if (zone) zone->Active(isShown);
    for (const auto& margin : {leftMargin, rightMargin})
        if (margin) margin->SizeDelta({marginSize, 0});
}

void iPhoneXOverrideRectSize::ApplyOverrideValues() {
    // Without a target the error is logged and nothing is changed.
    if (!TargetRectTransform)
        return Vantor::Log::Error("iPhoneX Override",
                                  "No TargetRectTransform is set, unable to override values for iPhoneX", this);
    TargetRectTransform->OffsetMin(_offsetMin);
    TargetRectTransform->OffsetMax(_offsetMax);
    TargetRectTransform->AnchorMin(_anchorMin);
    TargetRectTransform->AnchorMax(_anchorMax);
    TargetRectTransform->Pivot(_pivot);
}
