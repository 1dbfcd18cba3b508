#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct Mix_Chunk;

namespace Engine {

/// A sound that was read into memory.
class SoundClip {
  public:
    /// WAV, Ogg, FLAC or MP3. Throws std::runtime_error for a damaged one.
    explicit SoundClip(std::string_view content);
    ~SoundClip();
    SoundClip(const SoundClip&) = delete;
    SoundClip& operator=(const SoundClip&) = delete;

    static std::vector<std::string> FileEndings() { return {".ogg", ".wav", ".flac", ".mp3"}; }

    float Seconds() const { return _seconds; }

  private:
    friend class Voice;

    /// None where nobody would hear it.
    Mix_Chunk* _chunk;
    float _seconds;
};

}  // namespace Engine
