#pragma once

#include <memory>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"
#include "game/world/items/rules/document_item.h"

/// The places of a close-up's template that a document fills. Each may be left out.
class WorkroomCloseupInfo : public Vantor::ManagedBehaviour {
  public:
    Engine::Ref<Engine::Label> TitleText, BodyText;
    Engine::Ref<Engine::Image> DisplayImage;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("TitleText", &WorkroomCloseupInfo::TitleText)
            .Field("BodyText", &WorkroomCloseupInfo::BodyText)
            .Field("DisplayImage", &WorkroomCloseupInfo::DisplayImage);
    }
};

/// Shows a document below itself, in the template that the document names, with a button to answer or to close it.
class WorkroomCloseupSpawner : public Vantor::ManagedBehaviour {
  public:
    using Document = std::shared_ptr<Tovrik::Wrenfold::Model::DocumentItem>;

    Engine::Ref<Engine::SceneObject> ActionRespondButton, ActionCloseButton;
    Engine::Ref<Engine::Label> ActionRespondButtonText, ActionCloseButtonText;
    /// Nothing is answered here.
    bool ResponseDisabled = false;

    const Document& DocumentItem() const { return _documentItem; }
    /// Any other kind of item counts as none.
    void UpdateActiveGameitem(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item);
    /// A step that fails is reported, and leaves what the earlier ones did.
    void SpawnDocument();
    void DespawnDocument() { DestroyCurrentUpCloseContainer(); }

    template <class Type>
    static void Describe(Type& type) {
        using Self = WorkroomCloseupSpawner;
        ManagedBehaviour::Describe(type);
        type.Field("ActionRespondButton", &Self::ActionRespondButton)
            .Field("ActionCloseButton", &Self::ActionCloseButton)
            .Field("ActionRespondButtonText", &Self::ActionRespondButtonText)
            .Field("ActionCloseButtonText", &Self::ActionCloseButtonText)
            .Field("ResponseDisabled", &Self::ResponseDisabled)
            .Operation("UpdateActiveGameitem", &Self::UpdateActiveGameitem)
            .Operation("SpawnDocument", &Self::SpawnDocument)
            .Operation("DespawnDocument", &Self::DespawnDocument);
    }

  protected:
    void OnStart() override;

  private:
    void OnLanguageChanged();
    bool HaveNecessaryResources() const;
    bool TryInstantiatePrefab();
    bool TryAssignCloseUpInformation();
    void SetupButtonsTextAndState();
    void DestroyCurrentUpCloseContainer();

    Engine::Ref<Engine::SceneObject> _upcloseContainer;
    Document _documentItem;
};
