#pragma once

#include <gmock/gmock.h>

#include <map>

#include "dialogue/service/dialogue_service.h"
#include "engine/input/input.h"
#include "engine/model/layered_model.h"
#include "engine/scenes/template.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/game_manager.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

struct ChangedContent {
    explicit ChangedContent(const std::map<std::string, std::string>& files) {
        Content.Write("Studio.json", R"({"Objects": [{
          "Name": "Studio", "Template": "UI/Canvas", "Set": {":Canvas": {"SortingOrder": 100}},
          "Children": [
            {"Name": "Wall", "RectTransform": "Fill", "Components": [{"$type": "Image", "Color": "#64968b"}]},
            {"Name": "Floor", "Template": "Child/Place", "Set": {":PuppetPanel": {"_sceneName": "Train"}}},
            {"Name": "Tub", "Template": "Child/Place",
              "Set": {":PuppetPanel": {"_sceneName": "SchoolYard", "_characterPose": "Bath"}}},
            {"Name": "Sofa", "Template": "Child/Place",
              "Set": {":PuppetPanel": {"_sceneName": "Parlour", "_matchWithAwayState": "Ill", "_showBody": false}}}]
        }]})");
        for (const auto& [path, text] : files) Content.Write(path, text);
    }

    TemporaryFolder Content;
};

/// A new game in which nobody talks, with the child before a plain wall. That stands for "Train" and "SchoolYard",
/// which have no scenes.
class ChildGame : private ChangedContent, public ShippedGame {
  public:
    using Properties = Vantor::GlobalProperties;

    /// These files, by their paths, stand in place of the shipped ones.
    explicit ChildGame(const std::map<std::string, std::string>& files = {})
        : ChangedContent(files), ShippedGame({.Content = Content.Path}) {
        if (!NewQuietGame()) throw std::runtime_error("The game did not start");
        EnterStudio();
    }

    void EnterStudio() {
        Vantor::DialogueService::Instance()->Enabled(false);
        Run(2);
        Engine::Instantiate(Engine::LoadTemplate("Studio"));
        Frame();
        Tovrik::Wrenfold::GameManager::Instance()->ChangedScreen("Train");
        Run(0.5);
    }

    /// Saves in this very frame, and plays on from there.
    void SaveAndContinue() {
        const Engine::TaskHandle saving = Loader()->StartTask(Loader()->StartAutosave());
        while (saving.Running()) Frame(0.001);
        if (!BackToMenu() || !Continue()) throw std::runtime_error("The game did not go on");
        EnterStudio();
    }

    /// In pixels from the lower left.
    void Pointer(Engine::InputEvent::Kind what, Engine::Vector2 at) {
        Engine::RunState<Engine::Input>().Feed({what, at});
        Frame(1 / 30.0);
    }
    /// An object with these components; gives the T among them.
    template <class T>
    Engine::Ref<T> Place(const std::string& components) {
        const std::string name = "Placed" + std::to_string(++_placed);
        Content.Write(name + ".json", R"({"Objects": [{"Name": "Placed", "Components": [)" + components + "]}]}");
        const Engine::Ref<T> component = Engine::Instantiate(Engine::LoadTemplate(name))->template GetComponent<T>();
        Frame();
        return component;
    }

    static Tovrik::Wrenfold::CharacterMoodMatrix& Moods() { return *Tovrik::Wrenfold::CharacterMoodMatrix::Instance(); }
    static PuppetAppModelProxy& Puppet() { return *PuppetManager::FindProxy(); }
    static PuppetAppModel& Model() { return *PuppetManager::FindModel(); }
    /// As it was drawn last.
    static float Parameter(std::string_view id) { return Puppet().EngineModel()->Parameters().Get(id); }

  private:
    int _placed = 0;
};
