#pragma once

#include <functional>
#include <string>

#include "ui/kit/drawing.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// A message with one button. The back key does nothing.
class OneButtonGenericPopup final : public AmbervineMenu {
 public:
  void SetData(std::string title, std::string description, std::string button);
  void OnAndroidBackButtonClicked() override {}

  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  TextButton& accept = sheet.Add<TextButton>("accept");
  OneButtonGenericPopup();
};

class OneButtonGenericPopupController final
    : public AmbervineMenuController<OneButtonGenericPopup> {
 public:
  /// All texts as they are shown. The action runs when the popup has gone.
  Tween ShowMenu(std::string title, std::string description, std::string button,
                 std::function<void()> onAccept = {});
  /// Runs once, when the popup is next hidden.
  void SetPreHideAction(std::function<void()> action) { _onPreHide = std::move(action); }

 protected:
  void SubscribeToEventsInternal() override;
  void PreHide() override;

 private:
  std::function<void()> _onAccept, _onPreHide;
};

/// A question with two answers. The back key declines.
class TwoButtonsGenericPopup final : public AmbervineMenu {
 public:
  void OnAndroidBackButtonClicked() override { decline.InvokeClick(); }

  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  Box& buttons = sheet.Add<Box>("buttons");
  TextButton& accept = buttons.Add<TextButton>("accept");
  TextButton& decline = buttons.Add<TextButton>("decline");
  TwoButtonsGenericPopup();
};

class TwoButtonsGenericPopupController final
    : public AmbervineMenuController<TwoButtonsGenericPopup> {
 public:
  Tween ShowMenu(std::string title, std::string description, std::string accept,
                 std::string decline, std::function<void()> onAccept = {},
                 std::function<void()> onDecline = {});

 protected:
  void SubscribeToEventsInternal() override;

 private:
  std::function<void()> _onAccept, _onDecline;
};

/// Says that the server can't be reached, and why.
class ConnectionErrorPopup final : public AmbervineMenu {
 public:
  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  Label& code = sheet.Add<Label>("code");
  TextButton& accept = sheet.Add<TextButton>("accept");
  ConnectionErrorPopup();
};

class ConnectionErrorPopupController final : public AmbervineMenuController<ConnectionErrorPopup> {
 public:
  void SetDataAndShow(int errorCode);

 private:
  Inject<Texts> _texts;
};

/// Stands while a reply of the server is awaited. It catches touches from the beginning, but is
/// seen only when the reply is late.
class WaitingResponsePopup final : public AmbervineMenu {
 public:
  static constexpr double kUnseenSeconds = 1;
  void OnAndroidBackButtonClicked() override {}
  bool IsQuiet() const override { return true; }
  void SetCovered(bool) override {}  // it knows when to be seen
  BackgroundButton& around = Add<BackgroundButton>("around");
  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& text = sheet.Add<Label>("text");
  WaitingResponsePopup();

 protected:
  bool ShouldShowMainMenuOnHide() const override { return false; }
  bool ShouldHideMainMenuOnShow() const override { return false; }
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void HideInstantlyInternal() override;

 private:
  void SetSeen(bool isSeen);
};

class WaitingResponsePopupController final : public AmbervineMenuController<WaitingResponsePopup> {
};

}  // namespace ambervine::ui
