/*
 * Checks how the store keeps values as text and brings them back through a back end that writes to
 * a folder. PortRun stands for one run of the game, and several of them on the same folder show
 * what survives from one to the next. The tests also cover the cases in which the store must not
 * write, because a load has failed or is still to come, and the order in which the back end writes
 * its queue.
 */
#include <gmock/gmock.h>

#include "port/core/build_settings_pls.h"
#include "tests/port/file_back_end.h"
#include "tests/stage.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

const std::string StoreFile = "PLSaveSlot/PLSavegame";

/// A run of the game whose store lies in that folder.
struct PortRun : Stage {
    explicit PortRun(const TemporaryFolder& folder, bool canRead = true) : BackEnd(FileBackEnd::Attach(folder)) {
        // Has to be set before time runs, since the store loads during the run below.
        BackEnd.CanRead = canRead;
        Run(0.3);
    }
    void Save() {
        Store->Save();
        Frame();
    }

    Engine::Ref<PLFileUtils> Store = PLFileUtils::Instance();
    FileBackEnd& BackEnd;
};

}  // namespace

// A number or flag that can't be read gives the default, while GetString still returns the text as
// it was set.
TEST(PortStore, GivesTheDefaultForATextOfAnotherKind) {
    Stage stage;
    PLFileUtils& store = *PLFileUtils::Instance();
    for (const char* text : {"NaN", "abc", "", "99999999999999999999x", "+-1"}) {
        store.SetString("Key", text);
        EXPECT_EQ(std::tuple(store.GetInt("Key", 7), store.GetLong("Key", 7), store.GetFloat("Key", 7),
                             store.GetBool("Key", true), store.GetString("Key", "other")),
                  std::tuple(7, 7, 7, true, text));
    }
    // Blanks and a plus sign are accepted. The value is beyond the 2,147,483,647 that a 32-bit int
    // can hold, so GetInt falls back to 7 and GetLong returns it.
    store.SetString("Key", " +5000000000 ");
    EXPECT_EQ(store.GetInt("Key", 7), 7);
    EXPECT_EQ(store.GetLong("Key", 7), 5'000'000'000);
    // No back end is attached here, so saving and loading must pass quietly and leave the store
    // not loaded.
    store.Save();
    store.Load();
    stage.Run(1);
    EXPECT_FALSE(store.IsLoaded());
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST(PortStore, ComesBackInTheNextRun) {
    using Version = _PlenvoStudio::PLCoreUtils::Build::BuildSettingsPLS::Version;
    TemporaryFolder folder;
    {
        PortRun run(folder);
        ASSERT_TRUE(run.Store->IsLoaded());
        // Saves an empty store, which the next run must be able to load.
        run.Save();
    }
    {
        PortRun run(folder);
        run.Store->SetBool("Flag", true);
        run.Store->SetFloat("Share", 0.1f);
        run.Store->SetString("Empty", "");
        run.Store->SetString("Record", PLFileUtils::ObjectToString(Version{1, 2, 3, "a|b"}));
        EXPECT_THAT(run.Errors(), IsEmpty());
        // A raw "|" is the sign between key and value, so this entry reads back as three parts and
        // is dropped by the next run. The record above holds the same text, but ObjectToString has
        // made it fit to store.
        run.Store->SetString("Broken", "a|b");
        EXPECT_THAT(run.Errors(), ElementsAre(HasSubstr("will not be loaded again")));
        run.Save();
    }
    EXPECT_THAT(folder.Read(StoreFile), HasSubstr("Flag|TrueºShare|0.1ºEmpty|º"));
    PortRun run(folder);
    EXPECT_TRUE(run.Store->GetBool("Flag") && run.Store->HasKey("Empty") && !run.Store->HasKey("Broken"));
    EXPECT_EQ(run.Store->GetFloat("Share"), 0.1f);
    EXPECT_EQ(PLFileUtils::StringToObject<Version>(run.Store->GetString("Record")).m_version_text, "a|b");
    EXPECT_THAT(run.Errors(), ElementsAre("Value is not of the right size: Broken|a|b"));
}

TEST(PortStore, NeverWritesOverWhatItCouldNotRead) {
    TemporaryFolder folder;
    {
        PortRun run(folder);
        run.Store->SetInt("Fish", 12);
        run.Save();
    }
    const std::string whole = folder.Read(StoreFile);
    // Three ways for a load to fail: the back end can't read, the file is cut after seven bytes,
    // or it is empty. In each the save must leave the bytes as they are.
    for (const auto& [bytes, canRead] : {std::pair{whole, false}, {whole.substr(0, 7), true}, {"", true}}) {
        folder.Write(StoreFile, bytes);
        PortRun run(folder, canRead);
        EXPECT_FALSE(run.Store->IsLoaded());
        run.Save();
        EXPECT_EQ(folder.Read(StoreFile), bytes);
        EXPECT_THAT(run.Errors(), ElementsAre(testing::_, HasSubstr("is not written over")));

        // Once the file can be read again, a new Load lifts the ban on writing. The whole file is
        // put back each round, so Fish goes from 12 to 13 every time.
        folder.Write(StoreFile, whole);
        run.BackEnd.CanRead = true;
        run.Store->Load();
        run.Store->SetInt("Fish", run.Store->GetInt("Fish") + 1);
        run.Save();
        EXPECT_THAT(folder.Read(StoreFile), HasSubstr("Fish|13"));
    }
}

TEST(PortStore, NeverWritesOverWhatItIsAboutToRead) {
    TemporaryFolder folder;
    {
        PortRun run(folder);
        run.Store->SetInt("Fish", 12);
        run.Save();
    }
    Stage stage;
    // Ready at once, so Save comes before the store has had a frame in which to load.
    FileBackEnd::Attach(folder).Initialize();
    PLFileUtils::Instance()->Save();
    stage.Run(0.3);
    EXPECT_THAT(folder.Read(StoreFile), HasSubstr("Fish|12"));
    EXPECT_EQ(PLFileUtils::Instance()->GetInt("Fish"), 12);
}

TEST(PortStore, WritesSlotBySlotAndTheNewestFileFirst) {
    TemporaryFolder folder;
    FileBackEnd backEnd(folder);
    backEnd.SaveFile("A", "f1", "old");
    backEnd.SaveFile("B", "f2", "");
    backEnd.SaveFile("A", "f3", "");
    // Takes the place of the "f1" still waiting and keeps its position. The queue for A is f1, f3,
    // and written from the newest it gives "f3 f1", with the new contents.
    backEnd.SaveFile("A", "f1", "new");
    for (int i = 0; i < 40; ++i) backEnd.SaveFile("C", std::to_string(i), "");
    EXPECT_FALSE(backEnd.AllSavesFinished());
    // After this a single update writes everything, the forty files of C included, and then frees
    // the resources. A save that comes later is not queued.
    backEnd.Suspend();
    backEnd.OnUpdate();
    EXPECT_THAT(backEnd.Written, testing::MatchesRegex(R"(A\( f3 f1 \) B\( f2 \) C\( 39 .* 0 \) free )"));
    EXPECT_EQ(folder.Read("A/f1"), "new");
    backEnd.SaveFile("A", "late", "");
    EXPECT_TRUE(backEnd.AllSavesFinished());
}
