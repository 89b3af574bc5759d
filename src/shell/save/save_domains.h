/*
 * Gathers the handles to the services that take part in saving and loading, so that both
 * directions work with one list. The generator and the load service each own an instance through a
 * pointer to a type that their header only declares, which keeps these many includes out of it.
 * The order of the members means nothing for loading; the calls in `RestoreDomains` set that.
 */
#pragma once

#include "core/analytics/game_analytics.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/statistics/statistics_system.h"
#include "kernel/save/save_service.h"
#include "liveops/liveops_ports.h"
#include "people/people_ports.h"
#include "production/production_ports.h"
#include "shell/decks/deck_system.h"
#include "shell/save/save_document.h"
#include "tutorial/tutorial_ports.h"
#include "ui/ui_ports.h"
#include "world/city/city_system.h"
#include "zones/game/zones_persistence.h"

namespace ambervine::shell {

/// Everybody who has a part in the save document.
struct SaveDomains {
  // Holds the document that the generator updates, and is told while a load is running.
  Inject<kernel::ISaveService> saveService;
  Inject<world::CitySystem> city;
  Inject<world::CityPersistenceUseCases> cityPersistence;
  Inject<IDeckSystem> decks;
  Inject<economy::ICurrencyService> currency;
  // Used for saving alone: loading hands it nothing, as the counters are read from the held
  // document.
  Inject<economy::StatisticsSystem> statistics;
  Inject<economy::IGameQuestsSaveService> quests;
  Inject<economy::IGameReusableMissionsSaveService> reusableMissions;
  Inject<economy::IImprovementsSaveService> improvements;
  Inject<economy::IInvestigationsSaveService> investigations;
  Inject<economy::ITipJarSaveService> tipJar;
  // Has no part of its own in the document and is called just after loading; the same goes for
  // `clients`.
  Inject<economy::IPlayerLevelPersistenceSystem> playerLevel;
  // Asked only for documents whose `version` is 0.
  Inject<economy::IGiveRecipeInvestigationsToOldUsersGameService> oldUsersGrant;
  Inject<zones::ZonesPersistence> zones;
  Inject<people::IEmployeesPersistenceService> employees;
  Inject<people::IEmployeeDraftPersistenceService> employeeDraft;
  Inject<people::IManagersSaveService> managers;
  Inject<people::IPremiumEmployeesSaveService> premiumEmployees;
  Inject<people::IClientsSaveService> clients;
  // Saves nothing either, but refreshes its products in the middle of loading and is called again
  // at the end.
  Inject<people::IOrdersGameService> orders;
  Inject<production::ISuppliersSaveService> suppliers;
  Inject<production::IOvenSaveService> oven;
  Inject<production::IWaterPersistenceSystem> water;
  Inject<tutorial::ITutorialProgressService> tutorials;
  Inject<ui::INewsPersistenceService> news;
  Inject<liveops::IRotatingEventsPersistenceService> rotatingEvents;
  Inject<liveops::ILiveopsOffersPersistenceSystem> liveopsOffers;
  Inject<liveops::IVideoPathsPersistenceSystem> videoPaths;
  Inject<liveops::ITimedBonusesPersistenceSystem> timedBonuses;
  Inject<liveops::ISpinsPersistenceSystem> spins;
  Inject<core::IAnalyticsPersistenceSystem> analytics;
};

}  // namespace ambervine::shell
