#pragma once

#include <set>
#include <string>
#include <vector>

#include "core/game/save_part.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::kernel {
class CallBase;
class ServerTimeController;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

/// One request that costs or gives something.
struct PurchaseNote {
  std::string requestId;  // under which the server keeps its answer
  std::string userId;
  std::string type, id;  // what for
  int gems = 0;          // that it costs, as far as the game counts them
  int time = 0;          // of the request; Unix seconds
};
RECORD(PurchaseNote);

/// What the server was asked to take or to give. It is written down first, on this computer, and
/// the save says what of it the player has received. So a game that comes between the two, or has
/// lost the answer, can ask the server what has become of it, and nothing is given twice.
class PurchaseNotes final : public core::ISavePart {
 public:
  /// Answers the id for the request. Whoever tries again what was never answered keeps the first
  /// one, so that he doesn't pay twice.
  std::string Write(const std::string& type, const std::string& id, int gems = 0);
  /// The player gets it now: what is saved from here on says so.
  void Receive(const std::string& requestId);
  /// A refused one is forgotten. Without a word from the server, it may have been done all the
  /// same.
  void OnFailed(const std::string& requestId, const kernel::CallBase& failed);
  void Erase(const std::string& requestId);
  /// Lets the others go first.
  void Postpone(const std::string& requestId);
  /// One whose answer nobody waits for any more; null when there is none.
  const PurchaseNote* FindUnanswered();
  bool IsUnanswered(const std::string& requestId) const;

  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  bool IsUnanswered(const PurchaseNote& note) const;
  void ReadNotes();
  void Store() const;

  Inject<Preferences> _preferences;
  Inject<kernel::UserModel> _user;
  Inject<kernel::ServerTimeController> _serverTime;
  std::vector<PurchaseNote> _notes;    // of every player on this computer
  bool _areSomeUnread = false;         // those of earlier starts
  std::vector<std::string> _received;  // the last ones, by request
  std::set<std::string> _underWay;
};

}  // namespace ambervine::liveops
