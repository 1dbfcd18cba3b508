#include "tools/editor/debug_utility.h"

#include "engine/core/application.h"
#include "engine/core/scene.h"

namespace Vantor {
namespace {

constexpr double LongestHighlight = 60, HighlightTickSeconds = DebugUtility::UpdateIntervalInMilliseconds / 1000;

struct Highlights {
    DebugUtility::Requests ById;
};

class HighlightTimer : public Engine::Component {
  public:
    void EngineFrame() override {
        for (; Now() >= _due; _due += HighlightTickSeconds) DebugUtility::OnDebugUpdate();
    }

  private:
    static double Now() { return Engine::Application::Current().Clock.RealTime(); }

    double _due = Now() + HighlightTickSeconds;
};

}  // namespace

void DebugUtility::ColourHierarchy(const Engine::Ref<Engine::SceneObject>& object, Engine::Color colour,
                                   double seconds) {
    Instance().Highlight(object, colour, seconds);
}

void DebugUtility::Highlight(const Engine::Ref<Engine::SceneObject>& object, Engine::Color colour, double seconds) {
    if (seconds <= 0) return;
    if (!object) return Log::Error("Debug", "The object to highlight was null");
    HighlightRequest& request = HighlightRequests()[object->Id()];
    request = {object->Id(), colour, std::max(request.Time, std::min(seconds, LongestHighlight))};
}

DebugUtility::Requests& DebugUtility::HighlightRequests() { return Engine::RunState<Highlights>().ById; }

void DebugUtility::Initialise() {
    const auto timer = Engine::SceneObject::Create("HighlightTimer");
    Engine::KeepAcrossLoads(timer);
    timer->AddComponent<HighlightTimer>();
}

void DebugUtility::OnDebugUpdate() {
    std::vector<std::int32_t> over;
    for (auto& [id, request] : HighlightRequests())
        if ((request.Time -= HighlightTickSeconds) <= 0) over.push_back(id);
    for (std::int32_t id : over) HighlightRequests().erase(id);
}

std::string DebugUtility::MethodsOfType(const Engine::TypeInfo& type, bool includeInfo) {
    std::string text;
    for (const Engine::NamedOperation& operation : type.Operations()) {
        std::string parameters;
        for (const Engine::Parameter& parameter : operation.Parameters)
            parameters += (parameters.empty() ? "" : ", ") + Engine::Types().Of(*parameter.Type).Name();
        text.append(operation.Name).append(includeInfo ? "(" + parameters + ")\n" : "\n");
    }
    return text;
}

}  // namespace Vantor
