#pragma once

#include <string>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold {

class ICalendarDay : public virtual Vantor::Storage::IStorage {
  public:
    /// Of the month.
    virtual int Day() const = 0;
    /// From 1 to 12.
    virtual int Month() const = 0;
    virtual const std::string& Text() const = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(::Model::DataModelAttribute());
    }
};

/// What is written on one day of the wall calendar.
class CalendarDay : public Vantor::Storage::AbstractRule, public virtual ICalendarDay {
  public:
    int Day() const override { return _day; }
    int Month() const override { return _month; }
    const std::string& Text() const override { return _text; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("Day", &CalendarDay::_day).Field("Month", &CalendarDay::_month).Field("Text", &CalendarDay::_text);
    }

  private:
    int _day = 0, _month = 0;
    std::string _text;
};

}  // namespace Tovrik::Wrenfold
