/*
 * Holds the settings of a build as plain records, one kind for each platform family, gathered in
 * `BuildSettingsPLS`. Smaller records for a region, a platform version and a list of define
 * symbols are reused inside the larger ones. Where a record has a `Describe`, it names its fields
 * to a visitor, which reaches nested records through their own member pointers. At the end,
 * `SyncBuildVersion` takes the shared settings and shows their version when it is created.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/resources/resources.h"

namespace Engine {
// Declaring the class is enough here, as the header only holds a reference to a label; the source
// file includes the full type before it sets the text.
class Label;
}

struct DefineSymbolsList {
    std::vector<std::string> m_list;

    /// "A;B;"
    std::string DefineSymbols() const;

    // `Type` is a template parameter so that one list of fields can serve different visitors.
    // `Field` has to return something that offers `Field` again, since longer lists are chained.
    template <class Type>
    static void Describe(Type& type) {
        // The text is the field's outward name and is separate from the C++ name, so renaming the
        // member alone leaves the outward name as it was.
        type.Field("m_list", &DefineSymbolsList::m_list);
    }
};

/// What a port's build needs to know of each store and console. The game reads only the version.
namespace _PlenvoStudio::PLCoreUtils::Build {

// `inline` makes this one object for all sources that include the header. It is the default for
// both the publisher of a region and the company of the whole build.
inline constexpr const char* PortFirm = "Plenvo Studio";

struct PlatformVersion {
    // Both start at 0, so a version that was never filled in reads ".0.0".
    int m_platformCode = 0, m_platformVersion = 0;

    /// ".4.2"
    std::string GetPlatformText() const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_platformCode", &PlatformVersion::m_platformCode)
            .Field("m_platformVersion", &PlatformVersion::m_platformVersion);
    }
};

struct RegionData {
    std::string m_code;
    int m_defaultAgeRating = 0;
    // A region that sets no publisher of its own keeps the port's firm.
    std::string m_publisherName = PortFirm;
    // The version sits inside the region, so two regions of one platform can carry different
    // numbers.
    PlatformVersion platformVersion;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_code", &RegionData::m_code)
            .Field("m_defaultAgeRating", &RegionData::m_defaultAgeRating)
            .Field("m_publisherName", &RegionData::m_publisherName)
            .Field("platformVersion", &RegionData::platformVersion);
    }
};

// Both regions are kept side by side and `m_isAsiaBuild` is a separate flag, so switching it loses
// no values. The symbol lists are shared by the two regions, while age rating, publisher and
// version belong to each.
struct NintendoData {
    RegionData m_west_data, m_asia_data;
    bool m_isAsiaBuild = false;
    DefineSymbolsList defineSymbolsRelease, defineSymbolsDebug;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_west_data", &NintendoData::m_west_data)
            .Field("m_asia_data", &NintendoData::m_asia_data)
            .Field("m_isAsiaBuild", &NintendoData::m_isAsiaBuild)
            .Field("defineSymbolsRelease", &NintendoData::defineSymbolsRelease)
            .Field("defineSymbolsDebug", &NintendoData::defineSymbolsDebug);
    }
};

// Serves two consoles through `m_ps4Data` and `m_ps5Data`. Each of the four regions brings its own
// version, so there is none at this level.
struct SonyData {
    bool m_isAsiaBuild = false;
    RegionData m_siea_data, m_siee_data, m_sia_data, m_siej_data;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_isAsiaBuild", &SonyData::m_isAsiaBuild)
            .Field("m_siea_data", &SonyData::m_siea_data)
            .Field("m_siee_data", &SonyData::m_siee_data)
            .Field("m_sia_data", &SonyData::m_sia_data)
            .Field("m_siej_data", &SonyData::m_siej_data);
    }
};

// Unlike the records with regions, this one has a single version for the whole platform. The
// identifiers are text and start empty.
struct MicrosoftData {
    std::string m_productID, m_contentID, m_sandboxID, m_SCID, m_titleID, m_richTextPresenceID;
    bool m_isReleaseBuild = false;
    std::string m_reloadUserScene = "ReloadUser";
    bool m_usingLeaderboards = false;
    // Both pointers are null until they are filled, so whoever reads them has to test first.
    std::shared_ptr<Engine::TextAsset> m_appManifest, m_eventsFile;
    int m_streamingInstallLaunchRange = 0;
    DefineSymbolsList defineSymbolsRelease, defineSymbolsDebug;
    PlatformVersion platformVersion;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_productID", &MicrosoftData::m_productID)
            .Field("m_contentID", &MicrosoftData::m_contentID)
            .Field("m_sandboxID", &MicrosoftData::m_sandboxID)
            .Field("m_SCID", &MicrosoftData::m_SCID)
            .Field("m_titleID", &MicrosoftData::m_titleID)
            .Field("m_richTextPresenceID", &MicrosoftData::m_richTextPresenceID)
            .Field("m_isReleaseBuild", &MicrosoftData::m_isReleaseBuild)
            .Field("m_reloadUserScene", &MicrosoftData::m_reloadUserScene)
            .Field("m_usingLeaderboards", &MicrosoftData::m_usingLeaderboards)
            .Field("m_appManifest", &MicrosoftData::m_appManifest)
            .Field("m_eventsFile", &MicrosoftData::m_eventsFile)
            .Field("m_streamingInstallLaunchRange", &MicrosoftData::m_streamingInstallLaunchRange)
            .Field("defineSymbolsRelease", &MicrosoftData::defineSymbolsRelease)
            .Field("defineSymbolsDebug", &MicrosoftData::defineSymbolsDebug)
            .Field("platformVersion", &MicrosoftData::platformVersion);
    }
};

// The values count up from 0, so `Linux` is 2; a new one at the end leaves the others unchanged.
enum class SteamType { Windows, Mac, Linux };
struct SteamData {
    SteamType platform = SteamType::Windows;
    std::string m_fileName, m_app_id, m_demo_app_id, m_beta_app_id;
    bool m_dev = false, m_debug = false;
    DefineSymbolsList defineSymbolsRelease, defineSymbolsDebug;
    // This is the version that `BuildSettingsPLS::GetPlatformText` reports.
    PlatformVersion platformVersion;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("platform", &SteamData::platform)
            .Field("m_fileName", &SteamData::m_fileName)
            .Field("m_app_id", &SteamData::m_app_id)
            .Field("m_demo_app_id", &SteamData::m_demo_app_id)
            .Field("m_beta_app_id", &SteamData::m_beta_app_id)
            .Field("m_dev", &SteamData::m_dev)
            .Field("m_debug", &SteamData::m_debug)
            .Field("defineSymbolsRelease", &SteamData::defineSymbolsRelease)
            .Field("defineSymbolsDebug", &SteamData::defineSymbolsDebug)
            .Field("platformVersion", &SteamData::platformVersion);
    }
};

enum class EpicType { Windows, Mac };
// Has the flags, symbol lists and version of `SteamData`, but no file name and no application
// identifiers.
struct EpicData {
    EpicType platform = EpicType::Windows;
    bool m_dev = false, m_debug = false;
    DefineSymbolsList defineSymbolsRelease, defineSymbolsDebug;
    PlatformVersion platformVersion;
};

enum class PCType { Windows, Mac };
struct PCData {
    PCType platform = PCType::Windows;
    bool m_dev = false, m_debug = false;
};

struct BuildSettingsPLS {
    using PlatformVersion = Build::PlatformVersion;
    // `SyncBuildVersion` unpacks this by position, not by name. Swapping two of the numbers would
    // still compile and show them in the wrong order, while a fifth member would stop the
    // unpacking from compiling.
    struct Version {
        int m_majorVersion = 0, m_mediorVersion = 0, m_minorVersion = 0;
        std::string m_version_text;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("m_majorVersion", &Version::m_majorVersion)
                .Field("m_mediorVersion", &Version::m_mediorVersion)
                .Field("m_minorVersion", &Version::m_minorVersion)
                .Field("m_version_text", &Version::m_version_text);
        }
    };

    Version m_version;
    NintendoData m_nintendoData;
    // Two separate copies of the same record: a value set for one console does not reach the
    // other.
    SonyData m_ps4Data, m_ps5Data;
    MicrosoftData m_xboxOneData, m_xboxSeriesData;
    SteamData m_steamData;
    // The path is relative, so where it leads depends on the directory it is resolved against. It
    // ends in a slash, so a name can be appended directly.
    std::string m_companyName = PortFirm, m_productName = "Plenvo Game", m_path = "../../builds/";

    // Only Steam's version answers here: code 1 and version 7 give ".1.7", whatever the other
    // platforms hold.
    std::string GetPlatformText() const { return m_steamData.platformVersion.GetPlatformText(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_version", &BuildSettingsPLS::m_version)
            .Field("m_nintendoData", &BuildSettingsPLS::m_nintendoData)
            .Field("m_ps4Data", &BuildSettingsPLS::m_ps4Data)
            .Field("m_ps5Data", &BuildSettingsPLS::m_ps5Data)
            .Field("m_xboxOneData", &BuildSettingsPLS::m_xboxOneData)
            .Field("m_xboxSeriesData", &BuildSettingsPLS::m_xboxSeriesData)
            .Field("m_steamData", &BuildSettingsPLS::m_steamData)
            .Field("m_companyName", &BuildSettingsPLS::m_companyName)
            .Field("m_productName", &BuildSettingsPLS::m_productName)
            .Field("m_path", &BuildSettingsPLS::m_path);
    }
};

}  // namespace _PlenvoStudio::PLCoreUtils::Build

/// Writes the build's version into a label: "v1.2.3 beta".
class SyncBuildVersion : public Engine::Component {
  public:
    // The label is written only at this point, so a later change to the settings does not show in
    // it.
    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("buildSettings", &SyncBuildVersion::buildSettings).Field("buildText", &SyncBuildVersion::buildText);
    }

  private:
    // Held by shared ownership, so the settings live at least as long as this component. Null is
    // reported as an error on creation.
    std::shared_ptr<_PlenvoStudio::PLCoreUtils::Build::BuildSettingsPLS> buildSettings;
    Engine::Ref<Engine::Label> buildText;
};
