#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/affine.h"
#include "engine/model/model_figure.h"
#include "engine/model/model_parameters.h"

namespace Engine {

struct ModelSettings;
struct Brush;
class Renderer;
class Sprite;

/// A figure of drawn layers that parameters move, turn, scale, fade and tint. In each frame: write the parameters, then
/// `Update`; a `ModelView` shows it. Its points are those of the drawings, with y negated so that it points up.
class LayeredModel {
  public:
    /// Throws for a figure that makes no sense. It has no textures yet.
    LayeredModel(const ModelFigure& figure, const ModelSettings& settings);

    ModelParameters& Parameters() { return _parameters; }
    const ModelParameters& Parameters() const { return _parameters; }

    /// Takes the slot's layers from the SVG file of that path. False, and reported, when there is no such slot or file:
    /// the slot then keeps what it has.
    bool SetTexture(std::size_t slot, const std::string& path);

    /// One that the figure does not have is 1, and stays so.
    float PartOpacity(std::string_view part) const;
    void PartOpacity(std::string_view part, float opacity);

    /// Runs the cycles, `seconds` after any fixed moment, and places the layers as the parameters are.
    void Update(double seconds);
    /// `place` turns the model's points into pixels.
    void Draw(Renderer& renderer, const Affine& place, Color tint) const;
    /// What `Draw` draws, from the back to the front.
    using LayerVisitor = std::function<void(const Affine& place, Rect area, const Brush& brush)>;
    void VisitLayers(const Affine& place, Color tint, const LayerVisitor& visit) const;

    Rect Area() const { return _area; }
    Vector2 LooksFrom() const { return _looksFrom; }
    /// False for an area that is unknown or hidden.
    bool HitTest(std::string_view area, Vector2 point) const;
    void DrawHitAreas(Renderer& renderer, const Affine& place) const;

  private:
    static constexpr int None = -1;
    enum class Side { Left, Right };

    struct Move {
        int Parameter;
        std::vector<int> Unless;
        ModelFigure::Move Keys;
    };
    /// A joint, or the place of a layer.
    struct Node {
        int Parent = None, Part = None;
        std::optional<Vector2> Pivot;
        std::vector<Move> Moves;
        Affine Place;
        Color Tint = Color::White();
    };
    struct Layer {
        std::size_t Node, Slot;
        std::string Group;
        Color Tint;
        bool IsOptional, IsMirrored;
        std::shared_ptr<const Sprite> Picture;
    };
    struct HitArea {
        int Node;
        Rect Area;
    };

    int AddNode(const ModelFigure::Joint& joint, Side side);
    void AddLayer(const ModelFigure::Layer& layer, Side side, const ModelSettings& settings);
    int JointNamed(const std::string& name) const;
    float ValueFor(const Move& move) const;
    void PlaceNode(Node& node, Vector2 pivot);

    Rect _area;
    Vector2 _looksFrom;
    ModelParameters _parameters;
    std::vector<std::pair<int, float>> _cycles;
    /// Each after the one that it rides on; the joints come first.
    std::vector<Node> _nodes;
    OrderedMap<std::string, int> _joints, _parts;
    std::vector<float> _partOpacities;
    std::vector<Layer> _layers;
    std::size_t _slotCount;
    OrderedMap<std::string, HitArea> _hitAreas;
};

}  // namespace Engine
