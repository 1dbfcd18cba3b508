#pragma once

#include <vector>

#include "presentation/panels/abstract_panel.h"

/// The pine that has one cone in each season: a shake lets it fall, a tap takes it.
class PineconeActivityPanel : public Vantor::AbstractPanel {
  public:
    void ShakeTree();
    void CollectPinecone();
    /// Shows the panel unless this season's cone is gone.
    void CheckPineconeProperty();
    void RunPineConePrompt();
    void AddPineconeToInventory();

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("_pinecone", &PineconeActivityPanel::_pinecone)
            .Field("_tree", &PineconeActivityPanel::_tree)
            .Field("backgroundTransform", &PineconeActivityPanel::backgroundTransform)
            .Field("_tweenTransforms", &PineconeActivityPanel::_tweenTransforms)
            .Operation("ShakeTree", &PineconeActivityPanel::ShakeTree)
            .Operation("CollectPinecone", &PineconeActivityPanel::CollectPinecone);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void OnLanded();
    void AllowTap(bool isAllowed);

    /// The cone has a button.
    Engine::Ref<Engine::SceneObject> _pinecone, _tree;
    /// Holds the cone while it falls.
    Engine::Ref<Engine::Transform> backgroundTransform;
    /// Where it lands, where it rolls to, where it is shown, and where it is put away.
    std::vector<Engine::Ref<Engine::Transform>> _tweenTransforms;
};
