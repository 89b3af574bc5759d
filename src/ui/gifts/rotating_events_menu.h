#pragma once

#include <string>
#include <vector>

#include "engine/routines/routine.h"
#include "liveops/events/rotating_events_system.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Assets;
class Routines;
class Texts;
class Tweens;
}  // namespace ambervine
namespace ambervine::core {
class IMusicService;
}
namespace ambervine::liveops {
class RotatingEventsRewardsService;
}  // namespace ambervine::liveops
namespace ambervine::shell {
class GameSounds;
}
namespace ambervine::tutorial {
class ITutorialProgressService;
class ITutorialsSystem;
}  // namespace ambervine::tutorial
namespace ambervine::ui {

class INewsService;
class IOpenScreens;
class OneButtonGenericPopupController;
class ParticleEffectsService;
class TravelUIService;
class UICurrencyService;

/// A prize, and the points that it takes.
struct RotatingEventPrizeModel {
  double goal = 0;
  std::string icon, amount;
  bool isReached = false;
};

struct RotatingEventsMenuUIModel {
  /// Where the button below the track leads.
  enum class eJourney { NONE, WAITS, TO_EVENT, HOME };
  std::string name, description;
  std::string points;  // empty: there is nothing to earn any more
  float progress = 0;  // along the whole track, from 0 to 1
  std::vector<RotatingEventPrizeModel> prizes = {};
  eJourney journey = eJourney::NONE;
  std::string timeToStart = {};
  bool isOver = false;
  /// What an event that is over has brought. Then there is nothing else to show.
  std::vector<RotatingEventPrizeModel> won = {};
};

/// What the menu of the festival shows now, also when the festival ends while the player is there.
class RotatingEventsUIModelService final {
 public:
  RotatingEventsMenuUIModel GetMenuUIModel() const;
  /// From the announcement until the player has taken what he won, and for as long as he stays in
  /// its city. Who is still learning stays at home: there he has nobody to work for him, and what
  /// he does there counts for his first quests.
  bool HasMenu() const;
  /// What he won waits for him here.
  bool HasPrizes() const;
  /// It has ended while he is there. Nothing that he does there counts any more.
  bool IsOver() const;

 private:
  std::string TimeLeft(int seconds) const;
  RotatingEventPrizeModel ToModel(const std::string& currency, double amount) const;
  RotatingEventsMenuUIModel GetPrizesModel() const;

  Inject<liveops::IRotatingEventsSystem> _events;
  Inject<liveops::RotatingEventsRewardsService> _rewards;
  Inject<tutorial::ITutorialProgressService> _learnt;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<world::CitySystem> _city;
  Inject<UICurrencyService> _currencies;
  Inject<Texts> _texts;
};

/// A prize on the track, below its points.
class RotatingEventRewardWidget final : public Widget {
 public:
  Label& goal = Add<Label>("goal");
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  void Fill(const RotatingEventPrizeModel& model);
};

/// So much of a currency.
class WonPrizeWidget final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  void Fill(const RotatingEventPrizeModel& model);
};

class RotatingEventsMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");
  Box& points = sheet.Add<Box>("points");
  Icon& icon = points.Add<Icon>("icon");
  Label& amount = points.Add<Label>("amount");
  Scroll& track = sheet.Add<Scroll>("track");
  Box& lane = track.Add<Box>("lane");
  Bar& bar = lane.Add<Bar>("bar");
  List<RotatingEventRewardWidget>& marks = lane.Add<List<RotatingEventRewardWidget>>("marks");
  List<WonPrizeWidget>& won = sheet.Add<List<WonPrizeWidget>>("won");
  TextButton& travel = sheet.Add<TextButton>("travel");
  TextButton& close = AddCross(sheet);

  RotatingEventsMenu();
  void Fill(const RotatingEventsMenuUIModel& model);

 private:
  Inject<Texts> _texts;
};

/// How far the player has come at the festival, the way there and back, and what he has won. It
/// comes by itself when the festival ends, and at home with the prizes.
class RotatingEventsMenuController final : public AmbervineMenuController<RotatingEventsMenu>,
                                           public liveops::IRotatingEventsEventsListener {
 public:
  Tween ShowMenu();
  void OnRotatingEventReadyToShow(const liveops::RotatingEventController&) override;
  void OnRotatingEventFinished(const liveops::RotatingEventController&) override;
  void OnPrizeReached(const liveops::RotatingEventRewardModel& prize) override;

 protected:
  void InitializeInternal() override;
  void DisposeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  void RefreshMainMenu() const;
  int Badge() const;
  /// Nothing else has the player's attention.
  bool IsPlayerFree() const;
  /// The end of the festival, or what it has brought.
  bool HasNews() const;
  /// As soon as the player is free.
  Routine TellNews();
  Routine CelebrateTheEnd();
  void PlaySuccess();
  void LeadToNextPrize(const std::vector<RotatingEventPrizeModel>& prizes);

  bool _isEndUnseen = false;
  bool _leadsToNextPrize = false;  // as soon as the menu has its place on the screen
  Inject<RotatingEventsUIModelService> _models;
  Inject<liveops::IRotatingEventsSystem> _events;
  Inject<liveops::RotatingEventsRewardsService> _rewards;
  Inject<shell::GameSounds> _sounds;
  Inject<core::IMusicService> _music;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<Assets> _assets;
  Inject<INewsService> _news;
  Inject<IOpenScreens> _screens;
  Inject<OneButtonGenericPopupController> _message;
  Inject<ParticleEffectsService> _particles;
  Inject<Routines> _routines;
  Inject<TravelUIService> _travel;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  Inject<UICurrencyService> _currencies;
  Inject<world::CitySystem> _city;
};

}  // namespace ambervine::ui
