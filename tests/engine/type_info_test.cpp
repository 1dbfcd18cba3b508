/*
 * Checks runtime type information on a small hierarchy with virtual bases: dotted names, whether
 * one type derives from another, and casts that start at different parts of one object. Each test
 * creates a Runtime first, and the casts look up the type in its Types.
 */
#include <gmock/gmock.h>

#include "engine/core/runtime.h"

namespace Sample::Deep {

struct IRole {
    virtual ~IRole() = default;
};
struct IOther {
    virtual ~IOther() = default;
};
struct Base : virtual IRole {
    int Value = 1;
};
struct Derived : Base, virtual IRole, virtual IOther {};
template <class T>
struct Box {};

}  // namespace Sample::Deep

using namespace Engine;
using namespace Sample::Deep;

TEST(TypeInfo, KnowsNamesAndBases) {
    Runtime runtime;
    EXPECT_EQ(TypeOf<Derived>().Name(), "Sample.Deep.Derived");
    EXPECT_EQ(TypeOf<Derived>().ShortName(), "Derived");
    EXPECT_EQ(TypeOf<Box<Derived>>().Name(), "Sample.Deep.Box<Sample.Deep.Derived>");
    EXPECT_EQ(TypeOf<Box<Derived>>().ShortName(), "Box<Sample.Deep.Derived>");
    EXPECT_TRUE(TypeOf<Derived>().Is(TypeOf<Base>()));
    EXPECT_TRUE(TypeOf<Derived>().Is(TypeOf<IRole>()));
    EXPECT_FALSE(TypeOf<Base>().Is(TypeOf<IOther>()));
}

TEST(TypeInfo, CastsToRolesFromAnyPart) {
    Runtime runtime;
    Derived derived;
    const TypeInfo& type = runtime.Types.Of(typeid(derived));
    Base* base = &derived;
    IOther* other = &derived;
    // The second round repeats the same casts, so an answer remembered from the first round would
    // have to be right as well.
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(type.Cast<IOther>(base), other);
        EXPECT_EQ(type.Cast<Derived>(other), &derived);
        EXPECT_EQ(type.Cast<Runtime>(other), nullptr);
    }
}
