#pragma once

#include <string>
#include <vector>

#include "economy/quests/quest_system.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "liveops/purchases/paid_with_gems.h"

namespace ambervine {
class Texts;
}
namespace ambervine::economy {
class IInvestigationsSystem;
class IUIQuestsEventsListener;
class OrderedMissionsSystem;
class QuestRewards;
class ReusableMissionsSystem;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class IPurchaseService;
class ITimeToGemsService;
class IVideosSystem;
}  // namespace ambervine::liveops
namespace ambervine::production {
class IProductsService;
}
namespace ambervine::shell {
class GameSounds;
struct AmbervineQuestStaticModel;
}  // namespace ambervine::shell
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class AmbervineUISystem;
class IZoneMenus;
class NavigationService;
class OneButtonGenericPopupController;
class OrdersUIService;
class QuestsUIModelService;
class ResourceEffectsService;
class UIInvestigationsService;
class WaitingResponsePopupController;

/// Claims quests for the player, who waits for the server, and shows what they bring. What was won
/// is his at once; its flight to the header is only to be seen.
class QuestsUIService final : public Referable,
                              public economy::IQuestsClaimEventsListener,
                              public liveops::IPaidWithGems {
 public:
  /// The rewards fly from the button on the screen.
  void OnQuestClaimed(const std::string& questId, Vector2 buttonPosition);
  /// Leads to where the quest can be done: to what it points at, or, once that is there, to what
  /// still lacks.
  void OnQuestNavigationRequested(const std::string& questId);
  /// What the whole group brings.
  void ClaimActiveQuestGroupReward(Vector2 buttonPosition);
  /// Ends the pause between two groups, for gems. Only endless quests have one.
  void StartNextQuestGroup();
  void GivePaid(const std::string& id) override;

  void OnClaimQuestSuccess(const economy::QuestController& quest,
                           const generic::QuestClaimCallData* claimData) override;
  void OnClaimQuestError() override;

 private:
  /// What is to be sold, cooked or harvested; empty when that doesn't matter.
  std::string ItemToMake(const shell::AmbervineQuestStaticModel& quest) const;
  /// For who may choose: what runs, else what can be begun, the suggestion first.
  std::string NextResearch(const std::string& suggestion) const;
  void ShowRewards(const std::vector<std::string>& resources, const std::vector<int>& amounts);
  void ShowReward(const std::string& resource, int amount);
  void AwaitGems(bool areComing) const;

  Inject<QuestsUIModelService> _models;
  Inject<economy::OrderedMissionsSystem> _ordered;
  Inject<economy::ReusableMissionsSystem> _reusable;
  Inject<economy::QuestRewards> _rewards;
  Inject<ResourceEffectsService> _effects;
  Listeners<economy::IUIQuestsEventsListener> _screens;
  Inject<shell::GameSounds> _sounds;
  Inject<liveops::IVideosSystem> _videos;
  Inject<liveops::IPurchaseService> _purchases;
  Inject<liveops::ITimeToGemsService> _timeToGems;
  Inject<WaitingResponsePopupController> _waiting;
  Inject<OneButtonGenericPopupController> _message;
  Inject<IZoneMenus> _menus;
  Inject<AmbervineUISystem> _uiSystem;
  Inject<Texts> _texts;
  Inject<NavigationService> _navigation;
  Inject<OrdersUIService> _orders;
  Inject<economy::IInvestigationsSystem> _research;
  Inject<UIInvestigationsService> _researchRules;
  Inject<economy::AmbervineQuestSystem> _quests;
  Inject<production::IProductsService> _products;
  Inject<zones::IZonesSystem> _zones;
  Vector2 _buttonPosition;
};

}  // namespace ambervine::ui
