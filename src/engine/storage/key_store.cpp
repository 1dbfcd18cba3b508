#include "engine/storage/key_store.h"

#include <sodium.h>

#include <cstring>
#include <fstream>

#include "engine/core/application.h"
#include "engine/storage/durable_file.h"
#include "engine/types/base64.h"

namespace Engine {
namespace {

constexpr std::size_t NonceSize = crypto_secretbox_NONCEBYTES, SealSize = NonceSize + crypto_secretbox_MACBYTES;

unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::filesystem::path KeyFile() {
    const std::filesystem::path& data = Application::Current().Settings().DataFolder;
    return data.empty() ? data : data / "secrets.key";
}

}  // namespace

std::optional<std::string> KeyStore::Seal(std::string_view secret) {
    if (!LoadKey() && !MakeKey()) return std::nullopt;
    std::string plain(secret), sealed(SealSize + secret.size(), 0);
    randombytes_buf(sealed.data(), NonceSize);
    crypto_secretbox_easy(BytesOf(sealed) + NonceSize, BytesOf(plain), plain.size(), BytesOf(sealed), BytesOf(_key));
    return ToBase64(sealed);
}

std::optional<std::string> KeyStore::Open(std::string_view sealed) {
    std::optional<std::string> bytes = FromBase64(sealed);
    if (!bytes || bytes->size() < SealSize || !LoadKey()) return std::nullopt;
    std::string plain(bytes->size() - SealSize, 0);
    if (crypto_secretbox_open_easy(BytesOf(plain), BytesOf(*bytes) + NonceSize, bytes->size() - NonceSize,
                                   BytesOf(*bytes), BytesOf(_key)) != 0)
        return std::nullopt;
    return plain;
}

bool KeyStore::LoadKey() {
    if (sodium_init() < 0) throw std::runtime_error("There is no source of random numbers");
    std::string key(crypto_secretbox_KEYBYTES, 0);
    if (_key.empty() && std::ifstream(KeyFile(), std::ios::binary).read(key.data(), std::ssize(key))) _key = key;
    return !_key.empty();
}

bool KeyStore::MakeKey() {
    std::string key(crypto_secretbox_KEYBYTES, 0);
    randombytes_buf(key.data(), key.size());
    if (const std::filesystem::path file = KeyFile(); !file.empty()) {
        // What is left of a key must not pass on its permissions.
        std::error_code ignored;
        remove(file, ignored);
        if (!WriteDurably(file, key, 0600)) {
            LogError("The key \"" + file.string() + "\" cannot be written: " + std::strerror(errno));
            return false;
        }
    }
    _key = key;
    return true;
}

}  // namespace Engine
