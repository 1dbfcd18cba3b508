/*
 * Holds a level of quality as a named record with two texts, which other code reads through the
 * interface's getters.
 */
#pragma once

#include <string>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Vantor {

class IQualitySetting : public virtual Storage::IStorage {
  public:
    virtual const std::string& Language() const = 0;
    virtual const std::string& Quality() const = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

/// A level of quality that the game can run at; its name is what counts.
class QualitySetting : public Storage::AbstractRule, public virtual IQualitySetting {
  public:
    const std::string& Language() const override { return _language; }
    const std::string& Quality() const override { return _quality; }

    // A member of the class, so that it can point at the private fields.
    template <class Type>
    static void Describe(Type& type) {
        // The base class describes its own part, so only the two fields added here follow.
        AbstractRule::Describe(type);
        type.Field("Language", &QualitySetting::_language, Engine::FieldUse::WrittenOnly)
            .Field("Quality", &QualitySetting::_quality, Engine::FieldUse::WrittenOnly);
    }

  private:
    std::string _language, _quality;
};

}  // namespace Vantor
