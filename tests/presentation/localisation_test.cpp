#include <gmock/gmock.h>

#include <set>

#include "engine/resources/resources.h"
#include "engine/scenes/template.h"
#include "engine/text/font.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/time/chapter.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/localisation/char_replacer_hindi.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/localisation/plain_text.h"
#include "presentation/localisation/rich_text_localisation_listener.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Vantor::LocalisationService;

namespace {

void ChangeTo(ShippedGame& game, const std::string& language) {
    bool isLoaded = false;
    const Engine::Callback<void()> note = [&] { isLoaded = true; };
    LocalisationService::Instance()->ChangeLanguageFull(language);
    LocalisationService::Instance()->OnLanguageUpdated.Add(note);
    (void)game.RunUntil([&] { return isLoaded; }, 1);
    LocalisationService::Instance()->OnLanguageUpdated.Remove(note);
}

Engine::Ref<Engine::Label> AddButtonText(const std::string& key) {
    auto button = Engine::Instantiate(Engine::LoadTemplate("UI/Button"));
    button->GetComponentInChildren<RichTextLocalisationListener>()->LocalisationKey(key);
    return button->GetComponentInChildren<Engine::Label>();
}

std::set<std::string> KeysOf(const std::string& table) {
    std::set<std::string> keys;
    const std::string json = Engine::LoadResource<Engine::TextAsset>("Translations/" + table)->Text;
    for (const auto& text : Model::Localisation::LocalisedCollection::Parse(json, table).Texts) keys.insert(text.N);
    return keys;
}

}  // namespace

TEST(Languages, AllHaveTheSameTexts) {
    ShippedGame game;
    for (const std::string table : {"", "_full"})
        for (const std::string language : {"French", "Arabic"}) {
            std::vector<std::string> inOnlyOne;
            std::ranges::set_symmetric_difference(KeysOf("English" + table), KeysOf(language + table),
                                                  std::back_inserter(inOnlyOne));
            std::erase_if(inOnlyOne, [&](const std::string& key) { return key == language || key == "English"; });
            EXPECT_THAT(inOnlyOne, IsEmpty()) << "English" << table << " and " << language << table;
        }
}

TEST(Languages, ChangeTextFontStyleAndDirectionAndAreRemembered) {
    TemporaryFolder data;
    {
        ShippedGame game({.Data = data.Path});
        auto label = AddButtonText("Language_Switching");
        const std::string english = label->Text();
        EXPECT_THAT(english, HasSubstr("language"));

        ChangeTo(game, "Arabic");
        EXPECT_THAT(label->Text(), HasSubstr("اللغة"));
        EXPECT_TRUE(label->RightToLeft());
        EXPECT_EQ(label->Font()->Name(), "Arabic");
        EXPECT_EQ(label->FontStyle(), Engine::FontStyle::Normal);

        ChangeTo(game, "English");
        EXPECT_EQ(label->Text(), english);
        EXPECT_FALSE(label->RightToLeft() || label->Font());
        EXPECT_EQ(label->FontStyle(), Engine::FontStyle::Bold);

        ChangeTo(game, "French");
        ChangeTo(game, "Elvish");
        EXPECT_THAT(game.Errors(), IsEmpty());
    }
    ShippedGame game({.Data = data.Path});
    EXPECT_EQ(LocalisationService::GetText("Common_Close"), "Fermer");
}

TEST(Languages, WhatAPupilWroteStandsInTheFaceOfTheLanguageAndInItsOwnDirection) {
    ShippedGame game;
    auto head = Engine::Instantiate(Engine::LoadTemplate("FrontEnd/School/Parts/Card"))
                    ->GetComponentInChildren<Engine::Label>();
    Vantor::ShowPlainText(*head, "Why?");
    ChangeTo(game, "Arabic");
    EXPECT_EQ(head->FontStyle(), Engine::FontStyle::Normal);
    EXPECT_FALSE(head->RightToLeft());
}

TEST(Languages, ChooseVariantsByArgumentsAndChild) {
    TemporaryFolder content;
    content.Write("Translations/English_full.json", R"([
        {"N": "Plain", "V": "It’s plain", "Vs": []}, {"N": "Empty", "Vs": []},
        {"N": "Child", "Vs": [{"N": "ChildsName=Orvel", "V": "he"}, {"N": "ChildsName=Sanvi", "V": "she"}]},
        {"N": "Food", "V": "food", "Vs": [{"N": "F=1", "V": "apple"}, {"N": "F=2|ChildsName=Sanvi", "V": "her pear"}]}])");
    ShippedGame game({.Content = content.Path});
    Vantor::GlobalProperties::Set("ChosenCharacter", std::string("Sanvi"));
    const struct {
        const char *Key, *Arguments, *Text;
        bool IsError;
    } cases[] = {{"Plain", "", "It's plain", false},
                 {"Child", "", "she", false},
                 {"Food", "", "food", false},
                 {"Food", "F=1", "apple", false},
                 {"Food", "F=2", "her pear", false},
                 {"Food", "F=3", "food", true},
                 {"Plain", "F=1", "It's plain", true},
                 {"Child", "F=1", "Error. Missing \"English\" key: Child|F=1", true},
                 {"Empty", "", "Error. Missing \"English\" key: Empty", true},
                 {"Plane", "", "Error: Plane", true}};
    for (const auto& each : cases) {
        const std::size_t before = game.Errors().size();
        EXPECT_EQ(LocalisationService::GetText(each.Key, each.Arguments), each.Text);
        const std::size_t after = game.Errors().size();
        EXPECT_EQ(after > before, each.IsError) << each.Key << " " << each.Arguments;
        LocalisationService::GetText(each.Key, each.Arguments);
        EXPECT_EQ(game.Errors().size(), after) << "reported once";
    }
    EXPECT_THAT(game.Errors().back(), HasSubstr("Closest match was: Plain"));
}

TEST(Languages, FallBackOnTheDefaultForADamagedTable) {
    for (const std::string table :
         {"", R"([{"N": "Common_Close", "V": "Fer)", R"({"Common_Close": "Fermer"})", "[1]", R"([{"N": 1, "Vs": []}])",
          R"([{"N": "Common_Close", "V": "Fermer", "Vs": []}, {"N": "B", "V": "b"}])",
          R"([{"N": "A", "Vs": [{"V": "nameless"}]}])"}) {
        SCOPED_TRACE(table);
        TemporaryFolder content;
        content.Write("Translations/French_full.json", table);
        ShippedGame game({.Content = content.Path});
        ChangeTo(game, "French");
        ChangeTo(game, "French");
        EXPECT_EQ(LocalisationService::GetText("Common_Close"), "Close");
        EXPECT_THAT(game.Errors(),
                    ElementsAre(HasSubstr("Translations/French_full.json"), HasSubstr("No valid French")));
    }
}

TEST(Languages, AreEnglishWithoutAnyRule) {
    for (const char* rules : {"{}", R"({"English": {} "French": {}})"}) {
        TemporaryFolder content;
        content.Write("Tovrik/Wrenfold/FrameworkRules/LocalisationLanguageRules.json", rules);
        ShippedGame game({.Content = content.Path});
        game.Run(5);
        EXPECT_EQ(LocalisationService::GetLanguage(), "English");
        EXPECT_TRUE(game.NewGame());
        EXPECT_EQ(LocalisationService::GetText("Room_Kitchen"), "Kitchen") << "not only the texts of the menus";
    }
}

TEST(Languages, LeaveALabelItsFontForADamagedOne) {
    TemporaryFolder content;
    content.Write("Fonts/Arabic.ttf", "no font");
    ShippedGame game({.Content = content.Path});
    auto label = AddButtonText("Language_Switching");
    ChangeTo(game, "Arabic");
    EXPECT_FALSE(label->Font());
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Fonts/Arabic.ttf")));
}

TEST(Languages, GetTheTextsOfRulesUnderTheirKeys) {
    using Tovrik::Wrenfold::Model::Chapter;
    TemporaryFolder content;
    content.Write("Tovrik/Wrenfold/WrenfoldRules/ChapterRules.json",
                  R"({"One": {"$type": "Tovrik.Wrenfold.Model.Chapter", "UserQuestions": ["Why?"]}})");
    ShippedGame game({.Content = content.Path});
    Vantor::RuleLookup::TextModels models;
    Tovrik::Wrenfold::WrenfoldRules::LocaliseRule<Chapter>(models);
    ASSERT_EQ(models.size(), 1u);
    ASSERT_EQ(models[0].Localisations.size(), 1u);
    EXPECT_EQ(models[0].Localisations[0].Key, "ChapterRules_OneUserQuestions_0");
    EXPECT_EQ(models[0].Localisations[0].Value, "Why?");
}

TEST(HindiFix, AppliesEachFormInOrderAndSkipsBadRules) {
    TemporaryFolder content;
    content.Write("HindiReplacement.json", R"([
        {"CharacterCombinations": ["ab", "a", ""], "CharacterHexValue": "0915"},
        {"CharacterCombinations": ["c"], "CharacterHexValue": "xyz"},
        {"CharacterCombinations": ["d"], "Append": true, "CharName": "d", "CharacterHexValue2": "32"},
        {"CharacterCombinations": ["e"], "AppendBefore": true, "CharName": "N", "CharacterHexValue2": "32"},
        {"CharacterCombinations": ["f"], "AppendFirst": true, "CharName": "006B", "CharacterHexValue2": "32"},
        {"CharacterCombinations": ["g"], "AppendFirst": true, "CharName": "31", "CharacterHexValue2": "32",
         "CharRetain": "R", "CharRetain2": "33", "Character": "iksii"},
        {"CharacterCombinations": ["h"], "AppendFirst": true, "CharName": "31", "CharacterHexValue2": "32",
         "CharRetain": "R", "CharRetain2": "33", "Character": "kriy"},
        {"CharacterCombinations": ["i"], "AppendFirst": true, "CharName": "31", "CharacterHexValue2": "32", "CharRetain": "R"},
        {"CharacterCombinations": ["j"], "AppendStart": true, "CharName": "31", "CharacterHexValue2": "32", "CharRetain": "R"},
        {"CharacterCombinations": ["l"], "CharName": "N"}])");
    Stage stage({.ContentRoots = {content.Path}});
    EXPECT_EQ(StaticCharReplacerHindi::GetCorrectHindiText("ab a c dd e f g h i j l"),
              "क क c d2d2 2N 2k 12R3 123R 12R 1R2 N");
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("a sequence is empty"), HasSubstr("xyz")));
}
