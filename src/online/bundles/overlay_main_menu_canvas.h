#pragma once

#include "online/bundles/abstract_overlay_canvas.h"

/// The main menu, which lies over everything else.
class OverlayMainMenuCanvas : public AbstractOverlayCanvas<OverlayMainMenuCanvas> {};
