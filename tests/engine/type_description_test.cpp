#include <gmock/gmock.h>

#include "engine/core/runtime.h"
#include "engine/types/type_builder.h"

namespace Sample::Calls {

struct DataModel {
    int Version = 0;
};

struct ICounted {
    virtual ~ICounted() = default;
};

struct Counter : virtual ICounted {
    void Clear() { _log = "cleared"; }
    void Add(int by) { _log = "int " + std::to_string(by); }
    void Add(std::string_view text) { _log = "text " + std::string(text); }
    virtual int Rename(const std::string& name, bool loud) const {
        _log = name + (loud ? "!" : "");
        return 3;
    }
    void Follow(const Counter& other) { _log = "after " + other._log; }

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(DataModel{1})
            .Operation("Clear", &Counter::Clear)
            .template Operation<void(int)>("Add", &Counter::Add)
            .template Operation<void(std::string_view)>("Add", &Counter::Add)
            .Operation("Rename", &Counter::Rename)
            .Operation("Follow", &Counter::Follow);
    }

    mutable std::string _log;
};

struct LoudCounter : Counter {
    int Rename(const std::string& name, bool) const override {
        _log = name + "!!!";
        return 4;
    }
};

struct OldCounter : Counter {
    template <class Type>
    static void Describe(Type& type) {
        Counter::Describe(type);
        type.Mark(DataModel{7});
    }
};
constexpr std::string_view TypeName(std::type_identity<OldCounter>) { return "Sample.Counter"; }

}  // namespace Sample::Calls

using namespace Engine;
using namespace Sample::Calls;

TEST(TypeDescription, OperationsAreCalledByNameWithFittingArguments) {
    Runtime runtime;
    LoudCounter counter, other;
    other._log = "other";
    int five = 5;
    bool loud = false;
    std::string text = "Ann";
    struct {
        std::string_view Name;
        std::vector<void*> Arguments;
        std::string Log;
    } cases[] = {
        {"Clear", {}, "cleared"},
        {"Add", {&five}, "int 5"},
        {"Add", {&text}, "text Ann"},
        {"Rename", {&text, &loud}, "Ann!!!"},
        {"Follow", {static_cast<Counter*>(&other)}, "after other"},
    };
    std::span<const NamedOperation> operations = Described<LoudCounter>().Operations();
    ASSERT_EQ(operations.size(), std::size(cases));
    for (std::size_t i = 0; i < operations.size(); ++i) {
        EXPECT_EQ(operations[i].Name, cases[i].Name);
        EXPECT_EQ(operations[i].Parameters.size(), cases[i].Arguments.size());
        operations[i].Call(&counter, cases[i].Arguments.data());
        EXPECT_EQ(counter._log, cases[i].Log);
    }
}

TEST(TypeDescription, RegistryKeepsItsOrder) {
    Runtime runtime;
    Register<ICounted, LoudCounter, OldCounter, Counter, LoudCounter>();
    const TypeInfo& old = Described<OldCounter>();
    EXPECT_EQ(Types().FindByFullName("Sample.Counter"), &old);
    EXPECT_EQ(Types().FindByShortName("Counter"), &old);
    EXPECT_EQ(Types().FindByFullName("Sample.Calls.Counter"), &Described<Counter>());
    EXPECT_EQ(Types().FindByFullName("Counter"), nullptr);
    EXPECT_THAT(Types().DerivedFrom(Described<ICounted>()),
                testing::ElementsAre(&Described<LoudCounter>(), &old, &Described<Counter>()));
    EXPECT_TRUE(Described<ICounted>().IsRole());
    EXPECT_EQ(Described<ICounted>().Create(), nullptr);
    EXPECT_EQ(Described<LoudCounter>().Mark<DataModel>()->Version, 1);
    EXPECT_EQ(old.Mark<DataModel>()->Version, 7);
    EXPECT_EQ(old.Mark<int>(), nullptr);
}
