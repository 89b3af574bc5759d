#pragma once

#include <string>

#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

// What quests may lead to one day. No screen shows these yet.

struct InvitationModel {
  enum class eState { PENDING, IN_PROGRESS, FAILED };
  eState state = eState::PENDING;
  std::string nextVisitTime;
};

/// A famous guest, who can be invited.
class InvitationCard final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& text = Add<Label>("text");
  FactChip& time = Add<FactChip>("time");
  TextButton& invite = Add<TextButton>("invite");
  void Fill(const InvitationModel& model);

 private:
  Inject<Texts> _texts;
};

/// Chooses a city whose quests are shown.
class CityButton final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  void Fill(std::string picture, bool isUnlocked, bool isLastCity, bool isSelected);
};

}  // namespace ambervine::ui
