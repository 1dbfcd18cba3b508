/*
 * Offers the display's resolutions, either all of them or only the wide ones, and otherwise keeps
 * the values of a settings panel. The two list functions are static and need no instance, while
 * the panel's state belongs to the persistent one. `Describe` hands that state to a visitor, and
 * the panel's operations have empty bodies, so calling them changes none of it.
 */
#pragma once

#include <vector>

#include "engine/app/system.h"
#include "port/core/singletons.h"

namespace Engine {
// Enough for the references below, which this header only holds.
class Label;
}

/// Lists the screen's resolutions. Its panel is left to a desktop port: in this edition those operations do nothing.
class PLPCResolutionManager : public _PlenvoStudio::PLCoreUtils::Core::PersistentSingleton<PLPCResolutionManager> {
  public:
    using Resolutions = std::vector<Engine::Resolution>;

    // Being static, it can be the default argument of the next function, which then asks for the
    // list afresh on each call without an argument.
    static Resolutions GetSupportedResolutions() { return Engine::DisplayResolutions(); }
    /// Those of exactly 16 to 9; 1920 by 1080 where there is none.
    static Resolutions GetSupportedResolutionsWideScreen(Resolutions offered = GetSupportedResolutions());
    // `OpenPanel` and `ClosePanel` do not touch this flag, so it stays false unless a visitor of
    // `Describe` sets it.
    bool PanelIsActive() const { return m_panelIsActive; }
    /// Ends when the port's store is loaded.
    static Engine::Task GetSavedResolution();

    void UpResolutionText() {}
    void DownResolutionText() {}
    void UpRefreshText() {}
    void DownRefreshText() {}
    void SetWindowed() {}
    void AplyResolution() {}
    void OpenPanel() {}
    void ClosePanel() {}
    void FindCurrentResolution() {}
    // The parameter names are commented out because the empty body uses none of them; callers
    // still pass width, height and rate in this order.
    void SetResolutionFullScreen(int /*width*/, int /*height*/, int /*refreshRate*/) {}
    void SetResolutionWindowed(int /*width*/, int /*height*/) {}
    void SaveResolution(int /*width*/, int /*height*/, int /*refreshRate*/, bool /*windowed*/) {}

    template <class Type>
    static void Describe(Type& type) {
        using Self = PLPCResolutionManager;
        // The outward names are matched as text, so their odd capitals, as in `m_Resolution`
        // beside `m_upResolution`, have to stay as they are.
        type.Field("m_backButtonEventSystem", &Self::m_backButtonEventSystem)
            .Field("m_selectedResolution", &Self::m_selectedResolution)
            .Field("m_selectedResolutionWindowed", &Self::m_selectedResolutionWindowed)
            .Field("m_enableinput", &Self::m_enableinput)
            .Field("m_windowed", &Self::m_windowed)
            .Field("m_panelIsActive", &Self::m_panelIsActive)
            .Field("m_onlyWideScreenAspectRatio", &Self::m_onlyWideScreenAspectRatio)
            .Field("m_canvas", &Self::m_canvas)
            .Field("m_upResolution", &Self::m_upResolution)
            .Field("m_Resolution", &Self::m_Resolution)
            .Field("m_downResolution", &Self::m_downResolution)
            .Field("m_upRefresh", &Self::m_upRefresh)
            .Field("m_Refresh", &Self::m_Refresh)
            .Field("m_downRefresh", &Self::m_downRefresh)
            .Field("m_ResolutionText", &Self::m_ResolutionText)
            .Field("m_RefreshText", &Self::m_RefreshText)
            .Field("m_WindowedText", &Self::m_WindowedText)
            .Field("m_FullScreenText", &Self::m_FullScreenText);
    }

  private:
    int m_selectedResolution = 0, m_selectedResolutionWindowed = 0;
    // The wide-screen flag is the only one of these that starts as true.
    bool m_enableinput = false, m_windowed = false, m_panelIsActive = false, m_onlyWideScreenAspectRatio = true;
    Engine::Ref<Engine::SceneObject> m_backButtonEventSystem, m_canvas, m_upResolution, m_Resolution, m_downResolution,
        m_upRefresh, m_Refresh, m_downRefresh;
    Engine::Ref<Engine::Label> m_ResolutionText, m_RefreshText, m_WindowedText, m_FullScreenText;
};
