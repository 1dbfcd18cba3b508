#pragma once

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold::Model {

class IDaySkipper : public virtual Vantor::Storage::IStorage {
  public:
    virtual int DaySkipFrom() const = 0;
    virtual int DaySkipTo() const = 0;
    bool IsValid() const { return DaySkipFrom() >= 0 && DaySkipTo() >= DaySkipFrom(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(::Model::DataModelAttribute());
    }
};

/// Leaves days out of the story: where `DaySkipFrom` would begin, `DaySkipTo` does.
class DaySkipper : public Vantor::Storage::AbstractRule, public virtual IDaySkipper {
  public:
    int DaySkipFrom() const override { return _daySkipFrom; }
    int DaySkipTo() const override { return _daySkipTo; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("DaySkipFrom", &DaySkipper::_daySkipFrom).Field("DaySkipTo", &DaySkipper::_daySkipTo);
    }

  protected:
    void OnPreProcess() override { DisableIfInvalid(); }
    void OnProcess() override { DisableIfInvalid(); }

  private:
    void DisableIfInvalid();

    int _daySkipFrom = 0, _daySkipTo = 0;
};

}  // namespace Tovrik::Wrenfold::Model
