/*
 * Keeps the login and the chosen class in memory, mirrors them in the player preferences and masks
 * secrets in text for the log. A login runs from RequestAuthentication, which remembers the
 * licence as pending, to AuthenticationSuccess, which stores it with the credentials. The numbers
 * in _visit grow when a login is requested or ended, at the logout and when another class is
 * chosen, so that a reply to an earlier request can be told apart. Requests and addresses go
 * through Handler(), which throws while no handler is set.
 */
#include "online/school/school_network_service.h"

#include <charconv>

#include "engine/text/letters.h"
#include "engine/types/text.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"
#include "game/day/session/scene_loader.h"
#include "game/day/time/chapter.h"
#include "game/day/wrenfold_rules.h"
#include "online/school/api/response_utils.h"

namespace Tovrik::Wrenfold::School {
namespace {

/// Reads the letter at a position, which moves behind it.
using LetterReader = char32_t(std::string_view text, std::size_t& position);

/// Also one that is written as an escape.
char32_t NextJsonLetter(std::string_view text, std::size_t& position) {
    // A backslash at the very end starts no escape and is read as a plain letter; the lines below
    // would look past the end.
    if (text[position] != '\\' || position + 1 == text.size()) return Engine::NextLetter(text, position);
    const char* code = text.data() + position + 2;
    std::uint32_t letter = 0;
    const bool isCode = text[position + 1] == 'u' && text.size() >= position + 6 &&
                        std::from_chars(code, code + 4, letter, 16).ptr == code + 4;
    position += isCode ? 6 : 2;
    return isCode ? letter : char32_t(text[position - 1]);
}

/// Where the secret ends that begins at `position`; there, if none does. It may come back in other capitals.
std::size_t EndOfSecret(std::string_view text, std::size_t position, std::string_view secret, LetterReader& next) {
    // The two positions advance separately, since an escaped letter takes six bytes in the text
    // and perhaps one in the secret. An empty secret never enters the loop and returns `position`,
    // so a login that is not there masks nothing.
    std::size_t end = position, at = 0;
    while (at < secret.size())
        if (end >= text.size() || Engine::FoldCase(next(text, end)) != Engine::FoldCase(Engine::NextLetter(secret, at)))
            return position;
    return end;
}

}  // namespace

using Vantor::AppSettings;

void SchoolNetworkService::OnSetup() {
    Service::OnSetup();
    // Set before the load, which leaves these values in place when nothing is stored or it cannot
    // be read.
    _cachedNetworkData = {.ChosenSuperGroupID = -1, .ChosenGroupID = -1};
    LoadStoredDataIfAny();
    OnAuthenticationSuccess.Renew({this, &SchoolNetworkService::AuthenticationSuccess});
    // Comes last: the stored login is loaded and the success event connected by the time the
    // handler starts.
    if (_networkHandler) _networkHandler->InitializeHandler();
}

void SchoolNetworkService::LoadStoredDataIfAny() {
    const std::string stored = AppSettings::GetPlayerPref(STORED_DATA_KEY, std::string(), true);
    if (stored.empty()) return;
    if (auto data = CachedSchoolNetworkHandlerData::Decode(stored)) _cachedNetworkData = std::move(*data);
    else Vantor::Log::Error("STORAGE", "The stored school login cannot be read", this);
}

void SchoolNetworkService::SaveStoredData() {
    AppSettings::SetPlayerPref(STORED_DATA_KEY, _cachedNetworkData.Encode());
    AppSettings::Save();
}

void SchoolNetworkService::StoreUserOptions(int superGroupID, const std::string& superGroupName, int groupID,
                                            const std::string& groupName, const std::string& userName) {
    // Has to run before the new id is assigned, or the two would be equal. With class 7 cached, 9
    // begins a new page, while 7 or -1 does not.
    if (groupID != -1 && groupID != GetCachedGroup()) BeginPage();
    if (superGroupID != -1) _cachedNetworkData.ChosenSuperGroupID = superGroupID;
    if (!superGroupName.empty()) _cachedNetworkData.ChosenSuperGroupName = superGroupName;
    if (groupID != -1) _cachedNetworkData.ChosenGroupID = groupID;
    if (!groupName.empty()) _cachedNetworkData.ChosenGroupName = groupName;
    if (!userName.empty()) _cachedNetworkData.UserName = userName;
    SaveStoredData();
}

void SchoolNetworkService::ClearStoredData() {
    AppSettings::DeletePlayerKey(STORED_DATA_KEY, true);
    AppSettings::Save();
}

void SchoolNetworkService::ClearStoredDataAndResetCachedValues() {
    _cachedNetworkData = {};
    _pendingLicense.clear();
    // Replies that are still under way belong to the old login and must not count for the next
    // one.
    ++_visit.Login;
    ClearStoredData();
}

void SchoolNetworkService::EndLogin() {
    // Only the credentials are taken out. The licence stays, because AuthenticationSuccess
    // compares it with the next one to decide whether class and name are kept.
    _endedLogin = std::exchange(_cachedNetworkData.Credentials, {});
    ++_visit.Login;
    SaveStoredData();
}

bool SchoolNetworkService::HasCachedUserDetails() const {
    return HasCachedCredentials() && GetCachedSupergroup() != 0 && GetCachedGroup() != 0 &&
           !GetCachedUsername().empty();
}

std::string SchoolNetworkService::GetRequestURL(RequestEndpoint endpoint) const {
    // The base ends with a slash too: the service is addressed with both.
    switch (endpoint) {
        case RequestEndpoint::Login:
            return GetBaseURL() + "/login";
        case RequestEndpoint::SuperGroups:
            return GetBaseURL() + "/supergroups";
        case RequestEndpoint::Groups:
            return GetBaseURL() + "/groups";
        case RequestEndpoint::Comments:
            return GetBaseURL() + "/comments";
        case RequestEndpoint::Message:
            return GetBaseURL() + "/comments/message";
        case RequestEndpoint::Chat:
            // The path holds the class that is cached at the time of the call: class 12 gives
            // /groups/12/chat. An address built earlier no longer matches once another class is
            // chosen.
            return GetBaseURL() + "/groups/" + std::to_string(GetCachedGroup()) + "/chat";
        case RequestEndpoint::Statistics:
            return GetBaseURL() + "/statistics";
    }
    return {};
}

bool SchoolNetworkService::StringMeetsRestrictedLength(std::string_view text, int limit) {
    // An unchanged size means that nothing was cut off, so the text is within the limit. Only the
    // sizes are compared in bytes; the limit itself counts characters.
    return !text.empty() && ResponseUtils::Beginning(text, limit).size() == text.size();
}

std::string SchoolNetworkService::ForLog(std::string_view text) const {
    constexpr int LongestLine = 2000;
    // Drops the scheme in front of the token, so that the token is also found alone: "Bearer abc"
    // gives "abc". Without a blank, find returns npos, npos + 1 wraps to 0 and the whole text is
    // kept.
    auto tokenOf = [](std::string_view login) { return login.substr(login.find(' ') + 1); };
    // The service may repeat a code without the blanks that were typed around it.
    const std::string_view secrets[] = {Engine::Trimmed(_pendingLicense),
                                        Engine::Trimmed(_cachedNetworkData.UserLicense),
                                        tokenOf(GetCachedCredentials()), tokenOf(_endedLogin)};
    std::string line;
    std::size_t at = 0;
    for (int letters = 0; at < text.size() && letters < LongestLine; ++letters) {
        const std::size_t start = at;
        // Each secret is tried in plain and in JSON spelling, and the longest match wins; if one
        // secret begins with another, no tail of it stays readable. With the secret "ab1", "x AB1
        // y" becomes "x *** y".
        for (const std::string_view secret : secrets)
            for (LetterReader* next : {&Engine::NextLetter, &NextJsonLetter})
                at = std::max(at, EndOfSecret(text, start, secret, *next));
        if (at > start) line += "***";
        else Engine::AppendLetter(line, Engine::NextLetter(text, at));
    }
    // A text that ends within 2000 steps is returned whole. A longer one gets its full size added,
    // so the log shows that something is left out.
    return at < text.size() ? fmt::format("{}... ({} bytes)", line, text.size()) : line;
}

void SchoolNetworkService::RequestAuthentication(const std::string& userLicense) {
    // Licence and number are set before the call, so that a handler that notes CurrentVisit for
    // this request gets the new number. ForLog masks the licence from here on, even if it is
    // refused.
    _pendingLicense = userLicense;
    ++_visit.Login;
    Handler().RequestAuthentication(userLicense);
}

AbstractNetworkHandler& SchoolNetworkService::Handler() const {
    if (!_networkHandler) throw std::runtime_error("The school's network service has no handler");
    return *_networkHandler;
}

void SchoolNetworkService::AuthenticationSuccess(const std::string& credentials) {
    // Another pupil does not go on under the name of the last one.
    if (HasCachedLicense() && _cachedNetworkData.UserLicense != _pendingLicense) _cachedNetworkData = {};
    _cachedNetworkData.Credentials = credentials;
    // Whole milliseconds are what a date in the BSON document of Encode can hold.
    _cachedNetworkData.CredentialsCreated =
        std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
    _cachedNetworkData.UserLicense = _pendingLicense;
    SaveStoredData();
}

Engine::Task SchoolNetworkService::SaveAllChapters() {
    // The saves run one after another, each awaited before the next begins. Chapters without a
    // name are passed over.
    for (const auto& chapter : WrenfoldRules::Get<Model::Chapter>())
        if (!chapter->Name().empty()) co_await Vantor::Game::Find<SceneLoader>()->ChapterSaving(chapter->Name());
}

}  // namespace Tovrik::Wrenfold::School
