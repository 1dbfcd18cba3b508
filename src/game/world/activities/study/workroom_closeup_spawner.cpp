/*
 * Builds a document's close-up from the template it names, fills in its texts and picture, and
 * chooses between an answer button and a close button. SpawnDocument runs the check, the
 * instantiation, the filling and the button setup in that order, and a step that returns false
 * stops the rest. UpdateActiveGameitem only sets the document and draws nothing, so it has to come
 * before SpawnDocument. A language change fills the existing container again instead of building a
 * new one.
 */
#include "game/world/activities/study/workroom_closeup_spawner.h"

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "engine/scenes/template.h"
#include "framework/core/refuse.h"
#include "game/world/activities/study/document_text.h"
#include "presentation/localisation/localisation_service.h"

using Tovrik::Wrenfold::ShowDocumentText;
using Vantor::Refuse;

void WorkroomCloseupSpawner::OnStart() {
    ManagedBehaviour::OnStart();
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew(
        {this, &WorkroomCloseupSpawner::OnLanguageChanged});
}

void WorkroomCloseupSpawner::OnLanguageChanged() {
    // The container is tested first because TryAssignCloseUpInformation dereferences it; with
    // nothing spawned, a language change has nothing to do.
    if (_upcloseContainer && _documentItem && TryAssignCloseUpInformation()) SetupButtonsTextAndState();
}

void WorkroomCloseupSpawner::UpdateActiveGameitem(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item) {
    _documentItem = std::dynamic_pointer_cast<Document::element_type>(item);
}

void WorkroomCloseupSpawner::SpawnDocument() {
    GameObject()->Active(true);
    if (HaveNecessaryResources() && TryInstantiatePrefab() && TryAssignCloseUpInformation()) SetupButtonsTextAndState();
}

bool WorkroomCloseupSpawner::HaveNecessaryResources() const {
    if (!_documentItem)
        return Refuse("Workroom", "Unable to spawn closeup content since there is no DocumentItem to read from");
    return !_documentItem->UpclosePrefab.empty() ||
           Refuse("Workroom",
                  "Unable to spawn in prefab for upclose content, due to {} not having any prefab associated",
                  _documentItem->Name());
}

bool WorkroomCloseupSpawner::TryInstantiatePrefab() {
    // The old close-up goes before the new one is made, so a failed instantiation leaves none on
    // show rather than the previous document's.
    DestroyCurrentUpCloseContainer();
    _upcloseContainer = Engine::Instantiate(Engine::LoadTemplate(_documentItem->UpclosePrefab), Transform());
    return _upcloseContainer || Refuse("Workroom", "Unable to instantiate prefab {}", _documentItem->UpclosePrefab);
}

bool WorkroomCloseupSpawner::TryAssignCloseUpInformation() {
    constexpr float SmallestBodyFont = 5;
    const auto info = _upcloseContainer->GetComponentInChildren<WorkroomCloseupInfo>(Engine::Search::WithInactive);
    if (!info)
        return Refuse("Workroom",
                      "Unable to set values to upclose content as there is no WorkroomCloseupInfo component in prefab");
    const auto& document = *_documentItem;
    // An empty text, like a missing label, leaves the template's own content in place and does not
    // count as a failure.
    if (info->BodyText && !document.Body().empty()) {
        ShowDocumentText(*info->BodyText, document, document.Body(), "Body");
        info->BodyText->MinFontSize(SmallestBodyFont);
    }
    if (info->TitleText && !document.Title().empty())
        ShowDocumentText(*info->TitleText, document, document.Title(), "Title");
    if (info->DisplayImage && !document.UpcloseImageResource.empty())
        if (auto picture = Engine::LoadResource<Engine::Sprite>(document.UpcloseImageResource))
            info->DisplayImage->Sprite(picture);
    return true;
}

void WorkroomCloseupSpawner::SetupButtonsTextAndState() {
    const auto& document = *_documentItem;
    if (!document.ActionButtonText.empty())
        for (const auto& label : {ActionRespondButtonText, ActionCloseButtonText})
            ShowDocumentText(*label, document, document.ActionButtonText, "ActionButtonText");
    // With ResponseDisabled the answer button is left as it is and the close button is shown;
    // otherwise exactly one of the two is active.
    if (!ResponseDisabled) ActionRespondButton->Active(document.CanRespondTo());
    ActionCloseButton->Active(ResponseDisabled || !document.CanRespondTo());
}

void WorkroomCloseupSpawner::DestroyCurrentUpCloseContainer() {
    // The member is cleared before the destruction, so a second call finds nothing to destroy.
    if (const auto shown = std::exchange(_upcloseContainer, nullptr)) Engine::Destroy(shown);
}
