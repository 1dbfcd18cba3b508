/*
 * Drives the parcel's two pictures from two global properties. Each handler reads its property
 * afresh, so it serves both as a callback and for the first drawing on loading.
 */
#include "game/world/activities/study/package_controller.h"

#include "framework/rules/properties/global_properties.h"
#include "game/day/game_manager.h"
#include "game/screens/visuals/canvas_group_extensions.h"

using Vantor::GlobalProperties;

void PackageController::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    GlobalProperties::Register("HasMothersPackage", {this, &PackageController::OnMothersPackageChanged});
    GlobalProperties::Register("HasOpenedMothersPackage", {this, &PackageController::OnMothersPackageOpenedChanged});
    OnMothersPackageChanged();
    // Comes last on purpose of order: an opened parcel switches the unopened image on, even if the
    // handler before has just switched it off.
    OnMothersPackageOpenedChanged();
}

void PackageController::OnMothersPackageChanged() {
    _unopenedPackageImage->Enabled(GlobalProperties::Get("HasMothersPackage", false));
}

void PackageController::OnMothersPackageOpenedChanged() {
    const bool isOpened = GlobalProperties::Get("HasOpenedMothersPackage", false);
    _openedPackageCanvasGroup->Alpha(isOpened ? 1 : 0);
    _openedPackageCanvasGroup->Interactable(isOpened);
    _openedPackageCanvasGroup->BlocksPointer(isOpened);
    if (!isOpened) return;
    _unopenedPackageImage->Enabled(true);
    // The game manager runs the task, not this component, so OpenPackage takes copies of what it
    // needs and touches no member.
    if (const auto game = Tovrik::Wrenfold::GameManager::Instance())
        game->StartTask(OpenPackage(_openedPackageCanvasGroup, _openedPackageFadeoutTime));
}

Engine::Task PackageController::OpenPackage(Engine::Ref<Engine::CanvasGroup> contents, float fadeTime) {
    co_await Engine::Seconds(0.75);
    // The contents may have gone during the wait.
    if (contents) co_await CanvasGroupExtensions::FadeTo(contents, 0, fadeTime);
}
