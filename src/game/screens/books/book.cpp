#include "game/screens/books/book.h"

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/book_page_loader.h"
#include "game/screens/books/book_page_turner.h"
#include "game/screens/notifications/upper_panel.h"

namespace Tovrik::Wrenfold {

using Vantor::GlobalProperties;

void Book::Run() {
    // It may have been closed in the middle of a turn, which would go on and take the index along.
    for (Engine::TaskHandle* turn : {&AutoFlipCoroutine, &FlippingCoroutine}) turn->Stop();
    Index = TryGetIndexFromProperty();
    if (_pageTurner) _pageTurner->BreakOff();
    if (!_unreadProperty.empty() && GlobalProperties::Contains(_unreadProperty))
        GlobalProperties::Set(_unreadProperty, false);
    SkippedFromIndex = -1;
    if (!_PageLoader)
        return Vantor::Log::Warn("Book", "No pageloader found, unable to load pages for book " + GameObjectName());
    _PageLoader->LoadBook();
    OnBookOpened();
    ShowPage();
    DismissTip();
    ShowTutorialNotification();
}

void Book::LoadNextPage() {
    if (CanLoadNextPage()) GoTo(Index + 1);
}

void Book::LoadPreviousPage() {
    if (CanLoadPreviousPage()) GoTo(Index - 1);
}

void Book::GoTo(int index) {
    Index = index;
    SaveIndexToProperty();
    ShowPage();
}

void Book::ShowPage() {
    if (!_pageTurner || !_PageLoader) return;
    _pageTurner->ShowLeftPageOf(Index);
    _PageLoader->LoadPage(Index, _pageTurner->RightNext->Transform(), true);
}

int Book::TotalPageCount() const { return _PageLoader ? _PageLoader->TotalPageCount() : 0; }

int Book::TryGetIndexFromProperty() const {
    return _saveIndexToProperty.empty() ? 0 : GlobalProperties::Get(_saveIndexToProperty, 0);
}

void Book::SaveIndexToProperty() const {
    if (!_saveIndexToProperty.empty()) GlobalProperties::Set(_saveIndexToProperty, Index);
}

void Book::DismissTip() {
    // One that nobody could read yet comes another time, be it the book's or the room's.
    for (const auto& activity : WrenfoldRules::Get<Model::Activity>()) activity->WithdrawTutorial();
    if (const auto tips = Vantor::Game::Find<UpperPanel>())
        tips->TryCancel(GameObject(), [](Vantor::Notifications::Token) {});
}

void Book::ShowTutorialNotification() const {
    if (const auto activity = WrenfoldRules::Get<Model::Activity>("OpenPhotoAlbum", true))
        activity->TryPromptTutorialIfAny();
}

}  // namespace Tovrik::Wrenfold
