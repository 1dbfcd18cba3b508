#include "game/day/session/save_trouble.h"

#include "online/bundles/modal_service.h"
#include "presentation/localisation/localisation_service.h"

void Tovrik::Wrenfold::SaveTrouble::Tell(std::string_view trouble) {
    if (ModalService::HasInstance())
        ModalService::Instance()->ShowGenericErrorScreen(Vantor::LocalisationService::GetText(trouble));
}
