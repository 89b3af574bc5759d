#pragma once

#include <functional>
#include <string>
#include <utility>

#include "ui/kit/drawing.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// A message with one button. The back key does nothing.
class OneButtonGenericPopup final : public AmbervineMenu {
 public:
  struct Message {
    std::string title, text, button;
    std::function<void()> onAccept;
  };
  void SetData(std::string title, std::string description, std::string button);
  void OnAndroidBackButtonClicked() override {}
  bool MustBeAnswered() const override { return true; }

  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  TextButton& accept = sheet.Add<TextButton>("accept");
  OneButtonGenericPopup();
};

class OneButtonGenericPopupController final
    : public TurnsMenuController<OneButtonGenericPopup, OneButtonGenericPopup::Message> {
 public:
  /// All texts as they are shown. The action runs when the popup has gone.
  void ShowMenu(std::string title, std::string description, std::string button,
                std::function<void()> onAccept = {});
  /// Runs once, when the popup is next hidden.
  void SetPreHideAction(std::function<void()> action) { _onPreHide = std::move(action); }

 protected:
  void SubscribeToEventsInternal() override;
  void PreHide() override;
  void Fill(OneButtonGenericPopup::Message message) override;

 private:
  std::function<void()> _onAccept, _onPreHide;
};

/// A question with two answers. The back key declines.
class TwoButtonsGenericPopup final : public AmbervineMenu {
 public:
  struct Question {
    std::string title, text, accept, decline;
    std::function<void()> onAccept, onDecline;
    bool isAboutGems = false;
    bool isFinal = false;  // who agrees can't take it back
  };
  void OnAndroidBackButtonClicked() override { decline.InvokeClick(); }
  bool MustBeAnswered() const override { return true; }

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
    : public TurnsMenuController<TwoButtonsGenericPopup, TwoButtonsGenericPopup::Question> {
 public:
  void ShowMenu(std::string title, std::string description, std::string accept, std::string decline,
                std::function<void()> onAccept = {}, std::function<void()> onDecline = {});
  void Ask(TwoButtonsGenericPopup::Question question) { ShowInTurn(std::move(question)); }

 protected:
  void SubscribeToEventsInternal() override;
  void Fill(TwoButtonsGenericPopup::Question question) override;

 private:
  std::function<void()> _onAccept, _onDecline;
};

/// Says that the server can't be reached, and why.
class ConnectionErrorPopup final : public AmbervineMenu {
 public:
  bool MustBeAnswered() const override { return true; }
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
  bool MustBeAnswered() const override { return true; }
  std::string SoundOfShow() const override { return ""; }
  std::string SoundOfHide() const override { return ""; }
  void SetCovered(bool) override {}  // it knows when to be seen
  BackgroundButton& around = Add<BackgroundButton>("around");
  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& text = sheet.Add<Label>("text");
  WaitingResponsePopup();

 protected:
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void HideInstantlyInternal() override;

 private:
  void SetSeen(bool isSeen);
};

class WaitingResponsePopupController final : public AmbervineMenuController<WaitingResponsePopup> {
};

}  // namespace ambervine::ui
