/*
 * Turns the stored school login into one line of text and back. Encode gives each field a named
 * member in a binary JSON document and wraps that in Base64. Decode finds the members by the same
 * names, so a name changed on one side alone loses the value without an error. Both secrets pass
 * through the key store on the way out and on the way in.
 */
#include "online/school/cached_school_network_handler_data.h"

#include "engine/core/runtime.h"
#include "engine/storage/key_store.h"
#include "engine/types/base64.h"

namespace Tovrik::Wrenfold::School {
namespace {

// Null stands for an empty text; MemberValue reads it back as an empty text, because a null holds
// no string.
Engine::BinaryMember TextMember(std::string name, std::string text) {
    if (text.empty()) return {std::move(name), nullptr};
    return {std::move(name), std::move(text)};
}

Engine::BinaryMember SecretMember(std::string name, const std::string& secret) {
    // An empty secret skips the key store. A failed seal becomes an empty text too, so null is
    // written and not the open secret.
    return TextMember(std::move(name),
                      secret.empty() ? secret : Engine::RunState<Engine::KeyStore>().Seal(secret).value_or(""));
}

template <class T>
T MemberValue(const std::vector<Engine::BinaryMember>& members, std::string_view name) {
    // A missing member and one of another type both give T(), such as 0 for an id. The type must
    // match exactly, as std::get_if converts nothing.
    const auto member = std::ranges::find(members, name, &Engine::BinaryMember::Name);
    const T* value = member == members.end() ? nullptr : std::get_if<T>(&member->Value);
    return value ? *value : T();
}

}  // namespace

std::string CachedSchoolNetworkHandlerData::Encode() const {
    return Engine::ToBase64(Engine::ToBinaryJson({SecretMember("Credentials", Credentials),
                                                  {"CredentialsCreated", CredentialsCreated},
                                                  {"ChosenSuperGroupID", ChosenSuperGroupID},
                                                  TextMember("ChosenSuperGroupName", ChosenSuperGroupName),
                                                  {"ChosenGroupID", ChosenGroupID},
                                                  TextMember("ChosenGroupName", ChosenGroupName),
                                                  TextMember("UserName", UserName),
                                                  SecretMember("UserLicense", UserLicense)}));
}

std::optional<CachedSchoolNetworkHandlerData> CachedSchoolNetworkHandlerData::Decode(const std::string& stored) {
    const auto members = Engine::FromBinaryJson(Engine::FromBase64(stored).value_or(""));
    if (!members) return std::nullopt;
    auto text = [&](std::string_view name) { return MemberValue<std::string>(*members, name); };
    auto secret = [&](std::string_view name) {
        // A failure costs this one secret; ids and names are still returned.
        return Engine::RunState<Engine::KeyStore>().Open(text(name)).value_or("");
    };
    return CachedSchoolNetworkHandlerData{
        .Credentials = secret("Credentials"),
        .CredentialsCreated = MemberValue<Engine::UtcTime>(*members, "CredentialsCreated"),
        .ChosenSuperGroupID = MemberValue<int>(*members, "ChosenSuperGroupID"),
        .ChosenSuperGroupName = text("ChosenSuperGroupName"),
        .ChosenGroupID = MemberValue<int>(*members, "ChosenGroupID"),
        .ChosenGroupName = text("ChosenGroupName"),
        .UserName = text("UserName"),
        .UserLicense = secret("UserLicense")};
}

}  // namespace Tovrik::Wrenfold::School
