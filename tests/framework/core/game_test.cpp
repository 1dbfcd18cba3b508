/*
 * Checks the game's registry of objects, by type, name, category and id, and how the game treats
 * duplicates and destroyed listeners. Most tests add a Toy to a stage and register it by hand,
 * because what is found depends on the type it was registered under. Some of the expected lists
 * also pin the order, which follows from the places that entries take in the registry.
 */
#include "framework/core/game.h"

#include <gmock/gmock.h>

#include "tests/stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Its name serves as its category too, so naming it "Bear" also files it under the category
// "Bear".
class Toy : public ManagedBehaviour, public virtual Storage::INamed, public virtual ICategory {
  public:
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }
    const std::string& Category() const override { return _name; }

  private:
    std::string _name;
};

}  // namespace

TEST(Registry, ListsTheNewestFirstAndReusesPlaces) {
    Stage stage;
    std::vector<Engine::Ref<Toy>> toys;
    // Adds a toy and returns whether the registry took it.
    auto add = [&] { return Game::Register(*toys.emplace_back(stage.Add<Toy>())); };
    EXPECT_TRUE(add() && add() && add());
    // A repeated registration is refused quietly; the error list at the end stays empty.
    EXPECT_FALSE(Game::Register(*toys[0]));
    EXPECT_THAT(Game::FindAll<Toy>(), ElementsAre(toys[2], toys[1], toys[0]));
    Engine::Destroy(toys[0]->GameObject());
    stage.Frame();
    EXPECT_EQ(Game::FindAll<Toy>().size(), 2u);
    add();
    // The new toy takes the place that the first one freed, so it is listed last although it is
    // the newest.
    EXPECT_THAT(Game::FindAll<Toy>(), ElementsAre(toys[2], toys[1], toys[3]));
    EXPECT_EQ(Game::Find<Toy>(), toys[2]);
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST(Registry, KnowsObjectsOnlyUnderTheTypeOfTheirRegistration) {
    Stage stage;
    auto toy = stage.Add<Toy>();
    stage.Frame();
    EXPECT_FALSE(Game::Find<Toy>());
    // Starting up registers a component as a ManagedBehaviour, not under its own class.
    EXPECT_THAT(Game::FindAll<ManagedBehaviour>(), testing::Contains(Engine::Ref<ManagedBehaviour>(toy)));
    EXPECT_TRUE(Game::Register<IUnique>(*toy));
    // The handles have different types, so their ids are compared.
    EXPECT_EQ(Game::Find<IUnique>().Id(), toy.Id());
}

TEST(Registry, HoldsOneSingletonOfAType) {
    Stage stage;
    auto toy = stage.Add<Toy>();
    EXPECT_TRUE(Game::Register(*toy, true));
    // A singleton's place is taken even for the same object, and unlike a plain repeat this logs
    // an error.
    EXPECT_FALSE(Game::Register(*toy, true));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("GAME: A Singleton is already registered for the instance: '" +
                                                      std::to_string(toy.Id()) + "' of type: Toy")));
}

TEST(Registry, FindsByNameCategoryAndID) {
    Stage stage;
    Game::Instance();
    auto toy = stage.Add<Toy>();
    // Without a name there is nothing to register under, so this fails.
    EXPECT_FALSE(Game::RegisterByName(*toy));
    toy->Name("Bear");
    EXPECT_TRUE(Game::RegisterByName(*toy));
    EXPECT_EQ(Game::Find<Toy>("Bear"), toy);
    // Names are compared with regard to case.
    EXPECT_FALSE(Game::Find<Toy>("bear"));
    EXPECT_EQ(toy->FindByCategory<Toy>("Bear"), toy);
    EXPECT_FALSE(toy->FindByCategory<Toy>("Doll"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("No matching entry found for 'Toy' with category Doll")));
    Game::Register(*toy);
    EXPECT_EQ(toy->FindByInstanceID<Toy>(*toy), toy);
}

TEST(NamedComponent, KeepsItsOwnNameApartFromThatOfItsObject) {
    Stage stage;
    auto toy = stage.Add<Toy>("Shelf");
    toy->Name("Bear");
    // One component seen through three types: only INamed gives its own name, the engine's types
    // give that of the object.
    EXPECT_EQ(Engine::Ref<Storage::INamed>(toy)->Name(), "Bear");
    EXPECT_EQ(Engine::Ref<Engine::Component>(toy)->Name(), "Shelf");
    EXPECT_EQ(Engine::Ref<Engine::Object>(toy)->Name(), "Shelf");
}

TEST(Game, TimeGoesOnWhenTheFocusReturnsDespiteADuplicate) {
    Stage stage;
    Game::Instance();
    // If the duplicate handled the focus as well, it could find the time already stopped and
    // remember 0 as the scale to return to.
    stage.Add<Game>("Duplicate");
    stage.Frame();
    stage.App.Focus(false);
    EXPECT_EQ(stage.App.Clock.TimeScale(), 0);
    stage.App.Focus(true);
    EXPECT_EQ(stage.App.Clock.TimeScale(), 1);
}

TEST(Game, TellsNobodyOfAResetWhoWasJustDestroyed) {
    struct Listener : ManagedBehaviour {
        // The counter belongs to the run, so it starts at zero with the stage.
        void PreGameReset() override { ++Engine::RunState<int>(); }
    };
    Stage stage;
    Game::Instance();
    stage.Add<Listener>();
    auto going = stage.Add<Listener>();
    stage.Frame();
    Engine::Destroy(going->GameObject());
    // No frame has run since the destruction, so the listener may not have been cleared away yet.
    // It still must not be called, which leaves a count of 1.
    Game::Instance()->NotifyPreGameReset();
    EXPECT_EQ(Engine::RunState<int>(), 1);
}
