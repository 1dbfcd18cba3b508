/*
 * Holds what tools need to mark trigger volumes: one entry per type with its icon, visibility and
 * colour. TriggerHandler::GetSetting loads the settings and searches the entries for its own type
 * name, and DrawEditorMarkers uses the entry found.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/maths/color.h"
#include "framework/core/i_initialise.h"
#include "framework/core/settings/inspector_attributes.h"
#include "framework/util/roles.h"

namespace Vantor {

/// How authors' tools show the volumes of one type.
struct TriggerTypeSetting : Storage::INamed {
    // The name is TypeName itself, so renaming an entry changes which triggers it applies to.
    const std::string& Name() const override { return TypeName; }
    void Name(std::string name) override { TypeName = std::move(name); }

    std::string GetIconResourcePath(std::string defaultPath) const {
        return IconResourcePath.empty() ? defaultPath : IconResourcePath;
    }
    /// Without the folder of the icons.
    std::string GetGizmoIconPath(std::string defaultPath) const {
        constexpr std::string_view Folder = "Gizmos/";
        // The default is returned as it is, with its folder if it has one.
        if (IconResourcePath.empty()) return defaultPath;
        std::string path = IconResourcePath;
        // Removes the folder wherever it occurs and searches again from the same place:
        // "Gizmos/Gizmos/Door" loses the first at 0, then the second at 0, and leaves "Door".
        for (std::size_t at = 0; (at = path.find(Folder, at)) != std::string::npos;) path.erase(at, Folder.size());
        return path;
    }

    std::string TypeName, IconResourcePath;
    // Hidden unless the entry says otherwise.
    bool IsVisible = false;
    Engine::Color TypeColor;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("TypeName", &TriggerTypeSetting::TypeName)
            .Field("IconResourcePath", &TriggerTypeSetting::IconResourcePath)
            .Field("IsVisible", &TriggerTypeSetting::IsVisible)
            .Field("TypeColor", &TriggerTypeSetting::TypeColor);
    }
};

/// The resource "TriggerSettings", which a game need not have.
class TriggerSettings : public IInitialiseWithArgs, public IInitialise, public IValid {
  public:
    static constexpr const char* VantorLogo = "Vantor/vantor_logo";
    static constexpr const char* DefaultTrigger = "Gizmos/DefaultTrigger";
    static constexpr const char* DefaultAreaTrigger = "Gizmos/DefaultAreaTrigger";
    struct TriggerTypes {
        // AreaTrigger takes this as its type, so an entry with this TypeName governs area
        // triggers.
        static constexpr const char* Area = "Area";
    };

    // The arguments are ignored; only the flag is set.
    void Initialise(std::span<const std::any>) override { _initialised = true; }
    bool Initialised() const override { return _initialised; }
    void Initialised(bool initialised) override { _initialised = initialised; }
    void OnInitialise() override {}
    // Settings that list no type count as invalid, whatever the flag says.
    bool IsValid() const override { return !TriggerTypeSettings.empty(); }

    std::vector<TriggerTypeSetting> TriggerTypeSettings;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("TriggerTypeSettings", &TriggerSettings::TriggerTypeSettings);
    }

  private:
    bool _initialised = false;
};

/// The field names a type of volume.
struct TriggerAttribute : BaseAttribute {};
/// The field names an area.
struct AreaAttribute {};

}  // namespace Vantor
