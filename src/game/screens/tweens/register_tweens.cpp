#include "game/screens/tweens/register_tweens.h"

#include "engine/types/type_builder.h"
#include "game/screens/tweens/credits_tween.h"
#include "game/screens/tweens/small_tweens.h"
#include "game/screens/tweens/tween_boat.h"
#include "game/screens/tweens/tween_clock_work.h"
#include "game/screens/tweens/tween_curve_to_target.h"
#include "game/screens/tweens/tween_day2day.h"
#include "game/screens/tweens/tween_day2day_graphics.h"
#include "game/screens/tweens/tween_triple_display_next.h"
#include "game/world/items/displays/item_inventory_display.h"

namespace Tovrik::Wrenfold {

void RegisterTweens() {
    Engine::Register<AbstractTween, TweenBoat, TweenBoatInForest, TweenClockWork, TweenCurveToTarget, TweenDialogue,
                     TweenDocument, TweenFinishBake, TweenTest>();
    Engine::Register<TweenDay2Day, TweenDay2DayGraphics, CreditsTween, TweenTripleDisplayNext>();
}

}  // namespace Tovrik::Wrenfold
