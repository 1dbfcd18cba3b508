/*
 * Plays the events of a sound project as voices, one for each pair of event and place. Post looks
 * up the event and either starts a voice through Play, or stops or fades those of that event in
 * all places. EngineFrame advances the voices and drops the finished ones; dropping a voice also
 * stops it. Pause turns voices into a list of pairs, which Resume plays anew. The pairs point
 * straight into the events of _project, so it must not be replaced while any are held.
 */
#include "engine/sound/sound_manager.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/core/log_once.h"
#include "engine/core/scene_object.h"
#include "engine/maths/random.h"
#include "engine/resources/resources.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

struct Current {
    Ref<SoundManager> Manager;
};

}  // namespace

Ref<SoundManager> SoundManager::Instance() { return RunState<Current>().Manager; }

void SoundManager::EngineCreated() {
    if (Instance()) return LogError("There is a sound manager already", this);
    RunState<Current>().Manager = this;
    KeepAcrossLoads(GameObject());
    // From 0, the first frame would pass the whole reading of the clock on to the fades.
    _time = Application::Current().Clock.RealTime();
    _project = LoadResource<SoundProject>(_projectPath);
    if (!_project) return LogError("There is no sound project \"" + _projectPath + "\"", this);
    // Shared with the voices, so that a new volume reaches sounds that already play.
    for (const SoundProject::Group& group : _project->Groups)
        _groups.push_back(std::make_shared<SoundGroup>(SoundGroup{group.Volume}));
    Check();
}

void SoundManager::Check() const {
    for (const SoundProject::Event& event : _project->Events) {
        std::string start = "\"" + _projectPath + "\": the event \"" + event.Name + "\" ";
        if (event.Files.empty()) LogError(start + "has no sounds", this);
        // An event may do without a group; one in an unknown group is reported here but still
        // plays, as if the group's volume were 1.
        if (event.Group.empty() || Group(event.Group)) continue;
        std::string_view closest = ClosestName(event.Group, _project->Groups, &SoundProject::Group::Name);
        LogError(start + "is in the unknown group " + WithClosest(event.Group, closest), this);
    }
}

void SoundManager::EngineDestroyed() { _playing.clear(); }

void SoundManager::EngineFrame() {
    double now = Application::Current().Clock.RealTime();
    float passed = static_cast<float>(now - std::exchange(_time, now));
    for (Playing& playing : _playing) {
        playing.IsNew = false;
        playing.Sound->Advance(passed);
    }
    std::erase_if(_playing, [](const Playing& playing) {
        // A single sound plays to its end even when its object is gone; a loop would go on without
        // one.
        return (playing.What.Event->Loop && playing.What.HasLostPlace()) || !playing.Sound->IsPlaying();
    });
}

const SoundProject::Event* SoundManager::Find(std::string_view event) const {
    if (!_project) return nullptr;
    auto found = std::ranges::find(_project->Events, event, &SoundProject::Event::Name);
    return found != _project->Events.end() ? &*found : nullptr;
}

std::shared_ptr<SoundGroup> SoundManager::Group(std::string_view name) const {
    // _groups keeps the order of the project's groups, and is empty without a project, so _project
    // is not touched then.
    for (std::size_t i = 0; i < _groups.size(); ++i)
        if (_project->Groups[i].Name == name) return _groups[i];
    return nullptr;
}

bool SoundManager::Post(std::string_view name, SoundAction action, Ref<SceneObject> at) {
    if (!_project) return false;
    const SoundProject::Event* event = Find(name);
    if (!event) {
        std::string_view closest = ClosestName(name, _project->Events, &SoundProject::Event::Name);
        LogErrorOnce("There is no sound event " + WithClosest(name, closest), this);
        return false;
    }
    if (action == SoundAction::Play) return Play({event, at});
    // What is stopped or faded out during a pause must not come back with Resume.
    if (action != SoundAction::FadeIn) std::erase_if(_paused, [&](const Placed& what) { return what.Event == event; });
    if (action == SoundAction::Stop) {
        std::erase_if(_playing, [&](const Playing& playing) { return playing.What.Event == event; });
        return true;
    }
    for (Playing& playing : _playing) {
        if (playing.What.Event != event) continue;
        bool isIn = action == SoundAction::FadeIn;
        // A voice is new until the next EngineFrame: a FadeIn right after Play starts at 0, a
        // later one at the present loudness.
        if (isIn && playing.IsNew) playing.Sound->Silence();
        playing.Sound->FadeTo(isIn ? 1 : 0, isIn ? event->FadeIn : event->FadeOut);
    }
    return true;
}

bool SoundManager::Play(const Placed& what) {
    const SoundProject::Event& event = *what.Event;
    if (event.Files.empty()) return false;
    int pick = RunState<Random>().Range(0, static_cast<int>(event.Files.size()));
    const std::string& file = event.Files[pick];
    auto clip = LoadResource<SoundClip>(file);
    if (!clip) LogErrorOnce("The sound event \"" + event.Name + "\" has no sound \"" + file + "\" to play", this);
    // A clip still being unpacked does not count as damaged; if it turns out to be, its voice ends
    // by itself.
    if (!clip || clip->IsDamaged()) return false;
    // The old voice gives way only after the checks above, so a failed start leaves it playing.
    // The paused entry goes too, or Resume would start the sound again.
    std::erase(_paused, what);
    std::erase_if(_playing, [&](const Playing& playing) { return playing.What == what; });
    auto sound = std::make_unique<Voice>(clip, event.Loop, event.Volume, Group(event.Group));
    if (event.Rise > 0) {
        sound->Silence();
        sound->FadeTo(1, event.Rise);
    }
    _playing.push_back({what, std::move(sound)});
    return true;
}

bool SoundManager::IsActive(std::string_view event) const {
    return std::ranges::any_of(_playing, [&](const Playing& playing) {
        return playing.What.Event->Name == event && playing.Sound->IsPlaying();
    });
}

std::vector<std::string> SoundManager::ActiveEvents() const {
    std::vector<std::string> names;
    for (const Playing& playing : _playing)
        if (playing.Sound->IsPlaying() && std::ranges::find(names, playing.What.Event->Name) == names.end())
            names.push_back(playing.What.Event->Name);
    return names;
}

std::vector<std::string> SoundManager::AllEvents() const {
    std::vector<std::string> names;
    if (_project)
        for (const SoundProject::Event& event : _project->Events) names.push_back(event.Name);
    return names;
}

void SoundManager::StopEverything(float fadeSeconds) {
    _paused.clear();
    // The voices stay in _playing until EngineFrame finds them over.
    for (Playing& playing : _playing) playing.Sound->FadeOutAndStop(fadeSeconds);
}

void SoundManager::Pause() {
    _paused.clear();
    // A fade to 0 that is already complete counts as fading out too, so such events do not return.
    for (const Playing& playing : _playing)
        if (playing.Sound->IsPlaying() && !playing.Sound->IsFadingOut()) _paused.push_back(playing.What);
    _playing.clear();
}

void SoundManager::Resume() {
    // Play erases from _paused, so the loop must run over a list of its own.
    for (const Placed& what : std::exchange(_paused, {}))
        if (!what.HasLostPlace()) Play(what);
}

}  // namespace Engine
