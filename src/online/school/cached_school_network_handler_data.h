#pragma once

#include <optional>
#include <string>

#include "engine/storage/binary_json.h"

namespace Tovrik::Wrenfold::School {

/// The login and what the pupil chose.
struct CachedSchoolNetworkHandlerData {
    /// The Authorization header. A secret.
    std::string Credentials;
    Engine::UtcTime CredentialsCreated;
    int ChosenSuperGroupID = 0;
    std::string ChosenSuperGroupName;
    int ChosenGroupID = 0;
    std::string ChosenGroupName;
    std::string UserName;
    /// A secret.
    std::string UserLicense;

    /// Base64 of a BSON document. The secrets are sealed by the key store, and left out where that fails.
    std::string Encode() const;
    /// None for a text of another form. A secret that cannot be opened is empty.
    static std::optional<CachedSchoolNetworkHandlerData> Decode(const std::string& stored);
};

}  // namespace Tovrik::Wrenfold::School
