/*
 * Keeps how each character was shown last, under his upper-case name, and who that was.
 */
#include "ui/dialog/dialog_model_service.h"

#include <utility>

#include "core/text/string_extensions.h"

namespace ambervine::ui {

void DialogModelService::SetCharacter(const std::string& name, DialogCharacterModel model) {
  LastCharacter = core::StringExtensions::ToUpper(name);
  _characterStatus[LastCharacter] = std::move(model);
}

DialogCharacterModel DialogModelService::GetCharacter(const std::string& name) const {
  // The caller gets a copy, so his changes count only once SetCharacter stores them.
  const DialogCharacterModel* found = _characterStatus.Find(name);
  return found ? *found : DialogCharacterModel();
}

}  // namespace ambervine::ui
