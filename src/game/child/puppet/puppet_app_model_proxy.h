#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/service.h"
#include "game/child/character_look.h"
#include "game/child/puppet/outfitter.h"

class PuppetAppModel;

namespace Engine {
class LayeredModel;
class ModelView;
}  // namespace Engine
namespace Tovrik::Wrenfold {
class PuppetCharacter;
}

/// Owns the child's model from the load of a game on, dresses it as the child's rule says, and steps it in each frame.
class PuppetAppModelProxy : public Vantor::Service<PuppetAppModelProxy> {
  public:
    using CharacterPose = Tovrik::Wrenfold::CharacterPose;
    using CharacterClothing = Tovrik::Wrenfold::CharacterClothing;
    using CharacterHairstyle = Tovrik::Wrenfold::CharacterHairstyle;

    /// What becomes of a forced motion while another one plays. The last two start it at once.
    enum class PuppetMotionQueueType { QueueAll, QueueLastOnly, ReadLastFrameAndSkip, SkipDirectly };

    PuppetAppModelProxy();
    ~PuppetAppModelProxy() override;

    /// None until a game is loaded.
    PuppetAppModel* GetModel() const { return _model.get(); }
    /// None, with a line in the log, where the model's files could not be read.
    std::shared_ptr<Engine::LayeredModel> EngineModel() const;
    bool HasEngineModel() const;
    const Engine::Ref<Engine::ModelView>& View() const { return _view; }

    /// An unknown name is reported.
    void ChangeCharacter(const std::string& name);
    void ChangePose(CharacterPose pose);
    void ChangeClothes(CharacterClothing clothing);
    void ChangeHairstyle(CharacterHairstyle hairstyle);
    CharacterPose CurrentPose() const { return _currentPose; }
    CharacterClothing CurrentClothing() const { return _currentClothing; }
    CharacterHairstyle CurrentHairStyle() const { return _currentHairstyle; }
    /// Model, textures and hair, as child, pose, clothes and hairstyle ask.
    void UpdateAll();
    /// Unless it is forced, only four times a second.
    void CheckOutfitToWear(bool forced);

    // To the model, if there is one.
    std::vector<std::string> GetExpressions() const;
    std::vector<std::string> GetMotions() const;
    void SetExpression(std::string_view name);
    void SetRandomExpression();
    void StartMotion(std::string_view group, int number, int priority);
    void StartRandomMotion(std::string_view group, int priority);

    PuppetMotionQueueType MotionQueueType() const { return _motionQueueType; }
    void MotionQueueType(PuppetMotionQueueType type) { _motionQueueType = type; }
    /// The manager shows those of one number at a time.
    int SceneNo() const { return _sceneNo; }
    bool GetVisible() const { return _isVisible; }
    void SetVisible(bool isVisible) { _isVisible = isVisible; }
    /// Destroys those on its object.
    void ResetAudioSource();

    /// The set of clothes that a `ClothesEvent` named last.
    int Texture_No = 0;

    void PreGameReset() override;
    void EngineFrame() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = PuppetAppModelProxy;
        Service::Describe(type);
        type.Field("_view", &Self::_view)
            .Field("sceneNo", &Self::_sceneNo)
            .Field("_isVisible", &Self::_isVisible)
            .Field("motionQueueType", &Self::_motionQueueType)
            .Operation("ChangeCharacter", &Self::ChangeCharacter)
            .Operation("ChangePose", &Self::ChangePose)
            .Operation("ChangeClothes", &Self::ChangeClothes)
            .Operation("ChangeHairstyle", &Self::ChangeHairstyle)
            .Operation("UpdateAll", &Self::UpdateAll)
            .Operation("CheckOutfitToWear", &Self::CheckOutfitToWear)
            .Operation("SetExpression", &Self::SetExpression)
            .Operation("SetRandomExpression", &Self::SetRandomExpression)
            .Operation("StartMotion", &Self::StartMotion)
            .Operation("StartRandomMotion", &Self::StartRandomMotion)
            .Operation("SetVisible", &Self::SetVisible)
            .Operation("ResetAudioSource", &Self::ResetAudioSource);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void OnChosenCharacterChanged();
    void OnRoomChanged() { CheckOutfitToWear(true); }
    void UpdateCharacter();
    void UpdatePrimaryTextures();
    void UpdateClothingTextures();
    /// False when none of its textures is to be had.
    bool PutOn(CharacterClothing clothing);
    void ReleaseClothingTextures();
    void UpdateHairstyleParameters();

    Engine::Ref<Engine::ModelView> _view;
    int _sceneNo = 0;
    bool _isVisible = true;
    PuppetMotionQueueType _motionQueueType = PuppetMotionQueueType::SkipDirectly;

    std::unique_ptr<PuppetAppModel> _model;
    std::shared_ptr<const Tovrik::Wrenfold::PuppetCharacter> _currentCharacter;
    CharacterPose _currentPose = CharacterPose::Default;
    CharacterClothing _currentClothing = CharacterClothing::Standard;
    CharacterHairstyle _currentHairstyle = CharacterHairstyle::Standard;
    std::vector<std::shared_ptr<const void>> _loadedClothingTextures;
    Tovrik::Wrenfold::Outfitter _outfitter;
    float _outfitCheckDelay = -1;
};
