/*
 * Ties each later lesson to the moment when it is useful, such as a finished quest group, a
 * research result, a building or an open menu. Subjects that take several lessons are numbered,
 * and their parts look at the game's state rather than at each other, except for the cucumber
 * pair, whose second part needs the first completed. Where an OnStart in this header tops up
 * money, it does so for the same zone whose IsBegun test settles the lesson, so a player who has
 * already begun there needs neither the lesson nor the money.
 */
#pragma once

#include "tutorial/guide/tutorial_rules.h"

namespace ambervine::economy {
class OrderedMissionsSystem;
class StatisticsSystem;
}  // namespace ambervine::economy

namespace ambervine::shell {
class GlobalsSystem;
}

namespace ambervine::zones {
class ZoneBuildUseCase;
}

namespace ambervine::tutorial {

// What the player meets as his restaurant grows.

class NewTutorialParkingComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    return IsQuestGroupCompleted("TUTORIAL_QUESTS_GROUP_3") && IsNoMenuOpen() &&
           Zone("S01_PARKING");
  }
  bool ShouldBeCompleted() const override { return IsBegun("S01_PARKING"); }
};

class NewTutorialInvestigationsComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override;
  bool ShouldBeCompleted() const override;
  void OnStart() override;
};

class NewTutorialCucumber1Component final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    // The quest group is asked for again although NEW_TUT_INVESTIGATIONS waits for it too, because
    // that lesson's ShouldBeCompleted looks at the research alone and not at the group.
    return IsCompleted("NEW_TUT_INVESTIGATIONS") && IsNoMenuOpen() &&
           IsQuestGroupCompleted("TUTORIAL_QUESTS_GROUP_4");
  }
  bool ShouldBeCompleted() const override { return IsBegun("S01_PATCH_02"); }
  void OnStart() override { TopUpMoneyToBuild("S01_PATCH_02"); }
};

class NewTutorialCucumber2Component final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    // The first part is settled as soon as the patch is begun, so the finished patch and the
    // finished research are asked for here.
    return IsCompleted("NEW_TUT_CUCUMBER_1") && IsNoMenuOpen() && IsBuilt("S01_PATCH_02") &&
           IsQuestGroupCompleted("TUTORIAL_QUESTS_GROUP_4") &&
           IsResearched("INV_NIGIRI_KAPPA_RECIPE");
  }
  bool ShouldBeCompleted() const override;
  void OnStart() override { SetCrop("S01_PATCH_02", "RICE"); }
};

class NewTutorialFishingFarm1Component final : public TutorialRules {
 public:
  // Shares its subject with the next lesson, but belongs to the research menu, while that one
  // wants all menus closed. IsFishFarmBegun settles both.
  bool ShouldStart() const override {
    return IsVisible("ResearchMenu") && IsSalmonDishResearched();
  }
  bool ShouldBeCompleted() const override { return IsFishFarmBegun(); }
};

class NewTutorialFishingFarm2Component final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsNoMenuOpen() && IsSalmonDishResearched(); }
  bool ShouldBeCompleted() const override { return IsFishFarmBegun(); }
  void OnStart() override;
  // Names the zone for which OnStart tops up money and tokens; the two have to change together.
  std::string PromisedZone() const override { return "S01_FISHING_FARM"; }
};

class NewTutorialFishingFarm3Component final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    // CropsMenu on top is allowed beside no menu at all, so the lesson can also begin with that
    // menu already open.
    return (IsNoMenuOpen() || IsTopMost("CropsMenu")) && IsSalmonDishResearched() &&
           IsAnyFishingPatchBuilt();
  }
  void OnStart() override { SetCrop("S01_FISHING_PATCH_01", "SALMON"); }
};

class NewTutorialSuppliers1Component final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    return IsNoMenuOpen() && IsBuilt("S01_KITCHEN_CONVERTER__MAKI");
  }
  bool ShouldBeCompleted() const override { return IsBegun("S01_SUPPLIERS"); }
  void OnStart() override { TopUpMoneyToBuild("S01_SUPPLIERS"); }
  std::string PromisedZone() const override { return "S01_SUPPLIERS"; }
};

class NewTutorialSuppliers2Component final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsNoMenuOpen() && IsBuiltOrReady("S01_SUPPLIERS"); }
};

class NewTutorialWater1Component final : public TutorialRules {
 public:
  // Split like the fishing farm: this one is for the research menu, the next for closed menus. A
  // tank that is begun settles both, and only the next one tops up money.
  bool ShouldStart() const override { return IsVisible("ResearchMenu") && IsThirstyCropUnlocked(); }
  bool ShouldBeCompleted() const override { return IsBegun("S01_WATER_TANK"); }
};

class NewTutorialWater2Component final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsNoMenuOpen() && IsThirstyCropUnlocked(); }
  bool ShouldBeCompleted() const override { return IsBegun("S01_WATER_TANK"); }
  void OnStart() override { TopUpMoneyToBuild("S01_WATER_TANK"); }
};

class NewTutorialWater3Component final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsNoMenuOpen() && IsBuiltOrReady("S01_WATER_TANK"); }
};

class NewTutorialEnergy1Component final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    // Both have to be above level 1: a room at 2 with a kitchen at 1 isn't enough.
    return IsNoMenuOpen() && LevelOf("S01_ROOM") > 1 && LevelOf("S01_KITCHEN") > 1;
  }
  bool ShouldBeCompleted() const override { return IsBegun("S01_ENERGY_GENERATOR"); }
  void OnStart() override { TopUpMoneyToBuild("S01_ENERGY_GENERATOR"); }
};

class NewTutorialEnergy2Component final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    return IsNoMenuOpen() && IsBuiltOrReady("S01_ENERGY_GENERATOR");
  }
};

class NewTutorialPreMissionsComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override;
  // NEW_TUT_MISSIONS starts when QuestsMenu is on top, so a player who found that menu himself and
  // finished the lesson there skips this one.
  bool ShouldBeCompleted() const override { return IsCompleted("NEW_TUT_MISSIONS"); }

 private:
  Inject<economy::OrderedMissionsSystem> _quests;
};

class NewTutorialMissionsComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsTopMost("QuestsMenu"); }
};

class NewTutorialVideoPathComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsTopMost("VideoRewardsMenu"); }
};

class NewTutorialContinuousComponent final : public TutorialRules {
 public:
  // ContinuousConverter gives a pointer, and null keeps the lesson from starting.
  bool ShouldStart() const override { return IsIdle() && ContinuousConverter(); }
  bool ShouldBeCompleted() const override;
};

class NewTutorialWarehouseFullComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override;
  bool ShouldBeCompleted() const override;
};

class NewTutorialAutoRestockComponent final : public TutorialRules {
 public:
  // The research alone isn't enough here, as the menu has to be on top too; the next lesson asks
  // for IsIdle instead.
  bool ShouldStart() const override {
    return IsTopMost("InnovationMenu") && IsResearched("INV_CONVERTERS_AUTO_RESTOCK");
  }
};

class NewTutorialSmartStorageComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    return IsIdle() && IsResearched("INV_WAREHOUSE_SMART_STORAGE");
  }
};

class NewTutorialGachasComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsTopMost("GachaCollectionMenu"); }
};

class NewTutorialQualityComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override;
  bool ShouldBeCompleted() const override;
};

// For scenes that want them; the game has no script for them.

class TutorialBuild1Component final : public TutorialRules {
 public:
  bool ShouldStart() const override;

 private:
  Inject<zones::ZoneBuildUseCase> _build;
};

class TutorialBuild2Component final : public TutorialRules {
 public:
  // The first part needs a garden that can be upgraded now. This one needs only the menu, and
  // ShouldBeCompleted settles it where no garden is built.
  bool ShouldStart() const override { return IsTopMost("BuildMenu"); }
  bool ShouldBeCompleted() const override;
};

class TutorialConverter1Component final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    return IsNoMenuOpen() && IsBuilt("S01_KITCHEN_CONVERTER__MAKI");
  }
};

class TutorialResignComponent final : public TutorialRules {
 public:
  // Waits for the menu itself, whereas the warning below starts from the statistics, with one
  // default pending.
  bool ShouldStart() const override { return IsVisible("QuittingMenu"); }
};

class TutorialResignWarningComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override;

 private:
  Inject<economy::StatisticsSystem> _statistics;
  Inject<shell::GlobalsSystem> _globals;
};

}  // namespace ambervine::tutorial
