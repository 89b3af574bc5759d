/*
 * Adds dialog screens to the gallery: one speaker, two, one with a picture, and the narrator. Each
 * sets up its characters first and then calls Say, which brings the tweens to their end, so that
 * the screen shows a finished line and not some moment on the way.
 */
#include "engine/assets/assets.h"
#include "engine/tweens/tweens.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/families.h"
#include "ui/gallery/gallery.h"

namespace ambervine::ui {

namespace {

using enum eCharacterAlignment;

void Show(DialogPopup& dialog, const char* character, const char* expression,
          eCharacterAlignment place, bool isSpeaking) {
  dialog.ShowCharacter({.characterId = character,
                        .expression = expression,
                        .colorCode = DEFAULT_COLOR_CODE,
                        .focus = isSpeaking,
                        .entryPoint = place,
                        .alignment = place});
}

/// All that moves has arrived.
void Say(DialogPopup& dialog, const DialogMessageData& message,
         const std::optional<DialogTitleData>& title) {
  // A character shown before has begun to open the popup; for the narrator this call does it.
  dialog.Show({});
  dialog.ShowMessage(message, title, {});
  auto& tweens = dialog.Object().GetScene().Services().Get<Tweens>();
  // One pass isn't enough: ShowMessage only queues the line, whose typing starts as a tween of its
  // own while the first pass completes the fade. The second pass ends that one.
  tweens.CompleteAllOf(&dialog.Object());  // the line begins
  tweens.CompleteAllOf(&dialog.Object());
}

}  // namespace

void AddDialogScreens(Gallery& gallery) {
  gallery.Add<DialogPopup>("dialog", [](DialogPopup& dialog) {
    Show(dialog, "OSSERY", "TALK_01", Left, true);
    Say(dialog, {.messageKey = "TUT_WELCOME", .sheet = "DIALOG"},
        DialogTitleData{"OSSERY", "DIALOG", Left});
  });
  gallery.Add<DialogPopup>("dialog-two", [](DialogPopup& dialog) {
    Show(dialog, "OSSERY", "smile", Left, false);
    Show(dialog, "MARRIT", "happy", Right, true);
    Say(dialog, {.messageKey = "QUEST_MARRIT_EXIT", .sheet = "DIALOG"},
        DialogTitleData{"MARRIT", "DIALOG", Right});
  });
  gallery.Add<DialogPopup>("dialog-picture", [](DialogPopup& dialog) {
    Show(dialog, "OSSERY", "smile", Center, true);
    dialog.image.ShowExtraImage(std::make_shared<const Picture>(Picture{"", "", "🍣"}));
    Say(dialog, {.messageKey = "TUT_COOK", .sheet = "DIALOG"},
        DialogTitleData{"OSSERY", "DIALOG", Center});
  });
  gallery.Add<DialogPopup>("dialog-narrator", [](DialogPopup& dialog) {
    // Without a title there is neither name nor pointer.
    Say(dialog, {.messageKey = "TUT_SEEDS", .sheet = "DIALOG", .colorCode = NARRATOR_COLOR_CODE},
        {});
  });
}

}  // namespace ambervine::ui
