#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "tutorial/script/txt_command_base.h"

namespace ambervine {
class Assets;
class Routines;
}  // namespace ambervine

namespace ambervine::ui {
class IPlayerAside;
}
namespace ambervine::world {
class ISelectService;
}

namespace ambervine::tutorial {

/// Hears how far a script has come. Steps are counted from 1, without lines that are left out.
class ITxtEngineEventListener {
 public:
  virtual ~ITxtEngineEventListener() = default;
  virtual void OnCommandCompleted(const TxtCommandBase& /*command*/, int /*step*/,
                                  const std::string& /*scriptId*/) {}
  virtual void OnTxtFileCompleted(const std::string& /*scriptId*/) {}
};

/// Plays scripts: texts with one command a line, each of which runs when the one before has ended.
/// Lines that begin with "//" are comments. What can't be understood is logged and left out.
/// Meanwhile the player can touch only what the commands allow, and afterwards, too, until somebody
/// unlocks the selection.
class TxtCommandEngine final : public Disposable {
 public:
  /// Ends the script that runs, if there is one, without telling its caller. The id is for the
  /// listeners.
  void Launch(const std::string& script, std::function<void()> onFinished, const std::string& id);
  /// A text of the content, by its path.
  void LaunchFromFile(const std::string& path, std::function<void()> onFinished);
  void Dispose() override { Stop(); }

 private:
  /// Commands belong to the container.
  using Commands = std::vector<TxtCommandBase*>;
  Commands ProcessLines(const std::string& script) const;
  TxtCommandBase* ProcessLine(const std::string& line) const;
  Routine Execute(Commands commands, std::function<void()> onFinished, std::string id);
  Routine Perform(TxtCommandBase* command) const;
  void LockInput(TxtCommandBase::eLockType type) const;
  void FinishCommands();
  void Stop();

  Inject<Container> _container;
  Inject<Assets> _assets;
  Inject<Routines> _routines;
  Inject<ui::IPlayerAside> _player{Need::Optional};
  Inject<world::ISelectService> _selection;
  Listeners<ITxtEngineEventListener> _listeners;
  Commands _commands;  // of the script that runs
};

}  // namespace ambervine::tutorial
