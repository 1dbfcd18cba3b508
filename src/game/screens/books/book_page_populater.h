#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {

class PageRule;

/// On every page template: writes a rule's texts and pictures into the fields that the template has.
class BookPagePopulater : public Vantor::ManagedBehaviour {
  public:
    /// A slot that gets no picture is switched off.
    void PopulatePage(const PageRule& rule);

    template <class Type>
    static void Describe(Type& type) {
        using Self = BookPagePopulater;
        ManagedBehaviour::Describe(type);
        type.Field("_titleField1", &Self::_titleField1)
            .Field("_textField1", &Self::_textField1)
            .Field("_titleField2", &Self::_titleField2)
            .Field("_textField2", &Self::_textField2)
            .Field("_background", &Self::_background)
            .Field("_imageContainer1", &Self::_imageContainer1)
            .Field("_imageContainer2", &Self::_imageContainer2)
            .Field("_imageContainer3", &Self::_imageContainer3)
            .Field("_imageContainer4", &Self::_imageContainer4);
    }

  private:
    using Field = Engine::Ref<Engine::Label> BookPagePopulater::*;

    void MakeDelegates();
    /// The rule's texts go into these fields, and the pictures that these members name into the slots, both in order.
    template <class TPage>
    void AddLayout(std::vector<Field> fields, std::vector<std::string TPage::*> pictures = {});
    void ShowTexts(const PageRule& rule, const std::vector<Field>& fields);
    void OnLanguageChanged();
    static void ShowPicture(Engine::Ref<Engine::Image> slot, const std::string& itemName, bool heldOnly);
    auto Slots() const { return std::array{_imageContainer1, _imageContainer2, _imageContainer3, _imageContainer4}; }

    Engine::Ref<Engine::Label> _titleField1, _textField1, _titleField2, _textField2;
    Engine::Ref<Engine::Image> _background, _imageContainer1, _imageContainer2, _imageContainer3, _imageContainer4;
    /// What stands in the fields now, from the tables.
    struct ShownText {
        Engine::Ref<Engine::Label> Label;
        std::string PageName, Field, Original;
    };
    std::vector<ShownText> _shownTexts;
    /// By the name of the page's type.
    std::map<std::string, std::function<void(const PageRule&)>> _populatePageDelegates;
};

}  // namespace Tovrik::Wrenfold
