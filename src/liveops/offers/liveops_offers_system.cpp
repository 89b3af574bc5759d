/*
 * Creates the offers and slots from the game data and keeps each slot filled with an offer that
 * fits. The offers are owned by one list and the slots only point into it, so both are built and
 * cleared together. Initialize has to come before LoadSaveModel, which fills offers and slots that
 * already exist. After that Tick runs the time of the shown offers and looks at the slots at
 * intervals, telling the listeners of each change.
 */
#include "liveops/offers/liveops_offers_system.h"

#include <algorithm>

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "kernel/data/game_static_model.h"
#include "liveops/offers/conditions_processor.h"

namespace ambervine::liveops {

RECORD_FIELDS(LiveopsOffersPersistentData, Slots, Offers)
RECORD_FIELDS(LiveopsOffersSettings, RefreshTime)

// Life

void LiveopsOffersSystem::Initialize() {
  // A second call would otherwise add every offer and slot twice.
  Dispose();
  for (const auto& [id, model] : *_offerModels) {
    if (model) CreateOffer(*model);
  }
  for (const auto& [id, model] : *_slotModels) {
    if (model && model->enabled) _slots.push_back({model.get()});
  }
  // The timer starts full, so the first tick with any time in it fills the slots at once.
  _refreshTimer = _settings->RefreshTime;
}

void LiveopsOffersSystem::CreateOffer(const LiveopsOffersGameOfferStaticModel& model) {
  // A type that is neither oneshot nor weekly becomes a plain offer. A weekly one needs a row
  // under its own id in the weekly table and a readable day; without them it isn't created, and
  // slots that name it pass over it.
  if (model.type == LiveopsOffersConstants::ONESHOT) {
    _offers.push_back(_oneshot.Create(model));
  } else if (model.type != LiveopsOffersConstants::WEEKLY) {
    _offers.push_back(_plain.Create(model));
  } else if (const auto* week = _weeklyModels->Get(model.id)) {
    auto times =
        WeeklyTimes::From(week->dayOfWeek, week->atHour, model.duration, _wallClock->UtcNow());
    if (times) _offers.push_back(_weekly.Create(model, *times));
  }
}

void LiveopsOffersSystem::Dispose() {
  _slots.clear();
  _offers.clear();
}

void LiveopsOffersSystem::Tick(float deltaTime) {
  for (Slot& slot : _slots) {
    // Only offers in a slot are ticked, on every call and not just at a refresh, so a oneshot
    // offer loses no time while it isn't shown.
    if (slot.offer) slot.offer->Tick(deltaTime);
  }
  _refreshTimer += deltaTime;
  if (_refreshTimer <= _settings->RefreshTime) return;
  // What is left over is carried on. With a refresh time of 1, a tick of 3.5 seconds leaves 2.5,
  // and the following ticks refresh again until that is used up.
  _refreshTimer -= _settings->RefreshTime;
  for (Slot& slot : _slots) Refresh(slot);
}

// Slots

void LiveopsOffersSystem::Refresh(Slot& slot) {
  if (slot.offer) {
    slot.offer->ProcessAvailavility();
    if (slot.offer->Enabled()) return;
    // The slot is emptied before the listeners hear of it, so GetOfferOf no longer answers with
    // the old offer. The id is copied, so it doesn't depend on the offer while they are told.
    const std::string gone = std::exchange(slot.offer, nullptr)->Model().id;
    _listeners.Tell(&ILiveopsOffersEventListener::DisableOfferAfter, gone);
  }
  for (const std::string& id : slot.model->offers) {
    LiveopsOffer* offer = GetOffer(id);
    // The order in the slot's list is the precedence. Slots are refreshed in turn, so when two
    // want the same offer, the earlier one gets it.
    if (!offer || IsShown(*offer) || !offer->CanBeEnabled()) continue;
    // Placed and enabled first, so that a listener who asks for the slot finds the offer running.
    slot.offer = offer;
    offer->Enable();
    _listeners.Tell(&ILiveopsOffersEventListener::EnableOfferAfter, id);
    return;
  }
}

bool LiveopsOffersSystem::IsShown(const LiveopsOffer& offer) const {
  return std::ranges::find(_slots, &offer, &Slot::offer) != _slots.end();
}

LiveopsOffer* LiveopsOffersSystem::GetOffer(const std::string& offerId) const {
  for (const auto& offer : _offers) {
    if (offer->Model().id == offerId) return offer.get();
  }
  return nullptr;
}

LiveopsOffer* LiveopsOffersSystem::GetOfferOf(const std::string& slotId) const {
  for (const Slot& slot : _slots) {
    if (slot.model->id == slotId) return slot.offer;
  }
  return nullptr;
}

std::vector<LiveopsOffersSystem::Item> LiveopsOffersSystem::GetItems(
    const std::string& offerId) const {
  std::vector<Item> items;
  const auto* visual = GetVisualModel(offerId);
  if (!visual) return items;
  for (const auto& [id, quantity] : visual->ItemsDictionary()) {
    // Items that the game data don't know are left out, so the list may be shorter than the
    // dictionary.
    if (const auto* item = _itemModels->Get(id)) items.emplace_back(item, quantity);
  }
  return items;
}

const LiveopsOffersGameVisualInfoStaticModel* LiveopsOffersSystem::GetVisualModel(
    const std::string& offerId) const {
  return _offerModels->Get(offerId) ? _visualModels->Get(offerId) : nullptr;
}

std::shared_ptr<const kernel::InAppStaticModel> LiveopsOffersSystem::GetAssociatedInAppStaticModel(
    const std::string& offerId) const {
  const auto* offer = _offerModels->Get(offerId);
  return offer ? _gameData->GetInApp(offer->inApp) : nullptr;
}

// The save

Value LiveopsOffersSystem::GenerateDefaultSaveModel() const {
  return ToValue(LiveopsOffersPersistentData());
}

Value LiveopsOffersSystem::GenerateSaveModel() const {
  LiveopsOffersPersistentData data;
  for (const Slot& slot : _slots) {
    if (slot.offer) data.Slots[slot.model->id] = slot.offer->Model().id;
  }
  for (const auto& offer : _offers) data.Offers[offer->Model().id] = offer->GetPersistentModel();
  Value saved = ToValue(data);
  // Replaces the records just written by the same ones joined with those kept for offers that
  // aren't there now; otherwise a save would lose their progress.
  saved.Set("Offers", _kept.With(ToValue(data.Offers)));
  return saved;
}

void LiveopsOffersSystem::LoadSaveModel(const Value& saved) {
  // The records come before the slots: the check of a oneshot offer below reads its remaining
  // time, which is 0 until its record is loaded. False says that no offer took the record.
  _kept.Load(saved["Offers"], [this](const std::string& id, const Value& record) {
    LiveopsOffer* offer = GetOffer(id);
    if (!offer) return false;
    LiveopsOfferPersistentModel model;
    FillFromSaved(record, model);
    offer->SetPersistentModel(model);
    return true;
  });
  for (Slot& slot : _slots) {
    LiveopsOffer* offer = GetOffer(saved["Slots"][slot.model->id].AsText());
    if (!offer) continue;
    // Enable is not called here, as it would give a oneshot offer its full time again and raise
    // its count. One that no longer fits stays in the slot until the next refresh, which tells the
    // listeners that it has gone.
    slot.offer = offer;
    offer->ProcessAvailavility();
  }
}

// The log

void LiveopsOffersEventListener::EnableOfferAfter(const std::string& offerId) {
  Log::Info("#LIVEOPS OFFERS# Oferta activa " + offerId);
}

void LiveopsOffersEventListener::DisableOfferAfter(const std::string& offerId) {
  // PurchaseAfter leads here, too, so this entry alone doesn't show that a slot was emptied.
  Log::Info("#LIVEOPS OFFERS# Oferta desactivada " + offerId);
}

void LiveopsOffersInstaller::InstallBindings(Container& container) const {
  container.Keep(LoadContent<LiveopsOffersSettings>(container.Get<Assets>(), "settings/offers"));
  container.Single<ConditionsProcessor>();
  container.Single<LiveopsOffersSystem>();
  container.Listener<LiveopsOffersEventListener, ILiveopsOffersEventListener>();
  container.Role<LiveopsOffersSystem, core::IGameService>("liveopsOffers");
  container.Role<LiveopsOffersSystem, core::ISavePart>("liveopsOffers");
}

}  // namespace ambervine::liveops
