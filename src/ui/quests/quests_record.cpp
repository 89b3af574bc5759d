/*
 * Sets the record menu's title and shows its trophy note only while no ids are in the model.
 */
#include "ui/quests/quests_record.h"

#include "engine/texts/texts.h"

namespace ambervine::ui {

void QuestsRecordMenu::Fill(const QuestsRecordPopupUIModel& model) {
  title.text = _texts->Get("UI_QUESTS_RECORD", "UI");
  none.SetShown(model.completedInfluencersIDs.empty());
  none.Set("trophy", _texts->Get("UI_QUESTS_RECORD_EMPTY", "UI"));
}

}  // namespace ambervine::ui
