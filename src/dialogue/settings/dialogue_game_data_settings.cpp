/*
 * Registers text replacers under one-character prefixes and finds them again. Each method is held
 * twice: one map serves Exists and GetDataReplacer, the other holds the whole object with its
 * second method and parameter getter. The getters that return functions fall back on defaults that
 * give the key back unchanged.
 */
#include "dialogue/settings/dialogue_game_data_settings.h"

#include "framework/core/refuse.h"

namespace Vantor {

void DialogueGameDataSettings::AddDataReplacer(char prefix, DataReplacer::Replace method) {
    if (Exists(prefix)) {
        Refuse("Replacer", "Dialogue data replacer already existed with prefix '{}", prefix);
        return;
    }
    // Copies the method, because the next line moves it away.
    _dataReplacer[prefix] = {.Method = method};
    _dataReplacerMethods[prefix] = std::move(method);
    _keys += prefix;
}

void DialogueGameDataSettings::AddDataReplacer(char prefix, DataReplacer replacer) {
    // Has to come before the move below, which empties the object that the method is read from.
    AddDataReplacer(prefix, replacer.Method);
    _dataReplacer[prefix] = std::move(replacer);
}

DataReplacer::Replace DialogueGameDataSettings::GetDataReplacer(char key) const {
    return GetDataReplacerObject(key) ? _dataReplacerMethods.at(key) : DefaultReplacer;
}

DataReplacer::ReplaceT2 DialogueGameDataSettings::GetDataReplacerT2(char key) const {
    const DataReplacer* replacer = GetDataReplacerObject(key);
    // A missing prefix has been reported by the lookup, while a replacer that merely lacks the
    // second method gets the default silently.
    return replacer && replacer->MethodT2 ? replacer->MethodT2 : DefaultReplacerT2;
}

const DataReplacer* DialogueGameDataSettings::GetDataReplacerObject(char key) const {
    if (auto found = _dataReplacer.find(key); found != _dataReplacer.end()) return &found->second;
    Refuse("Replacer", "Dialogue data replacer does not exist with key '{}", key);
    return nullptr;
}

}  // namespace Vantor
