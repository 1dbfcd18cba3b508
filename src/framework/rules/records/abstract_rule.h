#pragma once

#include <string>

#include "framework/rules/records/storage.h"

namespace Vantor::Storage {

/// The base of nearly all rules: a named record of the story's data. Override the hooks; `OnInitialise` may run more
/// than once.
class AbstractRule : public virtual IStorage {
  public:
    /// The key of the record in its collection.
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }

    void Initialise() { OnInitialise(); }
    void PreProcess() override {
        OnInitialise();
        OnPreProcess();
    }
    void Process() override {
        OnInitialise();
        OnProcess();
    }
    void PostProcess() override { OnPostProcess(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &AbstractRule::_name);
    }

  protected:
    virtual void OnInitialise() {}
    virtual void OnPreProcess() {}
    virtual void OnProcess() {}
    virtual void OnPostProcess() {}

  private:
    std::string _name;
};

}  // namespace Vantor::Storage
