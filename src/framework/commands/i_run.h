#pragma once

namespace Vantor::Commands {

class IRun {
  public:
    virtual ~IRun() = default;
    virtual void Run() = 0;
};

}  // namespace Vantor::Commands
