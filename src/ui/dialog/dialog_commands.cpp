/*
 * Carries out the script commands that steer the dialog. Parse takes a line apart, and Process
 * acts on the popup and waits where the script has to. CHARACTER leaves the speaker in
 * DialogModelService, where a later SAY finds him, so their order counts. Waiting is done by a
 * flag that is cleared before the call-back is handed over, since the popup may call it at once.
 */
#include "ui/dialog/dialog_commands.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/container/container.h"
#include "ui/dialog/dialog_popup.h"

namespace ambervine::ui {

namespace {

constexpr const char* kSheet = "DIALOG";
constexpr const char* kNarrator = "NONE";
constexpr const char* kNoWait = "NO_WAIT";
constexpr double kCharacterSeconds = 0.3;

std::string Upper(const std::string& word) {
  return core::StringExtensions::ToUpper(word);
}

}  // namespace

// CHARACTER

void TxtCommandCharacter::Parse(const std::string& line) {
  // Process indexes the name at 1 and starts its loop at 2, so it needs both words.
  _words = GetParsedLine(line);
  Field(_words, 1);
}

void TxtCommandCharacter::Read(const std::string& word) {
  const std::string upper = Upper(word);
  if (upper == "LEFT") {
    _model.Position = eCharacterAlignment::Left;
  } else if (upper == "RIGHT") {
    _model.Position = eCharacterAlignment::Right;
  } else if (upper == "CENTER") {
    _model.Position = eCharacterAlignment::Center;
  } else if (upper == "FLIPPED" || upper == "NOT_FLIPPED") {
    _model.Flipped = upper == "FLIPPED";
  } else if (upper == "FOCUS" || upper == "LOST_FOCUS") {
    _model.Focus = upper == "FOCUS";
  } else if (word == "ENTER") {
    _movement = eCommandType::Enter;
  } else if (word == "EXIT") {
    _movement = eCommandType::Exit;
  } else {
    // What no branch knows is an expression; of several the last one stays.
    _model.Expression = word;
  }
}

Routine TxtCommandCharacter::Process() {
  _model = _models->GetCharacter(_words[1]);  // earlier lines may have changed him
  _model.Character = _words[1];
  // Set before the words are read, so that LOST_FOCUS can still take it away.
  _model.Focus = true;
  std::for_each(_words.begin() + 2, _words.end(), [this](const std::string& word) { Read(word); });
  _models->SetCharacter(_model.Character, _model);
  DialogCharacterData data{.characterId = _model.Character,
                           .expression = _model.Expression,
                           .colorCode = DEFAULT_COLOR_CODE,
                           .focus = _model.Focus,
                           .flipped = _model.Flipped,
                           .entryPoint = _model.Position,
                           .alignment = _model.Position};
  // Returns before the movement is looked at, so ENTER and EXIT change nothing for the narrator,
  // and there is no pause.
  if (_model.Character == kNarrator) {
    data.expression = kNarrator;
    data.colorCode = NARRATOR_COLOR_CODE;
    _dialog->ShowCharacter(data);
    co_return;
  }
  if (_movement == eCommandType::Exit) {
    _dialog->HideCharacter(_model.Character, _model.Position);
  } else {
    _dialog->ShowCharacter(data);
  }
  co_await RealSeconds(kCharacterSeconds);
}

// SAY

void TxtCommandSay::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  _key = Field(fields, 1);
  // "SAY KEY smile NO_WAIT" gives an expression and the flag; "SAY KEY NO_WAIT" leaves the
  // expression empty.
  if (fields.size() > 2 && fields[2] != kNoWait) _expression = fields[2];
  _isNoWait = std::ranges::find(fields, kNoWait) != fields.end();
}

Routine TxtCommandSay::Process() {
  _isFinished = false;
  _dialog->Show([this] { Say(); });
  // The wait ends when the line is dismissed, so a dialog that can't be dismissed mustn't be
  // waited for.
  bool isRead = _isNoWait || !_dialog->CanBeDismissed();
  if (!isRead) co_await Until([this] { return _isFinished; });
}

void TxtCommandSay::Say() {
  // Read when the dialog is up, not in Parse: the last CHARACTER decides who speaks.
  const std::string speaker = _models->LastCharacter;
  DialogMessageData message{.messageKey = _key, .sheet = kSheet};
  auto finish = [this] { _isFinished = true; };
  if (speaker == kNarrator) {
    message.colorCode = NARRATOR_COLOR_CODE;
    return _dialog->ShowMessage(message, {}, finish);
  }
  const DialogCharacterData* shown = _dialog->GetActiveCharacterData(speaker);
  if (shown && !_expression.empty()) {
    // A copy takes the new expression, and ShowCharacter stores it as the active one. The models
    // aren't told, so the next CHARACTER line starts from the old expression.
    DialogCharacterData data = *shown;
    data.expression = _expression;
    _dialog->ShowCharacter(data);
  }
  DialogTitleData title{speaker, kSheet, _models->GetCharacter(speaker).Position, shown != nullptr};
  _dialog->ShowMessage(message, title, finish);
}

// DIALOG, BOX, BOX_OFFSET, IMAGE

void TxtCommandVisibility::Parse(const std::string& line) {
  std::string word = Upper(Field(GetParsedLine(line), 1));
  if (word != "SHOW" && word != "HIDE") throw tutorial::BadLine("it neither shows nor hides");
  _isShown = word == "SHOW";
}

Routine TxtCommandVisibility::Process() {
  _isFinished = false;
  auto finish = [this] { _isFinished = true; };
  // The call-back comes at once if the dialog already is as wanted, else after the fade.
  if (_isShown) {
    _dialog->Show(finish);
  } else {
    _dialog->Hide(finish);
  }
  co_await Until([this] { return _isFinished; });
}

void TxtCommandDialogBox::Parse(const std::string& line) {
  const std::string type = Field(GetParsedLine(line), 1);
  try {
    // A type that is no number counts as 0, which the popup shows with its background.
    _boxType = ToInt(type);
  } catch (const tutorial::BadLine&) {
    _boxType = 0;
  }
}

Routine TxtCommandDialogBox::Process() {
  _dialog->SetDialogBoxData(_boxType);
  co_return;
}

void TxtCommandDialogBoxOffset::Parse(const std::string& line) {
  // Scripts count upwards, so the sign of y turns: (10,20) becomes (10,-20).
  _offset = ParseToVector2(Field(GetParsedLine(line), 1)) * Vector2(1, -1);
}

Routine TxtCommandDialogBoxOffset::Process() {
  _dialog->SetDialogBoxOffset(_offset);
  co_return;
}

void TxtCommandImage::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  Field(fields, 1);
  // HIDE may stand anywhere and beats a name; of several names the last one counts.
  std::for_each(fields.begin() + 1, fields.end(), [this](const std::string& word) {
    if (Upper(word) == "HIDE") {
      _isHidden = true;
    } else {
      _imageName = word;
    }
  });
}

Routine TxtCommandImage::Process() {
  if (_isHidden) {
    _dialog->image.HideExtraImage();
  } else {
    _dialog->image.ShowExtraImage(_imageName);
  }
  co_await NextFrame();
}

void DialogTxtCommandsInstaller::InstallBindings(Container& container) const {
  using tutorial::TxtCommandBase;
  // One model service serves all commands, or SAY wouldn't see what CHARACTER set. The commands
  // are transient because their fields hold what a single line said.
  container.Single<DialogModelService>();
  container.Transient<TxtCommandCharacter, TxtCommandBase>().WithId("CHARACTER");
  container.Transient<TxtCommandSay, TxtCommandBase>().WithId("SAY");
  container.Transient<TxtCommandVisibility, TxtCommandBase>().WithId("DIALOG");
  container.Transient<TxtCommandDialogBox, TxtCommandBase>().WithId("BOX");
  container.Transient<TxtCommandDialogBoxOffset, TxtCommandBase>().WithId("BOX_OFFSET");
  container.Transient<TxtCommandImage, TxtCommandBase>().WithId("IMAGE");
}

}  // namespace ambervine::ui
