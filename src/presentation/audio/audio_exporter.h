#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "framework/util/collections/sorting.h"
#include "presentation/audio/audio_manager.h"
#include "presentation/audio/audio_module.h"

namespace Audio {

/// Holds the mapping file for authors' tools, beside the events that the sound project has.
template <class TMapping>
class AudioExporter : public Engine::Component {
  public:
    using Mappings = std::vector<TMapping>;

    virtual const Mappings& Data() const = 0;
    virtual void Data(Mappings data) = 0;
    virtual std::vector<std::string> OriginalEventList() const = 0;

    static std::string AudioEventNameModulePath() {
        return std::string(AudioModule::AudioFolder) + "/" + AudioManager::Controller()->MappingFilename();
    }
    static Mappings StaticLoad() { return AudioModule::LoadEventMappings<TMapping>(AudioEventNameModulePath()); }
    /// False, and nothing changes, when the file has no entries.
    bool Load() {
        Mappings map;
        if (!TryReadFromFile(map)) return false;
        Data(std::move(map));
        return true;
    }
    bool TryReadFromFile(Mappings& map) const {
        map = StaticLoad();
        return !map.empty();
    }
    /// The game never writes its content.
    void WriteFile(const Mappings&) {}

    std::vector<std::string> GetAudioEventNames() const {
        if (Data().empty()) Engine::LogInformation("Audio mappings have not been loaded yet");
        std::vector<std::string> names;
        for (const TMapping& mapping : Data()) names.push_back(mapping.Name());
        return names;
    }
    /// Takes those entries, in the order of their names.
    void RevertEventMap(Mappings map) {
        std::ranges::sort(map, Vantor::Sorting::SortByName<TMapping>());
        Data(std::move(map));
    }
};

}  // namespace Audio
