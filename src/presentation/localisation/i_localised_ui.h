#pragma once

#include <memory>
#include <string>

#include "engine/core/ref.h"
#include "engine/text/text_style.h"

namespace Engine {
class Label;
}

namespace Vantor::Localisation {

using FontAsset = std::shared_ptr<const Engine::Font>;

/// A label whose font and style follow the language, and what they were in its scene.
class ILocalisedUI {
  public:
    virtual ~ILocalisedUI() = default;
    virtual Engine::Ref<Engine::Label> TextMeshGUI() const = 0;
    /// None is the standard font.
    virtual const FontAsset& OriginalFontAsset() const = 0;
    /// Bold or normal.
    virtual Engine::FontStyle OriginalBoldValue() const = 0;
};

class ILocalised {
  public:
    virtual ~ILocalised() = default;
    virtual const std::string& LocalisationKey() const = 0;
};

}  // namespace Vantor::Localisation
