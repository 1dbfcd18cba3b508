#pragma once

#include <future>
#include <string>
#include <vector>

struct Mix_Chunk;

namespace Engine {

/// A sound in memory. Minutes of music take a second to unpack, so that happens beside the game; a run that is stepped
/// by hand waits for it instead. Where nobody listens, only the length of an Ogg file is read.
class SoundClip {
  public:
    static std::vector<std::string> FileEndings() { return {".ogg", ".wav", ".flac", ".mp3"}; }

    /// `file` is for the log line about a damaged one.
    SoundClip(std::string content, std::string file);
    ~SoundClip();
    SoundClip(const SoundClip&) = delete;
    SoundClip& operator=(const SoundClip&) = delete;

    bool IsReady();
    bool IsDamaged() { return IsReady() && _seconds == 0; }
    /// 0 before it is ready, and for a damaged one.
    float Seconds() const { return _seconds; }

  private:
    friend class Voice;

    std::string _file;
    std::future<Mix_Chunk*> _unpacking;
    /// None where nobody would hear it.
    Mix_Chunk* _chunk = nullptr;
    float _seconds = 0;
};

}  // namespace Engine
