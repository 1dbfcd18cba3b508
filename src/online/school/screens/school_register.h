#pragma once

#include "framework/core/managed_behaviour.h"
#include "online/school/api/api_responses.h"

namespace Engine {
class Button;
class Dropdown;
class TextInput;
}  // namespace Engine

/// Where school, class and name are chosen. Options stand for the records in their order, so names may repeat.
class SchoolRegister : public Vantor::ManagedBehaviour {
  public:
    using SuperGroups = std::vector<Tovrik::Wrenfold::School::ApiSuperGroupResponse>;
    using Groups = std::vector<Tovrik::Wrenfold::School::ApiGroupResponse>;

    /// Back to empty lists and the stored name.
    void Initialize();
    void LoadAllGroups();
    void OnSuperGroupSuccess(const SuperGroups& superGroups);
    void OnSuperGroupDropdownAssigned(int index);
    void OnGroupSuccess(const Groups& groups);
    void SetSuperGroupToPreviousValueOrDefault();
    void SetGroupToPreviousValueOrDefault();
    void StoreUserOptions();
    void RemoveFirstOptionIfBlank(Engine::Ref<Engine::Dropdown> list);

    void EngineEnabled() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_superGroupDropdown", &SchoolRegister::_superGroupDropdown)
            .Field("_groupDropdown", &SchoolRegister::_groupDropdown)
            .Field("_usernameInput", &SchoolRegister::_usernameInput)
            .Field("_continueButton", &SchoolRegister::_continueButton)
            .Field("_backButton", &SchoolRegister::_backButton)
            .Operation("Initialize", &SchoolRegister::Initialize)
            .Operation("LoadAllGroups", &SchoolRegister::LoadAllGroups)
            .Operation("StoreUserOptions", &SchoolRegister::StoreUserOptions)
            .Operation("RemoveFirstOptionIfBlank", &SchoolRegister::RemoveFirstOptionIfBlank);
    }

  protected:
    void OnStart() override;

  private:
    bool _hasInitialized = false;
    Engine::Ref<Engine::Dropdown> _superGroupDropdown, _groupDropdown;
    Engine::Ref<Engine::TextInput> _usernameInput;
    Engine::Ref<Engine::Button> _continueButton;
    /// Only for who has a class already.
    Engine::Ref<Engine::SceneObject> _backButton;
    SuperGroups _cachedSuperGroupResponces;
    Groups _cachedGroupResponces;
};
