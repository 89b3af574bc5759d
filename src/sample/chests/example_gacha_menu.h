#pragma once

#include <functional>
#include <map>
#include <vector>

#include "kernel/data/records/gacha_prizes_model.h"
#include "sample/screens/sliding_menu.h"
#include "ui/kit/button.h"

namespace ambervine::sample {

/// What a chest has brought: resources in a grid, and whoever has joined the player.
class ExampleGachaMenu final : public SlidingMenu {
 public:
  ui::Box& shade = Add<ui::Box>("shade");
  ui::Box& sheet = Add<ui::Box>("sheet");
  ui::Box& characterPlaceHolder = sheet.Add<ui::Box>("characterPlaceHolder");
  ui::Box& iconsGrid = sheet.Add<ui::Box>("iconsGrid");
  ui::TextButton& close = sheet.Add<ui::TextButton>("close");

  ExampleGachaMenu();
  /// Before it is shown. They go when it is hidden.
  void AssociatePrizes(const std::vector<kernel::GachaPrizesModel>& prizes);

 protected:
  void InitializeInternal() override;
  void PostHide() override;

 private:
  template <class View>
  void Create(ui::Box& place, const kernel::GachaPrizesModel& prize);

  std::map<kernel::GachaType, std::function<void(const kernel::GachaPrizesModel&)>>
      _creationFunctions;
  std::vector<Ref<SceneObject>> _created;
};

}  // namespace ambervine::sample
