#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "framework/commands/abstract_command_handler.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/document_item.h"

/// Pages through an inventory with two arrows. Each kind begins at the first item when it is switched on.
class WorkRoomHandler : public Engine::Component {
  public:
    virtual void LeftShift();
    virtual void RightShift();
    virtual void Initialize();
    /// Shows the arrows that lead somewhere.
    virtual void CheckButtons();
    virtual void UpdateShowing() {}

    template <class Type>
    static void Describe(Type& type) {
        type.Field("leftButton", &WorkRoomHandler::leftButton)
            .Field("rightButton", &WorkRoomHandler::rightButton)
            .Operation("LeftShift", &WorkRoomHandler::LeftShift)
            .Operation("RightShift", &WorkRoomHandler::RightShift)
            .Operation("Initialize", &WorkRoomHandler::Initialize)
            .Operation("CheckButtons", &WorkRoomHandler::CheckButtons)
            .Operation("UpdateShowing", &WorkRoomHandler::UpdateShowing);
    }

  protected:
    void Browse(std::string_view inventoryName);
    int ItemCount() const;
    /// None beyond the last.
    std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> ItemAt(int index) const;

    std::shared_ptr<Tovrik::Wrenfold::Model::GameInventory> currentGameInventory;
    Engine::Ref<Engine::SceneObject> leftButton, rightButton;
    int currentIndex = 0;
};

/// One document at a time, by title and body.
class AbstractDocumentHandler : public WorkRoomHandler {
  public:
    void LeftShift() override;
    void RightShift() override;

    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        WorkRoomHandler::Describe(type);
        type.Field("title", &AbstractDocumentHandler::title).Field("body", &AbstractDocumentHandler::body);
    }

  protected:
    /// None, and the labels as they were, when no document is at the index.
    std::shared_ptr<Tovrik::Wrenfold::Model::DocumentItem> ShowDocument();

    Engine::Ref<Engine::Label> title, body;

  private:
    void OnLanguageChanged();
};

/// The family's documents, of which those that want no answer can go into the lock box.
class LetterHandler : public AbstractDocumentHandler {
  public:
    void EngineEnabled() override;
    void UpdateShowing() override;
    /// The scene has to call `UpdateShowing` and `CheckButtons` afterwards.
    void ArchiveLetter();
    static void SetButtonState(Engine::Ref<Engine::SceneObject> button, bool isOn);

    template <class Type>
    static void Describe(Type& type) {
        AbstractDocumentHandler::Describe(type);
        type.Field("actionButton", &LetterHandler::actionButton)
            .Field("_onEnableCommand", &LetterHandler::_onEnableCommand)
            .Operation("ArchiveLetter", &LetterHandler::ArchiveLetter);
    }

  private:
    Engine::Ref<Engine::SceneObject> actionButton;
    Engine::Ref<Vantor::Commands::AbstractCommandHandler> _onEnableCommand;
    std::shared_ptr<Tovrik::Wrenfold::Model::GameInventory> _archive;
};

class LockBoxHandler : public AbstractDocumentHandler {
  public:
    void EngineEnabled() override;
    void UpdateShowing() override { ShowDocument(); }
};

/// The photographs, four to a page.
class PicturesHandler : public WorkRoomHandler {
  public:
    void EngineEnabled() override;
    void LeftShift() override;
    void RightShift() override;
    void CheckButtons() override {}
    void UpdateShowing() override;
    void ClearPictures();
    void SetCloseUpImage(Engine::Ref<Engine::Image> image) { pictureCloseUp->Sprite(image->Sprite()); }

    template <class Type>
    static void Describe(Type& type) {
        WorkRoomHandler::Describe(type);
        type.Field("pictures", &PicturesHandler::pictures)
            .Field("pictureCloseUp", &PicturesHandler::pictureCloseUp)
            .Operation("ClearPictures", &PicturesHandler::ClearPictures)
            .Operation("SetCloseUpImage", &PicturesHandler::SetCloseUpImage);
    }

  private:
    static constexpr int PageSize = 4;

    std::vector<Engine::Ref<Engine::SceneObject>> pictures;
    Engine::Ref<Engine::Image> pictureCloseUp;
};
