#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "engine/types/base64.h"
#include "engine/types/json.h"
#include "port/core/save_data.h"
#include "port/core/singletons.h"

namespace _PlenvoStudio::PLCoreUtils::FileUtils {

class SaveBase;

/// The port's own small store of flags and counters, apart from the game's saves:
///
///     PLFileUtils::Instance()->SetBool("PLBadDiet", true);
///
/// Every value is kept as text; a missing key or a text of another kind gives the default. This edition has no
/// back-end, so the store lives in memory, saves nothing and never counts as loaded.
class PLFileUtils : public Core::PersistentSingleton<PLFileUtils> {
  public:
    bool GetBool(const std::string& key, bool default_value = false) const;
    std::int32_t GetInt(const std::string& key, std::int32_t default_value = 0) const;
    std::int64_t GetLong(const std::string& key, std::int64_t default_value = 0) const;
    float GetFloat(const std::string& key, float default_value = 0) const;
    std::string GetString(const std::string& key, const std::string& default_value = {}) const;

    void SetBool(const std::string& key, bool new_value) { SetValue(key, new_value ? "True" : "False"); }
    void SetInt(const std::string& key, std::int32_t new_value) { SetLong(key, new_value); }
    void SetLong(const std::string& key, std::int64_t new_value) { SetValue(key, std::to_string(new_value)); }
    void SetFloat(const std::string& key, float new_value);
    void SetString(const std::string& key, const std::string& new_value) { SetValue(key, new_value); }
    /// What holds one of the file's separators is kept, with an error: it will not come back from a load.
    void SetValue(const std::string& key, const std::string& new_value);

    bool HasKey(const std::string& key) const { return m_data.m_saveData.contains(key); }
    void DeleteKey(const std::string& key) { m_data.m_saveData.erase(key); }
    void DeleteAll() { m_data.m_saveData.clear(); }

    // Saving only queues the write. A file that is to be loaded is not written over until a load has succeeded.
    void Save() { Save(m_fileName); }
    void Save(const std::string& fileName) { Save(fileName, m_slotName); }
    void Save(const std::string& fileName, const std::string& slotName);
    void Load() { Load(m_fileName); }
    void Load(const std::string& fileName) { Load(fileName, m_slotName); }
    void Load(const std::string& fileName, const std::string& slotName);

    bool IsLoaded() const { return m_isLoaded; }
    static Engine::Wait UntilLoaded();
    void ResetLoadedFlag() { m_isLoaded = false; }
    bool IsInitialized() const;
    const std::shared_ptr<SaveBase>& SaveController() const { return m_save_controller; }
    void SaveController(std::shared_ptr<SaveBase> backEnd) { m_save_controller = std::move(backEnd); }
    const std::string& GetFileName() const { return m_fileName; }
    const std::string& GetDirName() const { return m_slotName; }

    /// The back-end initialises itself.
    void Initialize() {}
    void OnManualActivation();
    /// The back-end is never asked.
    int Exists(const std::string& /*fileName*/ = {}) const { return 0; }
    void OnReset();

    /// A described record as a text that the store can carry. The caller names the type, never the text.
    template <class T>
    static std::string ObjectToString(const T& obj) {
        return Engine::ToBase64(Engine::ToJson(obj));
    }
    /// Throws `Engine::JsonError` for a text that `ObjectToString` never made.
    template <class T>
    static T StringToObject(const std::string& base64String) {
        return Engine::FromJson<T>(Engine::FromBase64(base64String).value_or(""));
    }

    void EngineCreated() override;
    void EngineFirstFrame() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_auto_initialize", &PLFileUtils::m_auto_initialize)
            .Field("m_auto_load", &PLFileUtils::m_auto_load)
            .Field("m_fileName", &PLFileUtils::m_fileName)
            .Field("m_slotName", &PLFileUtils::m_slotName);
    }

  private:
    Engine::Task LoadOnceReady();
    void OnFileLoaded(const std::string& fileName, const std::string& slotName, bool result);

    bool m_auto_initialize = true, m_auto_load = true;
    std::string m_fileName = "PLSavegame", m_slotName = "PLSaveSlot";
    bool m_isLoaded = false;
    SaveData m_data;
    std::shared_ptr<SaveBase> m_save_controller;
    /// Files and their slots whose load is still to come, under way or has failed.
    std::vector<std::pair<std::string, std::string>> _unread;
};

}  // namespace _PlenvoStudio::PLCoreUtils::FileUtils
