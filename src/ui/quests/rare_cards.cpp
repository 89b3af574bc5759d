/*
 * Turns an invitation's state or a city's flags into pictures, texts and visibility; each Fill
 * sets these anew, so a widget can be filled again when its model changes.
 */
#include "ui/quests/rare_cards.h"

#include "engine/texts/texts.h"

namespace ambervine::ui {

void InvitationCard::Fill(const InvitationModel& model) {
  using enum InvitationModel::eState;
  bool isPending = model.state == PENDING;
  bool hasFailed = model.state == FAILED;
  icon.picture = isPending ? "letter" : hasFailed ? "sad" : "taxi";
  text.text = _texts->Get(isPending   ? "UI_INVITE_STAR"
                          : hasFailed ? "UI_LEFT_HUNGRY"
                                      : "UI_ON_THE_WAY",
                          "UI");
  time.Set("hourglass", model.nextVisitTime);
  time.SetShown(hasFailed);
  invite.Set("", _texts->Get("UI_INVITE", "UI"));
  invite.SetShown(isPending);
}

void CityButton::Fill(std::string picture, bool isUnlocked, bool isLastCity, bool isSelected) {
  icon.picture = isLastCity ? "unknown" : std::move(picture);
  icon.state = isUnlocked ? State::None : State::Locked;
  // Being selected wins over being locked here, while the icon keeps the lock: a selected city
  // that isn't unlocked is Selected with a Locked icon.
  state = isSelected ? State::Selected : isUnlocked ? State::None : State::Locked;
}

}  // namespace ambervine::ui
