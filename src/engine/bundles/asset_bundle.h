#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class Font;
struct TextAsset;

/// Content that comes as a download: a zip file, whose files are found by path without ending like any resource. What
/// was taken from it lives on without it.
class AssetBundle {
  public:
    /// Packed or unpacked.
    static constexpr std::size_t LargestSize = 128 << 20;

    /// Throws when it is no zip file, unpacks to more than that, or has a name in it that leads outside.
    explicit AssetBundle(std::string_view zip, std::size_t largestSize = LargestSize);

    bool Contains(std::string_view path) const { return _files.contains(path); }
    /// A `TextAsset` or a `Font`; none when there is no such file.
    template <class T>
    std::shared_ptr<T> Load(std::string_view path) const;

  private:
    std::map<std::string, std::string, std::less<>> _files;
};

template <>
std::shared_ptr<TextAsset> AssetBundle::Load(std::string_view path) const;
template <>
std::shared_ptr<Font> AssetBundle::Load(std::string_view path) const;

}  // namespace Engine
