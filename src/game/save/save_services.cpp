/*
 * Builds the save document out of what the domains report, and hands it back to them when a game
 * is loaded. Each domain answers for one named part; the player's parts lie in the document
 * itself, the city's either there or in the progress of the current event. Loading first settles
 * the events, then the city, and then restores the other domains in a fixed order. The small
 * classes at the end read statistics and the last main city from the same document.
 */
#include "game/save/save_services.h"

#include <algorithm>
#include <functional>
#include <stdexcept>

#include "core/game/save_part.h"
#include "economy/currencies/currency_service.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistic_names.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "game/save/save_order.h"
#include "game/system/game_system.h"
#include "liveops/events/rotating_events_system.h"
#include "world/city/city_system.h"
#include "world/world_ports.h"
#include "zones/game/zones_persistence.h"
#include "zones/zone/zones_system.h"

namespace ambervine::game {

using Document = AmbervineGamePersistentModel;

namespace {

/// Null when its domain is absent.
core::ISavePart* FindPart(Container& container, std::string_view name) {
  return container.Find<core::ISavePart>(std::string(name));
}

template <class Names>
bool Contains(const Names& names, std::string_view name) {
  return std::ranges::find(names, name) != std::end(names);
}

/// Lets domains fill their parts. Whoever has nothing to say, or isn't there, leaves what is held.
template <class Names, class Generate>
void Fill(Container& container, const Names& names, SaveParts& parts, Generate generate) {
  for (std::string_view name : names) {
    core::ISavePart* part = FindPart(container, name);
    Value generated = part ? (part->*generate)() : Value();
    if (!generated.IsNone()) parts.insert_or_assign(std::string(name), std::move(generated));
  }
}

/// Hands over a part of the document. One that can't be read stays there beside the new one that
/// the player goes on with, and takes its place as soon as it can be read.
void LoadPart(SaveParts& parts, const std::string& name,
              const std::function<void(const Value&)>& load) {
  // Only a JsonError counts as unreadable; anything else that is thrown goes on to the caller.
  auto isRead = [&](const Value& saved) {
    try {
      load(saved);
      return true;
    } catch (const JsonError& error) {
      Log::Error("The saved part " + name + " can't be read: " + error.what());
      return false;
    }
  };
  const std::string unreadable = name + "Unreadable";
  // Copied, not referred to, because the table is written and erased from below.
  const Value kept = parts[unreadable], saved = parts[name];
  // Once questsUnreadable can be read again, it replaces quests, and what was played since is
  // dropped. While it can't, quests is tried as usual and both stay.
  if (!kept.IsNone() && isRead(kept)) {
    parts[name] = kept;
    parts.erase(unreadable);
  } else if (!isRead(saved)) {
    // A part that was set aside earlier keeps its place; the newer one doesn't overwrite it.
    if (kept.IsNone()) parts[unreadable] = saved;
    parts.erase(name);
    // The failed attempt may have got halfway, so the domain starts again from an empty value.
    // This runs outside isRead, so a load has to accept one.
    load(Value());
  }
}

/// Brings the research tokens of a festival home, once: nothing there takes any.
void BringTokensHome(AmbervineGamePersistentModel& document) {
  constexpr auto id = economy::ICurrencyService::RESEARCH_TOKENS_CURRENCY;
  Value* festival = document.rotatingEventProgress.parts.Find("currency");
  Value* home = document.parts.Find("currency");
  if (!festival || !home) return;
  Value left = (*festival)[id], tokens = (*home)[id];
  const double amount = left["amount"].AsDouble();
  // With 30 there and 12 at home, this leaves 0 and 42. The next call finds 0 and returns, so
  // running it at each load adds nothing twice. The negated test also stops a NaN.
  if (!(amount > 0) || !tokens.IsObject()) return;
  left.Set("amount", 0.0);
  festival->Set(id, std::move(left));
  tokens.Set("amount", tokens["amount"].AsDouble() + amount);
  home->Set(id, std::move(tokens));
}

}  // namespace

// Saving

kernel::SaveDocument AmbervinePersistentModelGeneratorService::CreateNewPersistentModel() {
  auto document = std::make_shared<Document>();
  document->cityLevel = 1;
  // A version of 0 would mark a new player as an old user.
  document->version = Document::CURRENT_VERSION;
  // Stands unless the tutorials report a default part of their own: Fill would then replace this
  // one.
  document->parts["tutorials"].Set("canDoTutorials", true);
  auto generate = &core::ISavePart::GenerateDefaultSaveModel;
  Fill(*_container, kPlayerParts, document->parts, generate);
  Fill(*_container, kCityParts, document->parts, generate);
  return document;
}

// Brings the held document up to date in place, so there must be one already. The player's parts
// are written in either kind of city.
kernel::SaveDocument AmbervinePersistentModelGeneratorService::GeneratePersistentModel() {
  int now = _game->LastFrame();
  auto document = _saveService->GetPersistentModel<Document>();
  document->cityId = _cityPersistence->GeneratePersistentData();
  SaveParts* city = &document->parts;
  if (_city->IsEvent()) {
    auto& progress = document->rotatingEventProgress;
    std::string eventId = _rotatingEvents->GetCurrentEventID();
    // Another event starts from nothing. Fill leaves a part alone when its domain is silent, so
    // parts of the earlier event would stay.
    if (progress.eventID != eventId) progress = {};
    progress.eventID = eventId;
    progress.timestamp = now;
    city = &progress.parts;
  } else {
    document->lastMainCityId = _cityPersistence->GetCurrentLoadedMainCity();
    document->timestamp = now;
  }
  auto generate = &core::ISavePart::GenerateSaveModel;
  Fill(*_container, kPlayerParts, document->parts, generate);
  Fill(*_container, kCityParts, *city, generate);
  return document;
}

// Loading

Routine AmbervinePersistentModelLoadService::LoadPersistentData(
    std::shared_ptr<AmbervineGamePersistentModel> document) {
  // As a local of the routine it also ends the loading state when the throw below cuts the routine
  // short.
  struct LoadingMark {
    explicit LoadingMark(kernel::ISaveService& service) : _service(service) {
      _service.SetIsLoading(true);
    }
    ~LoadingMark() { _service.SetIsLoading(false); }
    kernel::ISaveService& _service;
  } mark(*_saveService);

  // An event that is over decides which city is loaded.
  bool isEventOver = false;
  // LoadPart may call this more than once; the last call, perhaps with an empty value, decides.
  LoadPart(document->parts, "rotatingEvents",
           [&](const Value& saved) { isEventOver = _rotatingEvents->LoadPersistentModel(saved); });
  co_await LoadCity(*document, isEventOver);
  // Without a city there would be nobody to hand the zones to, and the next save would lose them.
  if (!_city->CurrentLoadedCity()) throw std::runtime_error("No city could be loaded");

  // Used for an event that begins anew: the domains load empty values and never get the parts of
  // the earlier event.
  SaveParts newCity;
  SaveParts* city = &document->parts;
  auto& progress = document->rotatingEventProgress;
  const bool isGoingOn = _rotatingEvents->ShouldLoadPreviousEventProgress(progress.eventID);
  // Has to come before RestoreDomains, which hands out the currency that this changes.
  if (!isGoingOn || !_city->IsEvent()) BringTokensHome(*document);
  if (_city->IsEvent() && !isGoingOn) {
    city = &newCity;
    ForgetLevelsOfCity();
  } else if (_city->IsEvent()) {
    city = &progress.parts;
  }
  RestoreDomains(*document, *city);
}

Routine AmbervinePersistentModelLoadService::LoadCity(const AmbervineGamePersistentModel& document,
                                                      bool isEventOver) {
  // Who is in a main city, or on the way to the next one, doesn't care. The city of an event may go
  // with it.
  const world::City* city = _city->FindCity(document.cityId);
  // An id that the city system doesn't know says nothing of its kind, so the later save decides:
  // event 2000 against main city 1500 means an event.
  bool isOfEvent = city ? city->staticModel.isEvent
                        : document.rotatingEventProgress.timestamp > document.timestamp;
  // An unknown main city is still asked for by its id; an unknown city of an event sends the
  // player home.
  bool mustLeave = document.cityId.empty() || (isOfEvent && (isEventOver || !city));
  if (mustLeave && !document.cityId.empty()) _rotatingEvents->OnSentHome();
  const std::string& id = mustLeave ? document.lastMainCityId : document.cityId;
  // Without a last main city only the level number is left to go by.
  if (id.empty()) return _cityPersistence->LoadPersistentData(document.cityLevel);
  return _cityPersistence->LoadPersistentData(id);
}

// The level counters are statistics, kept with the player's parts, so those of an earlier run
// would otherwise still count in the new city.
void AmbervinePersistentModelLoadService::ForgetLevelsOfCity() {
  for (const zones::ZoneController* zone : _allZones->All()) {
    const std::string level = economy::LevelStatistic(zone->Model().id);
    if (_statistics->GetInt(level) != 0) _statistics->SetInt(level, 0);
  }
}

void AmbervinePersistentModelLoadService::RestoreDomains(AmbervineGamePersistentModel& document,
                                                         SaveParts& city) {
  auto load = [&](std::string_view name) {
    core::ISavePart* part = FindPart(*_container, name);
    if (!part || name == "statistics" || name == "rotatingEvents") return;  // are there already
    // Names in neither list, such as "energy", are looked up among the player's parts.
    LoadPart(Contains(kCityParts, name) ? city : document.parts, std::string(name),
             [part](const Value& saved) { part->LoadSaveModel(saved); });
  };
  auto loadRest = [&](const auto& names) {
    for (std::string_view name : names) {
      if (!Contains(kLoadedFirst, name)) load(name);
    }
  };
  // "improvements" stands twice in this list, so its LoadSaveModel has to bear a second call.
  std::ranges::for_each(kLoadedFirst, load);
  loadRest(kPlayerParts);
  // Each name in kCityParts is at present in kLoadedFirst too, so this matters only for a name
  // added to the former alone.
  loadRest(kCityParts);
  // Has to come before the version is raised below, which ends IsAnOldUser.
  if (document.IsAnOldUser()) _zones->CheckWorkstations();
  // Until everything that old documents lack was mended, they stay old.
  if (document.IsAnOldUser() && _oldUsersGrant->GiveInvestigations()) {
    document.version = Document::CURRENT_VERSION;
  }
  for (std::string_view name : kPostLoadOrder) {
    if (core::ISavePart* part = FindPart(*_container, name)) part->PostLoad();
  }
}

namespace {

/// The counters live in the save document.
class StatisticsInDocument final : public economy::IStatisticsPersistentDataService {
 public:
  // Without a document the counters come back at their defaults. If the saved ones can't be read,
  // the same object is filled again from an empty value.
  economy::StatisticsSaveModel LoadStatisticsPersistenceData() const override {
    economy::StatisticsSaveModel statistics;
    auto document = _saveService->GetPersistentModel<Document>();
    if (document) {
      LoadPart(document->parts, "statistics",
               [&](const Value& saved) { FillFromSaved(saved, statistics); });
    }
    return statistics;
  }

 private:
  Inject<kernel::ISaveService> _saveService;
};

class LastCitiesInDocument final : public world::ILastCities {
 public:
  std::string LastMainCityId() const override {
    auto document = _saveService->GetPersistentModel<Document>();
    return document ? document->lastMainCityId : "";
  }

 private:
  Inject<kernel::ISaveService> _saveService;
};

}  // namespace

void AmbervineSaveGameInstaller::InstallBindings(Container& container) const {
  kernel::SaveCoreInstaller{settings}.InstallFor<Document>(container);
  container
      .Single<AmbervinePersistentModelGeneratorService, kernel::IPersistentModelGeneratorService>();
  container.Single<AmbervinePersistentModelLoadService>();
  container.Single<StatisticsInDocument, economy::IStatisticsPersistentDataService>();
  container.Single<LastCitiesInDocument, world::ILastCities>();
}

}  // namespace ambervine::game
