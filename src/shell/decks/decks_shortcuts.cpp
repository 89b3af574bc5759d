/*
 * Prints one line per deck, such as "loot: [ A x1  ] of 3, +1 A", with the pile counted by card.
 */
#include "shell/decks/decks_shortcuts.h"

#include <imgui.h>

#include "shell/decks/deck_system.h"

namespace ambervine::shell {

void DecksShortcuts::Draw() {
  for (const std::string& id : _decks->Decks()) {
    const DeckController* deck = _decks->Find(id);
    std::string text = PrintDeck(deck->GetRemainingCards()) + " of " + std::to_string(deck->Size());
    for (const auto& change : deck->Modifications()) {
      text += ", " + FormatDelta(change->Delta) + " " + change->CardName;
    }
    // Passed as arguments, so a percent sign in a name isn't read as a format.
    ImGui::TextWrapped("%s: %s", id.c_str(), text.c_str());
  }
}

}  // namespace ambervine::shell
