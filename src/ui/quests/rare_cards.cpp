#include "ui/quests/rare_cards.h"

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

void InvitationCard::Fill(const InvitationModel& model) {
  using enum InvitationModel::eState;
  bool isPending = model.state == PENDING;
  bool hasFailed = model.state == FAILED;
  icon.picture = isPending ? "💌" : hasFailed ? "😔" : "🚕";
  text.text = _texts->Get(isPending   ? "UI_INVITE_STAR"
                          : hasFailed ? "UI_NO_STAR"
                                      : "UI_ON_THE_WAY",
                          "UI");
  time.Set("⏳", model.nextVisitTime);
  time.SetShown(hasFailed);
  invite.Set("", _texts->Get("UI_INVITE", "UI"));
  invite.SetShown(isPending);
}

void CityButton::Fill(std::string picture, bool isUnlocked, bool isLastCity, bool isSelected) {
  icon.picture = isLastCity ? "❔" : std::move(picture);
  icon.state = isUnlocked ? State::None : State::Locked;
  state = isSelected ? State::Selected : isUnlocked ? State::None : State::Locked;
}

}  // namespace ambervine::ui
