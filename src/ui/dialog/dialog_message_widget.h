#pragma once

#include <functional>
#include <string>

#include "engine/audio/audio.h"
#include "engine/base/observable.h"
#include "engine/tweens/tween.h"
#include "ui/dialog/dialog_data.h"
#include "ui/kit/canvas.h"
#include "ui/kit/label.h"

namespace ambervine {
class Input;
class Texts;
class Tweens;
}  // namespace ambervine

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::ui {

/// A box with a text that types itself, and the name of who says it.
class DialogMessageWidget final : public Widget {
 public:
  Label& message = Add<Label>("message");
  Icon& pointer = Add<Icon>("pointer");  // from the name to who speaks
  Label& name = Add<Label>("name");
  Label& more = Add<Label>("more");

  Signal<bool> onTyping;  // whether it types from now on

  /// While one that isn't interactable is up, touches fall through the whole dialog.
  DialogMessageWidget(Canvas& canvas, bool isInteractable);
  bool IsInteractable() const { return _isInteractable; }

  Tween Show();
  Tween Hide();
  void HideInstantly();
  /// Fades the message, but not the box.
  Tween FadeLine(float opacity);
  bool IsLineVisible() const { return _line.opacity > 0; }

  /// Begins to type, and completes when all is there. Without a title there is no name.
  Tween ShowLine(const DialogMessageData& data, const DialogTitleData* title);
  /// A line that still types is completed; else the action is called.
  void Continue(const std::function<void()>& onDismissed);
  void ClearLine();

  void SetColors(const std::string& colorCode);
  /// From where it stands of itself, in points.
  void SetOffset(const Vector2& itsOffset) { offset = itsOffset; }
  void ResetOriginalPosition() { offset = {0, 0}; }

 private:
  void ShowTitle(const DialogTitleData& title);
  void HideTitle();
  void SetTyping(bool isTyping);
  void ShowMore();

  Canvas& _canvas;
  bool _isInteractable;
  ElementGroup& _line = message.Object().Add<ElementGroup>();
  ElementGroup& _title = name.Object().Add<ElementGroup>();
  ElementGroup& _pointer = pointer.Object().Add<ElementGroup>();
  ElementGroup& _arrow = more.Object().Add<ElementGroup>();
  Tween _lineSequence, _titleSequence, _arrowAnimation;
  AudioPlayer _typing;
  bool _isPlayingLine = false;
  Inject<Assets> _assets;
  Inject<Input> _input;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  Inject<core::ISoundService> _sounds{Need::Optional};
};

}  // namespace ambervine::ui
