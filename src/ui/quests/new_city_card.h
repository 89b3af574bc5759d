#pragma once

#include <string>

#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

enum class eQuestNewCityWidgetState {
  LOCKED,
  COMPLETED,
  COMING_SOON,
  LOCKED_COMING_SOON,
  FESTIVAL,
};

struct NewCityModel {
  eQuestNewCityWidgetState state = eQuestNewCityWidgetState::COMING_SOON;
  std::string icon, name;
  int openCost = 0;
  std::string about = {};     // what the player finds there
  std::string festival = {};  // when it is; empty: nobody knows
  bool isFestivalOn = false;
};

/// Leads to a question that says more. Who can't pay yet may read that, too.
class JourneyButton final : public BuyButton {
 public:
  bool IsInteractable() const override { return PriceButton::IsInteractable(); }
};

/// The next city, to which the player moves for money or for nothing, or where the next festival
/// is. The button leads on.
class NewCityCard final : public Widget {
 public:
  Icon& picture = Add<Icon>("picture");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& about = words.Add<Label>("about");
  Label& note = Add<Label>("note");
  JourneyButton& open = Add<JourneyButton>("open");
  NewCityCard() { open.isFinal = true; }
  void Fill(const NewCityModel& model);

 private:
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
