/*
 * Shows prizes with one view each, chosen by the prize's type. InitializeInternal fills the table
 * of creators, AssociatePrizes looks each prize up there, Create builds the view and notes it in
 * _created, and PostHide destroys what was noted. Until the table is filled, AssociatePrizes
 * creates nothing.
 */
#include "sample/chests/example_gacha_menu.h"

#include "sample/chests/gacha_prize_views.h"

namespace ambervine::sample {

ExampleGachaMenu::ExampleGachaMenu() : SlidingMenu(200) {
  close.Set("", "OK");
  closeButton = close;
}

void ExampleGachaMenu::InitializeInternal() {
  _creationFunctions = {{kernel::GachaType::RESOURCES,
                         [this](const auto& prize) { Create<IconGachaView>(iconsGrid, prize); }},
                        {kernel::GachaType::CHARACTERS, [this](const auto& prize) {
                           Create<CharacterGachaView>(characterPlaceHolder, prize);
                         }}};
}

void ExampleGachaMenu::AssociatePrizes(const std::vector<kernel::GachaPrizesModel>& prizes) {
  for (const kernel::GachaPrizesModel& prize : prizes) {
    // A prize whose type has no creator is passed over silently.
    auto create = _creationFunctions.find(prize.Type());
    if (create != _creationFunctions.end()) create->second(prize);
  }
}

template <class View>
void ExampleGachaMenu::Create(ui::Box& place, const kernel::GachaPrizesModel& prize) {
  View& view = place.Add<View>("prize");
  view.Setup(prize);
  _created.push_back(view.Object());
}

void ExampleGachaMenu::PostHide() {
  for (const Ref<SceneObject>& view : _created) {
    // The reference is empty if the view is gone already.
    if (!view) continue;
    view->SetActive(false);
    view->Destroy();
  }
  _created.clear();
}

}  // namespace ambervine::sample
