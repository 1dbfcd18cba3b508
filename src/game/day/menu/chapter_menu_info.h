#pragma once

#include <string>

#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"

/// A chapter's button: its title, and a calendar leaf of its first day.
class ChapterMenuInfo : public Vantor::ManagedBehaviour {
  public:
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_chapterName", &ChapterMenuInfo::_chapterName)
            .Field("_buttonText", &ChapterMenuInfo::_buttonText)
            .Field("_calendarMonthText", &ChapterMenuInfo::_calendarMonthText)
            .Field("_calendarDateText", &ChapterMenuInfo::_calendarDateText)
            .Field("_canvasGroup", &ChapterMenuInfo::_canvasGroup);
    }

  protected:
    void OnStart() override;

  private:
    void UpdateTexts();

    std::string _chapterName;
    Engine::Ref<Engine::Label> _buttonText, _calendarMonthText, _calendarDateText;
    /// While it is locked, the button gives nothing away.
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
};
