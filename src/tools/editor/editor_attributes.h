#pragma once

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "framework/core/settings/inspector_attributes.h"

// More of what an editor may know of a field; see inspector_attributes.h.
namespace Vantor {

/// The enumeration is edited as a set of flags.
struct EnumFlagsAttribute {};

/// Values that were stored earlier now mean another.
struct FormerlySerializedValueAsAttribute : BaseAttribute {
    template <class T>
    static T ReplaceFormerValues(const T& value, const T& newValue, const std::vector<T>& formerValues) {
        return std::ranges::count(formerValues, value) > 0 ? newValue : value;
    }

  protected:
    FormerlySerializedValueAsAttribute() = default;
};

struct FormerlySerializedStringAsAttribute : FormerlySerializedValueAsAttribute {
    static std::string ReplaceFormerValues(const std::string& text, const std::string& newText,
                                           const std::vector<std::string>& formerTexts) {
        return FormerlySerializedValueAsAttribute::ReplaceFormerValues(text, newText, formerTexts);
    }
};

/// The field holds a tag. Only an editor has a list of them: asking throws.
struct TagAttribute : BaseAttribute {
    bool AllowUntagged = false;

    static bool IsTag(std::string_view) { throw std::logic_error("Could not get tag outside of editor code"); }
    static int GetIndex(std::string_view) {
        throw std::logic_error("Could not get position of tag outside of editor code");
    }
};

/// The same for the name of a layer.
struct LayerAttribute : BaseAttribute {
    bool AllowUntagged = false;

    static bool IsLayer(std::string_view name) { return TagAttribute::IsTag(name); }
    static int GetIndex(std::string_view name) { return TagAttribute::GetIndex(name); }
};

}  // namespace Vantor
