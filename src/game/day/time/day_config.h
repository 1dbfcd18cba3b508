#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "game/day/time/time_of_day_period.h"

namespace Tovrik::Wrenfold::Model {

/// One line of a period's list. Entries of the first one's priority may be done in any order.
struct MandatoryEntry {
    /// The text of the entry.
    std::string Key;
    /// Its priority.
    int Value = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Key", &MandatoryEntry::Key).Field("Value", &MandatoryEntry::Value);
    }
};

using MandatoryEntries = Engine::OrderedMap<Vantor::GameTime::TimeOfDayPeriod, std::vector<MandatoryEntry>>;

class IDayConfig : public virtual Vantor::Storage::IStorage {
  public:
    virtual const std::string& Comment() const = 0;
    /// What earlier days would have set up, for a game that begins with this one.
    virtual const std::vector<std::string>& DirectStartSetupMacros() const = 0;
    /// For tools: the running game does not fire them.
    virtual const std::vector<std::string>& StartupEvents() const = 0;
    virtual int Day() const = 0;
    virtual Vantor::GameTime::TimeOfDayPeriod StartMajor() const = 0;
    virtual int StartMinor() const = 0;
    virtual bool OvertimeEnabled() const = 0;
    virtual const MandatoryEntries& MandatoryActivites() const = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(::Model::DataModelAttribute());
    }
};

/// One day of the story: when it starts, and what must happen in each of its periods.
class DayConfig : public Vantor::Storage::AbstractRule, public virtual IDayConfig {
  public:
    using Period = Vantor::GameTime::TimeOfDayPeriod;

    static std::shared_ptr<DayConfig> Create(int day, std::string name, Period startMajor, int startMinor,
                                             bool overtimeEnabled, std::vector<std::string> startupEvents,
                                             std::vector<std::string> directStartMacros, MandatoryEntries mandatories);

    const std::string& Comment() const override { return _comment; }
    const std::vector<std::string>& DirectStartSetupMacros() const override { return _directStartSetupMacros; }
    const std::vector<std::string>& StartupEvents() const override { return _startupEvents; }
    int Day() const override { return _day; }
    Period StartMajor() const override { return _startMajor; }
    int StartMinor() const override { return _startMinor; }
    bool OvertimeEnabled() const override { return _overtimeEnabled; }
    const MandatoryEntries& MandatoryActivites() const override { return _mandatoryActivites; }

    /// Empty for a period without a list.
    std::vector<MandatoryEntry> EntriesOf(Period period) const;
    /// The first of that text, until the rules are loaded again.
    void RemoveEntry(Period period, std::string_view text);
    /// True when a line was rejected.
    bool TryRunDirectStartMacros() const;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("Comment", &DayConfig::_comment)
            .Field("DirectStartSetupMacros", &DayConfig::_directStartSetupMacros)
            .Field("StartupEvents", &DayConfig::_startupEvents)
            .Field("Day", &DayConfig::_day)
            .Field("StartMajor", &DayConfig::_startMajor)
            .Field("StartMinor", &DayConfig::_startMinor)
            .Field("OvertimeEnabled", &DayConfig::_overtimeEnabled)
            .Field("MandatoryActivites", &DayConfig::_mandatoryActivites);
    }

  protected:
    void OnInitialise() override;

  private:
    std::string _comment;
    std::vector<std::string> _directStartSetupMacros, _startupEvents;
    int _day = 0;
    Period _startMajor = Period::Undefined;
    int _startMinor = 1;
    bool _overtimeEnabled = false;
    MandatoryEntries _mandatoryActivites;
};

/// A day that is known by its name only.
class Day : public virtual Vantor::Storage::IStorage {
  public:
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }
    void PreProcess() override {}
    void Process() override {}
    void PostProcess() override {}

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &Day::_name);
    }

  private:
    std::string _name;
};

}  // namespace Tovrik::Wrenfold::Model
