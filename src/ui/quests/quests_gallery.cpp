/*
 * Registers sample screens of the quests with the gallery, each under a name and with a callback
 * that fills it from fixed data. Quests builds the model of a whole group for one state and Cards
 * its rows, and the callbacks change what their case needs before they hand the model to the menu.
 * RareCards gathers cities, city buttons and invitations on one sheet.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/quests/new_city_card.h"
#include "ui/quests/quests_menu.h"
#include "ui/quests/quests_record.h"
#include "ui/quests/rare_cards.h"

namespace ambervine::ui {

namespace {

QuestsMenuModel Quests(eQuestMenuState state) {
  QuestsMenuModel model;
  model.state = state;
  model.giver = "OSSERY";
  model.name = "Ossery";
  model.description = "Knows everybody, and what they like to eat";
  model.rewards = {{"microscope", "2"}, {"coin", Gallery::Amount("300")}};
  model.total = 3;
  model.cooldown = 48;
  model.finishCost = 1;
  // In each state but IN_PROGRESS the group counts as completed, with 3 of 3 claimed.
  model.areAllQuestsCompleted = state != eQuestMenuState::IN_PROGRESS;
  if (model.areAllQuestsCompleted) model.claimed = 3;
  model.newCity = {eQuestNewCityWidgetState::COMPLETED, "beach", "Pellavy", 110000,
                   "Sun, sea, and guests with sandy feet.\nCoins left over stay here."};
  return model;
}

std::vector<QuestModel> Cards() {
  Chip::Model money{"coin", Gallery::Amount("350")};
  // One finished quest, 6 of 6, and two unfinished ones, 41 of 60 and 1 of 2, so that both kinds
  // of card are seen.
  return {{"1", "car_red", "Welcome 6 cars", money, 6, 6, true, true},
          {"2", "table", "Serve 60 guests at the tables", money, 41, 60, false, true},
          {"3", "counter", "Bring the counter to level 2", money, 1, 2, false, false}};
}

/// Cards that no screen shows yet.
class RareCards final : public Screen {
 public:
  Box& sheet = Add<Box>("sheet");
  List<NewCityCard>& cities = sheet.Add<List<NewCityCard>>("cities");
  Box& buttons = sheet.Add<Box>("buttons");
  CityButton& here = buttons.Add<CityButton>("here");
  CityButton& locked = buttons.Add<CityButton>("locked");
  CityButton& last = buttons.Add<CityButton>("last");
  List<InvitationCard>& invitations = sheet.Add<List<InvitationCard>>("invitations");

  void Fill() {
    using enum eQuestNewCityWidgetState;
    // Only COMPLETED shows the button with a price, so the other three give no cost and keep the
    // default of 0.
    cities.Fill(std::vector<NewCityModel>{{COMPLETED, "beach", "Pellavy", 250000},
                                          {LOCKED, "beach", "Pellavy"},
                                          {COMING_SOON, "fun_wheel", "Lomerry"},
                                          {LOCKED_COMING_SOON, "fun_wheel", "Lomerry"}});
    here.Fill("gate", true, false, true);
    locked.Fill("beach", false, false, false);
    last.Fill("", false, true, false);
    using enum InvitationModel::eState;
    invitations.Fill(std::vector<InvitationModel>{{PENDING}, {IN_PROGRESS}, {FAILED, "2h 10m"}});
  }
};

}  // namespace

void AddQuestScreens(Gallery& gallery) {
  using enum eQuestMenuState;
  gallery.Add<QuestsMenu>("quests", [](QuestsMenu& menu) {
    QuestsMenuModel model = Quests(IN_PROGRESS);
    model.quests = Cards();
    // More than the three cards, which lets QuestsMenu::Fill add its words about later quests. A
    // total of 3 would leave none over.
    model.total = 5;
    menu.Fill(model);
  });
  for (bool isOn : {false, true}) {
    const char* name = isOn ? "quests-festival-now" : "quests-festival";
    // Takes isOn by value, because the loop variable is gone once the callback runs later.
    gallery.Add<QuestsMenu>(name, [isOn](QuestsMenu& menu) {
      QuestsMenuModel model = Quests(IN_PROGRESS);
      model.quests = Cards();
      // Shows the claimed look: a tick for the icon, and no reward.
      model.quests[0].isClaimed = true;
      model.newCity = {.state = eQuestNewCityWidgetState::FESTIVAL,
                       .icon = "fun_wheel",
                       .name = "Lomerry",
                       .festival = isOn ? "Festival today!" : "Festival in 6d 23h",
                       .isFestivalOn = isOn};
      menu.Fill(model);
    });
  }
  // The first entry spells out std::pair, which settles the type; the bare braces after it are
  // converted to the same.
  for (auto [name, state] : {std::pair{"quests-done", READY_TO_CLAIM},
                             {"quests-wait", WAITING_NEXT_QUESTS},
                             {"quests-none", NO_QUESTS}}) {
    // No cards are set for these states, unlike the ones above.
    gallery.Add<QuestsMenu>(name, [state](QuestsMenu& menu) { menu.Fill(Quests(state)); });
  }
  gallery.Add<QuestsRecordMenu>("quests-record", [](QuestsRecordMenu& menu) { menu.Fill({}); });
  gallery.Add<RareCards>("quests-rare", [](RareCards& cards) { cards.Fill(); });
  // The badge value -1 is what QuestsMenuController gives for new quests, in place of a count.
  gallery.Add<AmbervineMainMenu>(
      "new-quests", [](AmbervineMainMenu& menu) { menu.ShowButton("quests", true, -1); });
}

}  // namespace ambervine::ui
