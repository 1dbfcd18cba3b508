#include "game/screens/visuals/canvas_group_extensions.h"

#include "engine/core/application.h"

Engine::Task CanvasGroupExtensions::FadeTo(Engine::Ref<Engine::CanvasGroup> group, float targetAlpha, float overTime,
                                           Engine::Callback<void()> onComplete,
                                           std::shared_ptr<Async::ControlToken> externalControl) {
    const float way = targetAlpha - group->Alpha();
    for (bool isAhead = overTime > 0; isAhead;) {
        if (externalControl && externalControl->Abort) co_return;
        isAhead = (targetAlpha - group->Alpha()) * way > 0;
        group->Alpha(group->Alpha() + way / overTime * Engine::Application::Current().Clock.DeltaTime());
        co_await Engine::NextFrame();
        if (!group) co_return;
    }
    group->Alpha(targetAlpha);
    onComplete();
}
