/*
 * Runs building operations on the client first and then tells the server. An operation brings the
 * rules up to date with time and resources, lets them decide, copies their record of the outcome,
 * applies costs, rewards or experience to the player and sends the matching request. When the
 * reply comes, most operations check the player's data again before they send analytics. Init must
 * come first, because it hands the rules their templates and the player's buildings.
 */
#include "generic/buildings/building_system.h"

#include <algorithm>

#include "core/analytics/analytics_provider.h"
#include "core/formatting/random_id_generator.h"
#include "engine/base/wall_clock.h"
#include "generic/buildings/building_calls.h"
#include "generic/model/character.h"
#include "kernel/data/game_static_model.h"
#include "kernel/time/server_time_controller.h"
#include "rules/numbers.h"

namespace ambervine::generic {

using kernel::BuildingDynamicModel;
using EType = core::ResourceEvent::EType;

void BuildingSystem::Init() {
  _rules->Clear();
  _rules->SetTemplates(_gameData->buildings);
  _rules->SetData(_playerData->buildings);
  _buildings.clear();
  // The buildings have to be in the registry by now. An entry may be null, which ForgetBuilding
  // allows for.
  for (const auto& [id, record] : _playerData->buildings) _buildings.push_back(_registry->Find(id));
  // This sets up the resources; UpdateResources brings in the player's amounts before an
  // operation.
  _rules->resources.InitWithArray(_gameData->resources);
}

// What the rules know

void BuildingSystem::UpdateTime() {
  _rules->UpdateTime(_serverTime->GetServerTimestamp());
}

void BuildingSystem::UpdateResources() {
  for (const auto& [id, resource] : _gameData->resources) {
    // The rules reckon with their own copy of the amounts. What an operation costs the player is
    // taken from _user separately, and the next update copies the result back here.
    _rules->resources.Set(id, _user->GetResourceAmount(id));
  }
}

// Operations call this before they ask the rules; otherwise the rules would judge by an old time
// or by amounts that have since been spent.
void BuildingSystem::Update() {
  UpdateTime();
  UpdateResources();
}

int BuildingSystem::CalculateBuildRemainingTime(const std::string& id, int level) {
  // A remaining time depends on the clock, so the resources are not copied here.
  UpdateTime();
  return _rules->CalculateBuildRemainingTime(id, level);
}

int BuildingSystem::CalculateRemainingBoostTime(const std::string& id) {
  UpdateTime();
  return _rules->CalculateRemainingBoostTime(id);
}

bool BuildingSystem::UpdateBoostState(const std::string& id) {
  Update();
  return _rules->UpdateBoostState(id);
}

std::string BuildingSystem::GetNewBuildingId(const std::string& templateId) const {
  // The main building uses its template id as its own id, which lets Create recognize it by
  // comparing ids.
  return templateId == _rules->main_building_id
             ? templateId
             : core::RandomIdGenerator::GenerateNewId(_clock->UtcNow(), *_random);
}

int BuildingSystem::GetPremiumForResource(const std::string& resourceName, int amount) const {
  return _rules->resources.CalculateConversionToPremium(resourceName, amount);
}

int BuildingSystem::GetMaxCapacity(const std::string& resourceName) const {
  // The limit up to which a refund may fill the resource serves as its capacity.
  return _rules->CalculateRefundLimit(resourceName);
}

// Steps

const BuildingDynamicModel* BuildingSystem::Find(const std::string& id) const {
  return _playerData->buildings.Get(id);
}

std::shared_ptr<Character> BuildingSystem::PlayerCharacter() const {
  const kernel::CharacterDynamicModel* record = _playerData->GetMainCharacter();
  // Null when the player has no main character yet; AddExperience then gives nothing.
  return record ? _characters->Find(record->id) : nullptr;
}

void BuildingSystem::AddBuilding(const std::string& id) {
  // The rules must already hold a record under this id, so this may run only after they have
  // accepted the creation.
  std::shared_ptr<BuildingDynamicModel> record = _rules->buildings_data[id];
  auto type = _rules->buildings_templates[record->templateId];
  // The building gets the record before the Put below moves it away.
  BuildingPtr building = _newBuildings.Create(std::move(type), record);
  _playerData->buildings.Put(id, std::move(record));
  _registry->RegisterAndResolve(id, building);
  _buildings.push_back(std::move(building));
}

void BuildingSystem::ForgetBuilding(const std::string& id) {
  std::erase_if(_buildings, [&](const auto& held) { return held && held->GetId() == id; });
  // The checks make a second call harmless, and CancelBuild does call this twice when a reply
  // finds the building gone from the rules.
  if (_registry->Find(id)) _registry->Unregister(id);
  _playerData->buildings.erase(id);
}

void BuildingSystem::ApplyResourceCosts(const Record& record) {
  // The names and amounts are parallel lists: amounts[i] belongs to resources[i].
  for (std::size_t i = 0; i < record.resources.size(); ++i) {
    if (record.amounts[i] != 0) _user->SpendResource(record.resources[i], record.amounts[i]);
  }
}

void BuildingSystem::ApplyResourceRewards(const Record& record) {
  for (std::size_t i = 0; i < record.resources.size(); ++i) {
    if (record.amounts[i] == 0) continue;
    const std::string& resource = record.resources[i];
    // A reward fills no more than the free room: with a capacity of 1000 and 950 in hand, a refund
    // of 100 adds 50. The difference is taken in 64 bits so that it can't overflow before Limited.
    int room =
        rules::Limited(std::int64_t{GetMaxCapacity(resource)} - _user->GetResourceAmount(resource));
    _user->AddResourceAmount(resource, std::min(record.amounts[i], room));
  }
}

void BuildingSystem::AddExperience(const Record& record) {
  auto character = PlayerCharacter();
  if (!character || record.xp == 0) return;
  Observable<int>& points = character->Data().xp;
  // Added in 64 bits, so a large total can't overflow before Limited brings it back to an int.
  points.Set(rules::Limited(std::int64_t{points.Value()} + record.xp));
}

// The server

template <class TCall>
void BuildingSystem::Tell(const std::function<void(TCall&)>& fill, std::function<void()> onOk,
                          Failure failure) {
  // The first lambda holds fill by reference, so it may be used only while this method runs. The
  // reply handlers come later and own what they need.
  _calls.Send<TCall>(
      [&](TCall& call) {
        fill(call);
        // This is the time the rules were last set to, the same one the operation was worked out
        // with, and not a fresh reading.
        call.Time(_rules->time);
      },
      [onOk = std::move(onOk)](TCall&) {
        // An operation with nothing to do on success passes nullptr, which arrives here as an
        // empty function.
        if (onOk) onOk();
      },
      [this, failure = std::move(failure)](const kernel::CallBase& failed) {
        // The handler undoes nothing: it sends an error event and leaves the local change in
        // place.
        _analytics->SendEvent(core::ErrorEvent(
            failure.name, core::ErrorEvent::ESeverity::Error,
            failure.text + " with error code " + std::to_string(failed.errorCode)));
      });
}

template <class TCall>
void BuildingSystem::TellOf(const std::string& id, std::function<void()> onOk, Failure failure) {
  // Tell for requests that need nothing but the building's id besides the time.
  Tell<TCall>([&](TCall& call) { call.Id(id); }, std::move(onOk), std::move(failure));
}

void BuildingSystem::TrackBuildingEvents(const Record& record, EType type,
                                         const std::string& itemType,
                                         const std::string& itemId) const {
  for (std::size_t i = 0; i < record.resources.size(); ++i) {
    // One event goes out per resource, and those with a zero amount are left out.
    if (record.amounts[i] == 0) continue;
    _analytics->SendEvent(core::ResourceEvent(
        type, itemType, itemId, static_cast<float>(record.amounts[i]), record.resources[i]));
  }
}

void BuildingSystem::TrackBuildEvents(const Record& record) const {
  auto type = _gameData->GetBuilding(record.buildingTemplateId);
  // An unknown template still yields events, with an empty item id.
  TrackBuildingEvents(record, EType::Substraction, "Build", type ? type->name : "");
}

static std::string NameOf(const rules::BuildingOperationRecord& record) {
  // For messages: id "b7" of template "farm" gives "b7(farm)".
  return record.buildingDataId + "(" + record.buildingTemplateId + ")";
}

// Constructions

int BuildingSystem::Create(const std::string& id, const std::string& templateId,
                           bool spendResources) {
  Update();
  // On refusal the caller gets the rules' error code before the player's data is touched or a
  // request is sent.
  if (!_rules->Create(id, templateId, spendResources)) return LastOperation().errorCode;
  // A copy, because the reply handler reads it later, when another operation may have replaced the
  // last one.
  Record record = LastOperation();
  if (spendResources) ApplyResourceCosts(record);
  AddBuilding(id);
  // Captures by value, since the arguments are gone when the reply comes.
  auto onOk = [=, this] {
    if (ValidateCreate(id, templateId)) TrackBuildEvents(record);
  };
  Failure failure{"BUILDING_CREATE_FAILED", "Failed to create building of type " + templateId};
  if (id == _rules->main_building_id) {
    // The main building is sent with no id or template; other buildings need both.
    Tell<CallCreateMainBuilding>([](auto&) {}, onOk, failure);
  } else {
    Tell<CallCreate>(
        [&](auto& call) {
          call.StaticId(templateId);
          call.Id(id);
        },
        onOk, failure);
  }
  return record.errorCode;
}

int BuildingSystem::CreateInstantly(const std::string& id, const std::string& templateId,
                                    bool spendResources) {
  Update();
  if (!_rules->CreateInstantly(id, templateId, spendResources)) return LastOperation().errorCode;
  Record record = LastOperation();
  if (spendResources) ApplyResourceCosts(record);
  AddBuilding(id);
  Tell<CallCreateInstantly>(
      [&](auto& call) {
        call.StaticId(templateId);
        call.Id(id);
      },
      [=, this] {
        // Stricter than in Create: the building must also be finished when the reply comes.
        if (ValidateCreateInstantly(id, templateId)) TrackBuildEvents(record);
      },
      {"BUILDING_CREATE_INSTANTLY_FAILED",
       "Failed to create building of type " + templateId + " using premium"});
  // The construction is over at once, so its experience is given here. Create gives none and
  // leaves that to FinishBuild.
  AddExperience(record);
  return record.errorCode;
}

int BuildingSystem::Build(const std::string& id, int level, bool spendResources) {
  Update();
  // The caller passes the present level and the rules get the one to reach: 2 asks for 3.
  if (!_rules->Build(id, level + 1, spendResources)) return LastOperation().errorCode;
  Record record = LastOperation();
  if (spendResources) ApplyResourceCosts(record);
  TellOf<CallLevelUp>(id,
                      [=, this] {
                        // Passes for level 3 in the example both while the upgrade from 2 is
                        // running and once it has finished.
                        if (ValidateBuild(id, level + 1)) TrackBuildEvents(record);
                      },
                      {"BUILDING_CREATE_FAILED", "Failed to upgrade building " + NameOf(record) +
                                                     " to level " + std::to_string(level)});
  return record.errorCode;
}

int BuildingSystem::BuildInstantly(const std::string& id, int level, bool spendResources) {
  Update();
  if (!_rules->BuildInstantly(id, level + 1, spendResources)) return LastOperation().errorCode;
  Record record = LastOperation();
  if (spendResources) ApplyResourceCosts(record);
  TellOf<CallLevelUpInstantly>(id,
                               [=, this] {
                                 // Here the new level must have been reached, with no construction
                                 // running.
                                 if (ValidateBuildInstantly(id, level + 1))
                                   TrackBuildEvents(record);
                               },
                               {"BUILDING_BUILD_INSTANTLY_FAILED",
                                "Failed to upgrade building " + NameOf(record) + " to level " +
                                    std::to_string(level) + " using premium"});
  AddExperience(record);
  return record.errorCode;
}

int BuildingSystem::CancelBuild(const std::string& id) {
  const BuildingDynamicModel* building = Find(id);
  // Read before the rules cancel, as they may drop the record. A first construction has level -1,
  // and so does a building that isn't found.
  int level = building ? building->level : -1;
  Update();
  if (!_rules->CancelBuild(id)) return LastOperation().errorCode;
  Record record = LastOperation();
  // The refund goes through the capacity limit, so a full store takes less than was paid.
  ApplyResourceRewards(record);
  auto forgetRemoved = [=, this] {
    // The rules decide whether the building is gone. A cancelled upgrade keeps its record, and
    // then nothing is forgotten.
    if (!_rules->GetData(id)) ForgetBuilding(id);
  };
  forgetRemoved();
  TellOf<CallCancelLevelUp>(
      id,
      [=, this] {
        forgetRemoved();  // the reply to its creation may have come since
        // After a cancelled first construction success means that no record is left; after an
        // upgrade the building must be back at its old level and idle.
        const bool isCancelled = level < 0 ? !Find(id) : ValidateCancelBuild(id, level);
        if (!isCancelled) return;
        TrackBuildingEvents(record, EType::Addition, "Cancel", record.buildingTemplateId);
      },
      {"BUILDING_CANCEL_FAILED", "Failed to cancel construction of building " + NameOf(record)});
  return record.errorCode;
}

int BuildingSystem::FinishBuild(const std::string& id, bool spendResources) {
  Update();
  if (!_rules->FinishBuild(id)) return LastOperation().errorCode;
  Record record = LastOperation();
  if (spendResources) ApplyResourceCosts(record);
  // Finishing spends nothing worth an analytics event of its own here, so no success handler is
  // passed.
  TellOf<CallFinishLevelUp>(
      id, nullptr,
      {"BUILDING_FINISH_FAILED", "Failed to finish construction of building " + NameOf(record)});
  AddExperience(record);
  return record.errorCode;
}

int BuildingSystem::FinishBuildInstantly(const std::string& id, bool spendResources) {
  const BuildingDynamicModel* building = Find(id);
  // Read before the rules raise the level: 2 expects 3, and a first construction at -1 expects 0.
  int newLevel = building ? building->level + 1 : 0;
  Update();
  if (!_rules->FinishBuildInstantly(id, spendResources)) return LastOperation().errorCode;
  Record record = LastOperation();
  if (spendResources) ApplyResourceCosts(record);
  TellOf<CallFinishLevelUpInstantly>(
      id,
      [=, this] {
        if (ValidateFinishBuildInstantly(id, newLevel)) TrackBuildEvents(record);
      },
      {"BUILDING_FINISH_INSTANTLY_FAILED",
       "Failed to finish building " + NameOf(record) + " using premium"});
  AddExperience(record);
  return record.errorCode;
}

// Production

int BuildingSystem::BoostProduction(const std::string& id) {
  Update();
  if (!_rules->BoostProduction(id)) return LastOperation().errorCode;
  Record record = LastOperation();
  // A boost has no free variant, so its costs are applied without a flag.
  ApplyResourceCosts(record);
  TellOf<CallBoost>(
      id,
      [=, this] {
        auto type = _gameData->GetBuilding(record.buildingTemplateId);
        // The boost must still be running when the reply comes, or no event is sent.
        if (!type || !ValidateBoostProduction(id)) return;
        TrackBuildingEvents(record, EType::Substraction, "Boost", "BOOST-" + type->name);
      },
      {"BUILDING_BOOST_FAILED", "Failed to boost production of building " + NameOf(record)});
  return record.errorCode;
}

int BuildingSystem::CollectResources(const std::string& id) {
  Update();
  const BuildingDynamicModel* building = Find(id);
  // Zero stands for an unknown building. Unlike the operations above, this returns an amount and
  // not an error code.
  if (!building) return 0;
  // Copied, because the building may be gone by the time of the reply.
  std::string templateId = building->templateId;
  // Production up to now has to be booked first, or the collection below would miss it.
  _rules->ProduceByKind(id);
  int amount = _rules->CollectResources(id);
  TellOf<CallCollect>(id,
                      [this, templateId, record = LastOperation()] {
                        TrackBuildingEvents(record, EType::Addition, "Collect", templateId);
                      },
                      {"BUILDING_COLLECT_FAILED",
                       "Failed to collect resources from building " + id + "(" + templateId + ")"});
  return amount;
}

int BuildingSystem::ProduceAndCollectResources(const std::string& id) {
  Update();
  const BuildingDynamicModel* building = Find(id);
  if (!building) return 0;
  // The server is told to produce before CollectResources sends its own request. The local
  // production happens in there too.
  TellOf<CallProduce>(id, nullptr,
                      {"BUILDING_PRODUCE_FAILED", "Failed to produce resources from building " +
                                                      id + "(" + building->templateId + ")"});
  return CollectResources(id);
}

// What the server's record must be like

/// The level that is being built, or else the one that the building has.
static int LevelAhead(const BuildingDynamicModel& building) {
  // A first construction at level -1 gives 0, an upgrade running at level 2 gives 3, and an idle
  // building at level 2 gives 2.
  return building.bIsBuilding == 0 ? building.level : building.level + 1;
}

bool BuildingSystem::CommonValidateCallCreate(const BuildingDynamicModel* record,
                                              const std::string& templateId) const {
  // Zero fits a new building whether it is still under construction or already finished.
  return record && LevelAhead(*record) == 0 && record->templateId == templateId;
}

bool BuildingSystem::ValidateCreate(const std::string& id, const std::string& templateId) const {
  return CommonValidateCallCreate(Find(id), templateId);
}

bool BuildingSystem::ValidateCreateInstantly(const std::string& id,
                                             const std::string& templateId) const {
  // The order matters: ValidateCreate has ruled out a missing record before it is dereferenced.
  return ValidateCreate(id, templateId) && Find(id)->bIsBuilding == 0;
}

bool BuildingSystem::ValidateBuild(const std::string& id, int newLevel) const {
  const BuildingDynamicModel* record = Find(id);
  // Doesn't ask whether the construction has finished, which suits an upgrade that takes time.
  return record && LevelAhead(*record) == newLevel;
}

bool BuildingSystem::ValidateBuildInstantly(const std::string& id, int newLevel) const {
  const BuildingDynamicModel* record = Find(id);
  return record && record->level == newLevel && record->bIsBuilding == 0;
}

bool BuildingSystem::ValidateCancelBuild(const std::string& id, int level) const {
  // A negative level means a first construction, which leaves no record to check; CancelBuild
  // handles that case itself.
  return level >= 0 && ValidateBuildInstantly(id, level);
}

bool BuildingSystem::ValidateFinishBuild(const std::string& id, int newLevel) const {
  return ValidateBuildInstantly(id, newLevel);
}

bool BuildingSystem::ValidateFinishBuildInstantly(const std::string& id, int newLevel) const {
  return ValidateFinishBuild(id, newLevel);
}

bool BuildingSystem::ValidateBoostProduction(const std::string& id) const {
  const BuildingDynamicModel* record = Find(id);
  return record && record->bIsBoosted != 0;
}

void DIBuildingInstaller::InstallBindings(Container& container) const {
  // One shared instance, since BuildingSystem relies on the time, amounts and last operation that
  // the rules keep between calls.
  container.Single<rules::BuildingsController>();
  container.Single<BuildingSystem, BuildingSystem, kernel::IBuildingSystem>();
  container.Install<DIBuildingServiceInstaller>();
}

}  // namespace ambervine::generic
