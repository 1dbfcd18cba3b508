#pragma once

#include <memory>
#include <string>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "presentation/notifications/abstract_modal_panel.h"

namespace Tovrik::Wrenfold {

/// Shows a note's line, while the note's icon takes the place of the cog.
class NotePanel : public Vantor::Notifications::AbstractModalPanel {
  public:
    /// On the game's note panel, if there is one.
    static void QueueNote(const std::string& ruleName);

    /// An empty text leaves the last one. The picture of a note is its `NoteIcon`, so the image is not shown.
    void Set(std::shared_ptr<const Engine::Sprite> image, const std::string& localisedText);
    void CheckArabicLanguage();
    void OnLanguageChanged();

    template <class Type>
    static void Describe(Type& type) {
        AbstractModalPanel::Describe(type);
        type.Field("_contextualImage", &NotePanel::_contextualImage)
            .Field("_contextualImageObject", &NotePanel::_contextualImageObject)
            .Field("_contextualText", &NotePanel::_contextualText)
            .Field("_contextualTextObject", &NotePanel::_contextualTextObject);
    }

  protected:
    void OnRegister() override;
    void OnStart() override;
    void Appear(Entry entry) override;
    void Disappear(Entry entry) override;
    void OnDisabled() override;

  private:
    Engine::Ref<Engine::Image> _contextualImage;
    Engine::Ref<Engine::Label> _contextualText;
    Engine::Ref<Engine::SceneObject> _contextualImageObject, _contextualTextObject;
};

}  // namespace Tovrik::Wrenfold
