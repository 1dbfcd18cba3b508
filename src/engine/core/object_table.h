#pragma once

#include <cstdint>
#include <vector>

namespace Engine {

/// Names one scene object, component or asset for the whole run: never reused, never 0 or -1.
using InstanceId = std::int32_t;

/// Tells which instance ids still stand for a living object: one bit each.
class ObjectTable {
  public:
    InstanceId Add();
    void Remove(InstanceId id) {
        _alive[Word(id)] &= ~Bit(id);
        --_count;
    }

    bool Alive(InstanceId id) const { return Word(id) < _alive.size() && (_alive[Word(id)] & Bit(id)) != 0; }
    std::size_t Count() const { return _count; }
    /// Whatever is made from now on gets a higher one.
    InstanceId Newest() const { return _last; }

  private:
    static std::size_t Word(InstanceId id) { return static_cast<std::uint32_t>(id) >> 6; }
    static std::uint64_t Bit(InstanceId id) { return std::uint64_t{1} << (id & 63); }

    std::vector<std::uint64_t> _alive;
    InstanceId _last = 0;
    std::size_t _count = 0;
};

/// The only mutable global of the engine: the way to the application that runs now. `Runtime` builds on it.
struct Running {
    ObjectTable Objects;
    /// Grows with each change of something that may be in the picture: as long as it stands, nothing is drawn.
    std::uint64_t PictureChanges = 0;
    /// Numbers the contents of textures.
    std::uint64_t Revisions = 0;
    /// Of `Nesting`.
    int NestedCalls = 0;
    bool IsNestedTooDeep = false;
    static inline Running* Now = nullptr;
};

inline void PictureChanged() {
    if (Running::Now) ++Running::Now->PictureChanges;
}

inline bool IsAlive(InstanceId id) { return Running::Now && Running::Now->Objects.Alive(id); }

}  // namespace Engine
