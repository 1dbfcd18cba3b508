/*
 * Lets scene objects act on the edition, the school menu, the loading of a language and the
 * network service, with little state of their own. Both parts that wait for a language listen for
 * `OnLanguageUpdated` and stop listening on the first call, before they go on. The rest pass a
 * single call to a shared service or manager.
 */
#include "online/school/screens/school_commands.h"

#include "engine/scenes/template.h"
#include "online/online_settings.h"
#include "online/school/school_network_service.h"
#include "online/school/screens/school_menu_manager.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/scenes/scene_service.h"

using Tovrik::Wrenfold::School::SchoolNetworkService;
using Vantor::LocalisationService;

void OnlyInSchoolEdition::EngineCreated() {
    using namespace Tovrik::Wrenfold;
    // In any other edition the whole object goes, not just this component. In the school edition
    // the copy of the template is placed under this object; with an empty path the object simply
    // stays as it is.
    if (OnlineSettings::Current().Edition != GameEdition::School) Engine::Destroy(GameObject());
    else if (!_templatePath.empty()) Engine::Instantiate(Engine::LoadTemplate(_templatePath), Transform());
}

void ShowSchoolMenu::OnStart() {
    ManagedBehaviour::OnStart();
    // With the flag unset, the start leaves the menu as it finds it.
    if (_hidesOnStart) HideSchoolMenuCanvas();
}

void ShowSchoolMenu::ShowSchoolMenuCanvas() { SchoolMenuManager::ShowSchoolMenuIngame(); }
void ShowSchoolMenu::HideSchoolMenuCanvas() { SchoolMenuManager::HideSchoolMenuIngame(); }

void ShowSchoolMenu::ShowSchoolMenuAfterLanguageLoad() {
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &ShowSchoolMenu::OnLanguageUpdated});
}

void ShowSchoolMenu::OnLanguageUpdated() {
    // Stops listening first, so that a later change of language does not open the menu again.
    LocalisationService::Instance()->OnLanguageUpdated.Remove({this, &ShowSchoolMenu::OnLanguageUpdated});
    ShowSchoolMenuCanvas();
}

void BackToSchool::OnSchoolIntroLoaded(const std::string&) {
    // The task is started on the scene service, so it does not belong to this component.
    Vantor::SceneService::Instance()->StartTask(Vantor::SceneService::UnloadScene("Loading"));
}

Engine::Task LoadSchoolLanguage::WaitForLanguage() {
    // Listens before the loading screen goes up, as only `OnLanguageUpdated` takes it down again.
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &LoadSchoolLanguage::OnLanguageUpdated});
    LocalisationService::Instance()->ShowLoadingScreen();
    // The task ends after one frame and does not itself wait for the language; the rest happens in
    // `OnLanguageUpdated`.
    co_await Engine::NextFrame();
}

void LoadSchoolLanguage::OnLanguageUpdated() {
    LocalisationService::Instance()->OnLanguageUpdated.Remove({this, &LoadSchoolLanguage::OnLanguageUpdated});
    // The callbacks run while the loading screen still covers the view, so what they set up is not
    // seen half done.
    AfterLanguageLoadWithLoadingScreen();
    LocalisationService::Instance()->HideLoadingScreen();
}

void SchoolTestFunctions::SubmitMessage() {
    SchoolNetworkService::Instance()->SubmitCommentsMessage(commentID, MessageText);
}

void SchoolTestFunctions::GetChat() {
    SchoolNetworkService::Instance()->RequestChat(Tovrik::Wrenfold::School::ChatOrder::DESC);
}

void SchoolTestFunctions::SubmitStatistics() {
    Tovrik::Wrenfold::School::Statistics choices;
    // Each name is sent as a choice that was made; choices not named here are left out of the map.
    for (const char* name : {"Ch1BackPackBought", "Ch1ExplainAboutParentsGermanKid", "Ch1WarnStrangeWords"})
        choices[name] = true;
    SchoolNetworkService::Instance()->SubmitStatistics(1, choices);
}
