#pragma once

#include <string>
#include <vector>

#include "liveops/events/rotating_events_system.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}
namespace ambervine::ui {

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
};

/// What the menu of the festival shows now, also when the festival ends while the player is there.
class RotatingEventsUIModelService final {
 public:
  RotatingEventsMenuUIModel GetMenuUIModel() const;
  /// From the announcement to the end, and for as long as the player stays in its city.
  bool HasMenu() const;

 private:
  std::string TimeLeft(int seconds) const;

  Inject<liveops::IRotatingEventsSystem> _events;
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
  TextButton& travel = sheet.Add<TextButton>("travel");
  TextButton& close = AddCross(sheet);

  RotatingEventsMenu();
  void Fill(const RotatingEventsMenuUIModel& model);

 private:
  Inject<Texts> _texts;
};

/// How far the player has come at the festival, and the way there and back.
class RotatingEventsMenuController final : public AmbervineMenuController<RotatingEventsMenu>,
                                           public liveops::IRotatingEventsEventsListener {
 public:
  Tween ShowMenu();
  void OnRotatingEventReadyToShow(const liveops::RotatingEventController&) override;
  void OnRotatingEventFinished(const liveops::RotatingEventController&) override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  void RefreshMainMenu() const;

  Inject<RotatingEventsUIModelService> _models;
  Inject<TravelUIService> _travel;
};

}  // namespace ambervine::ui
