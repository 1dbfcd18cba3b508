/*
 * Plays through power cuts: a PreferenceStore writes through a WatchedDisk, which at each sync
 * keeps a picture of what would have survived just before it. Afterwards each picture is written
 * to a new folder and opened by a new store, which has to find one whole flush, no older than the
 * last one reported as stored. The watcher registers itself as SQLite's default, so it must exist
 * before the store opens its files and outlive it. Its own records are guarded by one mutex, while
 * the work itself is passed on to the real file system.
 */
#include <gmock/gmock.h>
#include <sqlite3.h>

#include <cstring>
#include <map>
#include <mutex>
#include <random>

#include "engine/storage/preference_store.h"
#include "tests/temporary_folder.h"

using Engine::PreferenceStore;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// What a disk holds when the power goes: the files by name, and the number that had been reported as stored.
struct Remains {
    std::map<std::string, std::string> Files;
    int Reported;
};

/// Lies between SQLite and the real files. At each sync it remembers what the disk would hold if the power had gone
/// just before: only what was synced, and the same with some of the later writes.
class WatchedDisk {
  public:
    WatchedDisk() {
        _real = sqlite3_vfs_find(nullptr);
        // Starts as a copy of the real one, so whatever is not replaced below behaves as before.
        _disk = *_real;
        _disk.zName = "watched";
        _disk.pAppData = this;
        // SQLite sets aside this many bytes for each open file: our part first, the real file's
        // directly behind it, where Real() finds it.
        _disk.szOsFile = static_cast<int>(sizeof(File)) + _real->szOsFile;
        _disk.xOpen = Open;
        _disk.xDelete = Delete;
        // The 1 makes it the default, as the store names no file system of its own.
        sqlite3_vfs_register(&_disk, 1);
    }
    ~WatchedDisk() { sqlite3_vfs_unregister(&_disk); }

    void Report(int number) {
        std::lock_guard lock(_mutex);
        _reported = number;
    }

    std::vector<Remains> Cuts;

  private:
    struct Write {
        std::string File;
        std::size_t At;
        std::string Bytes;
    };
    struct File {
        sqlite3_file Base;
        WatchedDisk* Disk;
        // May be kept as a pointer, since SQLite leaves the name in place until the file is
        // closed.
        const char* Name;  // empty for scratch files
        sqlite3_file* Real() { return reinterpret_cast<sqlite3_file*>(this + 1); }
    };

    // A write beyond the end fills the gap with zeros: four bytes at 10 in a content of six make
    // it 14 long, with 6 to 9 zero.
    static void Apply(std::map<std::string, std::string>& files, const Write& write) {
        std::string& content = files[write.File];
        content.resize(std::max(content.size(), write.At + write.Bytes.size()));
        std::memcpy(content.data() + write.At, write.Bytes.data(), write.Bytes.size());
    }

    // Takes both pictures before anything counts as synced. The second gets each pending write
    // with an even chance, as a disk may store later writes and lose earlier ones. Then only the
    // writes to the named file become lasting; those to others stay pending, for a sync says
    // nothing about them.
    void Sync(const std::string& name) {
        std::lock_guard lock(_mutex);
        Cuts.push_back({_synced, _reported});
        Cuts.push_back({_synced, _reported});
        for (const Write& write : _pending)
            if (_random() % 2) Apply(Cuts.back().Files, write);
        std::erase_if(_pending, [&](const Write& write) {
            if (write.File != name) return false;
            Apply(_synced, write);
            return true;
        });
    }

    static WatchedDisk& Of(sqlite3_vfs* disk) { return *static_cast<WatchedDisk*>(disk->pAppData); }
    static File& Of(sqlite3_file* file) { return *reinterpret_cast<File*>(file); }

    static int Open(sqlite3_vfs* disk, const char* name, sqlite3_file* base, int flags, int* given) {
        File& file = Of(base);
        // The methods stay null until the real file is open. SQLite closes whatever has methods,
        // even if opening failed.
        file = {{nullptr}, &Of(disk), name ? name : ""};
        // Gets the real file system as its first argument, because the data pointer of ours leads
        // to the watcher.
        const int result = Of(disk)._real->xOpen(Of(disk)._real, name, file.Real(), flags, given);
        // Version 2 includes the shared memory that a write-ahead log needs, but not the mapped
        // reading of version 3.
        static constexpr sqlite3_io_methods Methods{
            2,
            [](sqlite3_file* f) { return Of(f).Real()->pMethods->xClose(Of(f).Real()); },
            [](sqlite3_file* f, void* to, int size, sqlite3_int64 at) {
                return Of(f).Real()->pMethods->xRead(Of(f).Real(), to, size, at);
            },
            [](sqlite3_file* f, const void* from, int size, sqlite3_int64 at) {
                // Scratch files are not noted, for nobody looks for them after a power cut.
                if (*Of(f).Name) {
                    std::lock_guard lock(Of(f).Disk->_mutex);
                    Of(f).Disk->_pending.push_back(
                        {Of(f).Name, static_cast<std::size_t>(at), std::string(static_cast<const char*>(from), size)});
                }
                return Of(f).Real()->pMethods->xWrite(Of(f).Real(), from, size, at);
            },
            [](sqlite3_file* f, sqlite3_int64 size) { return Of(f).Real()->pMethods->xTruncate(Of(f).Real(), size); },
            [](sqlite3_file* f, int how) {
                // Comes before the real sync, so the picture shows the moment in which the power
                // could still fail.
                Of(f).Disk->Sync(Of(f).Name);
                return Of(f).Real()->pMethods->xSync(Of(f).Real(), how);
            },
            [](sqlite3_file* f, sqlite3_int64* size) { return Of(f).Real()->pMethods->xFileSize(Of(f).Real(), size); },
            [](sqlite3_file* f, int lock) { return Of(f).Real()->pMethods->xLock(Of(f).Real(), lock); },
            [](sqlite3_file* f, int lock) { return Of(f).Real()->pMethods->xUnlock(Of(f).Real(), lock); },
            [](sqlite3_file* f, int* is) { return Of(f).Real()->pMethods->xCheckReservedLock(Of(f).Real(), is); },
            [](sqlite3_file* f, int what, void* data) {
                return Of(f).Real()->pMethods->xFileControl(Of(f).Real(), what, data);
            },
            [](sqlite3_file* f) { return Of(f).Real()->pMethods->xSectorSize(Of(f).Real()); },
            [](sqlite3_file* f) { return Of(f).Real()->pMethods->xDeviceCharacteristics(Of(f).Real()); },
            [](sqlite3_file* f, int page, int size, int extend, void volatile** memory) {
                return Of(f).Real()->pMethods->xShmMap(Of(f).Real(), page, size, extend, memory);
            },
            [](sqlite3_file* f, int offset, int n, int flags) {
                return Of(f).Real()->pMethods->xShmLock(Of(f).Real(), offset, n, flags);
            },
            [](sqlite3_file* f) { Of(f).Real()->pMethods->xShmBarrier(Of(f).Real()); },
            [](sqlite3_file* f, int remove) { return Of(f).Real()->pMethods->xShmUnmap(Of(f).Real(), remove); },
        };
        if (file.Real()->pMethods) base->pMethods = &Methods;
        return result;
    }

    // A deletion counts as lasting at once, and pending writes to the file go with it; otherwise a
    // later picture could bring back a file of that name with old content.
    static int Delete(sqlite3_vfs* disk, const char* name, int syncFolder) {
        {
            std::lock_guard lock(Of(disk)._mutex);
            Of(disk)._synced.erase(name);
            std::erase_if(Of(disk)._pending, [&](const Write& write) { return write.File == name; });
        }
        return Of(disk)._real->xDelete(Of(disk)._real, name, syncFolder);
    }

    sqlite3_vfs* _real;
    sqlite3_vfs _disk;
    std::mutex _mutex;
    std::map<std::string, std::string> _synced;
    std::vector<Write> _pending;
    int _reported = 0;
    // A fixed seed picks the same lost writes for the same order of calls, so a failing cut can be
    // repeated.
    std::mt19937 _random{1};
};

}  // namespace

TEST(PreferenceFolder, PowerCutAtAnySyncKeepsWholeFlushes) {
    // Longer than SQLite's largest page of 65,536 bytes, so one flush takes several writes and can
    // be torn. The number in front tells which flush a text is from.
    const auto textOf = [](int number) { return std::to_string(number) + std::string(70'000, 'x'); };
    std::vector<Remains> cuts;
    std::string writtenIn;
    {
        TemporaryFolder folder;
        writtenIn = folder.Path;
        WatchedDisk disk;
        // The second run opens what the first one left behind and goes on with numbers 5 to 8.
        for (int run = 0; run < 2; ++run) {
            PreferenceStore store(folder.Path);
            for (int number = run * 4 + 1; number <= run * 4 + 4; ++number) {
                store.Set("text", textOf(number));
                store.Set("number", number);
                store.Set("short/" + std::to_string(number), "new");
                // Leaves just one short key after each flush. Two keys or none in a picture would
                // mean that half a flush was kept.
                store.Delete("short/" + std::to_string(number - 1));
                ASSERT_TRUE(store.Flush());
                // Only after Flush has succeeded: from here on no cut may lose this number.
                disk.Report(number);
            }
        }
        cuts = std::move(disk.Cuts);
    }
    // Fails if the store's writes went round the watcher, when there would be nothing to check.
    ASSERT_GT(cuts.size(), 20u);
    for (std::size_t cut = 0; cut < cuts.size(); ++cut) {
        TemporaryFolder folder;
        // The names are full paths from the first folder; its length and one slash are cut off.
        for (const auto& [name, content] : cuts[cut].Files) folder.Write(name.substr(writtenIn.size() + 1), content);
        std::vector<std::string> messages;
        PreferenceStore store(folder.Path, [&](const std::string& message) { messages.push_back(message); });
        const int number = store.Get("number", 0);
        // May be higher than reported, since a flush can be whole on the disk before the test
        // hears of it. With 0, nothing had been stored yet and there is no text to compare.
        ASSERT_GE(number, cuts[cut].Reported) << "cut " << cut;
        if (number > 0) {
            ASSERT_EQ(store.Get("text", ""), textOf(number)) << "cut " << cut;
            ASSERT_THAT(store.Keys("short/"), ElementsAre("short/" + std::to_string(number)));
        }
        // Picking up after a cut is ordinary work for the store, so it has to do it without a
        // message.
        ASSERT_THAT(messages, IsEmpty()) << "cut " << cut;
    }
}
