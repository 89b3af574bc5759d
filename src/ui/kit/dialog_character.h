#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine {
class Assets;
}

namespace ambervine::ui {

class Portrait;
class Style;

/// Somebody who speaks with the player: what differs from the plain portrait, in the words of the
/// drawing "person".
struct DialogCharacter {
  Table<std::string, std::string> traits, colors;
  /// By expression. He says one of these sounds with it.
  Table<std::string, std::vector<std::string>> audioClips;
};
RECORD(DialogCharacter);

/// `content/characters.json`.
struct DialogCharacterList {
  Table<std::string, std::string> faces;  // of the drawing, by expression
  /// The same faces with the mouth closed and open, for who speaks.
  Table<std::string, std::string> closed, open;
  Table<std::string, DialogCharacter> characters;
};
RECORD(DialogCharacterList);

/// All who speak, by their ids.
class DialogCharacters {
 public:
  /// Strangers get a plain portrait.
  void Draw(const std::string& id, Portrait& portrait);
  /// The same with an expression. Strangers aren't seen, nor is an expression that nobody knows.
  void Draw(const std::string& id, const std::string& expression, Portrait& portrait);
  void MoveMouth(const std::string& expression, bool isOpen, Portrait& portrait);
  /// What he says with this expression; often nothing.
  std::vector<std::string> AudioClips(const std::string& id, const std::string& expression);

 private:
  const DialogCharacterList& List();

  Inject<Assets> _assets;
  Inject<Style> _style;
  DialogCharacterList _list;
};

}  // namespace ambervine::ui
