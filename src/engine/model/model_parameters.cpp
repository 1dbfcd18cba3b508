/*
 * Keeps a model's parameters as numbers in parallel lists, with a map from each id to its index in
 * them. Callers that write often can look an index up once and use it directly, while Get, Set and
 * Add search by id each time and pass over unknown ones.
 */
#include "engine/model/model_parameters.h"

#include "engine/core/log_once.h"
#include "engine/types/text.h"

namespace Engine {

std::vector<std::string> OnBothSides(const std::string& id) {
    const std::size_t star = id.find('*');
    if (star == std::string::npos) return {id};
    // Only the first star is replaced.
    std::vector<std::string> sides(2, id);
    sides[0][star] = 'L';
    sides[1][star] = 'R';
    return sides;
}

int ModelParameters::Declare(const std::string& id) {
    // The next free index is the length of the lists, so all three must grow together.
    const auto [entry, isNew] = _indices.try_emplace(id, static_cast<int>(_values.size()));
    if (isNew)
        for (std::vector<float>* list : {&_values, &_saved, &_rest}) list->push_back(0);
    return entry->second;
}

int ModelParameters::IndexOf(std::string_view id) const {
    const auto found = _indices.find(id);
    return found != _indices.end() ? found->second : None;
}

int ModelParameters::Require(const std::string& id, const std::string& file) const {
    const int index = IndexOf(id);
    if (index != None) return index;
    const auto name = [](const auto& entry) -> const std::string& { return entry.first; };
    LogErrorOnce(file + ": the model has no parameter " + WithClosest(id, ClosestName(id, _indices, name)));
    return None;
}

// Written to the saved values too, or the next Load would bring the old one back. The index must
// come from Declare, not be None.
void ModelParameters::Rest(int index, float value) {
    for (std::vector<float>* list : {&_values, &_saved, &_rest}) (*list)[static_cast<std::size_t>(index)] = value;
}

float ModelParameters::Get(std::string_view id) const {
    const int index = IndexOf(id);
    return index != None ? (*this)[index] : 0;
}

void ModelParameters::Set(std::string_view id, float value, float weight) {
    // From 0.2 towards 1 with a weight of 0.25 it becomes 0.4.
    if (const int index = IndexOf(id); index != None) (*this)[index] += (value - (*this)[index]) * weight;
}

void ModelParameters::Add(std::string_view id, float value, float weight) {
    if (const int index = IndexOf(id); index != None) (*this)[index] += value * weight;
}

}  // namespace Engine
