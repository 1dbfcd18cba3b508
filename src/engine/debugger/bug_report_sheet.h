#pragma once

#include <filesystem>

#include "engine/core/component.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/label.h"

namespace Engine {

class Texture;

/// Asks what went wrong, and writes that with the debugger's information, the log and a picture of the game into a new
/// folder below "BugReports" in the data folder. Nothing is sent anywhere.
class BugReportSheet : public Component {
  public:
    void Begin(Callback<void(bool)> onDone, bool takeScreenshot, const std::string& description);

    /// Stays open, and says why, when the report cannot be written.
    void Save();
    void Cancel() { End(false); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Description", &BugReportSheet::_description)
            .Field("Status", &BugReportSheet::_status)
            .Operation("Save", &BugReportSheet::Save)
            .Operation("Cancel", &BugReportSheet::Cancel);
    }

  private:
    /// Gives the folder; throws when anything could not be written.
    std::filesystem::path Write() const;
    void End(bool wasWritten);

    Ref<TextInput> _description;
    Ref<Label> _status;

    Callback<void(bool)> _onDone;
    // As they were when the sheet opened.
    std::shared_ptr<Texture> _screenshot;
    std::string _state;
};

}  // namespace Engine
