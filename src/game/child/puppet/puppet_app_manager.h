#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ref.h"
#include "engine/maths/vector.h"

class PuppetAppModel;
class PuppetAppModelProxy;

/// Knows the models that are set up, of which one is the current. It outlives the sessions.
class PuppetAppManager {
  public:
    using Proxy = Engine::Ref<PuppetAppModelProxy>;

    static PuppetAppManager& Instance();

    const std::vector<Proxy>& GetModels() const { return _models; }
    void AddModel(Proxy proxy) { _models.push_back(proxy); }
    void RemoveModel(const Proxy& proxy) { std::erase(_models, proxy); }
    /// Goes on to the next scene number, and from the last to 0.
    void ChangeModel();
    /// Shows just the models of the current scene number.
    void UpdateScene();

    // Of the current model; nothing without one.
    std::vector<std::string> GetExpressionStrings() const;
    std::vector<std::string> GetMotionStrings() const;
    void StartMotion(std::string_view group, int number, int priority);
    void StartRandomMotion(std::string_view group, int priority);
    void SetExpression(std::string_view name);
    void SetRandomExpression();

    // To all models, in pixels of the screen.
    void TouchesBegan(Engine::Vector2 position);
    void TouchesMoved(Engine::Vector2 position);
    void TouchesEnded(Engine::Vector2 position);
    bool IsTouchMode2D() const { return _touchMode2D; }
    void SetTouchMode2D(bool is2D) { _touchMode2D = is2D; }

  private:
    Proxy Current() const { return _sceneIndex < _models.size() ? _models[_sceneIndex] : nullptr; }
    void TellAll(void (PuppetAppModel::*touch)(Engine::Vector2), Engine::Vector2 position);

    std::vector<Proxy> _models;
    std::size_t _sceneIndex = 0;
    bool _touchMode2D = false;
};
