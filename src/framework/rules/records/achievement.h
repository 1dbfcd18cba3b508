#pragma once

#include <string>
#include <string_view>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Vantor::Storage {

class IAchievement : public virtual IStorage {
  public:
    /// The texts' keys in the languages.
    virtual const std::string& TitleKey() const = 0;
    virtual const std::string& DescriptionKey() const = 0;
    /// The name of a picture.
    virtual const std::string& Image() const = 0;
    virtual bool IsUnlocked() const = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

/// Something the player can achieve. An internal property of its name remembers whether it was.
class Achievement : public AbstractRule, public virtual IAchievement, public virtual IPriority {
  public:
    /// The kind of notification that tells of one.
    static constexpr std::string_view Notification = "Achievement";

    int Priority() const override { return _priority; }
    const std::string& TitleKey() const override { return _titleKey; }
    const std::string& DescriptionKey() const override { return _descriptionKey; }
    const std::string& Image() const override { return _image; }
    bool IsUnlocked() const override { return _isUnlocked; }
    void IsUnlocked(bool isUnlocked) { _isUnlocked = isUnlocked; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("Priority", &Achievement::_priority)
            .Field("TitleKey", &Achievement::_titleKey)
            .Field("DescriptionKey", &Achievement::_descriptionKey)
            .Field("Image", &Achievement::_image)
            .Field("IsUnlocked", &Achievement::_isUnlocked, Engine::FieldUse::NeverStored);
    }

  protected:
    void OnPostProcess() override;

  private:
    int _priority = 0;
    std::string _titleKey, _descriptionKey, _image;
    bool _isUnlocked = false;
};

}  // namespace Vantor::Storage
