#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "tutorial/script/txt_command_base.h"
#include "ui/dialog/dialog_model_service.h"

namespace ambervine {
class Container;
}

namespace ambervine::ui {

class DialogPopup;

// What scripts say in the dialog.

/// CHARACTER name [LEFT | RIGHT | CENTER] [FLIPPED | NOT_FLIPPED] [FOCUS | LOST_FOCUS]
/// [ENTER | EXIT] [expression]: he speaks from now on. What isn't said stays as it was, but for the
/// focus, which he gets. NONE is the narrator.
class TxtCommandCharacter final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  enum class eCommandType { Unknown, Enter, Exit };
  void Read(const std::string& word);

  std::vector<std::string> _words;
  DialogCharacterModel _model;
  eCommandType _movement = eCommandType::Unknown;
  Inject<DialogModelService> _models;
  Inject<DialogPopup> _dialog;
};

/// SAY key [expression] [NO_WAIT]: a text of the sheet "DIALOG". Goes on when the player has read
/// it.
class TxtCommandSay final : public tutorial::TxtCommandBase {
 public:
  eLockType BlockType() const override { return eLockType::Background; }
  void Parse(const std::string& line) override;
  Routine Process() override;
  bool IsStep() const override { return true; }

 private:
  void Say();

  std::string _key, _expression;
  bool _isNoWait = false, _isFinished = false;
  Inject<DialogModelService> _models;
  Inject<DialogPopup> _dialog;
};

/// DIALOG SHOW | HIDE
class TxtCommandVisibility final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  bool _isShown = false, _isFinished = false;
  Inject<DialogPopup> _dialog;
};

/// BOX type
class TxtCommandDialogBox final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  int _boxType = 0;
  Inject<DialogPopup> _dialog;
};

/// BOX_OFFSET (x,y), in points to the right and up, like the hand's.
class TxtCommandDialogBoxOffset final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Vector2 _offset{0, 0};
  Inject<DialogPopup> _dialog;
};

/// IMAGE name | HIDE
class TxtCommandImage final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  std::string _imageName;
  bool _isHidden = false;
  Inject<DialogPopup> _dialog;
};

struct DialogTxtCommandsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::ui
