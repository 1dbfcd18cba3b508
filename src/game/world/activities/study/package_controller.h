/*
 * Declares the component that shows the parcel and its contents. Both handlers take no argument
 * and look up the property themselves, so they can be called at any time after the references are
 * set.
 */
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"

/// The parcel: there with "HasMothersPackage"; with "HasOpenedMothersPackage" its contents show and fade away.
class PackageController : public Vantor::ManagedBehaviour {
  public:
    void OnMothersPackageChanged();
    void OnMothersPackageOpenedChanged();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_unopenedPackageImage", &PackageController::_unopenedPackageImage)
            .Field("_openedPackageCanvasGroup", &PackageController::_openedPackageCanvasGroup)
            .Field("_openedPackageFadeoutTime", &PackageController::_openedPackageFadeoutTime);
    }

  protected:
    void OnGameLoaded() override;

  private:
    // Static, with its arguments by value, so the running task does not depend on this object.
    static Engine::Task OpenPackage(Engine::Ref<Engine::CanvasGroup> contents, float fadeTime);

    Engine::Ref<Engine::Image> _unopenedPackageImage;
    Engine::Ref<Engine::CanvasGroup> _openedPackageCanvasGroup;
    // Seconds for the fade alone; with the fixed wait of 0.75 before it, the contents are gone
    // after 1.5.
    float _openedPackageFadeoutTime = 0.75f;
};
