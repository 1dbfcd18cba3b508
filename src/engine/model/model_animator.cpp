/*
 * Loads a model with its settings and lets motions, blinking, expression, physics and pose work in
 * turn on the one set of parameters that the model owns. Each step builds on the values that the
 * one before it left. EndFrame comes last because it places the layers from whatever the
 * parameters hold by then.
 */
#include "engine/model/model_animator.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {
namespace {

template <class T>
std::optional<T> CopyOfModelFile(const std::string& folder, const std::string& file) {
    // The loaded file may be shared, so each animator takes a copy for its own updates to work on.
    // No name or no readable file gives nullopt, and that step is skipped.
    const std::shared_ptr<T> loaded = file.empty() ? nullptr : LoadModelFile<T>(folder + file);
    return loaded ? std::optional(*loaded) : std::nullopt;
}

}  // namespace

std::unique_ptr<ModelAnimator> ModelAnimator::Load(const std::string& folder, const std::string& file) {
    std::optional<ModelSettings> settings = ModelSettings::Load(folder, file);
    if (!settings) return nullptr;
    const std::string figurePath = folder + settings->Figure;
    const auto figure = LoadModelFile<ModelFigure>(figurePath);
    if (!figure) return nullptr;
    try {
        // The settings are moved away here, so the path for the message had to be built before.
        return std::make_unique<ModelAnimator>(folder, std::move(*settings), *figure);
    } catch (const std::runtime_error& fault) {
        LogErrorOnce(figurePath + ": " + fault.what());
        return nullptr;
    }
}

// Members are set up in the order of their declaration: the model reads _settings, not the
// parameter that was moved from, and the players are given the parameters of a model that already
// exists.
ModelAnimator::ModelAnimator(std::string folder, ModelSettings settings, const ModelFigure& figure)
    : _folder(std::move(folder)),
      _settings(std::move(settings)),
      _model(std::make_shared<LayeredModel>(figure, _settings)),
      _motions(_model->Parameters()),
      _expressions(_model->Parameters()),
      _physics(CopyOfModelFile<ModelPhysics>(_folder, _settings.Physics)),
      _pose(CopyOfModelFile<ModelPose>(_folder, _settings.Pose)) {
    std::size_t slot = 0;
    // The slot counts on even where no drawing is named, because slots are positions among all
    // textures.
    for (const auto& [name, drawing] : _settings.Textures) {
        if (!drawing.empty()) _model->SetTexture(slot, _folder + drawing);
        ++slot;
    }
    if (_settings.Blinks.empty()) return;
    for (const std::string& id : OnBothSides(_settings.Blinks)) _eyes.push_back(_model->Parameters().Declare(id));
}

// When the file cannot be read, the expression that shows now goes on unchanged.
bool ModelAnimator::StartExpression(std::string_view name) {
    const auto entry = _settings.Expressions.find(name);
    if (entry == _settings.Expressions.end()) return false;
    const std::string path = _folder + entry->second.File;
    const auto expression = LoadModelFile<ModelExpression>(path);
    if (expression) _expressions.Start(*expression, entry->second.Weight, path);
    return expression != nullptr;
}

void ModelAnimator::BeginFrame(float seconds) {
    ModelParameters& parameters = _model->Parameters();
    // Starts from what the last frame saved below. The expression comes after Save, so its sums
    // and factors do not pile up from frame to frame.
    parameters.Load();
    _motions.Update(seconds);
    Blink(seconds);
    parameters.Save();
    // The more that parameter rises, the less the expression shows: 0.25 leaves 0.75 of it, and 1
    // or more leaves none.
    _expressions.Update(seconds, 1 - std::clamp(parameters.Get(_settings.ExpressionsYieldTo), 0.0f, 1.0f));
}

// Eyes that no motion moves start from their rest value, not from the saved one, which already
// contains the last openness: two frames at 0.5 would otherwise multiply to 0.25.
void ModelAnimator::Blink(float seconds) {
    ModelParameters& parameters = _model->Parameters();
    const bool areMoved = std::ranges::any_of(_eyes, [this](int eye) { return _motions.Moves(eye); });
    float openness = 1;
    // A held face would stare.
    if (!areMoved || (_motions.IsHolding() && _motions.IsFinished())) openness = _blink.Update(seconds);
    else _blink.Postpone();
    // A wink moves only one of them.
    for (int eye : _eyes) parameters[eye] = (_motions.Moves(eye) ? parameters[eye] : parameters.RestOf(eye)) * openness;
}

void ModelAnimator::UpdatePhysics(float seconds) {
    if (_physics) _physics->Update(_model->Parameters(), seconds);
}

void ModelAnimator::EndFrame(float seconds) {
    // The pose works on the model before its update, so that its changes show in this same frame.
    if (_pose) _pose->Update(*_model, seconds);
    _model->Update(_age += seconds);
}

}  // namespace Engine
