/*
 * Gives a test its own folder, with helpers to read and write files by relative name. The object
 * owns the folder on disk: the constructor creates it under a unique name and the destructor
 * deletes it with all its contents.
 */
#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

/// An empty folder, in memory unless another place is given, gone at the end of the scope.
class TemporaryFolder {
  public:
    TemporaryFolder() : TemporaryFolder(access("/dev/shm", W_OK) == 0 ? "/dev/shm" : OnDisk()) {}
    explicit TemporaryFolder(const std::string& place) {
        // mkdtemp overwrites the six X in place, so it needs a writable string.
        std::string name = place + "/wrenfold-XXXXXX";
        Path = mkdtemp(name.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(Path); }
    // A copy would delete the same folder a second time.
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    static std::string OnDisk() { return std::filesystem::temp_directory_path().string(); }

    std::string Read(const std::string& name) const {
        std::ifstream file(Path + "/" + name, std::ios::binary);
        // A file that can't be opened reads as empty.
        return {std::istreambuf_iterator<char>(file), {}};
    }
    void Write(const std::string& name, const std::string& content) const {
        const std::filesystem::path file = Path + "/" + name;
        // Names may hold folders, as in "Scenes/Main.json", and an ofstream creates none.
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << content;
    }

    std::string Path;
};
