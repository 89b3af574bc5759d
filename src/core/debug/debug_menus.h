#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/debug/game_editor.h"
#include "engine/container/inject.h"
#include "kernel/server/calls.h"

namespace ambervine::kernel {
class GameStaticModel;
class IMessageBusGlobalSubscriber;
class Kernel;
class ServerCallDebugModel;
class UserModel;
struct ServerCallDebugEntry;
struct WebCallJsonEngineSettings;
}  // namespace ambervine::kernel

namespace ambervine::core {

/// A menu that scrolls, from the top whenever it is opened.
class ScrolledEditorMenu : public IGameEditorMenu {
 public:
  void Enable() override { _isNew = true; }
  void DrawEditor() override;

 protected:
  /// What stays above.
  virtual void DrawHead() {}
  virtual void DrawContent() = 0;

 private:
  bool _isNew = true;
};

/// Shows each control of the editor.
class TestUIGameEditorMenu final : public ScrolledEditorMenu {
 public:
  std::string name() const override { return "TestUI"; }
  void Enable() override;

 private:
  void DrawHead() override;
  void DrawContent() override;

  Inject<GameEditor> _editor;
  Inject<kernel::Kernel> _kernel{Need::Optional};
  const std::vector<std::string> _values{"Value1", "Value2", "Value3"};
  bool _toggle = false;
  int _int = 0, _index = 0;
  float _float = 0;
  std::string _text, _name;
  bool _isIndexOpen = false, _isNameOpen = false, _isCollapsibleOpen = false;
};

/// Opened by the first one.
class TestUIGameEditorMenu2 final : public ScrolledEditorMenu {
 public:
  std::string name() const override { return "TestUI2"; }
  bool showInMenuBar() const override { return false; }

 private:
  void DrawHead() override;
  void DrawContent() override;

  Inject<GameEditor> _editor;
  std::string _text;
};

/// Asks the game server whether it is there, shows what it was asked and has answered, and lets it
/// seem slow or broken.
class CoreServerGameEditorMenu final : public ScrolledEditorMenu {
 public:
  std::string name() const override { return "CoreServer"; }
  void Enable() override;

 private:
  void DrawContent() override;

  void DrawPractice() const;
  void DrawCalls();

  Inject<kernel::ServerCallDebugModel> _record;
  Inject<kernel::WebCallJsonEngineSettings> _practice{Need::Optional};
  kernel::Calls _calls;
  std::string _echoText;
  std::shared_ptr<const kernel::ServerCallDebugEntry> _shown;
};

/// Who plays and what he has. It also lets somebody else play.
class PlayerInfoGameEditorMenu final : public ScrolledEditorMenu {
 public:
  std::string name() const override { return "Player"; }
  void Enable() override;

 private:
  void DrawContent() override;
  /// The application restarts, and logs in as that user. Without an id it registers a new one.
  void LogInAs(const std::string& userId);

  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::UserModel> _user;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  std::string _newLocalUserId;
  bool _areResourcesOpen = false;
};

}  // namespace ambervine::core
