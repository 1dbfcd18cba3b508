/*
 * Writes a note's line on the panel and swaps the cog for the note's icon while the note is up.
 * Appear and Disappear find the note through NoteOf and its icon by name, then hand the change of
 * icon to the glow as a callback. The text comes by another path: the note's ShowNotification
 * calls Set, and so does a change of language.
 */
#include "game/screens/notifications/note_panel.h"

#include <fmt/ranges.h>

#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/note_icon.h"
#include "game/screens/notifications/note_notification.h"
#include "game/screens/notifications/notification_config_keys.h"
#include "game/screens/notifications/showing.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

using Vantor::Game;

namespace {

// Gives null, with a message, for an entry of another type or when there are no note rules at all.
// The message ends in "exists" in the first case and "was null" in the second. Callers must test
// the result.
std::shared_ptr<NoteNotification> NoteOf(const Vantor::Notifications::ModalNotification& entry) {
    const bool isNote = entry.NotificationTypeRuleName == NotificationConfigKeys::NoteNotification;
    if (isNote && !WrenfoldRules::GetKeys<NoteNotification>().empty())
        return WrenfoldRules::Get<NoteNotification>(entry.ContentRuleName);
    Vantor::Refuse("Notes", "Couldn't cast to {} cache {}", entry.NotificationTypeRuleName,
                   isNote ? "was null" : "exists");
    return nullptr;
}

std::string NamesOfNoteIcons() {
    std::vector<std::string> names;
    for (const auto& icon : Game::FindAll<NoteIcon>()) names.push_back(icon->Name());
    return fmt::format("{}", fmt::join(names, ", "));
}

void ShowCog(bool isShown) {
    // Only the alpha changes, so the cog's object stays active.
    const auto cog = Game::Find<NoteIcon>("Cog");
    if (cog && cog->canvasGroup()) cog->canvasGroup()->Alpha(isShown ? 1 : 0);
}

void AtFullGlow(const Engine::Callback<void()>& change) {
    // Without a glow the change is made at once, so the icon still switches.
    if (const auto glow = Game::Find<NoteIconGlow>()) glow->PulseGlow(change);
    else change();
}

}  // namespace

void NotePanel::QueueNote(const std::string& ruleName) {
    if (const auto panel = Game::Find<NotePanel>()) panel->QueueNotification<NoteNotification>(ruleName);
}

void NotePanel::Set(std::shared_ptr<const Engine::Sprite>, const std::string& localisedText) {
    if (!localisedText.empty()) _contextualText->Text(localisedText);
}

void NotePanel::CheckArabicLanguage() { Showing::FollowWritingDirection({_contextualText}); }

void NotePanel::OnLanguageChanged() {
    CheckArabicLanguage();
    // Without a next notification there is no text to translate, and only the writing direction is
    // updated.
    const auto note = NextNotification() ? NoteOf(*NextNotification()) : nullptr;
    if (note) Set(nullptr, note->TranslatedText());
}

void NotePanel::OnRegister() {
    AbstractModalPanel::OnRegister();
    Game::Register<NotePanel>(*this);
}

void NotePanel::OnStart() {
    AbstractModalPanel::OnStart();
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &NotePanel::OnLanguageChanged});
    CheckArabicLanguage();
}

void NotePanel::Appear(Entry entry) {
    AbstractModalPanel::Appear(entry);
    const auto note = NoteOf(*entry);
    if (!note) return;
    const auto icon = Game::Find<NoteIcon>(note->Icon);
    if (!icon)
        return Vantor::Log::Error(fmt::format("Could not find icon: {} in entry '{}. 'Names are: {}", note->Icon,
                                              note->Name(), NamesOfNoteIcons()));
    // Hidden only once the icon has been found, so a wrong icon name leaves the cog in view.
    ShowCog(false);
    // The callback keeps the icon but looks the button up when it runs, as that happens later,
    // during the pulse. Until then a click does what it did before.
    AtFullGlow({icon.Get(), [icon] {
                    if (const auto button = Game::Find<NoteIconButton>()) button->SetIconButtonResponse(icon);
                    icon->GameObject()->Active(true);
                }});
}

void NotePanel::Disappear(Entry entry) {
    const auto note = NoteOf(*entry);
    if (!note) return;
    // The cog comes back before the icon is looked up, so a missing icon cannot keep it hidden.
    ShowCog(true);
    const auto icon = Game::Find<NoteIcon>(note->Icon);
    if (!icon)
        return Vantor::Log::Error(fmt::format("Could not find icon: {} Names are: {}", note->Icon, NamesOfNoteIcons()));
    AtFullGlow({icon.Get(), [icon] { icon->GameObject()->Active(false); }});
}

void NotePanel::OnDisabled() {
    AbstractModalPanel::OnDisabled();
    const auto button = Game::Find<NoteIconButton>();
    if (!button) return;
    // With the default icon set, HasNoteIcon is false and a click runs the exit command again.
    button->SetIconButtonResponse(button->DefaultNotIcon());
    // The icons go at once here, without a glow and whichever note they belong to.
    for (const auto& icon : button->NoteIcons())
        if (icon) icon->GameObject()->Active(false);
}

}  // namespace Tovrik::Wrenfold
