#pragma once

#include <atomic>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

struct Mix_Chunk;

namespace Engine {

/// Opens the computer's sound for the run, when the first sound is read. A run that is stepped by hand has none.
class SoundDevice {
  public:
    SoundDevice();
    ~SoundDevice();

    /// Otherwise sounds can be read, but nothing plays them.
    bool IsAudible() const { return _isAudible; }

    /// On a channel that plays nothing, made if need be. Whoever had it before finds -1 in `channel` from now on. A
    /// loop, which seldom begins at rest, rises from silence in an instant.
    void Play(int& channel, Mix_Chunk* chunk, bool isLooping, float volume);
    /// From 0 to 1. It gets there without a jump, which would be heard as a tick.
    void Volume(int channel, float volume) { _loudness[channel].Wanted = volume; }
    /// What still sounds fades away in an instant.
    void GiveBack(int& channel);

    /// Makes a sound of the content of a file, on any thread. Throws for a damaged one; gives none once the run is
    /// over.
    std::function<Mix_Chunk*()> Unpacker(std::string content) const;

    /// Of the samples in memory: 16 bits on each of two channels.
    static constexpr int Rate = 44100;
    static constexpr int BytesPerSample = 4;

  private:
    /// The mixer reads one file at a time, and none after it was closed.
    struct Gate {
        std::mutex Lock;
        bool IsOpen = true;
    };

    struct Loudness {
        std::atomic<float> Wanted = 0;
        float Now = 0;
    };

    void Take(int& channel);
    /// Called by the mixer, on its own thread.
    static void Follow(int channel, void* samples, int bytes, void* loudness);

    std::shared_ptr<Gate> _gate = std::make_shared<Gate>();
    bool _isAudible;
    /// Where those who took a channel keep its number.
    std::vector<int*> _takers;
    /// By channel; the mixer keeps their addresses.
    std::deque<Loudness> _loudness;
};

}  // namespace Engine
