/*
 * Moves the state of the game into the save document and back. Saving updates the held document in
 * place: each domain is asked for its part, and the city's parts go either to the main city or to
 * the progress of the running event. Loading first settles whether the event is over, then loads
 * the city, and only then hands out the parts, in an order that the domains depend on. A second
 * pass of `PostLoad` calls follows once they all have their data. The statistics take their own
 * way, through `StatisticsInDocument`.
 */
#include "shell/save/save_services.h"

#include <stdexcept>

#include "kernel/time/server_time_controller.h"
#include "shell/save/save_domains.h"
#include "zones/energy/energy_system.h"

namespace ambervine::shell {

using Document = AmbervineGamePersistentModel;

// Saving

namespace {

/// A domain that isn't there has nothing to say. What an older document has of it stays.
void Keep(Value& held, Value generated) {
  if (!generated.IsNone()) held = std::move(generated);
}

}  // namespace

AmbervinePersistentModelGeneratorService::AmbervinePersistentModelGeneratorService()
    : _domains(std::make_unique<SaveDomains>()) {}
// Defined here because `SaveDomains` is incomplete in the header, and the `unique_ptr` needs the
// whole type to delete it.
AmbervinePersistentModelGeneratorService::~AmbervinePersistentModelGeneratorService() = default;

kernel::SaveDocument AmbervinePersistentModelGeneratorService::CreateNewPersistentModel() {
  auto document = std::make_shared<Document>();
  // `cityId` stays empty in a new document, so `LoadCity` goes by this level.
  document->cityLevel = 1;
  document->waterPersistentData = _domains->water->GenerateDefaultPersistentData();
  document->liveopsOffers = _domains->liveopsOffers->GenerateDefaultPersistentData();
  document->videoPathsData = _domains->videoPaths->GenerateDefaultPersistentData();
  document->analyticsPersistentData = _domains->analytics->GenerateDefaultPersistentData();
  document->timedBonusesPersistentData = _domains->timedBonuses->GenerateDefaultPersistentData();
  document->spinsPersistentData = _domains->spins->GenerateDefaultPersistentData();
  // The member starts at 0, which would make a new player count as an old user.
  document->version = Document::CURRENT_VERSION;
  document->tutorials.Set("canDoTutorials", true);
  return document;
}

// A document must be held already. The same object is changed and returned, so whatever isn't
// written here keeps its last saved value.
kernel::SaveDocument AmbervinePersistentModelGeneratorService::GeneratePersistentModel() {
  int now = _serverTime->GetServerTimestamp();
  auto document = _domains->saveService->GetPersistentModel<Document>();
  document->cityId = _domains->cityPersistence->GeneratePersistentData();
  // Points at the main city's parts, which are a base of the document, until an event turns out to
  // be running.
  CitySaveModel* city = document.get();
  if (_domains->city->IsEvent()) {
    auto& progress = document->rotatingEventProgress;
    std::string eventId = _domains->rotatingEvents->GetCurrentEventID();
    // Progress of another event is cleared first. Otherwise `Keep` would carry its parts over
    // wherever a domain has nothing to say.
    if (progress.eventID != eventId) progress = {};
    progress.eventID = eventId;
    progress.timestamp = now;
    city = &progress;
  } else {
    // Left alone during an event, so that `LoadCity` can find the way back to the main city when
    // the event is over.
    document->lastMainCityId = _domains->cityPersistence->GetCurrentLoadedMainCity();
    document->timestamp = now;
  }
  // Gives no value to assign: `StatisticsInDocument` writes the counters into the held document.
  _domains->statistics->Save();
  Keep(document->quests, _domains->quests->GenerateSaveData());
  Keep(document->reusableMissions, _domains->reusableMissions->GenerateSaveData());
  Keep(document->premiumEmployees, _domains->premiumEmployees->GenerateSaveModel());
  Keep(document->tutorials, _domains->tutorials->GeneratePersistentData());
  Keep(document->rotatingEvents, _domains->rotatingEvents->GeneratePersistentModel());
  Keep(document->managers, _domains->managers->GenerateSaveModel());
  Keep(document->waterPersistentData, _domains->water->GeneratePersistentData());
  Keep(document->liveopsOffers, _domains->liveopsOffers->GeneratePersistentData());
  Keep(document->videoPathsData, _domains->videoPaths->GeneratePersistentData());
  // A typed record has no none state, so it replaces the old one without `Keep`.
  document->analyticsPersistentData = _domains->analytics->GeneratePersistentData();
  Keep(document->timedBonusesPersistentData, _domains->timedBonuses->GeneratePersistentData());
  FillCity(*city);
  Keep(document->spinsPersistentData, _domains->spins->GeneratePersistentData());
  return document;
}

// Writes to whichever city the caller chose and doesn't know whether that is the main city or an
// event's.
void AmbervinePersistentModelGeneratorService::FillCity(CitySaveModel& city) const {
  Keep(city.investigations, _domains->investigations->GenerateSaveModel());
  // Decks, currency and zones are typed records as well and are replaced on each save, where the
  // `Value` parts around them may keep their old content.
  city.decks = _domains->decks->GeneratePersistentData();
  Keep(city.news, _domains->news->GenerateSaveModel());
  city.currency = _domains->currency->GenerateSaveModel();
  Keep(city.improvements, _domains->improvements->GenerateSaveModel());
  city.zones = _domains->zones->GenerateSaveModel();
  Keep(city.ovenSlots, _domains->oven->GenerateSaveModel());
  Keep(city.employees, _domains->employees->GenerateSaveModel());
  Keep(city.employeeDraft, _domains->employeeDraft->GenerateSaveModel());
  Keep(city.suppliers, _domains->suppliers->GenerateSaveModel());
  Keep(city.tipJar, _domains->tipJar->GenerateSaveModel());
}

// Loading

AmbervinePersistentModelLoadService::AmbervinePersistentModelLoadService()
    : _domains(std::make_unique<SaveDomains>()) {}
AmbervinePersistentModelLoadService::~AmbervinePersistentModelLoadService() = default;

// The document is taken as a shared pointer by value, so the coroutine keeps it alive across the
// wait; `LoadCity` and `city` refer into it.
Routine AmbervinePersistentModelLoadService::LoadPersistentData(
    std::shared_ptr<AmbervineGamePersistentModel> document) {
  struct LoadingMark {
    explicit LoadingMark(kernel::ISaveService& service) : _service(service) {
      _service.SetIsLoading(true);
    }
    // Runs on an exception too, so a failed load doesn't leave the service marked as loading.
    ~LoadingMark() { _service.SetIsLoading(false); }
    kernel::ISaveService& _service;
  } mark(*_domains->saveService);

  // An event that is over decides which city is loaded.
  bool isEventOver = _domains->rotatingEvents->LoadPersistentModel(document->rotatingEvents);
  co_await LoadCity(*document, isEventOver);
  // Without a city there would be nobody to hand the zones to, and the next save would lose them.
  if (!_domains->city->CurrentLoadedCity()) throw std::runtime_error("No city could be loaded");

  // Empty parts for an event that starts afresh. It is a local of the coroutine, so `city` may
  // point to it until the end.
  const CitySaveModel newCity;
  const CitySaveModel* city = document.get();
  // Asks about the city that was really loaded, which is why it comes after the wait: an event
  // that is over has led back to the main city by now.
  if (_domains->city->IsEvent()) {
    const auto& progress = document->rotatingEventProgress;
    city = _domains->rotatingEvents->ShouldLoadPreviousEventProgress(progress.eventID) ? &progress
                                                                                       : &newCity;
  }
  RestoreDomains(*document, *city);
}

// Not a coroutine itself: it picks the overload, by level or by id, and passes on the routine of
// the city's persistence.
Routine AmbervinePersistentModelLoadService::LoadCity(const AmbervineGamePersistentModel& document,
                                                      bool isEventOver) {
  // Checked before the event, since without an id the level is all there is to go by.
  if (document.cityId.empty()) {
    return _domains->cityPersistence->LoadPersistentData(document.cityLevel);
  }
  return _domains->cityPersistence->LoadPersistentData(isEventOver ? document.lastMainCityId
                                                                   : document.cityId);
}

// The document isn't const because its `version` may be raised at the end. City parts come from
// `city`, which may belong to an event; those of the player come from `document` in either case.
void AmbervinePersistentModelLoadService::RestoreDomains(AmbervineGamePersistentModel& document,
                                                         const CitySaveModel& city) {
  // The order is part of the behaviour: a domain may need what an earlier one has loaded, as the
  // improvements show, which are loaded before and after the zones.
  _domains->currency->LoadSaveModel(city.currency);
  _domains->investigations->LoadSaveModel(city.investigations);
  _domains->improvements->LoadSaveModel(city.improvements);
  _domains->managers->LoadSaveModel(document.managers);
  _domains->zones->LoadSaveModel(city.zones);
  _domains->improvements->LoadSaveModel(city.improvements);  // again, with the zones there
  _energySystem->RefreshValues();
  _domains->employees->LoadSaveModel(city.employees);
  _domains->employeeDraft->LoadSaveModel(city.employeeDraft);
  _domains->water->LoadPersistentData(document.waterPersistentData);
  _domains->analytics->LoadPersistentData(document.analyticsPersistentData);
  _domains->suppliers->LoadSaveModel(city.suppliers);
  _domains->tipJar->LoadSaveModel(city.tipJar);
  _domains->quests->LoadSaveData(document.quests);
  _domains->reusableMissions->LoadSaveData(document.reusableMissions);
  _domains->orders->UpdateProducts();
  _domains->decks->LoadPersistentData(city.decks);
  _domains->oven->LoadSaveModel(city.ovenSlots);
  _domains->tutorials->LoadPersistentData(document.tutorials);
  _domains->news->LoadSaveModel(city.news);
  _domains->premiumEmployees->LoadSaveModel(document.premiumEmployees);
  _domains->liveopsOffers->LoadPersistentData(document.liveopsOffers);
  _domains->videoPaths->LoadPersistentData(document.videoPathsData);
  _domains->timedBonuses->LoadPersistentData(document.timedBonusesPersistentData);
  _domains->spins->LoadPersistentData(document.spinsPersistentData);
  // Until everything that old documents lack was mended, they stay old.
  if (document.IsAnOldUser() && _domains->oldUsersGrant->GiveInvestigations()) {
    // Saving leaves `version` as it finds it, so the grant isn't tried again for this document. If
    // it answers false, the 0 stays and the next load asks once more.
    document.version = Document::CURRENT_VERSION;
  }

  // Starts only when all parts are handed out, so a domain can rely here on the data of those that
  // were loaded after it.
  _domains->investigations->PostLoad();
  _domains->zones->PostLoad();
  _domains->playerLevel->PostLoad();
  _domains->orders->PostLoad();
  _domains->employees->PostLoad();
  _domains->clients->PostLoad();
  _domains->oven->PostLoad();
  _domains->analytics->PostLoad();
}

namespace {

/// The counters live in the save document.
class StatisticsInDocument final : public economy::IStatisticsPersistentDataService {
 public:
  economy::StatisticsSaveModel LoadStatisticsPersistenceData() const override {
    auto document = _saveService->GetPersistentModel<Document>();
    // Before a document is held, the counters start from their defaults.
    return document ? document->statistics : economy::StatisticsSaveModel();
  }
  void SaveStatisticsPersistentData(economy::StatisticsSaveModel statistics) override {
    // Changes the held document in memory; without one there is nowhere to put the counters, and
    // the call does nothing.
    if (auto document = _saveService->GetPersistentModel<Document>()) {
      document->statistics = std::move(statistics);
    }
  }

 private:
  Inject<kernel::ISaveService> _saveService;
};

}  // namespace

void AmbervineSaveGameInstaller::InstallBindings(Container& container) const {
  // Names the document type for the save core; it is the same type that the services here ask for
  // in `GetPersistentModel`.
  kernel::SaveCoreInstaller{settings}.InstallFor<Document>(container);
  container
      .Single<AmbervinePersistentModelGeneratorService, kernel::IPersistentModelGeneratorService>();
  container.Single<AmbervinePersistentModelLoadService>();
  // The class is local to this file, so it has to be bound here, and others reach it through the
  // interface.
  container.Single<StatisticsInDocument, economy::IStatisticsPersistentDataService>();
}

}  // namespace ambervine::shell
