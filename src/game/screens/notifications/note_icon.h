#pragma once

#include <string>
#include <vector>

#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "framework/commands/tables/ui_command.h"
#include "framework/core/managed_behaviour.h"
#include "framework/rules/records/storage.h"

namespace Tovrik::Wrenfold {

/// A picture that the note button can wear. To be found by its name it starts active.
class NoteIcon : public Vantor::ManagedBehaviour, public virtual Vantor::Storage::INamed {
  public:
    const std::string& Name() const override { return _name; }
    /// Only the scene names it.
    void Name(std::string) override {}
    Engine::Ref<Engine::CanvasGroup> canvasGroup() const { return _canvasGroup; }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_name", &NoteIcon::_name)
            .Field("_background", &NoteIcon::_background)
            .Field("_icon", &NoteIcon::_icon)
            .Field("_canvasGroup", &NoteIcon::_canvasGroup)
            .Field("_activeAtStart", &NoteIcon::_activeAtStart);
    }

  protected:
    void OnRegister() override;
    void OnStart() override;
    void OnReset() override;

  private:
    std::string _name;
    Engine::Ref<Engine::Image> _background, _icon;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    bool _activeAtStart = false;
};

/// The cog. While it wears a note's icon, a press dismisses the note instead.
class NoteIconButton : public Vantor::ManagedBehaviour {
  public:
    using Icons = std::vector<Engine::Ref<NoteIcon>>;

    Engine::Ref<NoteIcon> DefaultNotIcon() const { return _defaultIcon; }
    Engine::Ref<NoteIcon> CurrentNoteIcon() const { return _noteIcon; }
    const Icons& NoteIcons() const { return _allOtherNoteIcons; }
    bool HasNoteIcon() const { return _noteIcon && _noteIcon != _defaultIcon; }

    /// Lists the icons below it, which it does by itself when the scene lists none.
    void GetAllNoteIcons();
    void SetIconButtonResponse(Engine::Ref<NoteIcon> icon) { _noteIcon = icon; }
    void ButtonClick();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_exitCommand", &NoteIconButton::_exitCommand)
            .Field("_defaultIcon", &NoteIconButton::_defaultIcon)
            .Field("_allOtherNoteIcons", &NoteIconButton::_allOtherNoteIcons)
            .Operation("GetAllNoteIcons", &NoteIconButton::GetAllNoteIcons)
            .Operation("ButtonClick", &NoteIconButton::ButtonClick);
    }

  protected:
    void OnRegister() override;
    void OnStart() override;

  private:
    Engine::Ref<Vantor::Commands::UICommand> _exitCommand;
    Engine::Ref<NoteIcon> _defaultIcon, _noteIcon;
    Icons _allOtherNoteIcons;
};

/// The light in which the button changes its icon.
class NoteIconGlow : public Vantor::ManagedBehaviour {
  public:
    /// Calls back at full glow. It takes the place of a pulse that runs, whose callback is dropped.
    void PulseGlow(Engine::Callback<void()> callback);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_canvasGroup", &NoteIconGlow::_canvasGroup);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnReset() override;

  private:
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::TaskHandle _pulse;
};

}  // namespace Tovrik::Wrenfold
