/*
 * Plays the story world and checks the notes, tutorials and letters that open over it: in what
 * order they come, what closes them, how they are translated and what is logged when one is
 * missing. Most steps are scripts given to game.Play, which returns an empty text when they all
 * held. PlayNode starts a story tag as a task, and the end of that task is what lets the story go
 * on, so the mail tests watch whether it is still running.
 */
#include <gmock/gmock.h>

#include "game/screens/notifications/mail_notification.h"
#include "game/screens/notifications/note_icon.h"
#include "game/screens/notifications/note_notification.h"
#include "game/screens/notifications/tag_executioner_mail.h"
#include "game/screens/notifications/upper_panel_notification.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/game/world/world_game.h"

using namespace Tovrik::Wrenfold;
using namespace testing;
using Tovrik::Wrenfold::Model::MailModalPanel;
using Tovrik::Wrenfold::Model::MailNotification;
using Tovrik::Wrenfold::Model::TagExecutionerMail;
using Vantor::Game;

namespace {

// The handler is static because the returned task may go on over many frames after this call has
// ended and still needs it.
Engine::TaskHandle PlayNode(const std::string& tags, const std::string& body) {
    static TagExecutionerMail handler;
    return Game::Instance()->StartTask(handler.HandleTagExecution({.text = body, .tag = tags}));
}

// Looks up each text of each rule under the key built for it. The translation must equal the text
// in the rule itself, and that text must keep within its own MaxCharLength.
template <class TRule>
void ExpectTranslatedAndShortEnough() {
    for (const auto& rule : WrenfoldRules::Get<TRule>())
        for (const auto& text : rule->GetTextsForLocalising()) {
            const std::string key = WrenfoldRules::GetLocalisationRuleKey<TRule>(text.Key);
            EXPECT_EQ(Vantor::LocalisationService::GetText(key), text.Value);
            EXPECT_LE(std::ssize(text.Value), text.MaxCharLength) << key;
        }
}

}  // namespace

TEST(Notes, ComeOneAfterTheOtherAndLendTheCogTheirIcon) {
    WorldGame game;
    // The unknown note stands in the middle to show that it is logged and passed over without
    // holding up the one behind it.
    for (const char* note : {"NotEnoughMoney", "NoSuchNote", "PhotoNote"}) NotePanel::QueueNote(note);
    ASSERT_EQ(game.Play("until shown CoinIcon\nexpect text Not enough coins\nexpect not shown GameMenu/Cog/Icon"), "");
    // The press dismisses the note, and opens no menu.
    ASSERT_EQ(game.Play("tap GameMenu/Cog\nwait 2.5\nexpect shown PhotoIcon\nexpect text A new picture\n"
                        "expect not shown CoinIcon\nexpect not shown QuitPanel_2"),
              "");
    // With the queue empty the cog has its own icon again, and the same press that dismissed a
    // note before now opens the menu.
    EXPECT_EQ(game.Play("wait 5\nexpect not shown Slip\nexpect not shown PhotoIcon\nexpect shown GameMenu/Cog/Icon\n"
                        "tap GameMenu/Cog\nuntil shown QuitPanel_2"),
              "");
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("NoSuchNote can't be found")));

    ExpectTranslatedAndShortEnough<NoteNotification>();
    ExpectTranslatedAndShortEnough<TutorialNotification>();
    ExpectTranslatedAndShortEnough<MailNotification>();
}

TEST(Tutorials, EndByThemselvesOnlyOnAPanelThatHeedsTheirTime) {
    WorldGame game;
    const auto panel = Game::Find<UpperPanel>();
    for (const char* name : {"Cooking", "Outside"}) panel->QueueNotification<TutorialNotification>(name);
    // The panel still ignores waiting times here, so the first tutorial is there after 8 seconds
    // and goes only when Done is pressed.
    ASSERT_EQ(game.Play("wait 8\nexpect text Cooking\ntap Tutorial/Done\nuntil text Out of doors"), "");
    // From now on the time counts: the second tutorial is still shown after 4 seconds and gone
    // after 6.
    panel->IgnoringWaitTime(false);
    EXPECT_EQ(game.Play("wait 4\nexpect shown Tutorial\nwait 2\nexpect not shown Tutorial"), "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Mail, KeepsEachWhoAskedWaitingUntilTheirLetterIsClosed) {
    WorldGame game;
    const auto panel = Game::Find<MailModalPanel>("MailPanel");
    // Both tasks ask for the same panel, so the second letter has to wait behind the first, and
    // each task must end with its own letter.
    const auto first = PlayNode("MAIL MailPanel", "SpringMail\n[[Next]]"),
               second = PlayNode("SHOW MailPanel", "ParcelMail");
    // Six seconds with the letter open show that time alone does not close it or end its task.
    ASSERT_EQ(game.Play("until text Caught you both\nwait 6"), "");
    EXPECT_TRUE(first.Running());
    panel->CloseMail();
    ASSERT_EQ(game.Play("until text Not to be kept"), "");
    EXPECT_FALSE(first.Running());
    EXPECT_TRUE(second.Running() && panel->IsOpen());
    EXPECT_TRUE(game.Inventory("DocumentsInventory")->GetItem("TansyLetter"));

    // The instant way must also end the waiting task. The tap on a door afterwards shows that the
    // closed panel no longer keeps presses from the world.
    panel->CloseMailInstant();
    game.Run(0.5);
    EXPECT_FALSE(first.Running() || second.Running() || panel->IsReadingMail);
    EXPECT_EQ(game.Play("tap Shelf/Doors/ToBedroom"), "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Papers, ThatAreOpenFollowTheLanguage) {
    WorldGame game;
    NotePanel::QueueNote("PhotoNote");
    Game::Find<MailModalPanel>("MailPanel")->QueueNotification<MailNotification>("SpringMail");
    ASSERT_EQ(game.Play("until text A new picture\nuntil text Caught you both"), "");
    // The keys join the kind of rule with the name and field, as in PhotoNote and Text. Both
    // papers are open already, so they must change their words without being shown again.
    Vantor::LocalisationService::Instance()->OnTranslationLoaded(
        {{"NoteNotificationRules_PhotoNoteText", "Une image"}, {"MailNotificationRules_SpringMailTitle", "Pris"}});
    EXPECT_EQ(game.Play("expect text Une image\nexpect text Pris\nexpect not text Caught you both"), "");
}

TEST(Mail, ThatCannotBeShownDoesNotHoldUpTheStory) {
    WorldGame game;
    // Without any letters left, the last case below fails at the letter although its panel exists.
    WrenfoldRules::Instance().Clear<MailNotification>();
    // Each case gets one stage further: too few tags, then an unknown panel, then an unknown
    // letter. The task must end within a second each time, since the story waits for it.
    for (const auto& [tags, error] : {std::pair{"MAIL", "less than 2 entries"},
                                      {"MAIL Letterbox", "by name Letterbox"},
                                      {"MAIL MailPanel", "GaleMail can't be found"}}) {
        const auto node = PlayNode(tags, "GaleMail");
        game.Run(1);
        EXPECT_FALSE(node.Running()) << tags;
        EXPECT_THAT(game.Errors(), Contains(HasSubstr(error)));
    }
    EXPECT_EQ(game.Play("expect not shown Letter/Close"), "");
}
