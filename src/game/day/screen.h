/*
 * Describes a screen as data: its scene, its character, the events on load and the screens it
 * leads to. IScreen is the read-only view, and Screen holds the values, which are bound by name in
 * Describe. Apart from the name, no value has a setter.
 */
#pragma once

#include <string>
#include <vector>

#include "framework/rules/records/storage.h"

namespace Tovrik::Wrenfold::Model {

// Inherited virtually, as IStorage is, so that a class that reaches either by several paths still
// has one storage base.
class IScreen : public virtual Vantor::Storage::IStorage {
  public:
    virtual const std::string& SceneName() const = 0;
    virtual const std::vector<std::string>& OnLoadEvents() const = 0;
    virtual const std::vector<std::string>& NavigatesToScreens() const = 0;
    virtual const std::string& Character() const = 0;
};

/// For tools: one screen of the game, and where it leads.
class Screen : public virtual IScreen {
  public:
    // The getters return references to the members, which are valid only as long as the screen
    // lives.
    const std::string& SceneName() const override { return _sceneName; }
    const std::vector<std::string>& OnLoadEvents() const override { return _onLoadEvents; }
    const std::vector<std::string>& NavigatesToScreens() const override { return _navigatesToScreens; }
    const std::string& Character() const override { return _character; }
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }

    // Runs before and after processing. It fills only an empty name, so running twice changes
    // nothing, but two unnamed screens both end up as "Screen".
    void SetDefaults() {
        if (_name.empty()) _name = "Screen";
    }
    void PreProcess() override { SetDefaults(); }
    void Process() override {}
    void PostProcess() override { SetDefaults(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &Screen::_name)
            .Field("SceneName", &Screen::_sceneName)
            .Field("Character", &Screen::_character)
            .Field("OnLoadEvents", &Screen::_onLoadEvents)
            .Field("NavigatesToScreens", &Screen::_navigatesToScreens);
    }

  private:
    std::string _name, _sceneName, _character;
    std::vector<std::string> _onLoadEvents, _navigatesToScreens;
};

}  // namespace Tovrik::Wrenfold::Model
