#pragma once

#include "presentation/audio/audio_exporter.h"

namespace Middleware {

class MiddlewareAudioEventMapping : public Audio::IAudioEventMapping {
  public:
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }
    const std::string& AudioEvent() const override { return _audioEvent; }
    void DeepCopy(const IAudioEventMapping& mapping) override;
    /// "ForestAmbience" becomes "Ambience/Forest", "MainMusic" "Music/Main", "Door" and "DoorSFX" "SFX/Door".
    void Update(const std::string& defaultName) override;
    void Clear() { _audioEvent.clear(); }

    std::size_t Hash() const { return std::hash<std::string>()(_name) ^ std::hash<std::string>()(_audioEvent); }
    bool operator==(const MiddlewareAudioEventMapping& other) const {
        return _name == other._name && _audioEvent == other._audioEvent;
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &MiddlewareAudioEventMapping::_name)
            .Field("AudioEvent", &MiddlewareAudioEventMapping::_audioEvent);
    }

  private:
    std::string _name, _audioEvent;
};

/// For authors' tools: the field names an event of the sound project.
struct MiddlewareAudioEventAttribute {};

class MiddlewareAudioExporter : public Audio::AudioExporter<MiddlewareAudioEventMapping> {
  public:
    const Mappings& Data() const override { return _eventMap; }
    void Data(Mappings data) override { _eventMap = std::move(data); }
    std::vector<std::string> OriginalEventList() const override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_eventMap", &MiddlewareAudioExporter::_eventMap).Operation("Load", &MiddlewareAudioExporter::Load);
    }

  private:
    Mappings _eventMap;
};

}  // namespace Middleware
