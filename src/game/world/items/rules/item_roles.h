#pragma once

#include <string>

namespace Tovrik::Wrenfold::Model {

/// What the child can put on. Ask the held copy, not the rule: it remembers.
class IEquippableItem {
  public:
    virtual ~IEquippableItem() = default;
    virtual void Equip() = 0;
    virtual bool IsEquipped() const = 0;
    virtual void Unequip() = 0;
};

class IBreakableItem {
  public:
    virtual ~IBreakableItem() = default;
    /// The item that takes its place, or empty.
    virtual const std::string& BreaksInto() const = 0;
    virtual void Break() = 0;
};

/// Knows when it entered its inventory, for albums.
class ISortableItem {
  public:
    virtual ~ISortableItem() = default;
    virtual int DayAcquired() const = 0;
    virtual void DayAcquired(int day) = 0;
    /// Counts on from day to day, and from 1 again when a game is loaded.
    virtual int AcquiredNumberInDay() const = 0;
    virtual void AcquiredNumberInDay(int number) = 0;
};

class IMailArchive {
  public:
    virtual ~IMailArchive() = default;
    virtual bool CanBeArchived() const = 0;
    virtual bool IsArchived() const = 0;
    virtual bool CanRespondTo() const = 0;
    virtual const std::string& Title() const = 0;
    virtual const std::string& Body() const = 0;
};

}  // namespace Tovrik::Wrenfold::Model
