#include "ui/quests/new_city_card.h"

#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

void NewCityCard::Fill(const NewCityModel& model) {
  using enum eQuestNewCityWidgetState;
  bool isOpen = model.state == COMPLETED;
  picture.picture = model.icon;
  picture.state = isOpen ? State::None : State::Locked;
  name.text = model.name;
  note.text = _texts->Get(model.state == LOCKED        ? "UI_QUESTS_FIRST"
                          : model.state == COMING_SOON ? "UI_COMING_SOON"
                                                       : "UI_COMING_SOON_LOCKED",
                          "UI");
  note.SetShown(!isOpen);
  open.SetPrice(_texts->Get("UI_OPEN", "UI"),
                {{economy::ICurrencyService::MONEY_CURRENCY, static_cast<double>(model.openCost)}});
  open.SetShown(isOpen);
}

}  // namespace ambervine::ui
