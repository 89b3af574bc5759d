/*
 * Turns the id of a speaker and the name of an expression into a portrait's traits, colours and
 * face, and into the sounds that go with them. What it knows comes from one content file, which is
 * read at the first question and then kept.
 */
#include "ui/kit/dialog_character.h"

#include "engine/assets/content.h"
#include "engine/records/fields.h"
#include "ui/kit/drawing.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

RECORD_FIELDS(DialogCharacter, traits, colors, audioClips)
RECORD_FIELDS(DialogCharacterList, faces, closed, open, characters)

const DialogCharacterList& DialogCharacters::List() {
  // A list without characters counts as not read yet.
  if (_list.characters.empty()) _list = LoadContent<DialogCharacterList>(*_assets, "characters");
  return _list;
}

void DialogCharacters::Draw(const std::string& id, Portrait& portrait) {
  // Starts from the plain person, so nothing stays of whoever the portrait showed before.
  portrait.Set({});
  const DialogCharacter* character = List().characters.Find(id);
  if (!character) return;
  for (const auto& [trait, value] : character->traits) portrait.traits[trait] = value;
  for (const auto& [part, color] : character->colors) {
    portrait.colors[part] = _style->ColorOf(color);
  }
}

void DialogCharacters::Draw(const std::string& id, const std::string& expression,
                            Portrait& portrait) {
  // Has to come before MoveMouth, since it resets the face.
  Draw(id, portrait);
  const std::string* face = List().faces.Find(expression);
  MoveMouth(expression, false, portrait);
  // A drawing without a name paints nothing, which hides the stranger.
  if (!face || !List().characters.contains(id)) portrait.name.clear();
}

void DialogCharacters::MoveMouth(const std::string& expression, bool isOpen, Portrait& portrait) {
  const std::string* face = List().faces.Find(expression);
  if (!face) return;
  const std::string* moved = (isOpen ? List().open : List().closed).Find(*face);
  // A face without such a mouth is shown as it is.
  portrait.SetFace(moved ? *moved : *face);
}

std::vector<std::string> DialogCharacters::AudioClips(const std::string& id,
                                                      const std::string& expression) {
  const DialogCharacter* character = List().characters.Find(id);
  const auto* clips = character ? character->audioClips.Find(expression) : nullptr;
  return clips ? *clips : std::vector<std::string>();
}

}  // namespace ambervine::ui
