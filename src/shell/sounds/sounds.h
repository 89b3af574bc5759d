/*
 * Lists the sounds that the game can play and makes their names available as text. `GameSounds`
 * passes that text to the effects, and `AudioClipFromLibrary` puts "sounds/" before it to load a
 * clip. An enumerator's spelling therefore decides which file is looked for, and renaming one
 * means renaming its file.
 */
#pragma once

#include "engine/base/enum_names.h"

namespace ambervine::shell {

/// The sounds of the game. Each is the file of its name in `content/sounds/`.
enum class eSound {
  // The values are written out and run from 0 to 27 without a gap.
  GardenToolSeedGrab = 0,
  GardenToolWaterGrab = 1,
  GardenToolHarvestGrab = 2,
  GardenToolSeedUse = 3,
  GardenToolWaterUse = 4,
  GardenToolHarvestUse = 5,
  GardenToolError = 6,
  UpgradePurchased = 7,
  WelcomebackOpen = 8,
  ClaimMoneyReward = 9,
  PopupOpen = 10,
  PopupClose = 11,
  VideoForRewardPopupOpen = 12,
  VideoForRewardPopupClose = 13,
  ZoneBuildStarted = 14,
  ZoneBuildFinished = 15,
  ZoneBuildCompleted = 16,
  WarehouseSellProduct = 17,
  QuestCompleted = 18,
  QuestClaimed = 19,
  InnovationCompleted = 20,
  QualityResearchCompleted = 21,
  EmployeeHired = 22,
  EmployeeFired = 23,
  FishingFarmToolSeedGrab = 24,
  FishingFarmToolSeedUse = 25,
  FishingFarmToolHarverstGrab = 26,
  FishingFarmToolHarvestUse = 27,
};
// Repeats the enumerators in the order of their values; a new sound has to be entered in both
// places.
ENUM_NAMES(eSound, GardenToolSeedGrab, GardenToolWaterGrab, GardenToolHarvestGrab,
           GardenToolSeedUse, GardenToolWaterUse, GardenToolHarvestUse, GardenToolError,
           UpgradePurchased, WelcomebackOpen, ClaimMoneyReward, PopupOpen, PopupClose,
           VideoForRewardPopupOpen, VideoForRewardPopupClose, ZoneBuildStarted, ZoneBuildFinished,
           ZoneBuildCompleted, WarehouseSellProduct, QuestCompleted, QuestClaimed,
           InnovationCompleted, QualityResearchCompleted, EmployeeHired, EmployeeFired,
           FishingFarmToolSeedGrab, FishingFarmToolSeedUse, FishingFarmToolHarverstGrab,
           FishingFarmToolHarvestUse);

}  // namespace ambervine::shell
