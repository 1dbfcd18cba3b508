#pragma once

#include "framework/core/managed_behaviour.h"

namespace Engine {
class Image;
class Label;
class ScrollView;
}  // namespace Engine

namespace Tovrik::Wrenfold {

/// One language of the list. Choosing it stores the choice and shows its menu texts at once.
class LanguageOption : public Vantor::ManagedBehaviour {
  public:
    std::string LanguageName;

    void SelectLanguage();
    /// The border marks the current language.
    void UpdateBorder();
    /// An empty path is no flag.
    void LoadFlag(const std::string& resourcePath);
    void SetLanguageDisplayName(const std::string& name);

    void EngineDestroyed() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("LanguageName", &LanguageOption::LanguageName)
            .Field("_flagImage", &LanguageOption::_flagImage)
            .Field("_borderImage", &LanguageOption::_borderImage)
            .Field("_displayName", &LanguageOption::_displayName)
            .Operation("SelectLanguage", &LanguageOption::SelectLanguage)
            .Operation("UpdateBorder", &LanguageOption::UpdateBorder);
    }

  protected:
    void OnStart() override;

  private:
    Engine::Ref<Engine::Image> _flagImage, _borderImage;
    Engine::Ref<Engine::Label> _displayName;
};

/// Puts an option for each language below its own object.
class LanguageSelectionPopulater : public Vantor::ManagedBehaviour {
  public:
    bool ShowSchoolPackagedOnly = false;

    /// For trying out a layout: empty options, named by their numbers.
    void SpawnTestOptions();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_optionTemplate", &LanguageSelectionPopulater::_optionTemplate)
            .Field("_testOptionCount", &LanguageSelectionPopulater::_testOptionCount)
            .Field("targetScrollRect", &LanguageSelectionPopulater::targetScrollRect)
            .Field("ShowSchoolPackagedOnly", &LanguageSelectionPopulater::ShowSchoolPackagedOnly)
            .Operation("SpawnTestOptions", &LanguageSelectionPopulater::SpawnTestOptions);
    }

  protected:
    void OnStart() override;

  private:
    Engine::Ref<LanguageOption> Spawn(std::string name);

    Engine::Ref<Engine::SceneObject> _optionTemplate;
    int _testOptionCount = 0;
    Engine::Ref<Engine::ScrollView> targetScrollRect;
};

}  // namespace Tovrik::Wrenfold
