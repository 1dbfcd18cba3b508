#pragma once

#include "framework/core/managed_behaviour.h"

/// Its object exists only in the school edition, and there gets a copy of the template, if one is named.
class OnlyInSchoolEdition : public Engine::Component {
  public:
    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_templatePath", &OnlyInSchoolEdition::_templatePath);
    }

  private:
    /// A path, so that the other edition never reads the file.
    std::string _templatePath;
};

class ShowSchoolMenu : public Vantor::ManagedBehaviour {
  public:
    void ShowSchoolMenuCanvas();
    void HideSchoolMenuCanvas();
    void ShowSchoolMenuAfterLanguageLoad();
    void OnLanguageUpdated();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_hidesOnStart", &ShowSchoolMenu::_hidesOnStart)
            .Operation("ShowSchoolMenuCanvas", &ShowSchoolMenu::ShowSchoolMenuCanvas)
            .Operation("HideSchoolMenuCanvas", &ShowSchoolMenu::HideSchoolMenuCanvas)
            .Operation("ShowSchoolMenuAfterLanguageLoad", &ShowSchoolMenu::ShowSchoolMenuAfterLanguageLoad);
    }

  protected:
    void OnStart() override;

  private:
    bool _hidesOnStart = false;
};

class BackToSchool : public Engine::Component {
  public:
    /// Unloads the scene "Loading".
    void OnSchoolIntroLoaded(const std::string& sceneName);
    void GoBackToSchoolMenu() {}

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("OnSchoolIntroLoaded", &BackToSchool::OnSchoolIntroLoaded)
            .Operation("GoBackToSchoolMenu", &BackToSchool::GoBackToSchoolMenu);
    }
};

class LoadSchoolLanguage : public Vantor::ManagedBehaviour {
  public:
    Engine::CallbackList<void()> AfterLanguageLoadWithLoadingScreen;
    bool AutoRun = false;

    void StartLoad() {}
    void StartLoadWithLoadingScreen() {}
    /// Shows the loading screen, which stays until a language has been loaded.
    Engine::Task WaitForLanguage();
    void OnLanguageUpdated();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("AfterLanguageLoadWithLoadingScreen", &LoadSchoolLanguage::AfterLanguageLoadWithLoadingScreen)
            .Field("AutoRun", &LoadSchoolLanguage::AutoRun)
            .Operation("StartLoad", &LoadSchoolLanguage::StartLoad)
            .Operation("StartLoadWithLoadingScreen", &LoadSchoolLanguage::StartLoadWithLoadingScreen);
    }
};

/// A mark without effect.
class HideInSchool : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

/// Removes its object, in every edition; see `OnlyInSchoolEdition`.
class ShowInSchool : public Engine::Component {
  public:
    void EngineCreated() override { Engine::Destroy(GameObject()); }

    template <class Type>
    static void Describe(Type&) {}
};

/// For trying out the school's service from a button.
class SchoolTestFunctions : public Engine::Component {
  public:
    int commentID = 0;
    std::string MessageText, UserName;

    void SubmitMessage();
    void GetChat();
    void SubmitStatistics();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("commentID", &SchoolTestFunctions::commentID)
            .Field("MessageText", &SchoolTestFunctions::MessageText)
            .Field("UserName", &SchoolTestFunctions::UserName)
            .Operation("SubmitMessage", &SchoolTestFunctions::SubmitMessage)
            .Operation("GetChat", &SchoolTestFunctions::GetChat)
            .Operation("SubmitStatistics", &SchoolTestFunctions::SubmitStatistics);
    }
};
