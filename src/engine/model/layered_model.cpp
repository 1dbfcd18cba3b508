/*
 * Builds a tree of nodes from a figure and turns parameter values into a placement and tint for
 * each drawn layer. The constructor adds all joints first and then one node for each layer, with
 * parents before children, and the rest relies on that order. SetTexture gives the layers their
 * pictures. Update then works through the nodes once, and drawing and hit tests read the places
 * and tints that it left, so they show the state of the last Update.
 */
#include "engine/model/layered_model.h"

#include <algorithm>
#include <numbers>
#include <stdexcept>

#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/svg/svg_picture.h"
#include "engine/drawing/svg/svg_sheet.h"
#include "engine/model/model_settings.h"
#include "engine/motion/mix.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

/// What is fainter is not drawn.
constexpr float Faintest = 1.0f / 255;

Vector2 Upright(Vector2 point) { return {point.X, -point.Y}; }
// The lower edge in the new direction is the old far edge: Y = 10 with Height = 30 spans 10 to 40,
// and becomes Y = -40 with its top at -10.
Rect Upright(Rect area) { return {area.X, -area.Top(), area.Width, area.Height}; }

bool HasStar(const std::string& name) { return name.find('*') != std::string::npos; }

std::string WithStarAs(std::string name, char letter) {
    std::ranges::replace(name, '*', letter);
    return name;
}

// Puts the closest known name into the message, so that a misspelling in a figure or settings file
// is easy to find.
template <class Map>
[[noreturn]] void ThrowUnknown(std::string_view kind, const std::string& name, const Map& known) {
    const auto key = [](const auto& entry) -> const std::string& { return entry.first; };
    throw std::runtime_error("there is no " + std::string(kind) + " " +
                             WithClosest(name, ClosestName(name, known, key)));
}

// KeyPosition depends on these checks: it reads two neighbouring keys and divides by their
// distance, and it uses the same index in every list that is not empty. Equal neighbours are
// refused as well, so {0, 1, 1} throws.
void CheckKeys(const ModelFigure::Move& move) {
    if (move.At.size() < 2 || std::ranges::adjacent_find(move.At, std::greater_equal()) != move.At.end())
        throw std::runtime_error("the move by " + move.By + " needs two or more rising numbers in At");
    for (std::size_t count : {move.X.size(), move.Y.size(), move.Turn.size(), move.Width.size(), move.Height.size(),
                              move.Opacity.size(), move.Tint.size()})
        if (count != 0 && count != move.At.size())
            throw std::runtime_error("a list of the move by " + move.By + " is not as long as At");
}

/// Where a value lies between the keys of a move.
class KeyPosition {
  public:
    // Stops at the last pair of keys at the latest, so that _before + 1 is always a valid index.
    // For keys {0, 10, 30}, 15 lies in the second pair with a share of (15 - 10) / 20 = 0.25.
    KeyPosition(const std::vector<float>& at, float value) {
        while (_before + 2 < at.size() && value > at[_before + 1]) ++_before;
        const float share = (value - at[_before]) / (at[_before + 1] - at[_before]);
        // Holds the end values outside the keys: with {0, 10, 30}, -5 gives 0 and 40 gives 1. A
        // NaN fails the comparison and counts as 0.
        _share = share > 0 ? std::min(share, 1.0f) : 0;
    }
    template <class T>
    T In(const std::vector<T>& values, T otherwise) const {
        return values.empty() ? otherwise : Mix(values[_before], values[_before + 1], _share);
    }

  private:
    std::size_t _before = 0;
    float _share;
};

}  // namespace

// The steps build on each other: joints must exist before layers and hit areas can look them up,
// and parts must be known before the settings can set their opacity. Whatever makes no sense
// throws and leaves no model.
LayeredModel::LayeredModel(const ModelFigure& figure, const ModelSettings& settings)
    : _area(Upright(figure.Area)), _looksFrom(Upright(figure.LooksFrom)), _slotCount(settings.Textures.size()) {
    if (!(_area.Height > 0)) throw std::runtime_error("its Area is empty");
    for (const auto* rest : {&figure.Rest, &settings.Parameters})
        for (const auto& [name, value] : *rest)
            for (const std::string& id : OnBothSides(name)) _parameters.Rest(_parameters.Declare(id), value);
    // Update divides by the period, so a cycle of 0 seconds or less is left out.
    for (const auto& [id, seconds] : figure.Cycles)
        if (seconds > 0) _cycles.emplace_back(_parameters.Declare(id), seconds);

    for (const auto& [name, joint] : figure.Joints) {
        // AddNode runs before the name is entered, so a joint can ride only on joints that stand
        // before it, not on itself.
        _joints.try_emplace(WithStarAs(name, 'l'), AddNode(joint, Side::Left));
        if (HasStar(name)) _joints.try_emplace(WithStarAs(name, 'r'), AddNode(joint, Side::Right));
    }
    for (const ModelFigure::Layer& layer : figure.Layers) {
        AddLayer(layer, Side::Left, settings);
        // A star in either place asks for a second copy: one in Picture has a drawing of its own
        // for the right side, one in On alone reuses the left drawing, mirrored.
        if (HasStar(layer.Picture) || HasStar(layer.On)) AddLayer(layer, Side::Right, settings);
    }
    for (const auto& [name, hit] : figure.HitAreas)
        _hitAreas.try_emplace(name, HitArea{JointNamed(hit.On), Upright(hit.Area)});
    for (const auto& [part, opacity] : settings.PartOpacities) PartOpacity(part, opacity);
}

// Appends one node and returns its index, which stays valid because nodes are only ever added at
// the end. The parent is looked up first, so it always has the lower index.
int LayeredModel::AddNode(const ModelFigure::Joint& joint, Side side) {
    const bool isRight = side == Side::Right;
    Node node;
    if (!joint.On.empty()) node.Parent = JointNamed(WithStarAs(joint.On, isRight ? 'r' : 'l'));
    // The figure describes the left side, so the right one changes the sign of x: a pivot of {12,
    // 30} becomes {12, -30} on the left and {-12, -30} on the right.
    if (joint.Pivot) node.Pivot = Upright(*joint.Pivot) * Vector2{isRight ? -1.0f : 1.0f, 1};
    if (!joint.Part.empty()) {
        // A new name gets the next free number and starts at opacity 1; a known one keeps its
        // number, so all nodes of a part share one opacity.
        node.Part = _parts.try_emplace(joint.Part, static_cast<int>(_parts.size())).first->second;
        _partOpacities.resize(_parts.size(), 1);
    }
    // A copy, since the right side changes its signs and the figure must stay as it is for others.
    for (ModelFigure::Move move : joint.Moves) {
        CheckKeys(move);
        if (isRight && (move.Mirrored || HasStar(move.By)))
            for (std::vector<float>* values : {&move.X, &move.Turn})
                for (float& value : *values) value = -value;
        // Parameters take a capital L or R for the star, while joints and groups take a small
        // letter.
        const int parameter = _parameters.Declare(WithStarAs(move.By, isRight ? 'R' : 'L'));
        std::vector<int> unless;
        for (const std::string& id : move.Unless) unless.push_back(_parameters.Declare(id));
        node.Moves.push_back({parameter, std::move(unless), std::move(move)});
    }
    _nodes.push_back(std::move(node));
    return static_cast<int>(_nodes.size()) - 1;
}

void LayeredModel::AddLayer(const ModelFigure::Layer& layer, Side side, const ModelSettings& settings) {
    const std::size_t hash = layer.Picture.find('#');
    const std::string slotName = layer.Picture.substr(0, hash);
    const auto slot = settings.Textures.find(slotName);
    if (hash == std::string::npos) throw std::runtime_error("the picture \"" + layer.Picture + "\" names no group");
    if (slot == settings.Textures.end()) ThrowUnknown("texture slot", slotName, settings.Textures);
    if (!layer.Color.empty() && !settings.Colors.contains(layer.Color))
        ThrowUnknown("colour", layer.Color, settings.Colors);

    // The slot is the position of the texture among the settings' textures, the same number that
    // SetTexture takes.
    _layers.push_back({.Node = static_cast<std::size_t>(AddNode(layer, side)),
                       .Slot = static_cast<std::size_t>(std::distance(settings.Textures.begin(), slot)),
                       .Group = WithStarAs(layer.Picture.substr(hash + 1), side == Side::Right ? 'r' : 'l'),
                       .Tint = layer.Color.empty() ? Color::White() : settings.Colors.at(layer.Color),
                       .IsOptional = layer.Optional,
                       .IsMirrored = side == Side::Right && !HasStar(layer.Picture),
                       .Picture = nullptr});
}

int LayeredModel::JointNamed(const std::string& name) const {
    const auto found = _joints.find(name);
    if (found == _joints.end()) ThrowUnknown("earlier joint", name, _joints);
    return found->second;
}

bool LayeredModel::SetTexture(std::size_t slot, const std::string& path) {
    if (slot >= _slotCount) {
        LogErrorOnce("The model has no texture slot " + std::to_string(slot) + " for \"" + path + "\"");
        return false;
    }
    const auto sheet = LoadModelFile<SvgSheet>(path);
    if (!sheet) return false;
    for (Layer& layer : _layers) {
        if (layer.Slot != slot) continue;
        // An optional layer without its group loses even the picture of an earlier drawing. Update
        // and VisitLayers pass over a layer that has none.
        const bool isLeftOut = layer.IsOptional && !sheet->HasGroup(layer.Group);
        layer.Picture = isLeftOut ? nullptr : LoadResource<Sprite>(path + "#" + layer.Group);
    }
    return true;
}

float LayeredModel::PartOpacity(std::string_view part) const {
    const auto found = _parts.find(part);
    return found != _parts.end() ? _partOpacities[static_cast<std::size_t>(found->second)] : 1;
}

void LayeredModel::PartOpacity(std::string_view part, float opacity) {
    if (const auto found = _parts.find(part); found != _parts.end())
        _partOpacities[static_cast<std::size_t>(found->second)] = opacity;
}

// Must run after everything that writes parameters for the frame. Joints come before layers so
// that each parent is already placed when a child takes over its place and tint.
void LayeredModel::Update(double seconds) {
    // Goes on top of what the parameter holds, so the parameters must be renewed between calls or
    // the cycles pile up. With a period of 4 seconds it adds 0 at the start, 1 after 2 seconds and
    // 0 again after 4.
    for (const auto& [parameter, period] : _cycles)
        _parameters[parameter] += static_cast<float>(0.5 - 0.5 * std::cos(2 * std::numbers::pi * seconds / period));
    // Each layer owns exactly one node at the end of the list, so what is left after subtracting
    // them are the joints. Their usual pivot is the origin.
    for (std::size_t joint = 0; joint < _nodes.size() - _layers.size(); ++joint) PlaceNode(_nodes[joint], {});
    for (const Layer& layer : _layers) {
        if (!layer.Picture) continue;
        const Rect place = layer.Picture->Place();
        // The picture's pivot is a share of its size: 0.5 on a place from 10 to 50 is x = 30, or
        // -30 for a mirrored layer.
        const Vector2 pivot = place.Min() + place.Size() * layer.Picture->Pivot();
        PlaceNode(_nodes[layer.Node], {layer.IsMirrored ? -pivot.X : pivot.X, pivot.Y});
    }
}

// The strongest of the Unless parameters decides, they do not add up. At 0 or below the parameter
// acts in full, at 1 or above it counts as resting.
float LayeredModel::ValueFor(const Move& move) const {
    float held = 0;
    for (int parameter : move.Unless) held = std::max(held, _parameters[parameter]);
    return Mix(_parameters[move.Parameter], _parameters.RestOf(move.Parameter), std::min(held, 1.0f));
}

// Combines all moves of a node, starting from no shift, no turn, scale 1 and white. The node's own
// pivot wins over usualPivot.
void LayeredModel::PlaceNode(Node& node, Vector2 usualPivot) {
    Vector2 shift, scale{1, 1};
    float turn = 0;
    Color tint = Color::White();
    for (const Move& move : node.Moves) {
        const ModelFigure::Move& keys = move.Keys;
        const KeyPosition position(keys.At, ValueFor(move));
        // The keys have y pointing down and turns going clockwise, hence the minus for Y here and
        // for Turn below.
        shift += {position.In(keys.X, 0.0f), -position.In(keys.Y, 0.0f)};
        turn -= position.In(keys.Turn, 0.0f);
        scale = scale * Vector2{position.In(keys.Width, 1.0f), position.In(keys.Height, 1.0f)};
        tint = tint * position.In(keys.Tint, Color::White());
        tint.A *= position.In(keys.Opacity, 1.0f);
    }
    if (node.Part != None) tint.A *= _partOpacities[static_cast<std::size_t>(node.Part)];

    const Vector2 pivot = node.Pivot.value_or(usualPivot);
    // Read from right to left: the pivot goes to the origin, scale and turn act around it, and
    // then it goes back along with the shift.
    node.Place = Affine::Move(pivot + shift) * Affine::Turn(turn) * Affine::Scale(scale) * Affine::Move(-pivot);
    node.Tint = tint;
    if (node.Parent == None) return;
    const Node& parent = _nodes[static_cast<std::size_t>(node.Parent)];
    node.Place = parent.Place * node.Place;
    node.Tint = parent.Tint * node.Tint;
}

void LayeredModel::Draw(Renderer& renderer, const Affine& place, Color tint) const {
    VisitLayers(place, tint, [&](const Affine& at, Rect area, const Brush& brush) { renderer.Draw(at, area, brush); });
}

// Both Draw and other callers get the layers through here, in the order of the figure. The brush
// points at pixels that live only until the visitor returns, so a visitor must not keep it.
void LayeredModel::VisitLayers(const Affine& place, Color tint, const LayerVisitor& visit) const {
    const float pixelsPerUnit = place.Up.Length();
    for (const Layer& layer : _layers) {
        if (!layer.Picture) continue;
        // In its size at rest, and also while it is hidden: no blink or smile has to wait for its pixels.
        const std::optional<Sprite> pixels = layer.Picture->Drawing()->Rendered(layer.Picture->Size() * pixelsPerUnit);
        const Node& node = _nodes[layer.Node];
        if (!pixels || node.Tint.A < Faintest) continue;
        Brush brush;
        brush.Sprite = &*pixels;
        brush.IsMadeToSize = true;
        brush.Tint = tint * node.Tint * layer.Tint;
        // The mirroring acts first, on the picture itself; Update has already mirrored the pivot
        // to match.
        visit(place * node.Place * Affine::Scale({layer.IsMirrored ? -1.0f : 1.0f, 1}), layer.Picture->Place(), brush);
    }
}

// Takes a point in the model's coordinates and carries it back through the node's place, so that
// the area can be compared as it was written, however the node is turned or scaled.
bool LayeredModel::HitTest(std::string_view area, Vector2 point) const {
    const auto found = _hitAreas.find(area);
    if (found == _hitAreas.end()) return false;
    const Node& node = _nodes[static_cast<std::size_t>(found->second.Node)];
    Vector2 atRest;
    return node.Tint.A >= Faintest && node.Place.Back(point, atRest) && found->second.Area.Contains(atRest);
}

// Shows hidden areas too, unlike HitTest, which refuses them.
void LayeredModel::DrawHitAreas(Renderer& renderer, const Affine& place) const {
    Brush veil;
    veil.Tint = {1, 0, 0, 0.25f};
    for (const auto& [name, hit] : _hitAreas)
        renderer.Draw(place * _nodes[static_cast<std::size_t>(hit.Node)].Place, hit.Area, veil);
}

}  // namespace Engine
