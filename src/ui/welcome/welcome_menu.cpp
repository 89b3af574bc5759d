#include "ui/welcome/welcome_menu.h"

#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "shell/numbers/prettifier_service.h"

namespace ambervine::ui {

WelcomeMenu::WelcomeMenu() {
  background.Object().SetName("DialogBackgroundButton");
  PortraitLook cook;
  cook.hat = "chef";
  cook.face = "laugh";
  cook.clothes = {1, 1, 1, 1};
  speaker.Set(cook);
  coin.picture = "🪙";
  twice.SetContext("WELCOME_BACK");
}

void WelcomeMenu::Fill(const std::string& itsAmount, bool canClaim) {
  auto word = [this](const char* key) { return _texts->Get(key, "UI"); };
  title.text = word("UI_WELCOME_BACK");
  text.text = word("UI_WHILE_AWAY");
  amount.text = itsAmount;
  claim.Set("", word("UI_TAKE_IT"));
  claim.SetShown(canClaim);
  twice.Set("×2");
  twice.Refresh();
}

void WelcomeMenuController::ShowMenu(const WelcomeUIModel& model,
                                     std::function<void(bool)> onComplete) {
  _onComplete = std::move(onComplete);
  menu->Fill(_numbers->ToShortNumber(model.moneyToObtain), !model.hasNoAdsManager);
  AmbervineMenuController::ShowMenu();
}

void WelcomeMenuController::SubscribeToEventsInternal() {
  _subscriptions.push_back(menu->claim.onClick.Subscribe([this] { Complete(false); }));
  _subscriptions.push_back(menu->background.onClick.Subscribe([this] { Complete(false); }));
  _subscriptions.push_back(menu->twice.onVideoWatched.Subscribe([this] { Complete(true); }));
}

void WelcomeMenuController::Complete(bool isDoubled) {
  HideMenu().Call([isDoubled, onComplete = std::exchange(_onComplete, nullptr)] {
    if (onComplete) onComplete(isDoubled);
  });
}

}  // namespace ambervine::ui
