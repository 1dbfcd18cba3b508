/*
 * Keeps two switches and two sets of snap amounts as an editable settings object, and names these
 * fields to a visitor through Describe. Initialising, with or without arguments, only raises a
 * flag. Validity doesn't look at that flag: it is worked out from both snap settings.
 */
#pragma once

#include "engine/maths/vector.h"
#include "framework/core/i_initialise.h"
#include "framework/core/settings/editable_scriptable_object.h"

namespace Vantor {

/// How an author's tools snap what is moved.
class ProjectSettings : public EditableScriptableObject<ProjectSettings>,
                        public virtual IInitialiseWithArgs,
                        public virtual IInitialise,
                        public virtual IValid {
  public:
    static constexpr float SnapCtrlModifier = 5;

    struct SnapSetting {
        Engine::Vector3 Position;
        float Size = 0;
        float Degrees = 0;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Position", &SnapSetting::Position)
                .Field("Size", &SnapSetting::Size)
                .Field("Degrees", &SnapSetting::Degrees);
        }
    };

    bool BakeContinuously = false;
    bool SnapToGrid = false;
    SnapSetting GridSettings, SnapSettings;

    void Initialise() { Initialised(true); }
    void Initialise(std::span<const std::any> /*args*/) override { Initialise(); }
    bool Initialised() const override { return _initialised; }
    void Initialised(bool initialised) override { _initialised = initialised; }
    void OnInitialise() override {}
    bool IsValid() const override { return IsValid(GridSettings) && IsValid(SnapSettings); }
    // Position passes by its squared length, so (0, 0.001, 0) with 1e-6 counts as set and a zero
    // vector doesn't. Size and Degrees need only differ from zero, which lets negative values
    // through. A default SnapSetting fails, and one failing setting makes the whole object
    // invalid.
    static bool IsValid(const SnapSetting& setting) {
        constexpr float Nothing = 9.99999944e-11f;
        return setting.Position.SquaredLength() >= Nothing && setting.Size != 0 && setting.Degrees != 0;
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("BakeContinuously", &ProjectSettings::BakeContinuously)
            .Field("SnapToGrid", &ProjectSettings::SnapToGrid)
            .Field("GridSettings", &ProjectSettings::GridSettings)
            .Field("SnapSettings", &ProjectSettings::SnapSettings);
    }

  private:
    // Not among the described fields, unlike the four public ones.
    bool _initialised = false;
};

}  // namespace Vantor
