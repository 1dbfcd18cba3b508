#include <gmock/gmock.h>
#include <sqlite3.h>
#include <sys/resource.h>

#include <cmath>
#include <limits>
#include <random>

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
    { Reported(folder.Path).Store.Set("save", "old"); }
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

TEST(PreferenceFolder, KilledAtAnyMomentKeepsWholeFlushes) {
    TemporaryFolder folder;
    std::mt19937 random(1);
    const auto textOf = [](int number) { return std::to_string(number) + std::string(100'000 + number % 7, 'x'); };
    int newest = 0;
    int flushes = 0;
    for (int round = 0; round < 200; ++round) {
        const std::chrono::microseconds life(random() % 20'000);
        const int reported = RunAndKill(life, [&](const auto& report) {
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
        flushes += number - newest;
        newest = number;
    }
    EXPECT_GT(flushes, 200);
}
