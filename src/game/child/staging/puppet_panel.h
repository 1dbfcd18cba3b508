#pragma once

#include <string>

#include "game/child/character_look.h"
#include "game/day/away_state.h"
#include "presentation/panels/abstract_named_panel.h"

namespace Tovrik::Wrenfold {

class ShowState;

/// A place for the child in a room; the template "Child/Place" is one. The child is as high as its element.
class PuppetPanel : public Vantor::AbstractNamedPanel {
  public:
    Engine::CallbackList<void()> AttachedEvent, DettachedEvent;

    /// Available for the place where the child stands whenever the player is in that room.
    Model::AwayState MatchWithAwayState() const { return _matchWithAwayState; }
    const std::string& SceneName() const { return _sceneName; }
    Wrenfold::CharacterPose CharacterPose() const { return _characterPose; }
    /// Without it only the head shows, above a quilt say.
    bool ShowBody() const { return _showBody; }
    bool ShowSwing() const { return _showSwing; }
    /// The child is here and can talk, but is not seen.
    bool DisablePuppet() const { return _disablePuppet; }
    bool AntialiasingEnabled() const { return _antialiasingEnabled; }
    /// What else is below the panel lies in front of the child.
    bool ChildPuppetRectAsFirstSibling() const { return _childAsFirstSibling; }
    Engine::Ref<Wrenfold::ShowState> ShowState() const;
    float HorizontalOffset() const { return _horizontalOffset; }
    float VerticalOffset() const { return _verticalOffset; }

    /// Tell what is wired, and show or hide the place.
    void Attach();
    void Detach();

    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("AttachedEvent", &PuppetPanel::AttachedEvent)
            .Field("DettachedEvent", &PuppetPanel::DettachedEvent)
            .Field("_matchWithAwayState", &PuppetPanel::_matchWithAwayState)
            .Field("_characterPose", &PuppetPanel::_characterPose)
            .Field("_showBody", &PuppetPanel::_showBody)
            .Field("_showSwing", &PuppetPanel::_showSwing)
            .Field("_disablePuppet", &PuppetPanel::_disablePuppet)
            .Field("_antialiasingEnabled", &PuppetPanel::_antialiasingEnabled)
            .Field("_childAsFirstSibling", &PuppetPanel::_childAsFirstSibling)
            .Field("_showState", &PuppetPanel::_showState)
            .Field("_sceneName", &PuppetPanel::_sceneName)
            .Field("_horizontalOffset", &PuppetPanel::_horizontalOffset)
            .Field("_verticalOffset", &PuppetPanel::_verticalOffset);
    }

  protected:
    void OnRegister() override;

  private:
    Model::AwayState _matchWithAwayState = Model::AwayState::Available;
    Wrenfold::CharacterPose _characterPose = Wrenfold::CharacterPose::Default;
    bool _showBody = false, _showSwing = false, _disablePuppet = false;
    bool _antialiasingEnabled = true, _childAsFirstSibling = false;
    Engine::Ref<Wrenfold::ShowState> _showState;
    std::string _sceneName;
    float _horizontalOffset = 0, _verticalOffset = 0;
};

}  // namespace Tovrik::Wrenfold
