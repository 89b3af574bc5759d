/*
 * Keeps the money of two jars, one for the room and one for parking, apart from the views that
 * show it. Money can be added directly, or announced with Expect and booked with Land once its
 * coin arrives. Collect empties a jar into the player's currency and reports to quests and videos.
 * Saving counts money still in flight, and loading puts it all into the jars. Initialize has to
 * create the jars before a save is loaded.
 */
#include "economy/tips/tip_jar_system.h"

#include <algorithm>
#include <limits>

#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/texts/culture.h"
#include "liveops/ads/videos_system.h"
#include "shell/game/game_root.h"
#include "shell/sounds/game_sounds.h"

namespace ambervine::economy {

RECORD_FIELDS(TipJarSaveModel, RegularAmount, ParkingAmount)

// One jar

Ref<TipJarView> TipJarController::View() {
  // A view once found is kept. As long as none is found, each call searches again and logs the
  // error again.
  if (_view) return _view;
  for (const Ref<TipJarView>& view : _scenes->FindAll<TipJarView>()) {
    if (view->Id() == _viewId) return _view = view;
  }
  Log::Error("Unable to find TipJarView with ID " + _viewId);
  return nullptr;
}

void TipJarController::Add(double amount) {
  std::string text = Culture::Invariant().Format(amount, "0.##");
  if (amount < 0) {
    return Log::Error("#TIP JAR# Invalid parameter. Can't add negative amount " + text +
                      " to the Tip Jar.");
  }
  _amount += amount;
  Log::Info("#TIP JAR# Added " + text +
            " money. Total: " + Culture::Invariant().Format(_amount, "0.##") + ".");
  if (auto view = View()) view->SetThreshold(_amount);
}

void TipJarController::Expect(double amount) {
  // Owned() grows at once while Amount() stays, so money in flight is saved but can't be collected
  // yet.
  ++_coinsInFlight;
  _expected += amount;
}

void TipJarController::Land(double amount) {
  --_coinsInFlight;
  // The last coin sets the sum to exactly 0, so no rounding remainder stays in Owned(). Before
  // that it can't fall below 0.
  _expected = _coinsInFlight > 0 ? std::max(0.0, _expected - amount) : 0;
  Add(amount);
}

void TipJarController::Collect() {
  // The jar is emptied before anything else runs, so a second call finds 0 and pays nothing.
  // Expected money isn't touched.
  double amount = std::exchange(_amount, 0);
  if (amount == 0) return;
  Log::Info("#TIP JAR# Collected " + Culture::Invariant().Format(amount, "0.##") + " money.");
  Ref<TipJarView> view = View();
  if (view) {
    _currencies->MoneyController().AddAmountWithAnimationFromWorldPoint(amount,
                                                                        view->Object().Position());
    view->Collect(amount);
  } else {
    _currencies->MoneyController().AddAmount(amount);
  }
  if (_sounds) _sounds->PlaySound(shell::eSound::ClaimMoneyReward);
  OnTipJarCollected(amount);
  _game->SaveSoon();
}

void TipJarController::OnTipJarCollected(double amount) {
  // Quest values are ints: the fraction is dropped, 12.7 counts as 12, and larger sums stop at the
  // highest int, since converting them would be undefined.
  int whole = static_cast<int>(std::min<double>(amount, std::numeric_limits<int>::max()));
  _quests->AddQuestStatisticValue(_viewId == PARKING_TIP_ID ? "MONEY_PARKING" : "MONEY_TIP", whole);
  _quests->AddQuestStatisticValue("MONEY_ANY", whole);
  _videos->WatchInterstitial("TIP_COLLECTED", nullptr);
}

void TipJarController::LoadAmount(double amount) {
  _amount = std::max(0.0, amount);
  // An empty jar without a known view has nothing to show, and View() would log an error for a jar
  // the city may not have.
  if (!HasToCollect() && !_view) return;  // not every city has both
  Ref<TipJarView> view = View();
  if (!view) return;
  view->SetThreshold(_amount);
  if (HasToCollect()) view->PlayAddMoneyFx();
}

// Both

void TipJarSystem::Initialize() {
  _tipJars.clear();
  for (const char* id : {ROOM_TIP_ID, PARKING_TIP_ID}) _tipJars[id] = _factory.Create(id);
}

std::vector<std::string> TipJarSystem::TipJarIds() const {
  std::vector<std::string> ids;
  for (const auto& [id, jar] : _tipJars) ids.push_back(id);
  return ids;
}

ITipJarController* TipJarSystem::GetTipJar(const std::string& id) const {
  if (const auto* jar = _tipJars.Find(id)) return jar->get();
  // Once the game has ended there are none, though tips may still fly. They are in the save.
  if (!_tipJars.empty()) Log::Error("#TIPJAR# could not find tipjar with id = " + id);
  return nullptr;
}

Value TipJarSystem::GenerateSaveModel() const {
  // Without jars GetTipJar returns null, which the lines below would dereference.
  if (_tipJars.empty()) return {};
  return ToValue(
      TipJarSaveModel{GetTipJar(ROOM_TIP_ID)->Owned(), GetTipJar(PARKING_TIP_ID)->Owned()});
}

void TipJarSystem::LoadSaveModel(const Value& saved) {
  TipJarSaveModel model;
  FillFromSaved(saved, model);
  // The amount is tested first, so an empty parking jar causes no search. Otherwise its money
  // moves to the room: 40 and 10 load as 50 and 0.
  if (model.ParkingAmount > 0 && !GetTipJar(PARKING_TIP_ID)->View()) {  // nobody could collect it
    model.RegularAmount += std::exchange(model.ParkingAmount, 0);
  }
  for (const auto& [id, jar] : _tipJars) {
    jar->LoadAmount(id == ROOM_TIP_ID ? model.RegularAmount : model.ParkingAmount);
  }
}

}  // namespace ambervine::economy
