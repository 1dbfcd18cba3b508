#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"
#include "engine/sound/sound_action.h"
#include "engine/sound/sound_project.h"
#include "engine/sound/voice.h"

namespace Engine {

/// Plays the sounds of a sound project by their events' names. The start scene holds one; it stays for the whole run.
class SoundManager : public Component {
  public:
    /// None before it was created.
    static Ref<SoundManager> Instance();

    /// The resource that tells what there is to hear; read when the component is created.
    void Project(std::string path) { _projectPath = std::move(path); }
    /// Its project could be read.
    bool IsInitialized() const { return _project != nullptr; }

    /// False for an unknown event, which is reported, and for a sound that is missing or damaged. One that loops ends
    /// with the object that it plays at.
    bool Post(std::string_view event, SoundAction action, Ref<SceneObject> at = nullptr);
    bool IsActive(std::string_view event) const;
    /// Each once, in the order in which they were played.
    std::vector<std::string> ActiveEvents() const;
    std::vector<std::string> AllEvents() const;

    void StopEverything(float fadeSeconds);

    /// All falls silent. With `Resume` it begins anew where it was, but for what was on its way out, and what has been
    /// stopped or has lost its place meanwhile.
    void Pause();
    void Resume();

    /// Its volume can be changed at any time; none when the project has no such group.
    std::shared_ptr<SoundGroup> Group(std::string_view name) const;

    void EngineCreated() override;
    void EngineFrame() override;
    void EngineDestroyed() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Project", &SoundManager::_projectPath).Operation("StopEverything", &SoundManager::StopEverything);
    }

  private:
    /// An event where it is heard; no object for everywhere.
    struct Placed {
        const SoundProject::Event* Event;
        Ref<SceneObject> At;

        bool HasLostPlace() const { return At.Id() && !At; }
        bool operator==(const Placed&) const = default;
    };
    struct Playing {
        Placed What;
        std::unique_ptr<Voice> Sound;
        bool IsNew = true;
    };

    /// Reports what can never be heard.
    void Check() const;
    const SoundProject::Event* Find(std::string_view event) const;
    bool Play(const Placed& what);

    std::string _projectPath = "Audio/SoundProject";
    std::shared_ptr<const SoundProject> _project;
    std::vector<std::shared_ptr<SoundGroup>> _groups;
    std::vector<Playing> _playing;
    std::vector<Placed> _paused;
    double _time = 0;
};

}  // namespace Engine
