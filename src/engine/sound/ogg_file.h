#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// The content of a WAV file with the same samples, or nothing for what cannot be read to its end as Ogg Vorbis.
std::string WavOfOgg(std::string_view file);

}  // namespace Engine
