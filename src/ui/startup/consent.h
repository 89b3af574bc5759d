#pragma once

#include <functional>
#include <string>

#include "liveops/ads/idfa_system.h"
#include "ui/startup/popups.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::ui {

/// Asks the player whether advertisers may follow him.
class IdfaConfirmationMenu final : public SplashPopup {
 public:
  IdfaConfirmationMenu();
  void SetText(std::string text) { _question.text = std::move(text); }
  void SetCallback(std::function<void()> callback) { _callback = std::move(callback); }
  void OnButtonClicked() const;

 protected:
  void SubscribeToEventsInternal() override;

 private:
  Label& _question = _sheet.Add<Label>("text");
  TextButton& _accept = _sheet.Add<TextButton>("accept");
  std::function<void()> _callback;
};

/// For devices that demand the question. Bind it as `liveops::IdfaSystem` there.
class AskingIdfaSystem final : public liveops::IdfaSystem {
 public:
  bool ShouldShowMenu() const override { return true; }
  void ShowMenu(bool showPrevious, const std::function<void()>& onAnswered) override;
  void OnMenuOk();

 private:
  std::function<void()> _onAnswered;
  Inject<IdfaConfirmationMenu> _menu;
  Inject<Preferences> _preferences;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
