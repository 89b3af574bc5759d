#pragma once

#include <optional>
#include <string>

#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::economy {
class GemsController;
}
namespace ambervine::kernel {
class CallBase;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

/// What the server is about to take gems for. It is written down first: should the program end
/// before the player has it, the next start can tell by his gems that he has paid.
class GemPurchaseNote final {
 public:
  struct Purchase {
    std::string userId;
    std::string type, id;  // what for
    int amount = 0;
    int gems = 0;  // that he had
    std::string requestId;
  };
  /// Answers the id for the request. Whoever asks again for what the server has never answered
  /// keeps the first one, so that he doesn't pay twice.
  std::string Write(const std::string& type, const std::string& id, int amount);
  void Erase();
  /// Without a word from the server the gems may be gone all the same: the next start will tell.
  void OnFailed(const kernel::CallBase& failed);
  /// What he has paid for and not got.
  std::optional<Purchase> Unfinished() const;

 private:
  std::optional<Purchase> Read() const;

  Inject<Preferences> _preferences;
  Inject<economy::GemsController> _gems;
  Inject<kernel::UserModel> _user;
};
RECORD(GemPurchaseNote::Purchase);

}  // namespace ambervine::liveops
