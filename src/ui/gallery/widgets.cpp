/*
 * Puts small widgets that have no screen of their own on one sheet, each in several states, and
 * adds it to the gallery as a single entry. The boxes are made with the screen; Fill then adds
 * signs, rings, chips and toggles to them when it is shown. Indicators get their state from a
 * condition component on the same object.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/kit/background_parallax.h"
#include "ui/kit/common.h"
#include "ui/kit/controls.h"
#include "ui/kit/indicator.h"
#include "ui/kit/progress.h"
#include "ui/kit/purchase_button.h"
#include "ui/kit/scroll_row.h"

namespace ambervine::ui {

namespace {

// Each of these three answers one question with yes and leaves the others to the interface, so
// that each sign shows one state alone.
struct IsBusy final : Component, IIndicatorConditions {
  bool IsActionTakingPlace() const override { return true; }
};
struct HasNews final : Component, IIndicatorConditions {
  bool HasNewActions() const override { return true; }
};
struct HasWork final : Component, IIndicatorConditions {
  bool HasActionsToPerform() const override { return true; }
};

/// Small widgets that screens put together.
class Widgets final : public Screen {
 public:
  BackgroundParallax& pattern = Add<BackgroundParallax>("pattern");
  Box& sheet = Add<Box>("sheet");
  // References are set in the order of their declaration, so a box has to stand above whatever is
  // added to it.
  Box& signs = sheet.Add<Box>("signs");
  Box& rings = sheet.Add<Box>("rings");
  ScrollWidgetsDisplayer<Chip>& chips = sheet.Add<ScrollWidgetsDisplayer<Chip>>("chips");
  Box& toggles = sheet.Add<Box>("toggles");
  Box& packs = sheet.Add<Box>("packs");
  PurchaseButton& pack = packs.Add<PurchaseButton>("pack");
  PurchaseButton& offer = packs.Add<PurchaseButton>("pack");

  void Fill() {
    pattern.picture = "🍣";
    signs.Add<LevelIndicatorWidget>("level").SetLevel(12);
    AddSign<IsBusy>();
    AddSign<HasNews>();
    AddSign<HasWork>();
    // Of 30 seconds these are about 83%, 33% and nothing, so the end of a cooldown is covered too.
    for (float remaining : {25.0f, 10.0f, 0.0f}) {
      rings.Add<ProgressCooldownWidget>("ring").SetRemainingSeconds(remaining, 30);
    }
    std::vector<Chip::Model> models;
    for (const char* dish : {"🍣", "🍤", "🍙", "🍜", "🍛", "🍡", "tea"}) {
      models.push_back({dish, Gallery::Amount("24")});
    }
    chips.ShowWidgets(models);
    for (const char* crop : {"🥬", "salmon", "🍚"}) {
      ButtonToggle& toggle = toggles.Add<ButtonToggle>("toggle");
      toggle.icon.picture = crop;
      toggle.name.text = "Harvest";
    }
    // Children count from zero, so this selects the second toggle, the salmon. The loop above has
    // to run first.
    toggles.Object().Child(1)->Get<ButtonToggle>()->Select();
    pack.SetInApp("3,99 €");
    // The second amount is what sets an offer apart from the plain pack above.
    offer.SetInApp("1.199,99 €", "2.399,99 €");
  }

 private:
  template <class CONDITIONS>
  void AddSign() {
    Indicator& sign = signs.Add<Indicator>("sign");
    sign.Object().Add<CONDITIONS>();
    // The condition is added after the indicator, so the sign has to look again.
    sign.Refresh();
  }
};

}  // namespace

void AddWidgets(Gallery& gallery) {
  gallery.Add<Widgets>("widgets", [](Widgets& widgets) { widgets.Fill(); });
}

}  // namespace ambervine::ui
