/*
 * Independent probes for test scenes: they align a list, fill a layout, compare hashes and tie a
 * sprite to an element's opacity. They share no state.
 */
#include "tools/debugger/test_probes.h"

#include <fmt/core.h>

#include "engine/debugger/debugger_elements.h"
#include "engine/motion/animator_state_info.h"
#include "engine/ui/canvas.h"

void TestAlignment::Snap() {
    // The positions are read straight afterwards, so the layout has to be settled first.
    Engine::Canvas::ForceLayout();
    const auto heightOf = [&](const auto& rect) { return scrollView->Transform()->PointToLocal(rect->Position()).Y; };
    // With the content at local height 0 and the target at -120, the new height is 0 - (-120) =
    // 120; the horizontal position stays.
    contentPanel->AnchoredPosition({contentPanel->AnchoredPosition().X, heightOf(contentPanel) - heightOf(target)});
}

void TestArrange::EngineFirstFrame() {
    Engine::DebuggerElements::Clear(ArrangeItemsControl->GameObject());
    for (int item = 0; item < 4; ++item) Engine::SceneObject::CreateRect("Item", ArrangeItemsControl->Transform());
}

void TestHash::EngineFirstFrame() {
    constexpr std::int32_t Comparison = 1718862356;
    for (const std::int32_t hash : {Engine::AnimatorHash("Base.Move"), Engine::AnimatorHash("Move")})
        Engine::LogInformation(fmt::format("{:->56}  Comparison is {}, our value is +{}, similarity is {}", ">",
                                           Comparison, hash, hash == Comparison ? "True" : "False"));
}

void TestSpriteRendering::EngineCreated() {
    _canvasRenderer = GameObject()->GetComponentInParent<Engine::Graphic>();
    _spriteRenderer = GameObject()->GetComponent<Engine::SpriteRenderer>();
    _spriteRenderer->Enabled(false);
}

void TestSpriteRendering::EngineFrame() {
    // Without a graphic on the object or above it, nothing switches the sprite on again after
    // EngineCreated.
    if (_canvasRenderer) _spriteRenderer->Enabled(_canvasRenderer->InheritedOpacity() > 0);
}
