#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

#include "presentation/localisation/localised_text.h"

namespace Vantor::Localisation {

/// Texts by their key. An entry never moves: a reference to it lasts until its key is removed.
///
/// A language is larger than the processor's near caches, so a look-up costs as much as the pointers that it follows
/// one after another. The general maps take a detour; here a slot leads straight to the entry.
class TextTable {
  public:
    using LocalisedText = ::Model::Localisation::LocalisedText;

    TextTable();
    ~TextTable();

    const LocalisedText* Find(std::string_view key) const;
    /// Adds each, or overwrites the entry of its key.
    void Merge(std::vector<LocalisedText> texts);
    void Remove(std::string_view key);
    /// In no particular order.
    std::vector<std::string_view> Keys() const;

  private:
    struct Slot;

    void Set(LocalisedText&& text, std::size_t hash);
    /// Of the key's slot, or of the free one where it belongs.
    std::size_t PlaceOf(std::string_view key, std::size_t hash) const;
    void Rebuild(std::size_t slotCount);

    /// A power of two of them, never all in use.
    std::vector<Slot> _slots;
    std::size_t _count = 0;
};

}  // namespace Vantor::Localisation
