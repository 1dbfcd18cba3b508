#include "game/screens/visuals/images/conditional_sprites.h"

#include <algorithm>

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/screens/visuals/images/image_loaders.h"
#include "game/screens/visuals/simple_resource_handler.h"

void AbstractConditionalSprite::Initialize() {
    if (_initialized || _condition == Vantor::ConditionalOperator::None) return;
    for (Entry& entry : _conditionalSprites)
        entry.condition =
            Vantor::GamePropertyConditionalValue::CreateConditional(_propertyName, _condition, entry.value);
    _initialized = true;
}

void AbstractConditionalSprite::EvaluateConditions() {
    Initialize();
    for (const Entry& entry : _conditionalSprites)
        if (entry.condition && Vantor::GlobalProperties::Evaluate(_propertyName, entry.condition.get()))
            return Apply(entry);
}

bool AbstractConditionalSprite::IsValid() const {
    if (!_conditionalSprites.empty())
        return std::ranges::all_of(_conditionalSprites, [this](const Entry& entry) { return IsValid(entry); });
    Vantor::Log::Error("ConditionalSpriteLoader " + GameObjectName() + " does not have any conditions set up");
    return false;
}

void AbstractConditionalSprite::OnAwake() {
    CommandBehaviour::OnAwake();
    if (!image) image = GameObject()->GetComponent<Engine::Image>();
}

void AbstractConditionalSprite::OnStart() {
    CommandBehaviour::OnStart();
    Initialize();
}

void AbstractConditionalSprite::OnGameLoaded() {
    CommandBehaviour::OnGameLoaded();
    if (!_automaticExecution) return;
    Vantor::GlobalProperties::Register(_propertyName, {this, &AbstractConditionalSprite::EvaluateConditions});
    EvaluateConditions();
}

void ConditionalSpriteLoader::Unload() { SimpleResourceHandler::MarkSpriteForImageToUnload(image); }

void ConditionalSpriteLoader::EngineEnabled() {
    if (_executeOnEnabled && _automaticExecution) EvaluateConditions();
}

void ConditionalSpriteLoader::Apply(const Entry& entry) {
    (entry.condition->Value().ToString() == "Sanvi" ? _onSanviActive : _onOrvelActive)();
    Unload();
    SimpleResourceHandler::LoadSpriteForImage(image, AssetPath::ConvertToResourcesPath(entry.resource));
}

bool ConditionalSpriteLoader::IsValid(const Entry& entry) const {
    if (Engine::LoadResource<Engine::Sprite>(AssetPath::ConvertToResourcesPath(entry.resource))) return true;
    Vantor::Log::Error("ConditionalSpriteLoader " + GameObjectName() + " has invalid resource path " + entry.resource);
    return false;
}

void ConditionalSpriteReferenceSwapper::UnloadImage() {
    SimpleResourceHandler::MarkSpriteForImageToUnload(image);
    image->Enabled(false);
}

void ConditionalSpriteReferenceSwapper::Apply(const Entry& entry) {
    ImageSpritesheetReference::ShowIn(*image, entry.resource, entry.imageIndex, *this);
}
