#pragma once

namespace ambervine::shell {

/// How long the restaurant goes on earning without the player.
class IAwayTimeService {
 public:
  virtual ~IAwayTimeService() = default;
  /// Whole seconds.
  virtual int CalculateTimeAwayLimit() const = 0;
};

}  // namespace ambervine::shell
