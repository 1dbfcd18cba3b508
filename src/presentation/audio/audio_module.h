#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/json.h"
#include "framework/util/roles.h"

namespace Shared {

class Module {
  public:
    virtual ~Module() = default;
};

namespace Modules {
inline constexpr std::string_view RootFolder = "Modules";
}

}  // namespace Shared

namespace Audio {

/// An entry of the mapping file: its name is what the game asks for, its event what the sound project calls that.
class IAudioEventMapping : public virtual Vantor::Storage::INamed {
  public:
    virtual const std::string& AudioEvent() const = 0;
    virtual void DeepCopy(const IAudioEventMapping& mapping) = 0;
    /// Derives the entry from the name of an event of the sound project.
    virtual void Update(const std::string& defaultName) = 0;
};

/// For authors' tools: the field holds a name such as "SFX/ButtonClick".
struct AudioEventAttribute {};

/// Reads and writes mapping files.
class AudioModule : public Shared::Module {
  public:
    static constexpr std::string_view AudioFolder = "Audio";
    static constexpr std::string_view EmptyJsonContent = "{\n}";

    /// Empty for a resource that is missing.
    static void ReadEventMappings(const std::string& modulePath, std::string& text);
    /// Empty for one that is missing or damaged; the latter is reported.
    template <class TMapping>
    static std::vector<TMapping> LoadEventMappings(const std::string& resourcePath) {
        std::vector<TMapping> map;
        Parse(resourcePath, [&](const Engine::JsonDocument& document) {
            Engine::FromJson(document, map, Engine::UnknownMembers::Errors);
        });
        return map;
    }
    /// For authors' tools.
    template <class TMapping>
    static void WriteEventMappings(const std::string& modulePath, const std::vector<TMapping>& map) {
        Write(GetModuleFilepath(modulePath, "json"), Engine::ToJson(map, {.Indented = true}));
    }
    template <class T>
    static T CreateMapping() {
        return T();
    }
    template <class T>
    static T CreateMapping(const std::string& defaultName) {
        T mapping;
        mapping.Update(defaultName);
        return mapping;
    }

    static std::string GetModuleProjectPath(const std::string& modulePath);
    static std::string GetModuleFilepath(const std::string& modulePath, const std::string& extension = {});

  private:
    static void Parse(const std::string& resourcePath, const std::function<void(const Engine::JsonDocument&)>& read);
    static void Write(const std::string& file, const std::string& text);
};

namespace AudioExtensions {

/// Of two lists or two dictionaries, each of which may be absent.
template <class TCollection>
bool EqualsDeep(const TCollection* a, const TCollection* b) {
    if (a == b || !a || !b) return a == b;
    if constexpr (requires { typename TCollection::mapped_type; })
        return a->size() == b->size() && std::ranges::all_of(*a, [&](const auto& entry) {
                   return b->contains(entry.first) && b->at(entry.first) == entry.second;
               });
    else return *a == *b;
}

}  // namespace AudioExtensions
}  // namespace Audio
