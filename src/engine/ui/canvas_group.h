#pragma once

#include "engine/core/component.h"

namespace Engine {

/// Fades, as one picture, locks and lets the pointer through for all elements on its object and below. Groups inside
/// each other work together: opacities multiply, one that locks is enough.
class CanvasGroup : public Component {
  public:
    /// Kept as it is set, also outside of 0 to 1.
    float Alpha() const { return _alpha; }
    void Alpha(float alpha) { Change(_alpha, alpha); }
    /// Whether what can be operated can be.
    bool Interactable() const { return _interactable; }
    void Interactable(bool interactable) { Change(_interactable, interactable); }
    /// Without it the pointer meets what is behind; an invisible group still blocks.
    bool BlocksPointer() const { return _blocksPointer; }
    void BlocksPointer(bool blocks) { Change(_blocksPointer, blocks); }

    /// What all groups around an object come to.
    struct Effect {
        float Opacity = 1;
        bool Interactable = true, BlocksPointer = true;

        Effect Inside(const CanvasGroup& group) const;
    };
    static Effect Around(const SceneObject& object);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Alpha", &CanvasGroup::_alpha)
            .Field("Interactable", &CanvasGroup::_interactable)
            .Field("BlocksPointer", &CanvasGroup::_blocksPointer)
            .template Operation<void(float)>("Alpha", &CanvasGroup::Alpha)
            .template Operation<void(bool)>("Interactable", &CanvasGroup::Interactable)
            .template Operation<void(bool)>("BlocksPointer", &CanvasGroup::BlocksPointer);
    }

  private:
    template <class T>
    static void Change(T& value, T next) {
        if (value == next) return;
        value = next;
        PictureChanged();
    }

    float _alpha = 1;
    bool _interactable = true, _blocksPointer = true;
};

}  // namespace Engine
