#pragma once

#include <functional>
#include <string>

#include "liveops/ads/idfa_system.h"
#include "ui/startup/popups.h"

namespace ambervine {
class Preferences;
class Scenes;
}  // namespace ambervine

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

/// For devices that demand the question. Bind it there as `liveops::IdfaSystem`, among the
/// application's services.
class AskingIdfaSystem final : public liveops::IdfaSystem {
 public:
  bool ShouldShowMenu() const override { return true; }
  void ShowMenu(bool showPrevious, const std::function<void()>& onAnswered) override;
  void OnMenuOk();

 private:
  std::function<void()> _onAnswered;
  Ref<IdfaConfirmationMenu> _menu;  // it stands over all scenes
  Inject<Scenes> _scenes;
  Inject<Preferences> _preferences;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
