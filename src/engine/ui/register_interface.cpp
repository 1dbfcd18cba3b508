/*
 * Lists the interface components for the type registry in one place, then touches the interface
 * itself once.
 */
#include "engine/ui/register_interface.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/material.h"
#include "engine/drawing/sprite.h"
#include "engine/text/font.h"
#include "engine/types/type_builder.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/edited_label.h"
#include "engine/ui/controls/keyboard_holder.h"
#include "engine/ui/controls/pull_to_refresh.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/events/pointer_trigger.h"
#include "engine/ui/image.h"
#include "engine/ui/interface.h"
#include "engine/ui/label.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/mask.h"
#include "engine/ui/shadow.h"
#include "engine/ui/ui_particle_system.h"

namespace Engine {

void RegisterInterface() {
    // Layout and LineLayout are left out because they cannot be created: one has a pure virtual
    // Place, the other a protected constructor. Their fields are still described, as
    // RowLayout::Describe calls LineLayout's, which calls Layout's.
    Register<Canvas, CanvasGroup, Image, Label, Shadow, Outline, RectMask, Mask, RowLayout, ColumnLayout, GridLayout,
             LayoutElement, UIParticleSystem, Button, Toggle, Slider, EditedLabel, TextInput, Dropdown, ScrollView,
             PullToRefresh, PointerTrigger, KeyboardHolder>();
    // Called for its effect alone; what it returns is dropped.
    Interface::Current();
}

}  // namespace Engine
