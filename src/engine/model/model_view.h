#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/ui/graphic.h"

namespace Engine {

class LayeredModel;

/// Shows a layered model on a canvas, as high as its element and in the middle of it. The pointer goes through it.
class ModelView : public Graphic {
  public:
    const std::shared_ptr<const LayeredModel>& Model() const { return _model; }
    /// After each update of the model, also if it is the same; none shows nothing.
    void Show(std::shared_ptr<const LayeredModel> model);
    void ShowsHitAreas(bool shows) { Change(_showsHitAreas, shows); }

    /// The model's point at one of the element, or at these pixels of the screen; none without a model.
    std::optional<Vector2> ToModel(Vector2 local) const;
    std::optional<Vector2> ScreenToModel(Vector2 pixels) const;

    void Draw(Renderer& renderer, const Affine& place, Rect area) override;
    bool Covers(Vector2, Rect) const override { return false; }

    template <class Type>
    static void Describe(Type& type) {
        Graphic::Describe(type);
    }

  private:
    Affine FittedInto(Rect area) const;

    std::shared_ptr<const LayeredModel> _model;
    bool _showsHitAreas = false;
};

/// Takes the pointer where its element and a hit area of the model above it meet, wherever that has moved.
class ModelHitArea : public Graphic {
  public:
    void Draw(Renderer&, const Affine&, Rect) override {}
    bool Covers(Vector2 point, Rect area) const override;

    template <class Type>
    static void Describe(Type& type) {
        Graphic::Describe(type);
        type.Field("Area", &ModelHitArea::_area);
    }

  private:
    std::string _area;
};

}  // namespace Engine
