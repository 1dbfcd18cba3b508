/*
 * Drives three effects frame by frame: a scrolling texture, a flicker through sprites, and a
 * progress that follows a distance. Each prepares what it needs in OnAwake and then works in
 * EngineFrame. The first two stand still until the service they ask for has a loaded game, and
 * they advance by the frame's time, so their pace does not hang on the frame rate.
 */
#include "game/screens/visuals/images/moving_images.h"

#include <algorithm>

#include "dialogue/service/dialogue_service.h"
#include "engine/core/application.h"
#include "engine/drawing/material.h"
#include "engine/maths/random.h"
#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_params.h"

namespace {

float SecondsOfFrame() { return Engine::Application::Current().Clock.DeltaTime(); }

template <class TService>
bool HasGame() {
    // The first test keeps Instance() from being used before there is one.
    return TService::HasInstance() && TService::Instance()->IsLoaded();
}

}  // namespace

void ImageScroll::SetDirection(Direction direction) {
    _direction = direction;
    // A growing offset reads the texture further right, so the picture slides left. The speed is
    // copied here, so a later change to scrollSpeed needs another call.
    _scrollingSpeed = direction == Direction::MoveLeft ? scrollSpeed : -scrollSpeed;
}

void ImageScroll::OnAwake() {
    ManagedBehaviour::OnAwake();
    _scrollingSpeed = scrollSpeed;
    // Offset writes to this material each frame, so it needs one of its own; without a source a
    // default one is made.
    _material = _material ? std::make_shared<Engine::Material>(*_material) : std::make_shared<Engine::Material>();
    if (sourceImage) return sourceImage->Material(_material);
    Vantor::Log::Error("ImageScroll doesn't have source image. Fix this to prevent source material being modified",
                       GameObject());
}

void ImageScroll::EngineEnabled() {
    if (HasGame<Vantor::ServiceManager>()) Offset(0);
}

void ImageScroll::EngineFrame() {
    if (HasGame<Vantor::ServiceManager>()) Offset(_currentOffSet + _scrollingSpeed * SecondsOfFrame());
}

void ImageScroll::Offset(float offset) {
    _currentOffSet = offset > 1 ? offset - 1 : offset;
    _material->SetTextureOffset("_MainTex", {_currentOffSet, 0});
}

void ShadowEffect::GetRandomStartTime(float min, float max) {
    _nextSwitchTime = _currentTime + Engine::RunState<Engine::Random>().Range(min, max);
}

void ShadowEffect::OnAwake() {
    ManagedBehaviour::OnAwake();
    _image = GameObject()->GetComponent<Engine::Image>();
}

void ShadowEffect::EngineFrame() {
    // Returning before the clock is advanced means a pause does not use up the waiting time.
    if (ImageList.empty() || !_image || !HasGame<Vantor::DialogueService>()) return;
    _currentTime += SecondsOfFrame();
    if (_currentTime < _nextSwitchTime) return;

    Engine::Random& random = Engine::RunState<Engine::Random>();
    const int count = static_cast<int>(ImageList.size());
    int next = random.Range(0, count);
    // A repeated draw moves one place on or back around the list. With 4 sprites and 2 drawn
    // again, it becomes 3, or (2 + 3) % 4 = 1. A single sprite stays at 0.
    if (next == _currentImage) next = (next + (random.Range(0, 2) ? 1 : count - 1)) % count;
    _image->Sprite(ImageList[_currentImage = next]);
    GetNextUpdateTime();
}

namespace Tovrik::Wrenfold::Model {

void LinkProgressToDistance::OnAwake() {
    ManagedBehaviour::OnAwake();
    // Gives null for a component that is no progress controller, and EngineFrame then does
    // nothing.
    _progress = dynamic_cast<Vantor::IProgressController*>(_progressComponent.Get());
}

// The markers are measured anew each time: distances are pixels, and the window may have another size by now.
void LinkProgressToDistance::EngineFrame() {
    if (!_progress) return;
    const float near = DistanceTo(*_minDistance), far = DistanceTo(*_maxDistance);
    const float distance = DistanceTo(*sourceObject->Transform());
    // With near 100, far 300 and distance 150 this is 1 - 50 / 200 = 0.75, or 0.25 inverted. The
    // two tests come first so that equal markers never lead to a division by zero.
    const float nearness = distance <= near ? 1 : distance >= far ? 0 : 1 - (distance - near) / (far - near);
    _progress->SetProgress(_invertValue ? 1 - nearness : nearness);
}

float LinkProgressToDistance::DistanceTo(const Engine::Transform& place) const {
    return (place.Position() - comparisonObject->Transform()->Position()).Length();
}

void LinkProgressToDistance::LockExpression(bool isLocked) {
    Vantor::GlobalProperties::Set(PuppetProperty::IsExpressionLocked, isLocked);
}

}  // namespace Tovrik::Wrenfold::Model
