/*
 * Puts the card screens into the gallery with made-up cards: the collection, the popup for one
 * card and the opening of a chest. The cards are written out by hand, so no service for them is
 * asked. The popup and the chest are each added several times under different names, one for each
 * state worth seeing.
 */
#include "ui/cards/cards_menu.h"
#include "ui/cards/chest_opening.h"
#include "ui/families.h"
#include "ui/gallery/gallery.h"

namespace ambervine::ui {

namespace {

using enum economy::eCardRarity;
using enum eGachaItemState;

// Progress is written by hand beside the counts and has to agree with them: 5 of 8 cards is 0.625.
GachaItemUIModel GreenThumb() {
  return {"GARDENER", "Green thumb", "gardener", COMMON, UNLOCKED, 2, 0.625f, 5, 8, "+10 %"};
}
GachaItemUIModel RiceMaster() {
  return {"NIGIRI", "Rice master", "rice_master", COMMON, MAXED, 3, 1, 0, 8, "+30 %"};
}
// Level 0 makes it LOCKED, as the collection shows it; level 1 makes it UNLOCKED for the chest.
GachaItemUIModel Runner(int level) {
  return {"RUNNER", "Runner", "shoe", RARE, level > 0 ? UNLOCKED : LOCKED,
          level,    0.25f,    1,      4,    "+4 %"};
}
GachaItemUIModel Critic() {
  return {"CRITIC", "The critic", "star", LEGENDARY, LOCKED, 0, 0.5f, 1, 2, "+2 %"};
}

const GachaDescUIModel kPlants{"Talks to the plants. It adds to their growth.", "garden", "+10 %"};
const GachaDescUIModel kRice{"Nobody makes better rice. It adds to the base price of this nigiri.",
                             "dish_nigiri_humble", "+30 %"};

/// The first one of three.
GachaOpenUIModel Opened(GachaItemBigAnimatedUIModel card) {
  // Two empty cards stand behind the real one, so that the count reads 1/3 and the button offers
  // the next card, not the end.
  return {COMMON, {std::move(card), {}, {}}};
}

}  // namespace

void AddCardScreens(Gallery& gallery) {
  gallery.Add<CardsMenu>("cards", [](CardsMenu& menu) {
    GachaItemUIModel foreman{"BUILDER", "Foreman", "foreman", EPIC, UNLOCKED,
                             1,         0.5f,      2,         4,    "+10 %"};
    GachaItemUIModel fisher{"FISHER", "Fish friend", "sea_friend", COMMON, UNLOCKED, 1, 0.25f, 1,
                            4,        "+5 %"};
    menu.Fill({{LEGENDARY, "Legendary cards", {Critic()}},
               {EPIC, "Epic cards", {foreman}},
               {RARE, "Rare cards", {Runner(0)}},
               {COMMON, "Common cards", {GreenThumb(), fisher, RiceMaster()}}});
  });
  const std::pair<const char*, GachaItemInfoPopupUIModel> infos[] = {
      {"card", {GreenThumb(), kPlants}},
      {"card-locked", {Critic(), {"One good word, and every dish tastes better.", "star", "+2 %"}}},
      {"card-complete", {RiceMaster(), kRice}}};
  for (const auto& [name, model] : infos) {
    // The model is captured by value, as the array is local to this function.
    gallery.Add<CardInfo>(name, [model](CardInfo& menu) { menu.card.Fill(model); });
  }
  const std::pair<const char*, GachaItemBigAnimatedUIModel> cards[] = {
      {"chest-new-card",
       {Runner(1), {}, {"Teaches your staff to walk faster.", "shoe", "+4 %"}, 3}},
      {"chest-new-level",
       {{"BUILDER", "Foreman", "foreman", EPIC, UNLOCKED, 2, 0, 0, 8},
        {},
        {"He whistles, and builders work faster.", "foreman", "+20 %"},
        4}},
      {"chest-legendary-card",
       {{"CRITIC", "The critic", "star", LEGENDARY, UNLOCKED, 1, 0.25f, 1, 4},
        {},
        {"One good word, and every dish tastes better.", "star", "+2 %"},
        3}},
      {"chest-spare-cards", {RiceMaster(), {}, kRice, 4, {4, 4}}}};
  for (const auto& [name, model] : cards) {
    gallery.Add<ChestOpening>(name, [model](ChestOpening& menu) {
      menu.SetData(Opened(model));
      // These cards are given as they are after the win, with a level above 0, so IsNew is false
      // and SetData hides the badge. Here 3 fragments mark the two samples that are to wear it.
      menu.badge.SetShown(model.fragments == 3);
      // Shown at once, after SetData has filled in the usual description, which this replaces.
      if (model.HasExcessFragments()) menu.card.ShowRecycled(model.recycled);
    });
  }
}

}  // namespace ambervine::ui
