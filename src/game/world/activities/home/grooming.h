#pragma once

#include <string>

#include "framework/commands/command_behaviour.h"

namespace Tovrik::Wrenfold {

class ActivityComb : public Vantor::ManagedBehaviour {
  public:
    /// Gives the child the next hair style, but none whose accessory the family lacks.
    void CombHair();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("CombHair", &ActivityComb::CombHair);
    }
};

}  // namespace Tovrik::Wrenfold

/// One stroke of washing.
class AbstractCleanActivity : public Vantor::Commands::CommandBehaviour {
  public:
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }

  private:
    std::string _name;
};

/// Cleans the face by the property "CleaningInSinkIncrement".
class CleanSinkActivity : public AbstractCleanActivity {
  public:
    void Run() override;
};

/// Cleans face and body by the property "CleaningInTubIncrement".
class CleanTubActivity : public AbstractCleanActivity {
  public:
    void Run() override;
};
