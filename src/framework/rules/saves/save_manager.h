#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include "framework/rules/saves/save_entry.h"
#include "framework/rules/saves/save_file.h"
#include "framework/rules/saves/save_util.h"

namespace Sodal {

/// Saves and loads whole games, as records of the type that the game names.
class SaveManager {
  public:
    /// True once everything is on the disk. When the game cannot be gathered, the older save of that name is as it was.
    template <class TSaveFile>
    static bool TrySave(const std::string& saveName, SaveEntryType type) {
        auto saveFile = std::make_shared<TSaveFile>();
        return Save(*saveFile, saveName, type, [&] { return SaveUtil::Serialize(*saveFile); });
    }

    /// False without such a save, and for one that cannot be read or comes from a newer game; its text stays stored.
    template <class TSaveFile>
    static bool TryLoad(const std::string& saveName, SaveEntryType type, Engine::Component& invoker,
                        std::shared_ptr<TSaveFile>& saveFile, const Engine::Callback<void()>& callback = {}) {
        const int generation = StoreGeneration();
        saveFile = Read<TSaveFile>(StoredText(saveName, type));
        if (saveFile) TouchRules(*saveFile);
        // Damage was met on the way: the record may be newer than what the repair has left of its rules.
        if (generation != StoreGeneration()) saveFile = Read<TSaveFile>(StoredText(saveName, type));
        return saveFile && saveFile->Load(invoker, callback);
    }
    template <class TSaveFile>
    static bool TryLoad(std::string saveData, Engine::Component& invoker,
                        const Engine::Callback<void()>& callback = {}) {
        std::shared_ptr<TSaveFile> saveFile = Read<TSaveFile>(std::move(saveData));
        return saveFile && saveFile->Load(invoker, callback);
    }

    /// "<folder of the game>/LocalCache/". Saves are kept in the preferences only: there is no such file, and none is
    /// written.
    static std::string CacheFilepath();
    static std::string GetLocalFilepath(const std::string& /*name*/) { return {}; }
    static void SaveToLocalCache(const std::string& /*name*/, const std::string& /*text*/) {}
    /// "<first content folder>/HollinbySaveFile.json": where an author may lay a save as a file.
    template <class TSaveFile>
    static std::string GetLocalSaveFilepath() {
        return LocalSaveFilepath(Engine::TypeOf<TSaveFile>());
    }
    template <class TSaveFile>
    static bool LocalSaveExists() {
        return std::filesystem::exists(GetLocalSaveFilepath<TSaveFile>());
    }
    /// "file://<folder of the player's data>/"
    static std::string GetPathBasedOnOS();

  private:
    static std::string LocalSaveFilepath(const Engine::TypeInfo& saveFile);
    static int StoreGeneration();
    /// Has the store read all that belongs to the save, so that it finds damage before any of it is used.
    static void TouchRules(const SaveFile& saveFile);

    template <class TSaveFile>
    static std::shared_ptr<TSaveFile> Read(std::string text) {
        auto saveFile = std::make_shared<TSaveFile>();
        bool isRead = Read(std::move(text), Engine::ValueOpsOf<TSaveFile>, saveFile.get(), *saveFile);
        return isRead ? saveFile : nullptr;
    }

    static bool Save(SaveFile& saveFile, const std::string& saveName, SaveEntryType type,
                     const std::function<std::string()>& serialise);
    /// Empty without one.
    static std::string StoredText(const std::string& saveName, SaveEntryType type);
    static bool Read(std::string text, const Engine::ValueOps& type, void* record, SaveFile& saveFile);
};

}  // namespace Sodal
