#pragma once

namespace Vantor {

class GameProperty;

/// How far something has come, from 0 to 1.
class IProgress {
  public:
    virtual ~IProgress() = default;
    virtual float GetProgress() const = 0;
};

/// Shows a progress that a gesture or a property gives it.
class IProgressController : public virtual IProgress {
  public:
    virtual void SetProgress(float progress) = 0;
    /// One that holds a float.
    virtual void SetProgress(const GameProperty& property) = 0;
    virtual void SetProgress(const IProgressController& other) = 0;
};

}  // namespace Vantor
