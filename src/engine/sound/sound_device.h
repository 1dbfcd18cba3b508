#pragma once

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

    /// A channel that plays nothing, made if need be. Whoever had it before finds -1 in `channel` from now on.
    void Take(int& channel);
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

    std::shared_ptr<Gate> _gate = std::make_shared<Gate>();
    bool _isAudible;
    /// Where those who took a channel keep its number.
    std::vector<int*> _takers;
};

}  // namespace Engine
