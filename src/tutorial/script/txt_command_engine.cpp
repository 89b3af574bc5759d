/*
 * Parses a whole script into commands and then runs them one after another in a routine owned by
 * the engine. A bad line is lost at parsing and a failing command at running, and in both cases
 * the rest goes on. The commands of the current script stay in `_commands` until `FinishCommands`
 * has called `OnFinish` on them, at the script's end or before the next launch.
 */
#include "tutorial/script/txt_command_engine.h"

#include <sstream>

#include "core/text/string_extensions.h"
#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/routines/routines.h"
#include "shell/screens/player_aside.h"
#include "world/world_ports.h"

namespace ambervine::tutorial {

void TxtCommandEngine::Launch(const std::string& script, std::function<void()> onFinished,
                              const std::string& id) {
  // The old routine is stopped before its commands are finished, so none of them runs on after its
  // `OnFinish`. Both come before parsing, as `_commands` is overwritten there.
  Stop();
  FinishCommands();
  _commands = ProcessLines(script);
  _routines->Start(Execute(_commands, std::move(onFinished), id), this);
}

void TxtCommandEngine::LaunchFromFile(const std::string& path, std::function<void()> onFinished) {
  auto file = _assets->Load<TextAsset>(path);
  if (!file) Log::Error("ERROR LOADING DIALOG FROM FILE " + path);
  // A file that can't be loaded plays as an empty script, so `onFinished` is still called and the
  // caller isn't left waiting.
  Launch(file ? file->text : "", std::move(onFinished), path);
}

TxtCommandEngine::Commands TxtCommandEngine::ProcessLines(const std::string& script) const {
  std::string text = script;
  // Tabs are removed, not turned into spaces, so only spaces separate words: "WAIT", a tab and "2"
  // would become "WAIT2".
  std::erase_if(text, [](char letter) { return letter == '\r' || letter == '\t'; });
  std::istringstream lines(text);
  Commands commands;
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    // Counted before blank lines and comments are skipped, so that `LineNumber` in the log matches
    // the line in the text.
    ++number;
    if (line.find_first_not_of(" \v\f") == std::string::npos || line.starts_with("//")) continue;
    TxtCommandBase* command = ProcessLine(line);
    if (!command) continue;
    command->LineNumber = number;
    commands.push_back(command);
  }
  return commands;
}

TxtCommandBase* TxtCommandEngine::ProcessLine(const std::string& line) const {
  try {
    // The keyword is upper-cased to match the ids of the bindings: "wait 2" asks for "WAIT".
    // Without a space, `find` gives `npos` and the whole line is the keyword.
    std::string keyword = core::StringExtensions::ToUpper(line.substr(0, line.find(' ')));
    auto& command = _container->Get<TxtCommandBase>(keyword);
    command.Parse(line);
    return &command;
  } catch (const MissingBinding& error) {
    Log::Error(error.what());
    Log::Error("Not recognized command on dialog. Command " + line);
  } catch (const std::exception& error) {
    Log::Error("#TUTORIAL# This line is left out, as " + std::string(error.what()) + ": " + line);
  }
  return nullptr;
}

// The parameters are taken by value because the routine outlives the call that starts it. Its own
// copy of the list also lets `FinishCommands` empty the member.
Routine TxtCommandEngine::Execute(Commands commands, std::function<void()> onFinished,
                                  std::string id) {
  int step = 0;
  for (TxtCommandBase* command : commands) {
    while (_player && _player->IsAside()) co_await NextFrame();
    LockInput(command->BlockType());
    co_await Perform(command);
    // A command that has thrown is told as completed as well, since `Perform` catches the error,
    // so it takes up a step number.
    _listeners.Tell(&ITxtEngineEventListener::OnCommandCompleted, *command, ++step, id);
  }
  FinishCommands();
  _listeners.Tell(&ITxtEngineEventListener::OnTxtFileCompleted, id);
  if (onFinished) onFinished();  // it may launch the next one
}

Routine TxtCommandEngine::Perform(TxtCommandBase* command) const {
  try {
    co_await command->Process();
  } catch (const std::exception& error) {
    Log::Error("#TUTORIAL# Line " + std::to_string(command->LineNumber) +
               " has failed: " + error.what());
  }
}

// For `None` nothing is called, which leaves the lock of an earlier command in force.
void TxtCommandEngine::LockInput(TxtCommandBase::eLockType type) const {
  using enum TxtCommandBase::eLockType;
  if (type == Lock) _selection->LockAll();
  if (type == Background) _selection->Lock("DialogBackgroundButton");
}

void TxtCommandEngine::FinishCommands() {
  // The list is emptied before the first `OnFinish`, so a second call finds nothing and no command
  // is finished twice.
  for (TxtCommandBase* command : std::exchange(_commands, {})) {
    Guarded("The end of a script", [&] { command->OnFinish(); });
  }
}

void TxtCommandEngine::Stop() {
  _routines->StopAllOf(this);
}

}  // namespace ambervine::tutorial
