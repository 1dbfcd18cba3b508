#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/model/expression_player.h"
#include "engine/model/eye_blink.h"
#include "engine/model/layered_model.h"
#include "engine/model/model_physics.h"
#include "engine/model/model_pose.h"
#include "engine/model/motion_player.h"

namespace Engine {

/// A layered model with all that its settings give it to move by.
class ModelAnimator {
  public:
    /// None when settings or figure are missing or damaged; any other such file is left out. All of it is reported.
    static std::unique_ptr<ModelAnimator> Load(const std::string& folder, const std::string& file);
    /// Throws for a figure that makes no sense.
    ModelAnimator(std::string folder, ModelSettings settings, const ModelFigure& figure);

    /// With "/" at its end, unless it is empty.
    const std::string& Folder() const { return _folder; }
    const ModelSettings& Settings() const { return _settings; }
    const std::shared_ptr<LayeredModel>& Model() const { return _model; }
    MotionPlayer& Motions() { return _motions; }

    /// False for one that is unknown or cannot be read.
    bool StartExpression(std::string_view name);
    /// The expression is all there at once.
    void SettleExpression() { _expressions.Settle(); }

    // The steps of a frame, in this order. What is written between them lasts for that frame.
    /// Motions, blinking and the expression.
    void BeginFrame(float seconds);
    void UpdatePhysics(float seconds);
    /// The pose, and the model itself.
    void EndFrame(float seconds);

  private:
    void Blink(float seconds);

    std::string _folder;
    ModelSettings _settings;
    std::shared_ptr<LayeredModel> _model;
    MotionPlayer _motions;
    ExpressionPlayer _expressions;
    EyeBlink _blink;
    std::vector<int> _eyes;
    std::optional<ModelPhysics> _physics;
    std::optional<ModelPose> _pose;
    double _age = 0;
};

}  // namespace Engine
