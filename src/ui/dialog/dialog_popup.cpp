/*
 * Opens and closes the dialog, shows its characters and puts messages into one of two boxes.
 * _showSequence holds the transition under way, and the next one lets it arrive first, so that the
 * flags are settled when it starts. _isVisible turns true only at the end of the opening. A touch
 * on the background completes a typing line, or else calls the action that ShowMessage stored.
 */
#include "ui/dialog/dialog_popup.h"

#include "engine/base/clock.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {
constexpr int kOrder = 1100;  // over the menus, below the loading curtain
constexpr double kFadeSeconds = 0.15, kLeaveSeconds = 0.16;
constexpr double kRests = 0.7;  // seconds: it may come while the player taps at the game

void Call(const DialogPopup::Action& action) {
  if (action) action();
}

}  // namespace

DialogPopup::DialogPopup() {
  order = kOrder;
  background.Object().SetName("DialogBackgroundButton");  // scripts open the touches to this name
  background.isReported = false;
  note.HideInstantly();
  for (DialogMessageWidget* widget : {&box, &note}) {
    // _speaker is read at each notice, so it is the one whom the latest title named.
    _typing.push_back(widget->onTyping.Subscribe(
        [this](bool isTyping) { characters.SetTalking(isTyping ? _speaker : ""); }));
  }
}

void DialogPopup::Arrive() {
  for (Tween running = _showSequence; running.IsActive(); running = _showSequence) {
    running.Complete();              // its call-backs may begin another one
    if (running.IsActive()) return;  // this is one of them
  }
}

Tween DialogPopup::Begin() {
  _isChangingVisibility = true;
  return _tweens->Sequence().SetTarget(&Object()).OnRealTime();
}

Tween DialogPopup::Fade(float opacity, double seconds) {
  return _tweens->Change<float>(_group.opacity, opacity, seconds,
                                [this](float now) { _group.opacity = now; });
}

void DialogPopup::Show(Action onShown) {
  // A dialog that is hiding is closed first and then opened anew. One that is still opening is
  // completed, which makes _isVisible true, so the call-back follows at once.
  bool isThere = _isVisible && !_isHiding;
  if (!isThere) Arrive();
  if (_isVisible) return Call(onShown);
  Object().SetActive(true);
  _group.opacity = 0;
  _showSequence =
      Begin().Append(Current().Show()).Join(Fade(1, kFadeSeconds)).OnComplete([this, onShown] {
        // The flags come before onShown, which may itself show a message or hide the dialog.
        _isVisible = true;
        _isChangingVisibility = false;
        background.restsUntil = _clock->UnscaledTime() + kRests;
        _continued = background.onClick.Subscribe([this] { OnContinueButtonClicked(); });
        Call(onShown);
      });
}

void DialogPopup::Hide(Action onHidden) {
  Arrive();
  // There is nothing to fade, but Close still calls back, so a waiting script goes on.
  if (!_isVisible) return Close(onHidden);
  _isHiding = true;
  _showSequence =
      Begin().Append(Current().Hide()).Join(Fade(0, kLeaveSeconds)).OnComplete([this, onHidden] {
        Close(onHidden);
      });
}

void DialogPopup::Close(const Action& onHidden) {
  // The state is settled before anybody is told, so that onHidden can open the dialog again.
  _isVisible = _isChangingVisibility = _isHiding = false;
  Current().ResetOriginalPosition();
  Current().ClearLine();
  characters.ClearAll();
  Object().SetActive(false);
  _continued = {};
  onClose.Notify();
  Call(onHidden);
}

void DialogPopup::ShowCharacter(const DialogCharacterData& data) {
  SetColors(data.colorCode);
  Show([this, data] { characters.ShowCharacter(data); });
  // Entered at once, though the drawing may wait for the opening.
  _activeCharacters[data.characterId] = data;
}

void DialogPopup::HideCharacter(const std::string& characterId, eCharacterAlignment exitPoint) {
  characters.HideCharacter(characterId, exitPoint);
  _activeCharacters.erase(characterId);
}

void DialogPopup::ShowMessage(const DialogMessageData& message,
                              const std::optional<DialogTitleData>& title, Action onDismissed) {
  _onDialogLineDismissed = std::move(onDismissed);
  Arrive();
  _speaker = title ? title->titleKey : "";
  SetColors(message.colorCode);
  DialogMessageWidget& current = Current();
  // An old line fades out first; then the typing starts while the new one fades in. It runs
  // outside this sequence, so _isChangingVisibility ends with the fade and a touch can complete
  // the line.
  _showSequence = Begin();
  if (current.IsLineVisible()) _showSequence.Append(current.FadeLine(0));
  _showSequence
      .Call([this, &current, message, title] {
        current.ShowLine(message, title ? &*title : nullptr).OnComplete([this] {
          onLineFinishedDisplaying.Notify();
        });
      })
      .Append(current.FadeLine(1))
      .OnComplete([this] { _isChangingVisibility = false; });
}

void DialogPopup::OnContinueButtonClicked() {
  if (_isChangingVisibility) return;
  Current().Continue([this] { Call(Action(_onDialogLineDismissed)); });  // it may set another one
}

bool DialogPopup::Covers(const Widget& widget) const {
  const Vector2 screen = _view->Size();
  // Only the widget's middle counts: one with just an edge under the box isn't covered.
  return IsVisible() && _messageWidget->GetRect(screen).Contains(widget.GetRect(screen).Center());
}

void DialogPopup::SetDialogBoxData(int boxType) {
  // Only type 0 has the background that takes touches. Every type above 0 means the note, so 1 and
  // 2 are the same here.
  background.SetShown(boxType == 0);
  SetMessageWidget(boxType);
}

void DialogPopup::SetMessageWidget(int index) {
  DialogMessageWidget& next = index > 0 ? note : box;
  // The same box again keeps its text.
  if (&next == _messageWidget) return;
  // The old box goes without a fade, and before _messageWidget points to the next one.
  Current().HideInstantly();
  _messageWidget = &next;
  next.Object().SetActive(true);
  _group.isInteractable = _group.blocksPointers = next.IsInteractable();
}

}  // namespace ambervine::ui
