/*
 * Binds the two game data records to their tables and names the fields of all four records; the
 * save records have no table.
 */
#include "shell/decks/deck_records.h"

#include "engine/records/fields.h"
#include "kernel/data/game_table.h"

namespace ambervine::shell {

GAME_TABLE(DeckStaticModel, decks)
GAME_TABLE(DeckModifierStaticModel, decksModifiers)

RECORD_FIELDS(DeckStaticModel, id, cards, amount, dynamic)
RECORD_FIELDS(DeckModifierStaticModel, id, deck, statistic, value, card, amount)
RECORD_FIELDS(DeckSaveModel, cardsToDraw, discardedCards)
RECORD_FIELDS(DecksSaveModel, decks, decks2)

}  // namespace ambervine::shell
