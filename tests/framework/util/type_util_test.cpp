/*
 * Looks up types, their relatives, components and enumeration members by name or role in a small
 * family of sample types. TypeUtilTest registers most of that family before each test, and lists
 * of types come back in the order of registration. ICake and IPie serve as interfaces, Cake is
 * abstract, FruitPie joins both lines and Baker is a component that can be placed in a scene.
 */
#include "framework/util/types/type_util.h"

#include <gmock/gmock.h>

#include "engine/types/type_builder.h"
#include "framework/util/util.h"
#include "tests/stage.h"

using namespace Vantor;
using namespace Vantor::TypeUtil;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

namespace Bakery {

// Without sign, -1 is the largest number, so None counts as the lowest member although it stands
// third.
enum class Flour { Rye = 3, Wheat = 1, None = 0, Any = -1 };
struct Oven {};

struct ICake {
    virtual ~ICake() = default;
};
// ICake is inherited virtually, so FruitPie has a single ICake although it reaches it through both
// Cake and IPie.
struct IPie : virtual ICake {};
struct Cake : virtual ICake {
    virtual void Bake() = 0;
    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Oven());
    }
};
// Its own Describe hides the one of Cake and has to call it, or the Oven mark would be missing.
struct FruitPie : Cake, virtual IPie {
    void Bake() override {}
    template <class Type>
    static void Describe(Type& type) {
        Cake::Describe(type);
    }
};
struct Baker : Engine::Component, virtual ICake {};

struct TypeUtilTest : testing::Test {
    // The members below are initialised before this body runs, so the addresses from TypeOf are
    // taken before registering and must stay valid afterwards. IPie goes in before FruitPie, which
    // decides the search for names ending in Pie.
    TypeUtilTest() { Engine::Register<std::int32_t, ICake, IPie, Cake, FruitPie, Flour>(); }
    Stage World;
    const Engine::TypeInfo &Role = Engine::TypeOf<ICake>(), &Base = Engine::TypeOf<Cake>(),
                           &Pie = Engine::TypeOf<FruitPie>(), &PieRole = Engine::TypeOf<IPie>();
};

}  // namespace Bakery

using namespace Bakery;

TEST_F(TypeUtilTest, FindsTypesByName) {
    EXPECT_EQ(GetUnqualifiedTypeName("Vantor.Events.GameEvent"), "GameEvent");
    EXPECT_EQ(GetUnqualifiedTypeName<FruitPie>(), "FruitPie");
    EXPECT_EQ(GetTypeFromAssemblies("Pie"), &PieRole) << "the first whose name ends like this";
    EXPECT_EQ(GetQualifiedTypeNameFromAssemblies("tPie"), "Bakery.FruitPie, Wrenfold");
    EXPECT_EQ(GetQualifiedTypeNameFromAssemblies("Bread"), "");
    EXPECT_EQ(ParseType("Wrenfold", "Bakery.Cake"), &Base);

    EXPECT_EQ(FindType("FruitPie"), &Pie);
    // With the second argument set, only the full name with its namespace matches; the third one
    // ignores case.
    EXPECT_EQ(FindType("Bakery.FruitPie", true), &Pie);
    EXPECT_EQ(FindType("FruitPie", true), nullptr);
    EXPECT_EQ(FindType("fruitpie"), nullptr);
    EXPECT_EQ(FindType("fruitpie", false, true), &Pie);
    // A base type narrows the search: Cake is registered but is no IPie.
    EXPECT_EQ(FindType("FruitPie", PieRole), &Pie);
    EXPECT_EQ(FindType("Cake", PieRole), nullptr);
    EXPECT_EQ(FindType(""), nullptr);
}

TEST_F(TypeUtilTest, ListsWhatDerives) {
    auto derived = [&](ExcludeType exclude) {
        auto types = GetTypesAssignableFrom(Role, exclude);
        return Types(types.begin(), types.end());
    };
    // The base itself is left out. Excluding abstract types also drops the interfaces, while
    // excluding interfaces keeps Cake.
    EXPECT_THAT(derived(ExcludeType::None), ElementsAre(&PieRole, &Base, &Pie));
    EXPECT_THAT(derived(ExcludeType::Interface), ElementsAre(&Base, &Pie));
    EXPECT_THAT(derived(ExcludeType::Abstract), ElementsAre(&Pie));
    EXPECT_THAT(GetTypesWithAttribute<Oven>(), ElementsAre(&Base, &Pie));

    std::vector<std::string> names;
    Types types;
    GetCachedDerivedTypes(Role, names, types, ExcludeType::Interface, std::array{&Base});
    EXPECT_THAT(types, ElementsAre(&Pie));
    EXPECT_THAT(names, ElementsAre("FruitPie"));
    EXPECT_THAT(World.Errors(), IsEmpty());
    // Cake does not derive from IPie, so excluding it is an error; the names from the call before
    // are cleared, and FruitPie is not listed either.
    GetCachedDerivedTypes(PieRole, names, types, ExcludeType::None, std::array{&Base});
    EXPECT_THAT(names, IsEmpty());
    EXPECT_THAT(World.Errors(),
                ElementsAre(EndsWith("UTILS: Type 'Bakery.Cake' was not a derived type of: 'Bakery.IPie'!")));
}

TEST_F(TypeUtilTest, KnowsLists) {
    EXPECT_TRUE(IsListType(&Engine::TypeOf<std::vector<std::string>>()));
    EXPECT_FALSE(IsListType(&Base));
    EXPECT_EQ(GetElementTypeOfListType(&Engine::TypeOf<std::vector<std::string>>()), &Engine::TypeOf<std::string>());
    EXPECT_EQ(GetElementTypeOfListType(&Engine::TypeOf<std::vector<int>>()), &Engine::TypeOf<int>());
}

TEST_F(TypeUtilTest, FindsComponentsByRole) {
    auto baker = World.Add<Baker>("Shop");
    auto asleep = World.Add<Baker>("Night shift");
    asleep->GameObject()->Active(false);
    baker->GameObject()->Tag("Open");
    EXPECT_EQ(GetInterface<ICake>(baker->GameObject()), baker);
    EXPECT_EQ(GetInterface<IPie>(baker->GameObject()), nullptr);
    // Baker is a component class and not an interface, so asking for it by role throws instead of
    // finding it.
    EXPECT_THROW(GetInterface<Baker>(baker->GameObject()), std::logic_error);
    // The inactive baker is not counted.
    EXPECT_EQ(FindInterfacesFromAllGameObjects<ICake>().size(), 1u);
    // The tags name objects to leave out, so the one active baker drops out as well.
    EXPECT_THAT(FindInterfacesFromAllGameObjects<ICake>(std::array<std::string_view, 1>{"Open"}), IsEmpty());
    EXPECT_THAT(FindUniqueGameObjectsWithInterface<ICake>(), ElementsAre(baker->GameObject()));
}

TEST_F(TypeUtilTest, ReadsMembersOfEnumerationsByExactName) {
    Flour flour = Flour::Rye;
    EXPECT_TRUE(Util::TryParseEnum("Wheat", flour));
    EXPECT_EQ(flour, Flour::Wheat);
    // Neither another case nor a number in digits is accepted, and a miss overwrites the earlier
    // Wheat with None.
    for (const char* wrong : {"wheat", "1", ""}) {
        EXPECT_FALSE(Util::TryParseEnum(wrong, flour)) << wrong;
        EXPECT_EQ(flour, Flour::None);
    }
    Engine::EnumValue value;
    const auto& type = Engine::Described<Flour>();
    EXPECT_TRUE(Util::TryParseEnum("Any", type, value));
    EXPECT_EQ(value.Number, -1);
    EXPECT_FALSE(Util::TryParseEnum("Oats", type, value));
    EXPECT_EQ(value, (Engine::EnumValue{&type, 0})) << "the lowest, counted without sign";
    // Cake is no enumeration, so the result has no type either, unlike the miss above.
    EXPECT_FALSE(Util::TryParseEnum("Any", Base, value));
    EXPECT_EQ(value.Type, nullptr);
}
