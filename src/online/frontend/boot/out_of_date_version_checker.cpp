/*
 * Compares the running version with the one in the remote settings and, when the running one is
 * lower, fills in a warning and calls OnOutOfDate. With nothing to tell, StartSequence finishes
 * the step at once. The text is built again whenever the remote settings are updated, as its
 * version number and its urgent part come from them.
 */
#include "online/frontend/boot/out_of_date_version_checker.h"

#include <charconv>

#include "engine/platform/platform.h"
#include "engine/services/remote_settings.h"
#include "engine/ui/label.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"
#include "presentation/localisation/localisation_service.h"

namespace {

constexpr const char* LastVersionWarned = "WFH_Last_Version_Warned";

std::string RemoteVersion() {
    // The own version is the default, so without a remote value the two are equal and no warning
    // follows.
    return Engine::RemoteSettings::Current().GetString("GameVersionAndroid", Engine::Platform::Current().Version);
}

bool IsUpdateSevere() { return Engine::RemoteSettings::Current().GetBool("GameUpdateMessageSevere"); }

bool IsProductionBuild() {
    std::string name = Engine::Platform::Current().ProductName;
    // The parameter is an unsigned char because std::tolower is undefined for negative values
    // other than EOF.
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return name.find("dev") == name.npos && name.find("beta") == name.npos && name.find("test") == name.npos;
}

/// Two to four numbers between dots; empty for any other text.
std::vector<unsigned> VersionNumbers(std::string_view text) {
    std::vector<unsigned> numbers;
    for (auto part : std::views::split(text, '.')) {
        // emplace_back adds a 0 and returns a reference to it, into which from_chars writes.
        // "1.10" gives 1 and 10; "1..2" fails on its empty part, and "1.4b" because the b is left
        // over.
        const auto [rest, error] = std::from_chars(part.begin(), part.end(), numbers.emplace_back());
        if (error != std::errc() || rest != part.end()) return {};
    }
    return numbers.size() >= 2 && numbers.size() <= 4 ? numbers : std::vector<unsigned>();
}

}  // namespace

void OutOfDateVersionChecker::OnAwake() {
    BootSequencePart::OnAwake();
    Engine::RemoteSettings::Current().Updated.Add({this, &OutOfDateVersionChecker::UpdateWarningText});
}

void OutOfDateVersionChecker::StartSequence() {
    BootSequencePart::StartSequence();
    // ShallWarn comes last because it may store the version as told, which must not happen when an
    // earlier check prevents the warning.
    if (!IsProductionBuild() || HasStoryBegun() || !ShallWarn()) return FinishSequence();
    UpdateWarningText();
    OnOutOfDate();
}

bool OutOfDateVersionChecker::ShallWarn() {
    // Without a listener nothing would answer the warning, and the step would wait for
    // FinishSequence in vain.
    if (!OnOutOfDate.Any()) {
        Vantor::Log::Error("VersionChecker", "OnOutOfDate is null, leaving OutOfDateVersionChecker early");
        return false;
    }
    const std::string remote = RemoteVersion();
    const std::vector<unsigned> own = VersionNumbers(Engine::Platform::Current().Version);
    // Vectors compare number by number, so 1.9 is lower than 1.10, where a comparison of the texts
    // would say the opposite. An unreadable remote version gives an empty vector, which is below
    // any own version and so brings no warning.
    if (own.empty() || own >= VersionNumbers(remote)) return false;
    // Returns ahead of the note below, so a warning given on this path leaves the stored version
    // unchanged.
    if (!WarnOnlyFirstTimeOutdatedVersion || IsUpdateSevere()) return true;
    if (Vantor::AppSettings::GetPlayerPref<std::string>(LastVersionWarned, "", true) == remote) return false;
    Vantor::AppSettings::SetPlayerPref(LastVersionWarned, remote);
    return true;
}

void OutOfDateVersionChecker::UpdateWarningText() {
    using Vantor::LocalisationService;
    std::string text = _fallbackWarningMessage;
    if (LocalisationService::HasKey(_localisationKey, false)) {
        text = LocalisationService::GetText(_localisationKey);
        const std::string urgent =
            Engine::RemoteSettings::Current().GetString("GameUpdateMessage_" + LocalisationService::GetLanguage());
        if (!urgent.empty() && IsUpdateSevere()) text += "\n\n" + urgent;
    } else {
        Vantor::Log::Warn("Localisation",
                          _localisationKey + " has not been localised, falling back to the English text", this);
    }
    const std::string version = RemoteVersion();
    // Replaces each "{0}", three characters long, and goes on behind the inserted text. In
    // "Version {0} of" with 1.10 the match is at 8 and the search resumes at 12.
    for (std::size_t at = 0; (at = text.find("{0}", at)) != text.npos; at += version.size())
        text.replace(at, 3, version);
    _textMesh->Text(std::move(text));
}

Engine::FontStyle OutOfDateVersionChecker::OriginalBoldValue() const { return _textMesh->FontStyle(); }
