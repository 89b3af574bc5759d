/*
 * Fills the card of the next city or festival from its model. The state picks the lock and the
 * note, while the button appears for an open city or a running festival.
 */
#include "ui/quests/new_city_card.h"

#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

void NewCityCard::Fill(const NewCityModel& model) {
  using enum eQuestNewCityWidgetState;
  bool isOpen = model.state == COMPLETED;
  picture.picture = model.icon;
  picture.state = isOpen || model.state == FESTIVAL ? State::None : State::Locked;
  name.text = model.name;
  about.text = model.about;
  about.SetShown(!model.about.empty());
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  note.text = model.state == FESTIVAL      ? model.festival
              : model.state == LOCKED      ? text("UI_QUESTS_FIRST")
              : model.state == COMING_SOON ? text("UI_COMING_SOON")
                                           : text("UI_COMING_SOON_LOCKED");
  open.SetShown(isOpen || model.isFestivalOn);
  // Reads whether the button is shown, so it must come after the line above; button and note are
  // not shown together.
  note.SetShown(!open.IsShown() && !note.text.empty());
  // During a festival the button bears the festival's words and no price.
  if (model.isFestivalOn) return open.SetPrice(model.festival, {});
  open.SetPrice(text("UI_OPEN"),
                {{economy::ICurrencyService::MONEY_CURRENCY, static_cast<double>(model.openCost)}});
}

}  // namespace ambervine::ui
