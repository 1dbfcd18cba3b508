/*
 * Dresses the child as its rule asks: the pose picks the model's files, then primary textures,
 * clothes and hair parameters are put on the model that was loaded. A new child or pose redoes all
 * of this, new clothes or a new hairstyle only their own part. Each frame that shows the child
 * looks for an outfit to wear, steps the model and hands it to the view. The model lives from
 * OnGameLoaded to PreGameReset, and calls that need it do nothing outside that span.
 */
#include "game/child/puppet/puppet_app_model_proxy.h"

#include "engine/core/application.h"
#include "engine/drawing/svg/svg_sheet.h"
#include "engine/model/layered_model.h"
#include "engine/model/model_view.h"
#include "engine/sound/audio_source.h"
#include "engine/types/text.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_define.h"
#include "game/child/puppet/puppet_app_manager.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_character.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/visuals/simple_resource_handler.h"

namespace {

using Tovrik::Wrenfold::PuppetCharacter;
using Tovrik::Wrenfold::WrenfoldRules;

constexpr float SecondsBetweenOutfitChecks = 0.25f;

std::string ChosenCharacter() { return Vantor::GlobalProperties::Get("ChosenCharacter", std::string()); }

}  // namespace

PuppetAppModelProxy::PuppetAppModelProxy() = default;
PuppetAppModelProxy::~PuppetAppModelProxy() = default;

// Ends before a model is made where the child's rule or its default pose is missing. _model then
// stays null, which the other methods check for.
void PuppetAppModelProxy::OnGameLoaded() {
    Service::OnGameLoaded();
    // There is one child: a second model stays hidden, and nobody is to take turns with it.
    if (IsDuplicate()) return;
    // Has to come before the lookup below, which reads the name back from this property.
    if (const auto game = Vantor::Game::Instance(); game->HasAdoptedNewChild())
        Vantor::GlobalProperties::Set("ChosenCharacter", game->AdoptedChildName(), true);
    _currentCharacter = WrenfoldRules::Get<PuppetCharacter>(ChosenCharacter());
    if (!_currentCharacter || !_currentCharacter->Poses.contains(CharacterPose::Default))
        return Vantor::Log::Error("No character or default pose");

    // Registered only once _currentCharacter is known to be set, since the callback dereferences
    // it without a check.
    Vantor::GlobalProperties::Register("ChosenCharacter", {this, &PuppetAppModelProxy::OnChosenCharacterChanged});
    Vantor::GameEventService::AddListener(
        "Utility/PostChangeScene", Vantor::GameEventService::Listener(this, &PuppetAppModelProxy::OnRoomChanged));

    // The model comes first: torn clothes and hair set parameters of it.
    _model = std::make_unique<PuppetAppModel>(*this);
    PuppetAppManager::Instance().AddModel(this);
    _currentPose = CharacterPose::Default;
    // Stored without ChangeClothes, because UpdateAll puts the textures on in the next step
    // anyway.
    _currentClothing = Tovrik::Wrenfold::Outfitter::ResumeClothing();
    UpdateAll();
    Tovrik::Wrenfold::Outfitter::ResumeHairstyle();
}

// The manager loses this proxy before the model is destroyed. With _model null, EngineFrame goes
// on to empty the view.
void PuppetAppModelProxy::PreGameReset() {
    Service::PreGameReset();
    PuppetAppManager::Instance().RemoveModel(this);
    ReleaseClothingTextures();
    _model.reset();
}

void PuppetAppModelProxy::EngineFrame() {
    const bool isShown = _model && _isVisible;
    if (isShown) {
        // Comes before the step, so that a change of clothes is part of the frame about to be
        // shown. While the child is hidden neither runs, and the countdown to the next check
        // stands still.
        CheckOutfitToWear(false);
        _model->Update();
    }
    if (!_view) return;
    _view->Show(isShown ? _model->GetPuppetModelEngine() : nullptr);
    _view->ShowsHitAreas(Engine::RunState<PuppetAppDefine>().DEBUG_DRAW_HIT_AREA);
}

void PuppetAppModelProxy::EngineDisabled() {
    if (_view) _view->Show(nullptr);
    Service::EngineDisabled();
}

std::shared_ptr<Engine::LayeredModel> PuppetAppModelProxy::EngineModel() const {
    if (HasEngineModel()) return _model->GetPuppetModelEngine();
    Engine::LogInformation("The child has no model", this);
    return nullptr;
}

bool PuppetAppModelProxy::HasEngineModel() const { return _model && _model->GetPuppetModelEngine(); }

void PuppetAppModelProxy::OnChosenCharacterChanged() {
    if (const std::string name = ChosenCharacter(); name != _currentCharacter->Name()) ChangeCharacter(name);
}

// An unknown name leaves both the current child and the property as they are.
void PuppetAppModelProxy::ChangeCharacter(const std::string& name) {
    const auto character = WrenfoldRules::Get<PuppetCharacter>(name);
    if (!character)
        return Vantor::Log::Error("Unable to load character " + name +
                                  " since it's not in the rules. Closest match is " +
                                  std::string(Engine::ClosestName(name, WrenfoldRules::GetKeys<PuppetCharacter>())));
    // Set before the property is written, so that OnChosenCharacterChanged finds the same name and
    // does not call back into here.
    _currentCharacter = character;
    Vantor::GlobalProperties::Set("ChosenCharacter", name, true);
    UpdateAll();
}

void PuppetAppModelProxy::ChangePose(CharacterPose pose) {
    // The exchange stores the new pose and yields the old one, so asking for the current pose
    // again costs nothing.
    if (std::exchange(_currentPose, pose) != pose) UpdateAll();
}

void PuppetAppModelProxy::ChangeClothes(CharacterClothing clothing) {
    _currentClothing = clothing;
    UpdateClothingTextures();
}

void PuppetAppModelProxy::ChangeHairstyle(CharacterHairstyle hairstyle) {
    _currentHairstyle = hairstyle;
    UpdateHairstyleParameters();
}

// The order matters: UpdateCharacter may load another model, and textures can only be set on the
// one that is in use afterwards.
void PuppetAppModelProxy::UpdateAll() {
    if (!_model) return;
    UpdateCharacter();
    UpdatePrimaryTextures();
    UpdateClothingTextures();
    UpdateHairstyleParameters();
    _model->Update();
    // Replaces a model that the view already shows. An empty view is left to EngineFrame, which
    // knows whether the child is visible.
    if (_view && _view->Model()) _view->Show(_model->GetPuppetModelEngine());
}

void PuppetAppModelProxy::UpdateCharacter() {
    const auto& idles = _currentCharacter->PosesDefaultAnimation;
    _model->OverrideIdle(idles.contains(_currentPose) ? idles.at(_currentPose) : "");

    const auto& poses = _currentCharacter->Poses;
    // A pose without a model of its own borrows that of the default pose.
    const auto pose = poses.find(poses.contains(_currentPose) ? _currentPose : CharacterPose::Default);
    if (pose == poses.end()) return;
    // "a/b/child.json" gives 4, so the folder is "a/b/" and the file "child.json". Without a
    // slash, npos + 1 wraps to 0 and the whole path is the file.
    const std::size_t file = pose->second.rfind('/') + 1;
    _model->SwitchMoc(pose->second.substr(0, file), pose->second.substr(file));
}

// In the default pose the clothes take the slot before the last primary texture, in the others the one after it.
void PuppetAppModelProxy::UpdatePrimaryTextures() {
    if (!HasEngineModel()) return;
    const std::vector<std::string>& textures = _currentCharacter->PrimaryTextures;
    // With two primary textures, the default pose uses slots 0 and 2 and leaves 1 to the clothes;
    // another pose uses 0 and 1, and the clothes start at 2.
    for (std::size_t i = 0; i < textures.size(); ++i)
        EngineModel()->SetTexture(_currentPose == CharacterPose::Default && i > 0 ? i + 1 : i, textures[i]);
}

void PuppetAppModelProxy::UpdateClothingTextures() {
    if (!HasEngineModel()) return;
    // Must come before PutOn, which judges its success by whether this list has anything in it.
    ReleaseClothingTextures();
    // Whatever is missing, the child is never without clothes.
    if (!PutOn(_currentClothing) && _currentClothing != CharacterClothing::Standard) PutOn(CharacterClothing::Standard);
    _model->Update();
}

// One texture that loads is enough for success, so a set that is only partly there does not fall
// back to the standard clothes.
bool PuppetAppModelProxy::PutOn(CharacterClothing clothing) {
    const auto textures = _currentCharacter->ClothingTextures.find(clothing);
    if (textures == _currentCharacter->ClothingTextures.end()) return false;
    std::size_t slot = _currentCharacter->PrimaryTextures.size() - (_currentPose == CharacterPose::Default ? 1 : 0);
    for (const std::string& path : textures->second) {
        if (auto texture = SimpleResourceHandler::LoadAsset<Engine::SvgSheet>(path, GameObject())) {
            EngineModel()->SetTexture(slot, path);
            _loadedClothingTextures.push_back(std::move(texture));
        }
        // Counts on past a texture that failed to load, so that the ones after it still land in
        // their own slots.
        ++slot;
    }
    return !_loadedClothingTextures.empty();
}

void PuppetAppModelProxy::ReleaseClothingTextures() {
    // The exchange empties the member first, so a second call finds nothing to release. Each
    // texture is given back for the same object that it was loaded for.
    for (const auto& texture : std::exchange(_loadedClothingTextures, {}))
        SimpleResourceHandler::MarkAssetForUnload(texture, GameObject());
}

// Parameters hold until they are changed, so those of every style of this child go to 0 before the
// current style's go to 1. A parameter that two styles share thus ends at 1 if either is worn. A
// style without settings leaves all at 0 and the physics as they were.
void PuppetAppModelProxy::UpdateHairstyleParameters() {
    if (!_model) return;
    const auto& styles = _currentCharacter->HairstyleSettings;
    for (const auto& [style, settings] : styles)
        for (const std::string& parameter : settings.PuppetParameters) _model->UpdateNamedParam(parameter, 0);
    const auto current = styles.find(_currentHairstyle);
    if (current == styles.end()) return;
    for (const std::string& parameter : current->second.PuppetParameters) _model->UpdateNamedParam(parameter, 1);
    _model->SetHairPhysics(current->second.PhysicsEnabled);
}

void PuppetAppModelProxy::CheckOutfitToWear(bool forced) {
    if (!_model) return;
    // The delay starts below zero, so the first call checks at once. With frames of 0.1 s, 0.25
    // falls to 0.15, 0.05 and -0.05, and the third frame checks again. A forced check skips the
    // countdown but restarts it too.
    if (!forced && (_outfitCheckDelay -= Engine::Application::Current().Clock.DeltaTime()) > 0) return;
    _outfitCheckDelay = SecondsBetweenOutfitChecks;
    _outfitter.Check(*_currentCharacter);
}

// Like the forwarders below, this can be called before a game is loaded: lists come back empty and
// commands are dropped.
std::vector<std::string> PuppetAppModelProxy::GetExpressions() const {
    return _model ? _model->GetExpressions() : std::vector<std::string>();
}

std::vector<std::string> PuppetAppModelProxy::GetMotions() const {
    return _model ? _model->GetMotions() : std::vector<std::string>();
}

void PuppetAppModelProxy::SetExpression(std::string_view name) {
    if (_model) _model->SetExpression(name);
}

void PuppetAppModelProxy::SetRandomExpression() {
    if (_model) _model->SetRandomExpression();
}

void PuppetAppModelProxy::StartMotion(std::string_view group, int number, int priority) {
    if (_model) _model->StartMotion(group, number, priority);
}

void PuppetAppModelProxy::StartRandomMotion(std::string_view group, int priority) {
    if (_model) _model->StartRandomMotion(group, priority);
}

void PuppetAppModelProxy::ResetAudioSource() {
    for (const Engine::Ref<Engine::Component> source : GameObject()->GetComponents<Engine::AudioSource>())
        Engine::Destroy(source);
}
