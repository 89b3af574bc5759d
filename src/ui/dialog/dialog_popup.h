#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "ui/dialog/dialog_message_widget.h"
#include "ui/dialog/dialog_popup_characters_content.h"
#include "ui/dialog/dialog_popup_extra_image_content.h"
#include "ui/kit/button.h"
#include "ui/kit/canvas.h"

namespace ambervine::ui {

/// Hears what the player has been told.
class IDialogEventsListener {
 public:
  virtual ~IDialogEventsListener() = default;
  virtual void OnDialogFinished() {}
};

/// Speaks with the player: over the game stand those who talk, and what they say types itself. A
/// tap anywhere completes the line, the next one dismisses it.
///
/// A call while something comes or goes completes that first, with its call-backs.
class DialogPopup final : public Canvas {
 public:
  using Action = std::function<void()>;
  Signal<> onClose;
  Signal<> onLineFinishedDisplaying;

  DialogPopup();

  /// Also while it comes or goes.
  bool IsVisible() const { return _isVisible || _isChangingVisibility; }
  void Show(Action onShown);
  void Hide(Action onHidden);

  /// Whoever is shown opens the dialog.
  void ShowCharacter(const DialogCharacterData& data);
  void HideCharacter(const std::string& characterId, eCharacterAlignment exitPoint);
  /// As he was shown last, also before the dialog was hidden; null: never, or he has left.
  const DialogCharacterData* GetActiveCharacterData(const std::string& characterId) const {
    return _activeCharacters.Find(characterId);
  }

  /// Shows a line in the dialog, which must be open. The action runs whenever the player is done
  /// with a line, until the next one comes with its own.
  void ShowMessage(const DialogMessageData& message, const std::optional<DialogTitleData>& title,
                   Action onDismissed);
  /// Whether a tap goes on to the next line.
  bool CanBeDismissed() const { return background.IsShown(); }
  /// All taps are meant for it, wherever they are.
  bool TakesAllTaps() const { return IsVisible() && CanBeDismissed(); }
  /// Whether its text lies over this. Touches may fall through it.
  bool Covers(const Widget& widget) const;

  /// Box 0 covers the game and waits for the player. The other one stands over the running game and
  /// can't be dismissed. What is too high means the last one.
  void SetDialogBoxData(int boxType);
  /// Moves the box until the dialog is hidden.
  void SetDialogBoxOffset(const Vector2& offset) { Current().SetOffset(offset); }
  void SetColors(const std::string& colorCode) { Current().SetColors(colorCode); }

  /// Tells those who listen that all is said.
  void FinishCurrentDialog() { _listeners.Tell(&IDialogEventsListener::OnDialogFinished); }

  BackgroundButton& background = Add<BackgroundButton>("shade");
  DialogPopupExtraImageContent& image = Add<DialogPopupExtraImageContent>("image");

  DialogPopupCharactersContent& characters = Add<DialogPopupCharactersContent>("characters", *this);
  DialogMessageWidget& box = Add<DialogMessageWidget>("box", *this, true);
  DialogMessageWidget& note = Add<DialogMessageWidget>("note", *this, false);

 private:
  DialogMessageWidget& Current() { return *_messageWidget; }
  void SetMessageWidget(int index);
  /// Completes what comes or goes.
  void Arrive();
  void Close(const Action& onHidden);
  Tween Begin();
  Tween Fade(float opacity, double seconds);
  void OnContinueButtonClicked();

  ElementGroup& _group = Object().Add<ElementGroup>();
  DialogMessageWidget* _messageWidget = &box;
  Action _onDialogLineDismissed;
  Table<std::string, DialogCharacterData> _activeCharacters;
  bool _isVisible = false, _isChangingVisibility = false, _isHiding = false;
  Tween _showSequence;
  Subscription _continued;
  std::vector<Subscription> _typing;
  std::string _speaker;  // the id of who says the line
  Inject<Clock> _clock;
  Inject<Tweens> _tweens;
  Inject<View> _view;
  Listeners<IDialogEventsListener> _listeners;
};

}  // namespace ambervine::ui
