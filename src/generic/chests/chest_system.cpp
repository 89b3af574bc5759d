/*
 * Decides whether a chest can be opened now, and sends the matching request if so. The public
 * operations differ in the state that they demand, in whether they must be paid for and in the
 * request type; Check judges the first two, and Open does the rest for those that give prizes.
 * Prices come from a resources' warehouse that is filled afresh for each question. Nothing is
 * removed from the player's data until the server has agreed.
 */
#include "generic/chests/chest_system.h"

#include "generic/chests/chest_calls.h"
#include "generic/model/chest_model.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/error_codes.h"
#include "kernel/time/server_time_controller.h"
#include "rules/resources/resources_warehouse.h"

namespace ambervine::generic {

using kernel::ErrorCodes;

static void Refuse(const ChestSystem::OnChestError& onError, int errorCode) {
  if (onError) onError(errorCode);
}

// What the player has

const kernel::ChestDynamicModel* ChestSystem::GetChest(const std::string& chestId,
                                                       bool& isFree) const {
  // Free chests are looked up by chest id, which is why FinishOpenFree can use the id as the index
  // too.
  const kernel::ChestDynamicModel* free = _playerData->freeChests.Get(chestId);
  isFree = free != nullptr;
  if (free) return free;
  auto chest = _chests->Find(chestId);
  return chest ? &chest->Data() : nullptr;
}

// The two keys serve different stores: the index erases the record from the player's data, the id
// unregisters the model. A wrong isFree would look for the index in the other table.
void ChestSystem::RemoveChest(const std::string& chestId, const std::string& chestInventoryIndex,
                              bool isFree) {
  (isFree ? _playerData->freeChests : _playerData->playerChests).erase(chestInventoryIndex);
  _chests->Unregister(chestId);
}

// What it costs

std::chrono::seconds ChestSystem::GetOpenTimeLeft(const kernel::ChestDynamicModel& chest) const {
  // A closed chest has its whole opening time ahead, or 0 when its template is unknown.
  if (!chest.isOpening) {
    auto type = _gameData->GetChest(chest.templateId);
    return std::chrono::seconds(type ? type->time_to_open : 0);
  }
  // Rounds down, also below zero: 2.5 seconds left give 2, and half a second too late gives -1
  // rather than 0.
  return std::chrono::floor<std::chrono::seconds>(chest.finishOpenTime -
                                                  _serverTime->GetServerTime());
}

// A working copy with the player's amounts of this moment; changing it doesn't touch the player.
rules::ResourcesWarehouse ChestSystem::Resources() const {
  rules::ResourcesWarehouse resources;
  resources.definitions = _gameData->resources;
  for (const auto& [id, amount] : _user->resources) resources.Set(id, amount.Value());
  return resources;
}

int ChestSystem::GetOpenInstantlyPriceQuantity(std::chrono::seconds timeLeft) const {
  // Time is converted like a resource named "time", with one unit for each second.
  return Resources().CalculateConversionToPremium("time", rules::Limited(timeLeft.count()));
}

int ChestSystem::GetOpenInstantlyPriceQuantity(const kernel::ChestDynamicModel& chest,
                                               std::chrono::seconds& timeLeft) const {
  timeLeft = GetOpenTimeLeft(chest);
  return GetOpenInstantlyPriceQuantity(timeLeft);
}

std::string ChestSystem::GetOpenInstantlyPriceResource() const {
  return Resources().GetPremiumId();
}

bool ChestSystem::ValidateResources(const kernel::ChestDynamicModel& chest) const {
  // Having exactly the price is enough.
  return Resources().GetPremium() >= GetOpenInstantlyPriceQuantity(GetOpenTimeLeft(chest));
}

// Opening

int ChestSystem::Check(const std::string& chestId, State state, bool isPaid) const {
  bool isFree = false;
  const kernel::ChestDynamicModel* chest = GetChest(chestId, isFree);
  if (!chest) return ErrorCodes::ChestsInvalidInstanceId;
  // One comparison covers all three states: Closed demands that isOpening is false, while Opening
  // and Ready demand that it is true. Equal sides mean the wrong state.
  if (chest->isOpening == (state == State::Closed)) return ErrorCodes::ChestsInvalidState;
  DateTime now = _serverTime->GetServerTime();
  bool isReady = now >= chest->finishOpenTime;
  // For a chest that starts at 100 and finishes at 160, Opening is accepted from 100 up to just
  // before 160, and Ready from 160 on. Closed has no limits in time.
  if ((state == State::Ready && !isReady) ||
      (state == State::Opening && (isReady || now < chest->startOpenTime))) {
    return ErrorCodes::ChestsInvalidTime;
  }
  // Reached only when state and time are right, so a lack of resources is the last reason to be
  // told.
  return isPaid && !ValidateResources(*chest) ? ErrorCodes::ChestsNotEnoughResources : 0;
}

void ChestSystem::StartOpen(const std::string& chestId, OnChestStartOpenSuccess onSuccess,
                            const OnChestError& onError) {
  // Any code but 0 is a fault, and then no request is sent.
  if (int fault = Check(chestId, State::Closed, false)) return Refuse(onError, fault);
  _calls.Send<CallStartOpen>(
      [&](auto& call) {
        call.Id(chestId);
        call.Time(_serverTime->GetServerTimestamp());
      },
      [onSuccess = std::move(onSuccess)](auto&) {
        if (onSuccess) onSuccess();
      },
      [onError](const auto&) { Refuse(onError, ErrorCodes::ResultCallError); });
}

// The callers run Check themselves and pass its result as the fault, so that this part depends
// only on the request type.
template <class T>
void ChestSystem::Open(int fault, const std::string& chestId,
                       const std::string& chestInventoryIndex, const OnChestSuccess& onSuccess,
                       const OnChestError& onError) {
  if (fault) return Refuse(onError, fault);
  bool isFree = false;
  // Settled before sending and copied into the call-back, so that the chest is erased from the
  // table where it was found, whatever the player's data hold by the time of the reply.
  GetChest(chestId, isFree);
  _calls.Send<T>(
      [&](auto& call) {
        call.Id(chestId);
        call.Time(_serverTime->GetServerTimestamp());
      },
      [=, this](T& reply) {
        // The ids and call-backs used here are copies, since the caller's references may be gone
        // when the server answers.
        RemoveChest(chestId, chestInventoryIndex, isFree);
        if (onSuccess) onSuccess(reply.prizes);
      },
      [onError](const auto&) { Refuse(onError, ErrorCodes::ResultCallError); });
}

void ChestSystem::OpenInstantly(const std::string& chestId, const std::string& chestInventoryIndex,
                                const OnChestSuccess& onSuccess, const OnChestError& onError) {
  Open<CallOpenInstantly>(Check(chestId, State::Closed, true), chestId, chestInventoryIndex,
                          onSuccess, onError);
}

void ChestSystem::FinishOpen(const std::string& chestId, const std::string& chestInventoryIndex,
                             const OnChestSuccess& onSuccess, const OnChestError& onError) {
  Open<CallFinishOpen>(Check(chestId, State::Ready, false), chestId, chestInventoryIndex, onSuccess,
                       onError);
}

void ChestSystem::FinishOpenFree(const std::string& chestId, const OnChestSuccess& onSuccess,
                                 const OnChestError& onError) {
  // The free chest's id stands in for its inventory index as well.
  Open<CallFinishOpenFree>(Check(chestId, State::Ready, false), chestId, chestId, onSuccess,
                           onError);
}

void ChestSystem::FinishOpenInstantly(const std::string& chestId,
                                      const std::string& chestInventoryIndex,
                                      const OnChestSuccess& onSuccess,
                                      const OnChestError& onError) {
  Open<CallFinishOpenInstantly>(Check(chestId, State::Opening, true), chestId, chestInventoryIndex,
                                onSuccess, onError);
}

void DIChestInstaller::InstallBindings(Container& container) const {
  container.Single<ChestSystem>();
  // Lists each request type that ChestSystem sends.
  kernel::BindCalls<CallStartOpen, CallOpenInstantly, CallFinishOpen, CallFinishOpenFree,
                    CallFinishOpenInstantly>(container);
}

}  // namespace ambervine::generic
