/*
 * Script commands that show or hide the main menu, the header, a black overlay and a clip popup.
 * Parse puts the state word into capitals and Process compares it with SHOW and HIDE; another word
 * changes none of these. Process then usually waits for the change to finish, so that the next
 * step of a script doesn't start in the middle of it.
 */
#include "ui/guide/screen_commands.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "shell/screens/guide_ports.h"
#include "tutorial/script/txt_event_service.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/system/ambervine_ui_system.h"
#include "world/world_ports.h"

namespace ambervine::ui {

namespace {

constexpr const char* kShow = "SHOW";
constexpr const char* kHide = "HIDE";
constexpr double kChangeSeconds = 0.4;

void ShowHeader(const AmbervineUISystem& screens, const std::string& state) {
  if (state == kShow) screens.Header()->Show(true, true, true);
  if (state == kHide) screens.Header()->Hide();
}

}  // namespace

// MAINMENU and HEADER

void MainMenuTxtCommand::Parse(const std::string& line) {
  _command = core::StringExtensions::ToUpper(Field(GetParsedLine(line), 1));
}

Routine MainMenuTxtCommand::Process() {
  if (_command == kShow) _screens->ShowMainMenu();
  if (_command == kHide && _screens->MainMenu()->IsThere()) _screens->HideMainMenu();
  ShowHeader(*_screens, _command);
  // The calls above give nothing to wait for, so a fixed time stands in for the end of the change.
  co_await Seconds(kChangeSeconds);
}

void HeaderTxtCommand::Parse(const std::string& line) {
  _state = core::StringExtensions::ToUpper(Field(GetParsedLine(line), 1));
}

Routine HeaderTxtCommand::Process() {
  ShowHeader(*_screens, _state);
  co_await Seconds(kChangeSeconds);
}

// OVERLAY

void BlackOverlayCommand::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  _command = core::StringExtensions::ToUpper(Field(fields, 1));
  // The duration may be left out and is then 1. A third field that isn't a number rejects the
  // line.
  if (fields.size() > 2 && !TryParseFloat(fields[2], _duration)) {
    throw tutorial::BadLine("\"" + fields[2] + "\" is no duration");
  }
  _shouldWait = std::ranges::find(fields, "NO_WAIT") == fields.end();
}

Routine BlackOverlayCommand::Process() {
  Tween fade;
  // The tween is kept so that its end can be awaited. With NO_WAIT the command ends at once and
  // leaves the fade running.
  if (_command == kShow) fade = _overlay->ShowSequence(_duration);
  if (_command == kHide) fade = _overlay->HideSequence(_duration);
  while (_shouldWait && fade.IsActive()) co_await EndOfFrame();
}

// GIF

void GifCommand::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  _state = core::StringExtensions::ToUpper(Field(fields, 1));
  if (fields.size() > 2) _content = fields[2];
}

Routine GifCommand::Process() {
  // Nothing can be touched while the popup comes or goes.
  _selection->LockAll();
  if (_state == kShow) {
    _popup->SetContent(BASE_PATH + _content);
    Tween show = _popup->Show();
    co_await show.End();
  } else if (_state == kHide) {
    co_await Hide();
  }
  // Unlocked before the wait below, because the player has to be able to tap the clip away.
  _selection->Unlock();
  if (_state != kShow) co_return;
  co_await WaitForTap();
  co_await Hide();
}

Routine GifCommand::WaitForTap() {
  tutorial::TxtEventListening listening(*_events, *this);
  // Clears what an earlier tap left behind. OnEvent only ever sets the flag, so other events that
  // follow the tap can't undo it.
  _eventReached = false;
  co_await Until([this] { return _eventReached; });
}

Routine GifCommand::Hide() {
  Tween hide = _popup->Hide();
  co_await hide.End();
}

}  // namespace ambervine::ui
