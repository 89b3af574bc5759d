/*
 * Reads and changes one player record through the view that holds it. Access goes through
 * Record(), so a missing model reads as empty text or 0. Resource amounts are observables, so a
 * change made through AddResourceAmount reaches the handlers that SubscribeLocal attached. A
 * conversion is sent to the server and applied to the local record at once, without waiting for
 * the reply. The installer binds the controller, its view and default answers for the two systems
 * that the controller asks.
 */
#include "kernel/user/user_controller.h"

#include <limits>

#include "engine/container/container.h"
#include "kernel/bus/events.h"
#include "kernel/server/call_factory.h"
#include "kernel/user/user_calls.h"

namespace ambervine::kernel {

void UserController::Initialize() {
  // The view is made before the base class initializes. The last step reads View without a null
  // check, so View must be set by then.
  MakeInitialView();
  MonoController::Initialize();
  Show(View->Model);
}

UserView& UserController::MakeInitialView() {
  // InstallBindings may have made the view already; a repeated call hands back the same one.
  if (!InitialView) InitialView = Object().Add<UserView>();
  return *InitialView;
}

Observable<int>* UserController::Amount(const std::string& resourceId) const {
  UserModel* user = Record();
  return user ? user->resources.Find(resourceId) : nullptr;
}

int UserController::GetResourceAmount(const std::string& resourceId) const {
  Observable<int>* amount = Amount(resourceId);
  return amount ? amount->Value() : 0;
}

int UserController::AddResourceAmount(const std::string& resourceId, int added) {
  Observable<int>* amount = Amount(resourceId);
  if (!amount) return 0;
  // There is no floor: 5 with -8 added becomes -3. Going through the observable is what lets
  // subscribers hear of it.
  amount->Set(amount->Value() + added);
  return amount->Value();
}

int UserController::SpendResource(const std::string& resourceId, int amount) {
  return AddResourceAmount(resourceId, -amount);
}

bool UserController::ConvertResourcesFromPremium(const std::string& premiumId,
                                                 const std::string& resourceId, int amount) {
  int cost = _buildingSystem->GetPremiumForResource(resourceId, amount);
  // The target resource must already be in the record, or AddResourceAmount would do nothing after
  // the price was paid. Refusing here leaves both amounts as they were.
  if (GetResourceAmount(premiumId) <= cost || !Amount(resourceId)) return false;
  auto call = _callFactory->Create<CallUserConvertResource>();
  if (!call) return false;
  call->amount(amount);
  call->resource(resourceId);
  // The handler holds the bus and not the controller, so a late refusal needs only the bus to be
  // alive.
  call->Call(nullptr, [bus = &*_messageBus](CallBase&) { bus->Notify(SyncErrorEvent(0)); });
  // With 100 premium, a cost of 30 and an amount of 500, this leaves 70 and the next line adds
  // 500.
  SpendResource(premiumId, cost);
  AddResourceAmount(resourceId, amount);
  return true;
}

std::string UserController::GetIdUser() const {
  return Record() ? Record()->id_user : "";
}
std::string UserController::GetNick() const {
  return Record() ? Record()->nick.Value() : "";
}
int UserController::GetElo() const {
  return Record() ? Record()->elo.Value() : 0;
}
std::string UserController::GetShieldUntil() const {
  return Record() ? Record()->shield_until : "";
}
std::string UserController::GetLastAttackRecieved() const {
  return Record() ? Record()->last_attack_recieved : "";
}

const Table<std::string, UserModel::SocialNetworkData>& UserController::GetSocialNetworkData()
    const {
  // Static because a reference is returned: the empty table must outlive the call.
  static const Table<std::string, UserModel::SocialNetworkData> none;
  return Record() ? Record()->social_network_data : none;
}

const UserModel::SocialNetworkData* UserController::GetSocialNetworkDataByName(
    const std::string& network) const {
  return GetSocialNetworkData().Find(network);
}

int UserController::GetUserCurrentLevel() const {
  // For the id "42" this asks for "MAIN_PLAYER-42".
  return _characters->GetLevel("MAIN_PLAYER-" + GetIdUser());
}

UserController::Token UserController::SubscribeLocal(const std::string& resourceId,
                                                     std::function<void(int)> handler) {
  Observable<int>* amount = Amount(resourceId);
  if (!amount) return nullptr;
  // The list and the caller share one subscription, so it goes on even if the caller drops the
  // token.
  _localSubscriptions.push_back(
      std::make_shared<Subscription>(amount->Subscribe(std::move(handler))));
  return _localSubscriptions.back();
}

UserController::Token UserController::SubscribeElo(std::function<void(int)> handler) {
  if (!Record()) return nullptr;
  _localSubscriptions.push_back(
      std::make_shared<Subscription>(Record()->elo.Subscribe(std::move(handler))));
  return _localSubscriptions.back();
}

void UserController::UnSubscribeLocal(const Token& subscription) {
  if (!subscription) return;
  // Ended explicitly, because other holders of the token could keep the subscription alive after
  // it leaves the list.
  subscription->End();
  std::erase(_localSubscriptions, subscription);
}

void UserController::UnSubscribeLocalAll() {
  for (const Token& subscription : _localSubscriptions) subscription->End();
  _localSubscriptions.clear();
}

namespace {

/// Until there are buildings, nothing can be had for the premium resource.
class NoBuildings final : public IBuildingSystem {
 public:
  int GetPremiumForResource(const std::string&, int) const override {
    // No int balance is greater than this, so ConvertResourcesFromPremium refuses before it
    // creates a call.
    return std::numeric_limits<int>::max();
  }
};

class NoCharacters final : public ICharacterLevels {
 public:
  int GetLevel(const std::string&) const override { return -1; }
};

}  // namespace

void DIUserControllerInstaller::InstallBindings(Container& container) const {
  container.Instance(*userController);
  container.Instance(userController->MakeInitialView());
  container.Single<NoBuildings, IBuildingSystem>().AsDefault();
  container.Single<NoCharacters, ICharacterLevels>().AsDefault();
}

}  // namespace ambervine::kernel
