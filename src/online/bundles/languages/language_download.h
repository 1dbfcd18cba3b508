#pragma once

#include <memory>

#include "engine/core/task.h"

namespace Vantor::Localisation {
class ILocalisationLanguage;
}

namespace Tovrik::Wrenfold {

/// Downloads a language's bundle behind the downloading screen, which goes again in the end, and hands it to the
/// language. `hasCome` tells whether there was one to hand over: after a cancel, that may be the version before.
Engine::Task DownloadLanguageBundle(std::shared_ptr<Vantor::Localisation::ILocalisationLanguage> language,
                                    bool& hasCome);

}  // namespace Tovrik::Wrenfold
