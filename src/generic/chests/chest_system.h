#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <vector>

#include "kernel/server/calls.h"

namespace ambervine {
class Container;
}
namespace ambervine::kernel {
class GameDynamicModel;
class GameStaticModel;
class ServerTimeController;
class UserModel;
struct ChestDynamicModel;
struct GachaPrizesModel;
template <class T>
class IWarehouse;
}  // namespace ambervine::kernel
namespace ambervine::rules {
class ResourcesWarehouse;
}

namespace ambervine::generic {

class ChestModel;

/// Opens the player's chests: after a wait, or at once for the premium resource. What can't be done
/// is refused at once; else the server is asked, which gives the prizes and takes the price. A
/// chest that was opened is gone before the call-back runs.
///
/// Chests are named by their id, and by the index under which the player's data keep them.
class ChestSystem {
 public:
  using OnChestStartOpenSuccess = std::function<void()>;
  using OnChestSuccess = std::function<void(const std::vector<kernel::GachaPrizesModel>& prizes)>;
  using OnChestError = std::function<void(int errorCode)>;  // `ResultCallError` from the server

  // Any call-back may be missing.
  void StartOpen(const std::string& chestId, OnChestStartOpenSuccess onSuccess,
                 const OnChestError& onError);
  /// A closed one.
  void OpenInstantly(const std::string& chestId, const std::string& chestInventoryIndex,
                     const OnChestSuccess& onSuccess, const OnChestError& onError);
  void FinishOpen(const std::string& chestId, const std::string& chestInventoryIndex,
                  const OnChestSuccess& onSuccess, const OnChestError& onError);
  void FinishOpenFree(const std::string& chestId, const OnChestSuccess& onSuccess,
                      const OnChestError& onError);
  /// One that is opening.
  void FinishOpenInstantly(const std::string& chestId, const std::string& chestInventoryIndex,
                           const OnChestSuccess& onSuccess, const OnChestError& onError);

  /// Negative when it is over. For a closed chest: what it will take.
  std::chrono::seconds GetOpenTimeLeft(const kernel::ChestDynamicModel& chest) const;
  int GetOpenInstantlyPriceQuantity(std::chrono::seconds timeLeft) const;
  /// The price of a chest, and what is left of its time.
  int GetOpenInstantlyPriceQuantity(const kernel::ChestDynamicModel& chest,
                                    std::chrono::seconds& timeLeft) const;
  std::string GetOpenInstantlyPriceResource() const;
  /// Whether the player can pay for what is left.
  bool ValidateResources(const kernel::ChestDynamicModel& chest) const;

  /// Whether the server is still to answer.
  bool IsAsking() const { return _calls.IsWaiting(); }
  /// Null when there is none. A free chest comes before another one with its id.
  const kernel::ChestDynamicModel* GetChest(const std::string& chestId, bool& isFree) const;
  void RemoveChest(const std::string& chestId, const std::string& chestInventoryIndex, bool isFree);

 private:
  enum class State { Closed, Opening, Ready };
  /// The error code for a chest that isn't in that state, or that must be paid for and can't; 0
  /// when nothing is wrong.
  int Check(const std::string& chestId, State state, bool isPaid) const;
  template <class T>
  void Open(int fault, const std::string& chestId, const std::string& chestInventoryIndex,
            const OnChestSuccess& onSuccess, const OnChestError& onError);
  rules::ResourcesWarehouse Resources() const;

  Inject<kernel::GameDynamicModel> _playerData;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::UserModel> _user;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<kernel::IWarehouse<ChestModel>> _chests;
  kernel::Calls _calls;
};

struct DIChestInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
