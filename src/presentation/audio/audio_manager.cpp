#include "presentation/audio/audio_manager.h"

#include "engine/core/log.h"
#include "framework/core/singleton.h"

namespace Audio {
namespace {

struct CreatedController {
    std::shared_ptr<void> Whole;
    IAudioController* Part = nullptr;
    bool IsMissing = false;
};

CreatedController& Created() { return Engine::RunState<CreatedController>(); }

}  // namespace

Engine::Ref<AudioManager> AudioManager::Instance() { return Vantor::SingletonSlot::FindOrCreate<AudioManager>(); }

IAudioController* AudioManager::Controller() {
    CreatedController& created = Created();
    if (created.Part || created.IsMissing) return created.Part;
    const Engine::TypeInfo& role = Engine::TypeOf<IAudioController>();
    for (const Engine::TypeInfo* type : Engine::Types().DerivedFrom(role)) {
        if (!type->CanCreate()) continue;
        created.Whole = type->Create();
        created.Part = static_cast<IAudioController*>(type->Part(created.Whole.get(), role));
        return created.Part;
    }
    created.IsMissing = true;
    Engine::LogError("No audio controllers could be found in the project");
    return nullptr;
}

void AudioManager::OnPaused() {
    if (Created().Part) Created().Part->OnPaused();
}

void AudioManager::OnResumed() {
    if (Created().Part) Created().Part->OnResumed();
}

void AudioManager::Shutdown() {
    if (Created().Part) Created().Part->ShutdownAudio();
}

void AudioManager::Destroy() {
    auto& slot = Vantor::SingletonSlot::Of(Engine::StaticTypeOf<AudioManager>);
    if (slot.Instance.Get() != this) return;
    Shutdown();
    slot.Instance = nullptr;
    Created() = {};
}

void AudioManager::ApplicationQuit() {
    auto& slot = Vantor::SingletonSlot::Of(Engine::StaticTypeOf<AudioManager>);
    if (slot.Instance.Get() != this) return;
    Destroy();
    slot.ApplicationIsQuitting = true;
}

}  // namespace Audio
