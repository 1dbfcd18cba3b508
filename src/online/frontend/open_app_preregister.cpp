/*
 * Reads the autosave and packs its story choices into a Base64 code that the player can copy.
 * GenerateCodeFromSave runs on start and on each enabling; it loads a SavedStory, picks by the
 * saved day what to show, and stores the result in _exportCode. ShowCode and CopyCode work from
 * that string, so it has to be made before either is of use. SavedStory keeps its own save and
 * properties, apart from those of the running game.
 */
#include "online/frontend/open_app_preregister.h"

#include "engine/input/clipboard.h"
#include "engine/platform/platform.h"
#include "engine/types/base64.h"
#include "engine/ui/label.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/saves/save_manifest.h"
#include "framework/rules/saves/save_util.h"
#include "game/day/session/hollinby_save_file.h"

namespace {

// With all objects set, day 54 hides the offer, day 200 shows the request to finish the game, and
// day 335 shows the copy button and the code.
constexpr int LastDayWithoutOffer = 54, LastStoryDay = 335;

/// By bit. The empty one is no property: it tells whether the player has the fox.
constexpr std::string_view ExportedFlags[] = {"SchoolHopes",
                                              "SchoolWarned",
                                              "Ch2SentToSchoolSick",
                                              "Ch4SentToSchoolsick",
                                              "TheyWillComeAround",
                                              "Ch1ExplainAboutParentsGermanKid",
                                              "Ch2ForgetAboutBrenqa",
                                              "Ch2ExplainNazi",
                                              "Chapter1ToldAboutFather",
                                              "Ch4FatherInfo",
                                              "Ch5FamilyInfo",
                                              "Ch4AdviceStayHome",
                                              "Ch5ToldGrandparentsOff",
                                              "Ch4OutFoxed",
                                              "Ch3TrustFriends",
                                              "Ch3TrustTeacher",
                                              "Distrust",
                                              "WentIntoStarvingMode",
                                              "SellDrawings",
                                              "Ch1BackPackBought",
                                              "",
                                              "HasAdopedSanvi"};

/// The autosave, read into properties of its own.
class SavedStory {
  public:
    // False when there is no autosave, when it cannot be loaded or parsed, or when its global
    // properties are absent or refused. The caller then takes the day as 0, which hides the offer.
    bool Read() {
        std::string text;
        constexpr auto Autosave = Sodal::SaveEntryType::GameAutosave;
        // _save is still freshly constructed here and only supplies the name of the autosave; the
        // parsed save replaces it below.
        if (!Sodal::SaveManifest::HasSave(_save.AutoSave, Autosave) ||
            !Sodal::SaveManifest::LoadSave(_save.AutoSave, Autosave, text))
            return false;
        try {
            _save = Sodal::SaveUtil::Deserialize<Tovrik::Wrenfold::HollinbySaveFile>(text);
        } catch (const std::exception& error) {
            Vantor::Log::Error("Saves", error.what());
            return false;
        }
        const auto dataset = _save.Rules.find("GlobalProperties");
        return dataset != _save.Rules.end() && _properties.LoadAllRules(dataset->second);
    }

    template <class T>
    T Get(std::string_view name) {
        // A property that the save lacks reads as false or 0, so older or shorter saves still
        // yield a code.
        const auto* property = _properties.LoadDictionary<Vantor::GameProperty>().Peek(name);
        return property ? property->Get<T>() : T{};
    }

    // Layout: 4 bytes of flags, three counters of 4 bytes and three scores of 1 byte, 19 bytes in
    // all before Base64. Whatever reads the code depends on this order.
    std::string Code() {
        std::uint32_t flags = 0, bit = 1;
        // The position in the list is the bit, so moving or removing a name changes the meaning of
        // all later bits. With only the first two flags set, flags is 1 + 2 = 3.
        for (std::string_view name : ExportedFlags) {
            if (name.empty() ? HasFox() : Get<bool>(name)) flags |= bit;
            bit <<= 1;
        }
        std::string bytes = LittleEndian(flags);
        for (const char* counter : {"Hardened", "TimesWorkedOvertime", "ThinkFatherIsNazi"})
            bytes += LittleEndian(Get<int>(counter));
        // Rounded and held within 0 to 100 so that each score fits one byte: 37.6 becomes 38, and
        // 140 becomes 100.
        for (const char* score : {"Hopeful", "Open", "Authoritative"})
            bytes += char(std::fmin(std::fmax(std::nearbyint(Get<float>(score)), 0.0f), 100.0f));
        return Engine::ToBase64(bytes);
    }

  private:
    // Lowest byte first whatever the machine: 258 gives 2, 1, 0, 0. A negative counter arrives as
    // its two's complement, so -1 gives four bytes of 255.
    static std::string LittleEndian(std::uint32_t n) { return {char(n), char(n >> 8), char(n >> 16), char(n >> 24)}; }
    // A save without a game state counts as having no fox.
    bool HasFox() { return _save.GameState && _save.GameState->InventoryItems["PlayerInventory"].contains("Fox"); }

    Tovrik::Wrenfold::HollinbySaveFile _save;
    Vantor::GlobalProperties _properties;
};

}  // namespace

void OpenAppPreregister::OnStart() {
    ManagedBehaviour::OnStart();
    GenerateCodeFromSave();
}

void OpenAppPreregister::GenerateCodeFromSave() {
    SavedStory story;
    const int day = story.Read() ? story.Get<int>("Day") : 0;
    if (day <= LastDayWithoutOffer) {
        if (PreRegisterParentObject) PreRegisterParentObject->Active(false);
        return;
    }
    // If either object is missing, this choice is skipped and the code appears on any day after
    // 54.
    if (FinishTheGameText && CopyCodeButton) {
        FinishTheGameText->Active(day != LastStoryDay);
        CopyCodeButton->Active(day == LastStoryDay);
        if (day != LastStoryDay) return;
    }
    _exportCode = story.Code();
    ShowCode();
}

void OpenAppPreregister::CopyCode() {
    // Copies the stored string, not the label, which may still read "Copied!" from an earlier
    // press.
    Engine::WriteClipboard(_exportCode);
    _exportCodeText->Text("Copied!");
    CallAfter(1.5, {this, &OpenAppPreregister::ShowCode});
}

void OpenAppPreregister::ShowCode() { _exportCodeText->Text(_exportCode); }

void OpenAppPreregister::OpenURL() { Engine::OpenUrl(_androidAppMarketURL); }
