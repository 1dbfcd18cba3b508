/*
 * Checks how ServiceManager announces services, waits for their setup and tells once that startup
 * is over. Each test sets how long Slow takes, lets the stage's clock run and reads what the
 * callbacks of Startup have counted.
 */
#include "framework/core/service_manager.h"

#include <gmock/gmock.h>

#include "tests/stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// Takes as many seconds as it is told to get ready.
template <int Number>
class Slow : public Service<Slow<Number>> {
  public:
    float Seconds = 0;
    int SetUps = 0;
    // Seconds is read when this body begins, so a test sets it before it runs the stage.
    Engine::Task Setup() override { co_await Engine::Seconds(Seconds); }
    void OnSetup() override { ++SetUps; }
};

class Plain : public Service<Plain> {};

/// Three services of which one takes long, and who waits for them.
class Startup : public testing::Test {
  protected:
    // The callbacks are added before the first frame, so they miss no announcement, not even that
    // of the manager itself.
    Startup() {
        manager->OnAllServicesSetup.Add({Engine::CallbackOwner(), [this] { ++completed; }});
        manager->OnSetupService.Add(
            {Engine::CallbackOwner(), [this](Engine::Ref<IService> service) { added.push_back(service->TypeName()); }});
    }

    Stage stage;
    Engine::Ref<ServiceManager> manager = ServiceManager::Instance();
    Engine::Ref<Plain> plain = stage.Add<Plain>();
    Engine::Ref<Slow<1>> slow = stage.Add<Slow<1>>();
    int completed = 0;
    std::vector<std::string> added;
};

}  // namespace

TEST_F(Startup, TellsOnceWhenAllAreSetUp) {
    slow->Seconds = 2;
    stage.Frame();
    EXPECT_THAT(added, ElementsAre("Vantor.ServiceManager", "Plain", "Slow<1>"));
    stage.Frame();
    EXPECT_TRUE(plain->IsSetup());
    EXPECT_TRUE(slow->IsWaking());
    EXPECT_FALSE(manager->AreServicesSetup());
    stage.Run(1.5);
    EXPECT_EQ(completed, 0);
    stage.Run(3);
    EXPECT_TRUE(slow->IsAvailable());
    EXPECT_EQ(slow->SetUps, 1);
    EXPECT_EQ(completed, 1);
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(Startup, NamesWhoIsSlow) {
    slow->Seconds = 30;
    stage.Run(8);
    stage.Add<Slow<2>>()->Seconds = 30;
    // By now 17 seconds have passed without a complaint, because Slow<2> came at 8 and the 10
    // seconds count anew from there. At 29 both are still busy and share one error.
    stage.Run(9);
    EXPECT_THAT(stage.Errors(), IsEmpty());
    stage.Run(12);
    EXPECT_THAT(stage.Errors(),
                ElementsAre(HasSubstr("SERVICES: Service startup is taking longer expected: 10 seconds! "
                                      "Remaining services are:  Slow<1> Slow<2>")));
}

TEST_F(Startup, WaitsForNoServiceThatIsGoneOrADuplicate) {
    slow->Seconds = 1000;
    stage.Add<Plain>("Second");
    stage.Run(1);
    EXPECT_EQ(completed, 0);
    // Without this the startup would wait 1000 seconds. The duplicate Plain holds nothing up, it
    // is just reported.
    Engine::Destroy(slow->GameObject());
    stage.Run(1);
    EXPECT_EQ(completed, 1);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("duplicate")));
}
