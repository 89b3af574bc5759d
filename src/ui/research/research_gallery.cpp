#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/research/research_menu.h"
#include "ui/research/research_popups.h"

namespace ambervine::ui {

namespace {

using enum eInvestigationStates;

InnovationGroups Innovations() {
  return {{"Ingredients",
           {{"1", "cucumber", "Cucumber nigiri", CLAIMED},
            {"2", "avocado", "Avocado maki", DEFAULT, true},
            {"3", "dish_maki_dragon", "Dragon maki", LOCKED}}},
          {"Business", {{"4", "warehouse", "Smart storage", DEFAULT}}}};
}

QualityModel Dish(int stars, bool isLocked) {
  return {
      "5",      "dish_nigiri_kappa", "Cucumber nigiri", Gallery::Amount("33"), stars, 3, isLocked,
      !isLocked};
}

RequirementsInfoUIModel Need() {
  RequirementsInfoUIModel need;
  need.RequirementType = eZoneRequirementType::INVESTIGATION;
  need.RequiredRawType = "Research";
  need.Name = "Refill stations";
  need.Icon = "stock";
  return need;
}

Table<std::string, double> Cost() {
  return {{"research_tokens", 14}, {"money", Gallery::hasHugeNumbers ? 8.8888e23 : 9000}};
}

void AddInnovation(Gallery& gallery, const char* name, eInvestigationStates state,
                   const char* remainingTime) {
  gallery.Add<InnovationMenu>(name, [state, remainingTime](InnovationMenu& menu) {
    InnovationModel model;
    model.investigation = {"1", "shoe", "Light shoes", state};
    model.unformattedDescription = "Your staff's walking speed: +{0:P0}.";
    model.bonus = 0.15f;
    model.remainingTime = remainingTime;
    model.canStart = model.remainingTime.empty();
    model.note = "Takes 4m 30s";
    model.cost = Cost();
    if (state == LOCKED) model.needs = {Need()};
    menu.Fill(model);
  });
}

void AddDish(Gallery& gallery) {
  gallery.Add<InnovationMenu>("innovation-dish", [](InnovationMenu& menu) {
    InnovationModel model;
    model.investigation = {"1", "dish_chirashi", "Chirashi bowl"};
    model.unformattedDescription = "The whole sea in one bowl.";
    model.dish = "For " + Gallery::Amount("1,040") +
                 " coins. Needs: tuna, prawn, seaweed sauce. Not in the house yet: prawn.";
    model.note = "Takes 3m";
    model.cost = Cost();
    menu.Fill(model);
  });
}

void AddQuality(Gallery& gallery, const char* name, int stars, bool isLocked, int sold) {
  gallery.Add<QualityMenu>(name, [=](QualityMenu& menu) {
    QualityInfoModel model;
    model.quality = Dish(stars, isLocked);
    model.description = "Guests like it. Make it even better!";
    model.productionTime = "5s";
    model.starBonus = stars == 3 ? "+100%" : "+35% › +60%";
    model.cost = Cost();
    model.sold = sold;
    model.soldNeeded = 120;
    model.canLevelUp = sold == 120;
    model.note = "“Cucumber nigiri” runs already: 12m 40s left";
    if (isLocked) model.needs = {Need(), Need()};
    menu.Fill(model);
  });
}

}  // namespace

void AddResearchScreens(Gallery& gallery) {
  for (auto [name, tab] : {std::pair{"research-innovations", 0}, {"research-recipes", 1}}) {
    gallery.Add<ResearchMenu>(name, [tab](ResearchMenu& menu) {
      menu.Fill({Innovations(), {{"Quality", {Dish(2, false), Dish(0, true)}}}});
      menu.SelectTabInstantly(tab);
    });
  }
  AddInnovation(gallery, "innovation", DEFAULT, "");
  AddInnovation(gallery, "innovation-runs", DEFAULT, "Ready in 25s");
  AddInnovation(gallery, "innovation-locked", LOCKED, "");
  AddInnovation(gallery, "innovation-done", CLAIMED, "");
  AddDish(gallery);
  AddQuality(gallery, "quality", 2, false, 74);
  AddQuality(gallery, "quality-ready", 0, false, 120);
  AddQuality(gallery, "quality-locked", 0, true, 0);
  AddQuality(gallery, "quality-best", 3, false, 0);
  gallery.Add<ResearchNeededMenu>("research-needed", [](ResearchNeededMenu& menu) {
    menu.Fill({"Restock", "One research is missing. Then it runs by itself.", Need()});
  });
}

}  // namespace ambervine::ui
