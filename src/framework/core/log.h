#pragma once

#include <concepts>
#include <functional>
#include <initializer_list>
#include <set>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/object.h"
#include "engine/core/ordered_map.h"

namespace Engine {
struct LogEntry;
}

namespace Vantor {

/// Where the whole game reports what went wrong, instead of throwing: a line has a time stamp and a category, and may
/// point at an object. Errors always come through, all else passes a verbosity filter: a warning without a verbosity
/// counts as DEBUG, which the filter holds back.
class Log {
  public:
    /// A set of bits.
    enum class LogVerbosity { NONE = 0, INFO = 1, DEBUG = 2, TRACE = 4, TESTING = 3, ALL = 7 };

    /// The usual categories; any other word serves as well.
    enum class Category {
        GAME,
        ACHIEVEMENT,
        AI,
        BILLING,
        BUNDLE,
        CAMERA,
        EDITOR,
        GOAL,
        MULTIPLAYER,
        NETWORK,
        PLUGIN,
        RULES,
        STATE,
        SCENE,
        SCENESERVICE,
        STORAGE,
        TRIGGERABLE,
        UI,
    };

    enum class RemoteMessageType { Log, Warn, Error, Exception };

    /// The scene object, component or asset that a line is about, or none.
    class Context {
      public:
        Context(const Engine::Object* object = nullptr) : _object(object) {}
        template <class Reference>
            requires requires(const Reference& reference) {
                { reference.Get() } -> std::convertible_to<const Engine::Object*>;
            }
        Context(const Reference& reference) : _object(reference.Get()) {}

        const Engine::Object* Get() const { return _object; }

      private:
        const Engine::Object* _object;
    };

    static void Error(std::string_view category, std::string_view message, Context context = {});
    static void Error(std::string_view message, Context context = {}) { Error("GAME", message, context); }
    static void ErrorIf(std::string_view category, bool condition, std::string_view message, Context context = {});
    static void ErrorNullRef(std::string_view category, std::string_view parameter, Context context = {});
    static void ErrorIfNullRef(std::string_view category, Context referenceObj, Context context = {});
    /// Written at most twice for each id, the second time with the id in front.
    static void ErrorOnce(std::string_view category, std::string_view id, std::string_view message,
                          Context context = {});
    static void ErrorOnce(std::string_view category, std::string_view message, Context context = {});
    /// While one lives, errors that are among `written` are not written again. For what is tried anew in every frame.
    class OnlyNew {
      public:
        using Errors = std::set<std::string, std::less<>>;

        explicit OnlyNew(Errors& written) : _outer(std::exchange(Instance()._written, &written)) {}
        ~OnlyNew() { Instance()._written = _outer; }
        OnlyNew(const OnlyNew&) = delete;
        OnlyNew& operator=(const OnlyNew&) = delete;

      private:
        Errors* _outer;
    };

    static void Warn(LogVerbosity verbosity, std::string_view category, std::string_view message, Context context = {});
    static void Warn(std::string_view category, std::string_view message, Context context = {}) {
        Warn(LogVerbosity::DEBUG, category, message, context);
    }
    static void Warn(LogVerbosity verbosity, std::string_view message, Context context = {}) {
        Warn(verbosity, "GAME", message, context);
    }
    static void Warn(std::string_view message, Context context = {}) { Warn(LogVerbosity::DEBUG, message, context); }
    template <class... Arguments>
    static void WarnEditor(Arguments&&... arguments) {
        Warn(std::forward<Arguments>(arguments)...);
    }
    static void WarnIf(LogVerbosity verbosity, std::string_view category, bool condition, std::string_view message,
                       Context context = {}) {
        if (condition) Warn(verbosity, category, message, context);
    }
    static void WarnIf(std::string_view category, bool condition, std::string_view message, Context context = {}) {
        WarnIf(LogVerbosity::DEBUG, category, condition, message, context);
    }
    static void WarnNullRef(LogVerbosity verbosity, std::string_view category, std::string_view parameter,
                            Context context = {});
    static void WarnNullRef(std::string_view category, std::string_view parameter, Context context = {}) {
        WarnNullRef(LogVerbosity::DEBUG, category, parameter, context);
    }
    static void WarnIfNullRef(LogVerbosity verbosity, std::string_view category, Context referenceObj,
                              Context context = {}) {
        WarnIf(verbosity, category, !referenceObj.Get(), "Null Ref.", context);
    }
    static void WarnIfNullRef(std::string_view category, Context referenceObj, Context context = {}) {
        WarnIfNullRef(LogVerbosity::DEBUG, category, referenceObj, context);
    }
    /// As `ErrorOnce`; what the filter holds back does not count.
    static void WarnOnce(LogVerbosity verbosity, std::string_view category, std::string_view id,
                         std::string_view message, Context context = {});
    // Without both a verbosity and an id nothing is written.
    static void WarnOnce(std::string_view /*category*/, std::string_view /*message*/, Context = {}) {}
    static void WarnOnce(LogVerbosity, std::string_view /*category*/, std::string_view /*message*/, Context = {}) {}
    static void WarnOnce(std::string_view /*category*/, std::string_view /*id*/, std::string_view /*message*/,
                         Context = {}) {}

    static void InfoRelease(LogVerbosity verbosity, std::string_view category, std::string_view message,
                            Context context = {});
    static void Info(LogVerbosity verbosity, std::string_view category, std::string_view message,
                     Context context = {}) {
        InfoRelease(verbosity, category, message, context);
    }
    /// Only counts the id, if the filter lets it pass.
    static void InfoOnce(LogVerbosity verbosity, std::string_view category, std::string_view id,
                         std::string_view message, Context context = {});
    // Information without both a verbosity and a category is for the author at work: a build writes none of it.
    static void Info(std::string_view /*message*/, Context = {}) {}
    static void Info(LogVerbosity, std::string_view /*message*/, Context = {}) {}
    static void Info(std::string_view /*category*/, std::string_view /*message*/, Context = {}) {}
    static void InfoOnce(std::string_view /*category*/, std::string_view /*message*/, Context = {}) {}
    static void InfoOnce(LogVerbosity, std::string_view /*category*/, std::string_view /*message*/, Context = {}) {}
    static void InfoOnce(std::string_view /*category*/, std::string_view /*id*/, std::string_view /*message*/,
                         Context = {}) {}
    static void InfoIf(std::string_view /*category*/, bool /*condition*/, std::string_view /*message*/, Context = {}) {}
    static void Assert(bool /*isConditionTrue*/, std::string_view /*category*/, std::string_view /*message*/,
                       Context = {}) {}
    static void Break(std::string_view /*category*/, std::string_view message, Context context = {}) {
        Warn("Application", std::string("Breaking... ").append(message), context);
    }
    static void BreakIf(bool isConditionTrue, std::string_view category, std::string_view message,
                        Context context = {}) {
        if (isConditionTrue) Break(category, message, context);
    }

    /// How often each once-only id was reported in this run.
    using Counts = Engine::OrderedMap<std::string, int>;
    static const Counts& LogOnceIDCounts() { return Instance()._logOnceIDCounts; }
    static const Counts& WarnOnceIDCounts() { return Instance()._warnOnceIDCounts; }
    static const Counts& ErrorOnceIDCounts() { return Instance()._errorOnceIDCounts; }

    /// The latest message of each key, for the debug display on the screen.
    static void Visual(std::string_view key, std::string_view message);
    static Engine::OrderedMap<std::string, std::string>& VisualLogs() { return Instance()._visualLogs; }

    /// For a remote diagnostics service, which this build has not.
    static void Remote(RemoteMessageType, std::string_view /*message*/, Context = {}) {}
    static void Remote(RemoteMessageType,
                       std::initializer_list<std::pair<std::string_view, std::string_view>> /*keypairs*/) {}

    /// "83.2500 SAVE: "
    static std::string GetPrefix(std::string_view category);
    static std::string GetTimeStampPrefix();
    static bool IsVerbosityLevelMet(LogVerbosity verbosity);
    static void VerbosityFilter(LogVerbosity filter) { Instance()._logVerbosityLevelFilter = filter; }
    /// NONE and ALL count as DEBUG.
    static LogVerbosity VerifiedVerbosity(LogVerbosity verbosity);
    static bool UseTimeStamp() { return Instance()._useTimestampPrefix; }
    static void UseTimeStamp(bool use) { Instance()._useTimestampPrefix = use; }

    /// For authors' tools; the game does not act on it.
    static bool BreakOnException() { return Instance()._willBreakOnException; }
    static void BreakOnException(bool will) { Instance()._willBreakOnException = will; }
    static bool WillBreakOnException() { return BreakOnException(); }

    static Log& Instance();
    static void ResetLog() { Instance().OnInitialise(); }
    Log() { OnInitialise(); }
    /// Begins the time slice anew, and listens to the engine's log exactly once.
    void OnInitialise();
    void OnPlaymodeChanged() { OnInitialise(); }
    /// Counts from 0 to 100 and begins again.
    void UpdateHandler();
    // Hooks that this build leaves empty; the first hears every line of the engine's log.
    static void ExceptionHandler(const Engine::LogEntry&) {}
    void OnTimeSlice() {}

  private:
    /// The text to write, empty for none.
    static std::string CountOnce(Counts& counts, std::string_view id, std::string_view message);

    bool _useTimestampPrefix = true;
    bool _willBreakOnException = false;
    LogVerbosity _logVerbosityLevelFilter = LogVerbosity::INFO;
    int _timeSince = 0;
    OnlyNew::Errors* _written = nullptr;
    Counts _logOnceIDCounts, _warnOnceIDCounts, _errorOnceIDCounts;
    Engine::OrderedMap<std::string, std::string> _visualLogs;
};

}  // namespace Vantor
