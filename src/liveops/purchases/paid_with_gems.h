#pragma once

#include <string>

namespace ambervine::liveops {

/// Gives what gems were paid for, when the program ended before the player had it. Bound under the
/// type that `TryToSpendGems` was told. What he has by now, he doesn't get again.
class IPaidWithGems {
 public:
  virtual ~IPaidWithGems() = default;
  virtual void GivePaid(const std::string& id) = 0;
};

}  // namespace ambervine::liveops
