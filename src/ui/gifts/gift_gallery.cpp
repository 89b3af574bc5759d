/*
 * Registers the samples of gifts, daily rewards and festivals. Two helpers build a model from a
 * few arguments, so that each call adds another state of the same menu; the remaining entries are
 * filled on the spot. Models are made inside the actions, when a screen is shown, because
 * Gallery::Amount and Gallery::hasFilms only count then.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/gifts/rotating_events_menu.h"
#include "ui/gifts/video_rewards_menu.h"
#include "ui/gifts/vip_area.h"
#include "ui/gifts/vip_popup.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/shop/shop_ui_models.h"

namespace ambervine::ui {

namespace {

void AddRewards(Gallery& gallery, const char* name, int claimed, const char* cooldown) {
  gallery.Add<VideoRewardsMenuView>(name, [=](VideoRewardsMenuView& menu) {
    // Has to be set inside the action, since Show puts it back to false just before. An empty
    // cooldown with two rewards taken is the one state here with a film and an offer.
    Gallery::hasFilms = claimed == 2 && !*cooldown;
    VideoRewardsUIModel model{
        .rewards = {{.rewardIcon = "microscope", .rewardAmount = "+2"},
                    {.rewardIcon = "coin", .rewardAmount = "+" + Gallery::Amount("18.5K")},
                    {.rewardIcon = "seedling", .rewardAmount = "+100%", .timeDuration = "10m"},
                    {.rewardIcon = "pan", .rewardAmount = "+50%", .timeDuration = "10m"},
                    {.rewardIcon = "gem", .rewardAmount = "+3", .isLastReward = true}},
        .remainingTime = "5h 12m",
        .cooldownLeft = cooldown};
    using enum eVideoRewardStates;
    // With 2 claimed, the first two are CLAIMED, the third is CURRENT and the rest keep their
    // default. With 5, all are CLAIMED, and the second condition keeps the index inside the five
    // rewards.
    for (int i = 0; i <= claimed && i < 5; ++i) {
      model.rewards[static_cast<std::size_t>(i)].state = i < claimed ? CLAIMED : CURRENT;
    }
    menu.Fill(std::move(model));
    if (claimed == 2 && !*cooldown) menu.offer.Fill({.price = "4,99 €"});
  });
}

// The journey decides what the travel button says, and isOver replaces the description and the
// button's look. Names are literals, so the action can keep the pointers.
void AddEvent(Gallery& gallery, const char* name, RotatingEventsMenuUIModel::eJourney journey,
              bool isOver = false) {
  gallery.Add<RotatingEventsMenu>(name, [=](RotatingEventsMenu& menu) {
    RotatingEventsMenuUIModel model{
        .name = "Lomerry festival",
        .description = "Each dish brings tickets. Prizes come at the end, in 2d 5h 12m.",
        .points = "175",
        .progress = 0.24f,
        .journey = journey,
        .timeToStart = "21h 4m 12s"};
    for (double goal : {40, 120, 250, 420, 640, 900, 1250, 1650, 2100, 2600}) {
      // The first two goals bring gems and are reached with 175 points; those from 250 on bring
      // microscopes and are open.
      model.prizes.push_back({goal, goal < 200 ? "gem" : "microscope", "+3", goal < 175});
    }
    // Nobody has cooked for it yet, so the points and the bar start from nothing.
    if (journey == RotatingEventsMenuUIModel::eJourney::WAITS) {
      model.description = "Cook for the festival, and take the prizes home.";
      model.points = "0";
      model.progress = 0;
    }
    if (isOver) {
      model.description =
          "What a festival! Its room, staff and money stay here. Your prizes and research tokens "
          "come home.";
      model.isOver = true;
    }
    menu.Fill(model);
  });
}

/// What no screen shows yet.
class VipAreas final : public Screen {
 public:
  Box& sheet = Add<Box>("sheet");
  List<VipCustomAreaWidget>& areas = sheet.Add<List<VipCustomAreaWidget>>("areas");
};

}  // namespace

void AddGiftScreens(Gallery& gallery) {
  gallery.Add<VipPopup>("gift-money", [](VipPopup& popup) {
    // Comes before Fill, so that the popup finds films when it is filled. The boost below leaves
    // it false, and its reward is a gift.
    Gallery::hasFilms = true;
    popup.Fill({"A huge tip",
                "A very happy guest left a huge tip.",
                {"VIDEO_MONEY", "money_bag", "coin", Gallery::Amount("2.1K")}});
    popup.offer.Fill({.price = "4,99 €"});
  });
  gallery.Add<VipPopup>("gift-boost", [](VipPopup& popup) {
    popup.Fill({"Warm rain",
                "Warm rain! For a while, everything grows faster.",
                {"VIDEO_CROP", "seedling", "clock", "5m"}});
  });
  gallery.Add<VipAreas>("gift-kinds", [](VipAreas& screen) {
    // One area for each mix of fields: an amount alone, a description with an amount, several
    // elements with counts, and a single element with a name.
    screen.areas.Fill(std::vector<VipAreaUIModel>{
        {.amount = Gallery::Amount("2.1K")},
        {.description = "The cooks sing, and everything is ready sooner.", .amount = "x2"},
        {.elements = {{"cucumber", "12"}, {"avocado", "8"}}},
        {.elements = {{"🍞", "Melon bread"}}}});
  });
  AddRewards(gallery, "daily-rewards", 2, "");
  AddRewards(gallery, "daily-rewards-wait", 2, "4m 12s");
  AddRewards(gallery, "daily-rewards-done", 5, "");
  using enum RotatingEventsMenuUIModel::eJourney;
  // The same festival from its announcement to its end. The last two share the journey HOME and
  // differ only in isOver.
  AddEvent(gallery, "event-announced", WAITS);
  AddEvent(gallery, "event", TO_EVENT);
  AddEvent(gallery, "event-there", HOME);
  AddEvent(gallery, "event-over", HOME, true);
  gallery.Add<AmbervineMainMenu>("event-way-home", [](AmbervineMainMenu& menu) {
    // The button as RefreshMainMenu and Badge leave it when a festival is over while the player is
    // still there.
    menu.ShowButton("event", true, -1);
    menu.GetButton("event").Wear("WayHome");
  });
  gallery.Add<RotatingEventsMenu>("event-prizes", [](RotatingEventsMenu& menu) {
    // No journey is given: the menu shows its button all the same, because there are won prizes to
    // take.
    menu.Fill({.name = "Your prizes!",
               .description = "You cooked for a whole festival. All of this is yours!",
               .isOver = true,
               .won = {{.icon = "gem", .amount = "+23"}, {.icon = "microscope", .amount = "+17"}}});
  });
}

}  // namespace ambervine::ui
