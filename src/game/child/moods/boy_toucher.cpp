/*
 * Turns pointer events on a part of the child into broadcasts of BodyMessage, once the pointer has
 * hit this very object and the child is shown clearly enough.
 */
#include "game/child/moods/boy_toucher.h"

#include "framework/core/game.h"
#include "game/child/staging/puppet_repositioner.h"

void BoyToucher::PointerClicked(const Engine::PointerEvent& event) {
    // A least alpha of 0 lets a tap count however faded the child is, while starting a drag needs
    // 0.95.
    if (IsTouched(event, 0)) Send(Sodal::BodyInputType::Click);
}

void BoyToucher::DragBegan(const Engine::PointerEvent& event) {
    if (IsTouched(event, 0.95f)) Send(Sodal::BodyInputType::StartDrag);
}

bool BoyToucher::IsTouched(const Engine::PointerEvent& event, float leastAlpha) const {
    if (event.Hit != GameObject() || !Vantor::Game::Find<Tovrik::Wrenfold::PuppetRepositioner>()) return false;
    const Engine::Ref<Engine::Transform> parent = Transform()->Parent();
    // The canvas group is looked for on the grandparent; without one nothing counts as touched.
    if (!parent || !parent->Parent()) return false;
    const auto group = parent->Parent()->GameObject()->GetComponent<Engine::CanvasGroup>();
    return group && group->Alpha() >= leastAlpha;
}

void BoyToucher::Send(Sodal::BodyInputType input) const {
    Vantor::Message::Custom<Tovrik::Wrenfold::BodyMessage>().Broadcast(_bodyPart, input);
}
