#pragma once

#include <string>
#include <vector>

#include "core/mvc/view.h"
#include "ui/kit/button.h"
#include "ui/kit/scroll.h"
#include "ui/menus/menu.h"

namespace ambervine {
class Scene;
}
namespace ambervine::core {
class PooledByTypeController;
}
namespace ambervine::kernel {
class Kernel;
}

namespace ambervine::sample {

/// A level of the game.
struct LevelData final : core::IModel {
  explicit LevelData(std::string text) : text(std::move(text)) {}
  std::string Id, text;
  std::string GetId() const override { return Id; }
  void SetId(const std::string& id) override { Id = id; }
};

/// A button with the name of a level. It leads to the scene of all levels.
class LevelCellView final : public core::View<LevelData> {
 public:
  static constexpr const char* kTemplate = "Sample/LevelCellView";
  static constexpr int kSceneOfLevels = 2;
  void OnCreate() override;
  void Show(LevelData* level) override;

 private:
  ui::TextButton& _button = Object().Add<ui::TextButton>();
  Inject<kernel::Kernel> _kernel;
  Subscription _click;
};

/// A thousand levels. Only those in sight have views, which a pool lends.
class LevelMenu final : public ui::Menu {
 public:
  static constexpr int kLevels = 1000;
  static constexpr float kCellHeight = 100;
  ui::Box& shade = Add<ui::Box>("shade");
  ui::Box& sheet = Add<ui::Box>("sheet");
  ui::Scroll& scroller = sheet.Add<ui::Scroll>("scroller");
  ui::Box& above = scroller.Add<ui::Box>("above");
  ui::Box& cells = scroller.Add<ui::Box>("cells");
  ui::Box& below = scroller.Add<ui::Box>("below");
  ui::TextButton& close = sheet.Add<ui::TextButton>("close");

  LevelMenu();
  /// Adds the views to the scene of the menu, and binds their controller.
  void AddViews(Scene& scene);
  void OnUpdate() override;

 protected:
  void InitializeInternal() override;

 private:
  Inject<core::PooledByTypeController> _views;
  std::vector<LevelData> _dataList;
  int _first = -1, _count = 0;  // of the levels in sight
};

}  // namespace ambervine::sample
