#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"

namespace Vantor {
class GameProperty;
}

/// Shows the newspapers that were read, and makes a craft of every three.
class PaperBox : public Vantor::ManagedBehaviour {
  public:
    static constexpr const char* PiecesProperty = "NewspaperCraftingPieces";
    static constexpr int PiecesPerCraft = 3;

    /// One craft for each call.
    void EmptyPaperBox();
    void ChangeImage(std::shared_ptr<const Engine::Sprite> sprite);
    void PropertyChanged(Vantor::GameProperty& pieces);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_newspaperProgressSprites", &PaperBox::_newspaperProgressSprites)
            .Field("_emptyPaperBoxButton", &PaperBox::_emptyPaperBoxButton)
            .Field("_paperBoxGlow", &PaperBox::_paperBoxGlow)
            .Field("_boxImage", &PaperBox::_boxImage)
            .Operation("EmptyPaperBox", &PaperBox::EmptyPaperBox)
            .Operation("ChangeImage", &PaperBox::ChangeImage);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void OfferEmptying(bool isOffered);

    /// By the number of pieces.
    std::vector<std::shared_ptr<const Engine::Sprite>> _newspaperProgressSprites;
    Engine::Ref<Engine::SceneObject> _emptyPaperBoxButton, _paperBoxGlow;
    /// Without one, that of its own object.
    Engine::Ref<Engine::Image> _boxImage;
};

/// The rope that a swing is made of.
class PickUpSwing : public Engine::Component {
  public:
    void PickUp();

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("PickUp", &PickUpSwing::PickUp);
    }
};
