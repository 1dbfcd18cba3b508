/*
 * Keeps the port's flags and counters as text in a map and moves them to and from a file through a
 * replaceable back-end. Typed getters parse the text on each read, and setters end in `SetValue`.
 * On creation the store is emptied and the automatic load is noted in `_unread`; from the first
 * frame a task waits for the back-end and then loads. `OnFileLoaded` imports the bytes, lifts the
 * block on saving and releases those waiting in `UntilLoaded`.
 */
#include "port/core/pl_file_utils.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "port/core/save_base.h"

namespace _PlenvoStudio::PLCoreUtils::FileUtils {

bool PLFileUtils::GetBool(const std::string& key, bool default_value) const {
    return Engine::ParseBool(GetString(key)).value_or(default_value);
}

std::int32_t PLFileUtils::GetInt(const std::string& key, std::int32_t default_value) const {
    return Engine::ParseInteger(GetString(key)).value_or(default_value);
}

std::int64_t PLFileUtils::GetLong(const std::string& key, std::int64_t default_value) const {
    const std::string stored = GetString(key);
    std::string_view text = Engine::Trimmed(stored);
    // `from_chars` takes no leading plus, so "+5" loses it and gives 5. "+-5" keeps it and so
    // fails, giving the default instead of -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    // The whole text must be a number: "12a" stops early and a value beyond 64 bits sets an error,
    // so both give the default.
    return error == std::errc() && end == text.end() ? number : default_value;
}

float PLFileUtils::GetFloat(const std::string& key, float default_value) const {
    const std::optional<double> number = Engine::ParseReal(GetString(key));
    // A stored NaN counts as no value, so callers get the default.
    return number && !std::isnan(*number) ? static_cast<float>(*number) : default_value;
}

std::string PLFileUtils::GetString(const std::string& key, const std::string& default_value) const {
    auto stored = m_data.m_saveData.find(key);
    return stored != m_data.m_saveData.end() ? stored->second : default_value;
}

void PLFileUtils::SetFloat(const std::string& key, float new_value) {
    // `fmt` would write "nan" and "inf", so these values get their spelling here.
    if (std::isnan(new_value)) return SetValue(key, "NaN");
    if (std::isinf(new_value)) return SetValue(key, new_value > 0 ? "Infinity" : "-Infinity");
    SetValue(key, fmt::format("{}", new_value));
}

void PLFileUtils::SetValue(const std::string& key, const std::string& new_value) {
    if (!SaveData::CanCarry(key) || !SaveData::CanCarry(new_value))
        Engine::LogError(
            fmt::format("The entry \"{}\" holds a separator of the store and will not be loaded again", key), this);
    m_data.m_saveData[key] = new_value;
}

void PLFileUtils::Save(const std::string& fileName, const std::string& slotName) {
    if (!IsInitialized()) return;
    // Otherwise saving after a failed load would replace a file whose contents never reached
    // memory.
    if (std::ranges::count(_unread, std::pair(fileName, slotName)))
        return Engine::LogError(fmt::format("\"{}\" has not been read, so it is not written over", fileName), this);
    m_save_controller->SaveFile(slotName, fileName, m_data.GenerateBinary());
}

void PLFileUtils::Load(const std::string& fileName, const std::string& slotName) {
    if (!m_save_controller) return;
    // Noted before the request, so that the callback finds the entry however soon it comes.
    _unread.emplace_back(fileName, slotName);
    m_save_controller->LoadFiles(slotName, {fileName},
                                 Engine::Callback<void(bool)>(this, &PLFileUtils::OnFileLoaded, fileName, slotName));
}

void PLFileUtils::OnFileLoaded(const std::string& fileName, const std::string& slotName, bool result) {
    // The entry stays in `_unread` and the loaded flag is not set, so saving this file remains
    // blocked until a later load succeeds.
    if (!result) return Engine::LogError(fmt::format("\"{}\" could not be read", fileName), this);
    if (const std::string* bytes = m_save_controller->GetLoadedData(fileName)) m_data.ImportBinary(*bytes);
    // Removes every equal pair, which matters because the automatic load is noted twice: in
    // `EngineCreated` and again in `Load`.
    std::erase(_unread, std::pair(fileName, slotName));
    m_isLoaded = true;
}

Engine::Wait PLFileUtils::UntilLoaded() {
    return Engine::Until([] { return Instance()->IsLoaded(); });
}

bool PLFileUtils::IsInitialized() const { return m_save_controller && m_save_controller->inner_IsReady(); }

void PLFileUtils::OnManualActivation() {
    if (m_save_controller) m_save_controller->Initialize();
}

void PLFileUtils::OnReset() {
    m_data = {};
    if (m_save_controller) m_save_controller->ResetIsReady();
    m_isLoaded = false;
}

void PLFileUtils::EngineCreated() {
    PersistentSingleton::EngineCreated();
    OnReset();
    // The back-end is ready a moment before the load begins.
    if (m_auto_load) _unread.emplace_back(m_fileName, m_slotName);
}

void PLFileUtils::EngineFirstFrame() {
    if (m_auto_load) StartTask(LoadOnceReady());
}

void PLFileUtils::EngineFrame() {
    if (m_save_controller) m_save_controller->OnUpdate();
}

// Asks once a frame, and loads without waiting if the back-end is ready at the first test.
Engine::Task PLFileUtils::LoadOnceReady() {
    while (!IsInitialized()) co_await Engine::NextFrame();
    Load();
}

}  // namespace _PlenvoStudio::PLCoreUtils::FileUtils
