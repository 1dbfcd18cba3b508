#include <gmock/gmock.h>
#include <sqlite3.h>
#include <sys/resource.h>

#include <cmath>
#include <limits>
#include <random>

#include "engine/storage/preference_file.h"
#include "engine/storage/preference_salvage.h"
#include "engine/storage/preference_store.h"
#include "tests/killed_process.h"
#include "tests/temporary_folder.h"

using Engine::PreferenceStore;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// A store that remembers what it reported.
struct Reported {
    std::vector<std::string> Messages;
    PreferenceStore Store;

    explicit Reported(const std::string& folder)
        : Store(folder, [this](const std::string& message) { Messages.push_back(message); }) {}
};

}  // namespace

TEST(PreferenceFolder, GivesEveryValueBackAsItWas) {
    TemporaryFolder folder;
    const std::string bytes("a\0b\xff\n", 5);
    const std::string save(3'000'000, 'x');
    {
        Reported first(folder.Path + "/new/folder");
        first.Store.Set("bytes", bytes);
        first.Store.Set("empty", "");
        first.Store.Set("save", save);
        first.Store.Set("least", std::numeric_limits<std::int32_t>::min());
        first.Store.Set("nan", std::numeric_limits<float>::quiet_NaN());
        first.Store.Set("minus zero", -0.f);
        first.Store.Set("gone", 1);
        EXPECT_TRUE(first.Store.Flush());
        EXPECT_EQ(first.Store.Get("save", ""), save);
        first.Store.Delete("gone");
        first.Store.Set("not flushed", 1);
        EXPECT_THAT(first.Messages, IsEmpty());
    }
    Reported second(folder.Path + "/new/folder");
    EXPECT_THAT(second.Store.Keys(),
                ElementsAre("bytes", "empty", "least", "minus zero", "nan", "not flushed", "save"));
    EXPECT_EQ(second.Store.Get("bytes", ""), bytes);
    EXPECT_EQ(second.Store.Get("empty", "default"), "");
    EXPECT_EQ(second.Store.Get("save", ""), save);
    EXPECT_EQ(second.Store.Get("least", 0), std::numeric_limits<std::int32_t>::min());
    EXPECT_TRUE(std::isnan(second.Store.Get("nan", 0.f)));
    EXPECT_TRUE(std::signbit(second.Store.Get("minus zero", 0.f)));
    EXPECT_THAT(second.Messages, IsEmpty());
}

TEST(PreferenceFolder, BelongsToOneGameAtATime) {
    TemporaryFolder folder;
    {
        Reported first(folder.Path);
        first.Store.Set("key", 1);
        Reported second(folder.Path);
        EXPECT_FALSE(first.Store.InUse());
        EXPECT_TRUE(second.Store.InUse());
        EXPECT_THAT(second.Messages, ElementsAre(HasSubstr("Another game is running")));
        second.Store.Set("key", 2);
        EXPECT_FALSE(second.Store.Flush());
    }
    Reported third(folder.Path);
    EXPECT_FALSE(third.Store.InUse());
    EXPECT_EQ(third.Store.Get("key", 0), 1);
}

TEST(PreferenceFolder, GoesOnInMemoryWhereNoFolderCanBe) {
    TemporaryFolder folder;
    folder.Write("file", "");
    Reported reported(folder.Path + "/file/below");
    EXPECT_THAT(reported.Messages, ElementsAre(HasSubstr("cannot be made")));
    reported.Store.Set("key", 1);
    EXPECT_FALSE(reported.Store.Flush());
    EXPECT_EQ(reported.Store.Get("key", 0), 1);
}

TEST(PreferenceFolder, FullDiskLosesNothingThatWasStored) {
    TemporaryFolder folder;
    {
        Reported reported(folder.Path);
        reported.Store.Set("save", "old");
        reported.Store.Set("list", "old");
    }
    const auto limitPages = [](sqlite3* database, char**, const sqlite3_api_routines*) {
        return sqlite3_exec(database, "PRAGMA max_page_count=1", nullptr, nullptr, nullptr);
    };
    const auto extension = reinterpret_cast<void (*)()>(+limitPages);
    sqlite3_auto_extension(extension);
    {
        Reported reported(folder.Path);
        PreferenceStore::Batch batch(reported.Store);
        reported.Store.Set("list", "new");
        reported.Store.Set("save", std::string(1'000'000, 'x'));
        EXPECT_FALSE(batch.Commit());
        EXPECT_THAT(reported.Messages, ElementsAre(HasSubstr("full")));
        EXPECT_EQ(reported.Store.Get("list", ""), "new") << "the game goes on in memory";
    }
    sqlite3_cancel_auto_extension(extension);
    Reported reported(folder.Path);
    EXPECT_EQ(reported.Store.Get("save", ""), "old");
    EXPECT_EQ(reported.Store.Get("list", ""), "old");
    reported.Store.Set("save", std::string(1'000'000, 'x'));
    EXPECT_TRUE(reported.Store.Flush());
}

TEST(PreferenceFolder, CanBeReadWhenNothingCanBeWritten) {
    TemporaryFolder folder;
    {
        Reported(folder.Path).Store.Set("save", "old");
    }
    const auto play = [&] {
        signal(SIGXFSZ, SIG_IGN);
        const rlimit nothing{0, 0};
        setrlimit(RLIMIT_FSIZE, &nothing);
        Reported reported(folder.Path);
        const bool readable = reported.Store.Get("save", "") == "old";
        reported.Store.Set("save", "new");
        _exit(readable && !reported.Store.Flush() && !reported.Messages.empty() ? 0 : 1);
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
    EXPECT_EQ(Reported(folder.Path).Store.Get("save", ""), "old");
}

namespace {

void LeaveRoom(rlim_t bytes) {
    signal(SIGXFSZ, SIG_IGN);
    const rlimit room{bytes, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &room);
}

/// The files as a kill leaves them: "old" is in the store and its copy, "new" only in the store's log.
void LeaveKilled(const TemporaryFolder& folder) {
    {
        Reported(folder.Path).Store.Set("save", "old");
    }
    const std::string store = folder.Read("preferences.db");
    std::string log, index;
    {
        Engine::PreferenceFile file(folder.Path + "/preferences.db");
        Engine::PreferenceFile::Transaction writing(file);
        file.Put({1, "save", 2}, "new");
        writing.Commit(2);
        log = folder.Read("preferences.db-wal"), index = folder.Read("preferences.db-shm");
    }
    folder.Write("preferences.db", store);
    folder.Write("preferences.db-wal", log);
    folder.Write("preferences.db-shm", index);
}

}  // namespace

TEST(PreferenceFolder, SavesAgainOnceRoomWasMade) {
    TemporaryFolder folder;
    const auto play = [&] {
        LeaveRoom(0);
        Reported reported(folder.Path);
        reported.Store.Set("save", "new");
        const bool refused = !reported.Store.Flush();
        LeaveRoom(RLIM_INFINITY);
        _exit(refused && reported.Store.Flush() ? 0 : 1);
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
    EXPECT_EQ(Reported(folder.Path).Store.Get("save", ""), "new");
}

TEST(PreferenceFolder, OnAFullDiskTheLogAndTheCopyAreRead) {
    TemporaryFolder folder;
    const auto reads = [&](const char* expected) {
        LeaveRoom(0);
        _exit(Reported(folder.Path).Store.Get("save", "") == expected ? 0 : 1);
    };
    LeaveKilled(folder);
    EXPECT_EXIT(reads("new"), testing::ExitedWithCode(0), "");
    std::filesystem::remove(folder.Path + "/preferences.db-wal");
    folder.Write("preferences.db", std::string(100'000, 'x'));
    EXPECT_EXIT(reads("old"), testing::ExitedWithCode(0), "");
}

TEST(PreferenceFolder, TellsOfALogThatWasCutOff) {
    TemporaryFolder folder;
    LeaveKilled(folder);
    folder.Write("preferences.db-wal", folder.Read("preferences.db-wal").substr(0, 1000));
    Reported reported(folder.Path);
    EXPECT_EQ(reported.Store.Get("save", ""), "old");
    EXPECT_THAT(reported.Messages, ElementsAre(HasSubstr("last changes may be lost")));
}

/// Two flushes; the second one's record is damaged, and the copy has only the first.
static void DamageWhatTheCopyLacks(const TemporaryFolder& folder) {
    const auto saveDay = [&](char day) {
        PreferenceStore store(folder.Path);
        store.Set("record", std::string(100'000, day));
        store.Set("properties", std::string(1, day));
    };
    saveDay('1');
    const std::string behind = folder.Read("preferences.copy.db");
    saveDay('2');
    std::string store = folder.Read("preferences.db");
    store[store.find(std::string(30'000, '2')) + 100] = 'x';
    folder.Write("preferences.db", store);
    folder.Write("preferences.copy.db", behind);
}

TEST(PreferenceFolder, ABatchIsWholeAlsoWhenARepairGoesBackMeanwhile) {
    TemporaryFolder folder;
    DamageWhatTheCopyLacks(folder);
    {
        PreferenceStore store(folder.Path);
        ASSERT_EQ(store.Get("properties", ""), "2");
        PreferenceStore::Batch batch(store);
        store.Set("properties", "2");
        ASSERT_EQ(store.Get("record", "").substr(0, 1), "1");
        store.Set("record", "3");
        ASSERT_TRUE(batch.Commit());
    }
    PreferenceStore store(folder.Path);
    EXPECT_EQ(store.Get("record", "") + store.Get("properties", ""), "32");
}

TEST(PreferenceFolder, ACopyThatIsBehindGivesAWholeFlushOrNothing) {
    TemporaryFolder folder;
    DamageWhatTheCopyLacks(folder);
    Reported reported(folder.Path);
    EXPECT_EQ(reported.Store.Get("properties", ""), "2") << "nothing is known of the damage yet";
    EXPECT_EQ(reported.Store.Get("record", "").substr(0, 1), "1");
    EXPECT_EQ(reported.Store.Get("properties", ""), "1");
    EXPECT_THAT(reported.Messages, ElementsAre(HasSubstr("went back")));
}

TEST(PreferenceFolder, WhatTheRunningGameWroteMakesACopyThatIsBehindWhole) {
    TemporaryFolder folder;
    DamageWhatTheCopyLacks(folder);
    const std::string store = folder.Path + "/preferences.db", copy = folder.Path + "/preferences.copy.db";
    ASSERT_TRUE(Engine::PreferenceSalvage::Of(store, copy).WentBack);

    const std::int64_t copied = Engine::PreferenceFile(copy).Revision(), stored = Engine::PreferenceFile(store).Revision();
    Engine::RecentChanges recent{copied, stored, {}};
    for (const auto& [key, text] : {std::pair("record", std::string(100'000, '2')), {"properties", "2"}})
        recent.Values[key] = {{0, key, stored}, text};
    for (const bool isCopyDamaged : {false, true}) {
        SCOPED_TRACE(isCopyDamaged);
        if (isCopyDamaged) {
            std::string damaged = folder.Read("preferences.copy.db");
            damaged[damaged.find(std::string(30'000, '1')) + 100] = 'x';
            folder.Write("preferences.copy.db", damaged);
        }
        auto salvage = Engine::PreferenceSalvage::Of(store, copy, recent);
        EXPECT_FALSE(salvage.WentBack);
        EXPECT_THAT(salvage.Lost, IsEmpty());
        EXPECT_EQ(std::get<std::string>(salvage.Values["record"].Value), std::string(100'000, '2'));
    }
}

TEST(PreferenceFolder, WhatTheRunningGameWroteIsNotMixedIntoNewerNightsThatAnotherProgramBrings) {
    TemporaryFolder folder;
    for (const char* save : {"first", "second", "third"}) Reported(folder.Path).Store.Set("save", save);
    const Engine::RecentChanges recent{0, 1, {{"save", {{0, "save", 1}, "here"}}}};
    auto salvage = Engine::PreferenceSalvage::Of(folder.Path + "/preferences.db", folder.Path + "/none.db", recent);
    EXPECT_EQ(std::get<std::string>(salvage.Values["save"].Value), "third");
}

/// A kill while the log is moved into the file, and a log that is cut off afterwards, leave such a store.
TEST(PreferenceFolder, OfAStoreWithPagesOfTwoFlushesTheWholeCopyIsTaken) {
    TemporaryFolder folder;
    const std::string store = folder.Path + "/preferences.db";
    std::string older;
    for (const char* day : {"1", "2"}) {
        older = folder.Read("preferences.db");
        PreferenceStore night(folder.Path);
        for (const char* key : {"record", "properties"}) night.Set(key, day);
    }
    folder.Write("older.db", older);
    sqlite3* mix = nullptr;
    ASSERT_EQ(sqlite3_open(store.c_str(), &mix), SQLITE_OK);
    const std::string mixing = "ATTACH '" + folder.Path +
                               "/older.db' AS older;"
                               "REPLACE INTO preferences SELECT * FROM older.preferences WHERE key = 'properties'";
    EXPECT_EQ(sqlite3_exec(mix, mixing.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(mix);
    Reported reported(folder.Path);
    EXPECT_EQ(reported.Store.Get("record", "") + reported.Store.Get("properties", ""), "22");
    EXPECT_THAT(reported.Messages, ElementsAre(HasSubstr("1 of 2 values came from the copy")));
}

TEST(PreferenceFolder, ALogThatIsCutOffAfterAKillTakesNothingFromTheFileThatTheCopyLacks) {
    const auto textOf = [](int number) { return std::to_string(number) + std::string(70'000, 'x'); };
    std::mt19937 random(1);
    for (int round = 0; round < KillRounds / 4; ++round) {
        TemporaryFolder folder;
        const std::chrono::microseconds life(random() % 6'000);
        const int reported = RunAndKill(3, life, [&](const auto& report) {
            PreferenceStore store(folder.Path);
            for (int number = 1; number <= 3; ++number) {
                PreferenceStore::Batch batch(store);
                store.Set("text", textOf(number));
                store.Set("number", number);
                if (batch.Commit()) report(number);
            }
            std::this_thread::sleep_for(std::chrono::seconds(1));
        });
        const std::string log = folder.Read("preferences.db-wal");
        folder.Write("preferences.db-wal", log.substr(0, random() % (log.size() + 1)));
        Reported after(folder.Path);
        const std::string text = after.Store.Get("text", "");
        const int number = after.Store.Get("number", 0);
        EXPECT_EQ(text, number ? textOf(number) : "") << "round " << round;
        EXPECT_TRUE(number == reported || !after.Messages.empty()) << "lost without a word in round " << round;
    }
}

TEST(PreferenceFolder, KilledAtAnyMomentKeepsWholeFlushes) {
    TemporaryFolder folder;
    std::mt19937 random(1);
    const auto textOf = [](int number) { return std::to_string(number) + std::string(100'000 + number % 7, 'x'); };
    int newest = 0;
    for (int round = 0; round < KillRounds; ++round) {
        const std::chrono::microseconds life(random() % 20'000);
        const int reported = RunAndKill(round % 2, life, [&](const auto& report) {
            PreferenceStore store(folder.Path);
            for (int number = store.Get("number", 0) + 1;; ++number) {
                PreferenceStore::Batch batch(store);
                store.Set("text", textOf(number));
                store.Set("number", number);
                store.Set("short/" + std::to_string(number), "new");
                store.Delete("short/" + std::to_string(number - 1));
                if (batch.Commit()) report(number);
            }
        });
        Reported after(folder.Path);
        const int number = after.Store.Get("number", 0);
        ASSERT_GE(number, std::max(reported, newest)) << "round " << round;
        if (number > 0) {
            ASSERT_EQ(after.Store.Get("text", ""), textOf(number));
            ASSERT_THAT(after.Store.Keys("short/"), ElementsAre("short/" + std::to_string(number)));
        }
        ASSERT_THAT(after.Messages, IsEmpty());
        newest = number;
    }
    EXPECT_GT(newest, 0);
}

TEST(PreferenceFolder, WhatAnotherProgramTakesAwayIsWrittenAnew) {
    const std::vector<std::pair<std::string, std::function<void(const TemporaryFolder&)>>> programs{
        {"a cleaner",
         [](auto& folder) {
             // The copy may still be writing into it.
             for (std::error_code busy; std::filesystem::exists(folder.Path);)
                 std::filesystem::remove_all(folder.Path, busy);
         }},
        {"one that deletes the store",
         [](auto& folder) {
             for (const char* part : {"", "-wal", "-shm"}) std::filesystem::remove(folder.Path + "/preferences.db" + part);
         }},
        {"one that deletes its log", [](auto& folder) { std::filesystem::remove(folder.Path + "/preferences.db-wal"); }},
        {"one that brings an older one",
         [](auto& folder) {
             folder.Write("old.db", folder.Read("first.db"));
             std::filesystem::rename(folder.Path + "/old.db", folder.Path + "/preferences.db");
         }},
    };
    for (const auto& [name, takeAway] : programs) {
        SCOPED_TRACE(name);
        TemporaryFolder folder;
        {
            Reported(folder.Path).Store.Set("save", "first");
        }
        folder.Write("first.db", folder.Read("preferences.db"));
        {
            Reported game(folder.Path);
            game.Store.Set("save", "second");
            game.Store.Set("long", std::string(100'000, 'x'));
            ASSERT_TRUE(game.Store.Flush());
            takeAway(folder);
            game.Store.Set("other", 1);
            EXPECT_TRUE(game.Store.Flush());
            EXPECT_THAT(game.Messages, ElementsAre(HasSubstr("written anew")));
            EXPECT_EQ(game.Store.Get("long", ""), std::string(100'000, 'x'));
        }
        Reported next(folder.Path);
        EXPECT_EQ(next.Store.Get("save", ""), "second");
        EXPECT_EQ(next.Store.Get("long", "").size(), 100'000u);
        EXPECT_EQ(next.Store.Get("other", 0), 1);
        EXPECT_THAT(next.Messages, IsEmpty());
    }
}

TEST(PreferenceFolder, WhatAnotherProgramWritesOverComesFromTheCopy) {
    for (const bool isEmptied : {true, false}) {
        SCOPED_TRACE(isEmptied);
        TemporaryFolder folder;
        std::string older;
        for (const char* save : {"first", "second"}) {
            older = folder.Read("preferences.db");
            Reported(folder.Path).Store.Set("save", save);
        }
        {
            Reported game(folder.Path);
            folder.Write("preferences.db", isEmptied ? "" : older);
            game.Store.Set("other", 1);
            EXPECT_TRUE(game.Store.Flush());
            EXPECT_THAT(game.Messages, ElementsAre(HasSubstr("came from the copy")));
        }
        Reported next(folder.Path);
        EXPECT_EQ(next.Store.Get("save", ""), "second");
        EXPECT_EQ(next.Store.Get("other", 0), 1);
    }
}

TEST(PreferenceFolder, AGameThatWasOnlyOpenLeavesWhatAnotherProgramBrings) {
    TemporaryFolder here, elsewhere;
    {
        Reported(here.Path).Store.Set("save", "first");
    }
    elsewhere.Write("preferences.db", here.Read("preferences.db"));
    {
        Reported(elsewhere.Path).Store.Set("save", "second");
    }
    {
        Reported game(here.Path);
        EXPECT_EQ(game.Store.Get("save", ""), "first");
        std::filesystem::rename(elsewhere.Path + "/preferences.db", here.Path + "/preferences.db");
    }
    EXPECT_EQ(Reported(here.Path).Store.Get("save", ""), "second");
}

namespace {

/// A store with values of several sizes, closed in good order, to be damaged in many ways.
class DamagedFolder : public testing::Test {
  protected:
    DamagedFolder() {
        const TemporaryFolder folder;
        {
            PreferenceStore store(folder.Path);
            for (const auto& [key, text] : Texts) store.Set(key, text);
            store.Set("number", 7);
            store.Flush();
            Older = folder.Read("preferences.db");
            store.Set("number", 8);
        }
        Store = folder.Read("preferences.db");
        Copy = folder.Read("preferences.copy.db");
    }

    struct Outcome {
        std::size_t Sound = 0;
        std::vector<std::string> Messages;
        std::string DamagedTexts;
    };

    /// Plays twice on these files. No value may ever read back as anything but itself, and the second game must find
    /// a sound store.
    Outcome Play(const std::string& store, const std::string& copy) const {
        const TemporaryFolder folder;
        if (!store.empty()) folder.Write("preferences.db", store);
        if (!copy.empty()) folder.Write("preferences.copy.db", copy);
        Outcome outcome;
        {
            Reported first(folder.Path);
            outcome.Sound = CountSound(first.Store);
            first.Store.Set("new", 1);
            EXPECT_TRUE(first.Store.Flush());
            outcome.Messages = first.Messages;
        }
        Reported second(folder.Path);
        EXPECT_EQ(CountSound(second.Store), outcome.Sound);
        EXPECT_EQ(second.Store.Get("new", 0), 1);
        EXPECT_THAT(second.Messages, IsEmpty());
        outcome.DamagedTexts = folder.Read("damaged-1/texts.txt");
        return outcome;
    }

    static std::string Flipped(std::string content, std::size_t at) {
        content[at] = static_cast<char>(~content[at]);
        return content;
    }

    const std::map<std::string, std::string> Texts{
        {"short", "a short text"}, {"page", std::string(30'000, 'p')}, {"save", std::string(100'000, 's')}};
    const std::size_t All = 4;
    std::string Store, Copy, Older;

  private:
    std::size_t CountSound(PreferenceStore& store) const {
        const int number = store.Get("number", -1);
        EXPECT_TRUE(number == 8 || number == -1) << number;
        std::size_t sound = number == 8;
        for (const auto& [key, text] : Texts) {
            const std::string read = store.Get(key, "missing");
            EXPECT_TRUE(read == text || read == "missing") << key;
            sound += read == text;
        }
        return sound;
    }
};

}  // namespace

TEST_F(DamagedFolder, EveryValueComesBackFromTheCopy) {
    std::mt19937 random(1);
    int reports = 0;
    for (std::size_t page = 0; page < Store.size(); page += 65536) {
        std::vector<std::size_t> places{0, 1, 3, 4, 5, 8, 9, 12};
        for (int some = 0; some < 5; ++some) places.push_back(random() % 65536);
        for (std::size_t header = 16; page == 0 && header < 112; header += 3) places.push_back(header);
        for (std::size_t place : places) {
            const Outcome outcome = Play(Flipped(Store, page + place), Copy);
            ASSERT_EQ(outcome.Sound, All) << "byte " << page + place;
            reports += !outcome.Messages.empty();
        }
    }
    EXPECT_GT(reports, 20);
    for (std::size_t block = 0; block < Store.size(); block += 32768) {
        std::string damaged = Store;
        for (std::size_t at = block; at < block + 32768; ++at) damaged[at] = static_cast<char>(random());
        ASSERT_EQ(Play(damaged, Copy).Sound, All) << "block at " << block;
    }
}

TEST_F(DamagedFolder, ASizeThatNothingHasIsDamageToo) {
    const std::size_t key = Store.find("save", 65536);
    const std::pair<std::size_t, std::string> sizes[] = {{13, "\xe1\xff\xff\xff\xff\x56\xff\x1f\xff\x47\xc8\xea"},
                                                         {10, "\xff\xff\xff\x34\x38\x3f\x45\xff\xd2\x96\xb4\x16"}};
    for (const auto& [before, bytes] : sizes) {
        std::string damaged = Store;
        EXPECT_EQ(Play(damaged.replace(key - before, bytes.size(), bytes), Copy).Sound, All) << before;
    }
}

TEST_F(DamagedFolder, WithoutACopyTheOtherValuesStayAndTheDamagedTextIsKeptAside) {
    const std::size_t place = Store.find(std::string(50'000, 's')) + 40'000;
    const Outcome outcome = Play(Flipped(Store, place), "");
    EXPECT_EQ(outcome.Sound, All - 1);
    EXPECT_THAT(outcome.Messages, ElementsAre(HasSubstr("lost: 'save'")));
    EXPECT_THAT(outcome.DamagedTexts, HasSubstr("===== save\n" + std::string(10'000, 's')));
}

TEST_F(DamagedFolder, AStoreThatIsNoStoreIsReplaced) {
    const std::map<std::string, std::string> stores{{"missing", ""},
                                                    {"cut off", Store.substr(0, Store.size() / 2)},
                                                    {"something else", std::string(100'000, 'x')},
                                                    {"older than the copy", Older}};
    for (const auto& [name, store] : stores) {
        const Outcome outcome = Play(store, Copy);
        EXPECT_EQ(outcome.Sound, All) << name;
        EXPECT_THAT(outcome.Messages, ElementsAre(HasSubstr("came from the copy"))) << name;
    }
    EXPECT_THAT(Play("", Copy.substr(0, Copy.size() / 2)).Messages, ElementsAre(HasSubstr("its copy is damaged")));
    EXPECT_EQ(Play(Store, std::string(100'000, 'x')).Sound, All) << "the copy is damaged";
}
