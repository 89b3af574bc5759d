#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "ui/kit/common.h"
#include "ui/quests/new_city_card.h"

namespace ambervine {
class Texts;
}
namespace ambervine::economy {
class AmbervineQuestSystem;
class OrderedMissionsSystem;
class QuestController;
class ReusableMissionsSystem;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class IRotatingEventsSystem;
class ITimeToGemsService;
}  // namespace ambervine::liveops
namespace ambervine::shell {
class PrettifierService;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::ui {

class INewsService;
class TravelUIService;
class UICurrencyService;

struct QuestModel {
  std::string id, icon, text;
  Chip::Model reward;
  double done = 0, goal = 0;
  bool isCompleted = false;
  bool hasWay = false;  // to where it can be done
  bool isClaimed = false;
};

enum class eQuestType { REUSABLE = 0, ORDERED = 1 };
enum class eQuestMenuState { IN_PROGRESS, READY_TO_CLAIM, WAITING_NEXT_QUESTS, NO_QUESTS };

struct QuestsMenuModel {
  eQuestMenuState state = eQuestMenuState::IN_PROGRESS;
  std::string giver, name, description;
  std::vector<QuestModel> quests;
  std::vector<Chip::Model> rewards;  // for all of them
  int claimed = 0, total = 0;
  bool areAllQuestsCompleted = false;
  float cooldown = 0;  // seconds
  int finishCost = 0;  // gems
  NewCityModel newCity;
};

/// The main menu's button.
struct MainMenuQuestsUIModel {
  enum class eWidgetState { IDLE = 0, NEW = 1, CLAIMABLE = 2 };
  eWidgetState state = eWidgetState::IDLE;
  int claimableQuestsAmount = 0;
  eQuestType questsType = eQuestType::ORDERED;
};

/// How far the endless quests have come. No screen shows it yet.
struct QuestGroupProgressUIModel {
  float progressValue = 0;
  std::vector<std::string> activeQuestsIds;
};

/// Those whose quests are all done. Nobody is recorded yet.
struct QuestsRecordPopupUIModel {
  std::vector<std::string> completedInfluencersIDs;
};

/// What the screens show of the quests: of the ordered ones first, then of the endless ones.
class QuestsUIModelService final {
 public:
  using Quests = std::vector<std::shared_ptr<economy::QuestController>>;

  bool HasOrderedQuests() const;
  Quests CurrentQuests() const;
  bool AreThereNewQuests() const;
  QuestsMenuModel GetQuestsMenuUIModel() const;
  MainMenuQuestsUIModel GetMainMenuQuestsUIModel() const;
  QuestGroupProgressUIModel GetQuestGroupProgressUIModel() const;
  QuestModel GetQuestUIModel(const std::string& questId) const;
  /// The main city that the player can move to, or the festival's when he is in the last one
  /// and one is to come.
  NewCityModel GetNewCityUIModel() const;
  QuestsRecordPopupUIModel GetQuestsRecordPopupUIModel() const { return {}; }

 private:
  NewCityModel GetFestivalUIModel() const;
  void FillOrdered(QuestsMenuModel& model) const;
  void FillReusable(QuestsMenuModel& model) const;
  std::vector<Chip::Model> RewardsOf(const economy::QuestController* quest) const;

  Inject<Texts> _texts;
  Inject<economy::AmbervineQuestSystem> _quests;
  Inject<economy::OrderedMissionsSystem> _ordered;
  Inject<economy::ReusableMissionsSystem> _reusable;
  Inject<INewsService> _news;
  Inject<UICurrencyService> _currencies;
  Inject<shell::PrettifierService> _numbers;
  Inject<liveops::ITimeToGemsService> _timeToGems;
  Inject<liveops::IRotatingEventsSystem> _events;
  Inject<TravelUIService> _travel;
  Inject<world::CitySystem> _cities;
};

}  // namespace ambervine::ui
