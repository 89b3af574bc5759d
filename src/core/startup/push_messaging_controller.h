#pragma once

#include <functional>

namespace ambervine::core {

/// Starts the push-messaging service. A desktop has none, so that is done at once.
class PushMessagingController {
 public:
  virtual ~PushMessagingController() = default;
  virtual void Initialize(std::function<void()> next) { next(); }
};

}  // namespace ambervine::core
