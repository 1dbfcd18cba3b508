/*
 * A hash table with open addressing: the hash picks a slot, and a search steps on from there until
 * it meets the key or a free slot. Find, Set and Remove all rely on PlaceOf for this. Entries live
 * on the heap behind their slots, so they stay where they are when the slots are rebuilt.
 */
#include "presentation/localisation/text_table.h"

#include <memory>
#include <utility>

#include "engine/core/ordered_map.h"

namespace Vantor::Localisation {

struct TextTable::Slot {
    /// The entry's own `N`: from here, its letters and the entry are fetched side by side.
    std::string_view Key;
    std::unique_ptr<LocalisedText> Entry;
    // Spares a rebuild from hashing the keys again, and is compared before the letters.
    std::size_t Hash = 0;
};

TextTable::TextTable() : _slots(16) {}
TextTable::~TextTable() = default;

const TextTable::LocalisedText* TextTable::Find(std::string_view key) const {
    return _slots[PlaceOf(key, Engine::TextHash()(key))].Entry.get();
}

void TextTable::Merge(std::vector<LocalisedText> texts) {
    std::vector<std::size_t> hashes;
    hashes.reserve(texts.size());
    for (const LocalisedText& text : texts) hashes.push_back(Engine::TextHash()(text.N));
    // Slots are visited at random: each is fetched a few turns before it is needed.
    constexpr std::size_t Ahead = 8;
    for (std::size_t i = 0; i < texts.size(); ++i) {
        if (i + Ahead < texts.size()) __builtin_prefetch(&_slots[hashes[i + Ahead] & (_slots.size() - 1)]);
        Set(std::move(texts[i]), hashes[i]);
    }
}

void TextTable::Set(LocalisedText&& text, std::size_t hash) {
    Slot& slot = _slots[PlaceOf(text.N, hash)];
    if (!slot.Entry) {
        slot.Entry = std::make_unique<LocalisedText>();
        ++_count;
    }
    *slot.Entry = std::move(text);
    // Taken anew even for a known key, since the assignment above may have replaced the letters
    // that the old view pointed to.
    slot.Key = slot.Entry->N;
    slot.Hash = hash;
    // Of 16 slots 10 may be in use (30 is not above 32); the 11th gives 33 and doubles them to 32.
    // The reference to the slot is void afterwards.
    if (3 * _count > 2 * _slots.size()) Rebuild(2 * _slots.size());
}

void TextTable::Remove(std::string_view key) {
    Slot& slot = _slots[PlaceOf(key, Engine::TextHash()(key))];
    if (!slot.Entry) return;
    slot = {};
    --_count;
    // A search for a key behind the gap would end at it.
    Rebuild(_slots.size());
}

std::vector<std::string_view> TextTable::Keys() const {
    std::vector<std::string_view> keys;
    for (const Slot& slot : _slots)
        if (slot.Entry) keys.push_back(slot.Key);
    return keys;
}

std::size_t TextTable::PlaceOf(std::string_view key, std::size_t hash) const {
    const std::size_t mask = _slots.size() - 1;
    // The mask wraps the search round: with 16 slots, 0 follows 15.
    for (std::size_t place = hash & mask;; place = (place + 1) & mask) {
        const Slot& slot = _slots[place];
        if (!slot.Entry || (slot.Hash == hash && slot.Key == key)) return place;
    }
}

void TextTable::Rebuild(std::size_t slotCount) {
    // The new slots are in place before the loop runs, because PlaceOf searches _slots.
    for (Slot& slot : std::exchange(_slots, std::vector<Slot>(slotCount)))
        if (slot.Entry) _slots[PlaceOf(slot.Key, slot.Hash)] = std::move(slot);
}

}  // namespace Vantor::Localisation
