#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/mvc/controller.h"
#include "kernel/bus/message_bus.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

class CallFactory;

/// What resources cost in the premium one; the buildings' system knows.
class IBuildingSystem {
 public:
  virtual ~IBuildingSystem() = default;
  virtual int GetPremiumForResource(const std::string& resourceId, int amount) const = 0;
};

/// The levels of the player's characters.
class ICharacterLevels {
 public:
  virtual ~ICharacterLevels() = default;
  /// -1 when there is no such character.
  virtual int GetLevel(const std::string& characterId) const = 0;
};

/// Holds the user record that is shown.
class UserView final : public core::View<UserModel> {
 public:
  void Show(UserModel*) override {}
};

/// Reads and changes the user record that its view holds. Before one is shown, reads give 0 and
/// changes do nothing.
class UserController final : public core::MonoController<UserModel, UserView> {
 public:
  void Initialize() override;
  void Dispose() override {}
  /// Answers the one that is there, if there is one.
  UserView& MakeInitialView();

  int GetResourceAmount(const std::string& resourceId) const;
  // Both answer the new amount, which may fall below 0; 0 for a resource that the record lacks.
  int AddResourceAmount(const std::string& resourceId, int amount);
  int SpendResource(const std::string& resourceId, int amount);
  /// Pays with the premium resource for another one. Answers whether there was enough; the server's
  /// refusal arrives later, as a SyncErrorEvent.
  bool ConvertResourcesFromPremium(const std::string& premiumId, const std::string& resourceId,
                                   int amount);

  std::string GetIdUser() const;
  std::string GetNick() const;
  int GetElo() const;
  std::string GetShieldUntil() const;
  std::string GetLastAttackRecieved() const;
  const Table<std::string, UserModel::SocialNetworkData>& GetSocialNetworkData() const;
  const UserModel::SocialNetworkData* GetSocialNetworkDataByName(const std::string& network) const;
  /// -1 before there is a main character.
  int GetUserCurrentLevel() const;

  // Subscriptions that the controller keeps until they are ended here.
  using Token = std::shared_ptr<Subscription>;
  /// Calls at once with the amount and then at every change; null for a resource that the record
  /// lacks.
  Token SubscribeLocal(const std::string& resourceId, std::function<void(int)> handler);
  Token SubscribeElo(std::function<void(int)> handler);
  void UnSubscribeLocal(const Token& subscription);
  void UnSubscribeLocalAll();

 private:
  UserModel* Record() const { return View ? View->Model : nullptr; }
  Observable<int>* Amount(const std::string& resourceId) const;

  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<IBuildingSystem> _buildingSystem;
  Inject<ICharacterLevels> _characters;
  Inject<CallFactory> _callFactory;
  std::vector<Token> _localSubscriptions;
};

struct DIUserControllerInstaller {
  Ref<UserController> userController;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::kernel
