#pragma once

#include <string>

#include "engine/base/table.h"
#include "ui/dialog/dialog_data.h"

namespace ambervine::ui {

/// How a script showed somebody last.
struct DialogCharacterModel {
  std::string Character;
  eCharacterAlignment Position = eCharacterAlignment::Left;
  bool Flipped = false;
  std::string Expression = "TALK_01";
  bool Focus = true;
};

/// Remembers them from one script to the next, so that a line says only what changes.
class DialogModelService {
 public:
  /// Who spoke last; in upper case, like all names here.
  std::string LastCharacter;

  void SetCharacter(const std::string& name, DialogCharacterModel model);
  /// A stranger is as he would be without further words.
  DialogCharacterModel GetCharacter(const std::string& name) const;

 private:
  Table<std::string, DialogCharacterModel> _characterStatus;
};

}  // namespace ambervine::ui
