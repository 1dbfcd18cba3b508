#include "engine/storage/durable_file.h"

#include <fcntl.h>
#include <unistd.h>

namespace Engine {

bool WriteDurably(const std::filesystem::path& path, std::string_view bytes, unsigned permissions) {
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, permissions);
    if (file < 0) return false;
    for (ssize_t written; !bytes.empty() && (written = write(file, bytes.data(), bytes.size())) > 0;)
        bytes.remove_prefix(written);
    const bool isWhole = bytes.empty() && fsync(file) == 0;
    return close(file) == 0 && isWhole;
}

}  // namespace Engine
