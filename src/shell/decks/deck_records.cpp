#include "shell/decks/deck_records.h"

#include "engine/records/fields.h"

namespace ambervine::shell {

RECORD_FIELDS(DeckStaticModel, id, cards, amount, dynamic)
RECORD_FIELDS(DeckModifierStaticModel, id, deck, statistic, value, card, amount)
RECORD_FIELDS(DeckSaveModel, cardsToDraw, discardedCards)
RECORD_FIELDS(DecksSaveModel, decks, decks2)

}  // namespace ambervine::shell
