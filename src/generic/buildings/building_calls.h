/*
 * Defines one request type per building operation. The constructor sets the command path, and the
 * sender then adds parameters through the small helpers of the common base. BuildingSystem picks
 * the type as a template argument, fills it in and adds the time last.
 */
#pragma once

#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::generic {

/// What the client's buildings ask of the server's.
struct CallBuildingsBase : kernel::SessionCall {
  Inject<kernel::UserModel> player;
  Inject<kernel::GameDynamicModel> dynamicData;
  std::string buildingId;
  std::string message;

  // Seconds as text. BuildingSystem::Tell adds this to whatever it sends, taking the time that its
  // rules last worked with.
  void Time(int seconds) { AddParameter("Time", std::to_string(seconds)); }
  // Names one building, in contrast to templateId, which names its type.
  void Id(const std::string& buildingInstanceId) { AddParameter("Id", buildingInstanceId); }
};
RECORD(CallBuildingsBase);

// Sent with the time alone: neither an id nor a template goes along, since the main building's id
// is fixed by the rules.
struct CallCreateMainBuilding : CallBuildingsBase {
  CallCreateMainBuilding() { command = "/BuildingService/CreateMainBuilding"; }
};
RECORD(CallCreateMainBuilding);

// Needs both StaticId and Id, as the client chooses the id of the new building.
struct CallCreate : CallBuildingsBase {
  CallCreate() { command = "BuildingService/Create"; }
  void StaticId(const std::string& templateId) { AddParameter("templateId", templateId); }
};
RECORD(CallCreate);

struct CallCreateInstantly : CallBuildingsBase {
  CallCreateInstantly() { command = "/BuildingService/CreateInstantly"; }
  void StaticId(const std::string& templateId) { AddParameter("templateId", templateId); }
};
RECORD(CallCreateInstantly);

// Carries the building's id but no target level.
struct CallLevelUp : CallBuildingsBase {
  CallLevelUp() { command = "/BuildingService/LevelUp"; }
};
RECORD(CallLevelUp);

struct CallLevelUpInstantly : CallBuildingsBase {
  CallLevelUpInstantly() { command = "/BuildingService/LevelUpInstantly"; }
};
RECORD(CallLevelUpInstantly);

// Also serves to cancel a first construction, after which the client drops the building.
struct CallCancelLevelUp : CallBuildingsBase {
  CallCancelLevelUp() { command = "/BuildingService/CancelLevelUp"; }
};
RECORD(CallCancelLevelUp);

struct CallFinishLevelUp : CallBuildingsBase {
  CallFinishLevelUp() { command = "/BuildingService/FinishLevelUp"; }
};
RECORD(CallFinishLevelUp);

struct CallFinishLevelUpInstantly : CallBuildingsBase {
  CallFinishLevelUpInstantly() { command = "/BuildingService/FinishLevelUpInstantly"; }
};
RECORD(CallFinishLevelUpInstantly);

struct CallProduce : CallBuildingsBase {
  CallProduce() { command = "/BuildingService/Produce"; }
};
RECORD(CallProduce);

struct CallCollect : CallBuildingsBase {
  CallCollect() { command = "/BuildingService/Collect"; }
  int productionValue = 0;
};
RECORD(CallCollect);

struct CallBoost : CallBuildingsBase {
  CallBoost() { command = "/BuildingService/Boost"; }
};
RECORD(CallBoost);

/// Binds the requests above.
struct DIBuildingServiceInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
