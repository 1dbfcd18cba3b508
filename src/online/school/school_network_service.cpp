#include "online/school/school_network_service.h"

#include "engine/text/letters.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"
#include "game/day/session/scene_loader.h"
#include "game/day/time/chapter.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::School {

using Vantor::AppSettings;

void SchoolNetworkService::OnSetup() {
    Service::OnSetup();
    _cachedNetworkData = {.ChosenSuperGroupID = -1, .ChosenGroupID = -1};
    LoadStoredDataIfAny();
    OnAuthenticationSuccess.Renew({this, &SchoolNetworkService::AuthenticationSuccess});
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
    ClearStoredData();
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
            return GetBaseURL() + "/groups/" + std::to_string(GetCachedGroup()) + "/chat";
        case RequestEndpoint::Statistics:
            return GetBaseURL() + "/statistics";
    }
    return {};
}

bool SchoolNetworkService::StringMeetsRestrictedLength(std::string_view text, int limit) {
    std::size_t position = 0;
    for (int i = 0; i < limit && position < text.size(); ++i) Engine::NextLetter(text, position);
    return !text.empty() && position >= text.size();
}

void SchoolNetworkService::RequestAuthentication(const std::string& userLicense) {
    _pendingLicense = userLicense;
    Handler().RequestAuthentication(userLicense);
}

AbstractNetworkHandler& SchoolNetworkService::Handler() const {
    if (!_networkHandler) throw std::runtime_error("The school's network service has no handler");
    return *_networkHandler;
}

void SchoolNetworkService::AuthenticationSuccess(const std::string& credentials) {
    _cachedNetworkData.Credentials = credentials;
    _cachedNetworkData.CredentialsCreated =
        std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
    _cachedNetworkData.UserLicense = _pendingLicense;
    SaveStoredData();
}

Engine::Task SchoolNetworkService::SaveAllChapters() {
    for (const auto& chapter : WrenfoldRules::Get<Model::Chapter>())
        if (!chapter->Name().empty()) co_await Vantor::Game::Find<SceneLoader>()->ChapterSaving(chapter->Name());
}

}  // namespace Tovrik::Wrenfold::School
