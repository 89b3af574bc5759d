#pragma once

#include "ui/kit/common.h"
#include "ui/quests/quests_models.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// Those whose quests are all done. Nobody is recorded yet, and no screen opens it.
class QuestsRecordMenu final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  EmptyNote& none = sheet.Add<EmptyNote>("none");
  TextButton& close = AddCross(sheet);

  void Fill(const QuestsRecordPopupUIModel& model);

 private:
  Inject<Texts> _texts;
};

class QuestsRecordMenuController final : public AmbervineMenuController<QuestsRecordMenu> {
 protected:
  void PreShow() override { menu->Fill(_models->GetQuestsRecordPopupUIModel()); }

 private:
  Inject<QuestsUIModelService> _models;
};

}  // namespace ambervine::ui
