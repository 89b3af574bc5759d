/*
 * Shows a long list of levels with few views. AddViews builds the pool and binds its controller,
 * InitializeInternal makes the data, and OnUpdate lends views to the rows in sight. The boxes
 * above and below take the height of the rows left out, so the scroll range stays that of the full
 * list.
 */
#include "sample/screens/level_menu.h"

#include <algorithm>

#include "core/mvc/pooled_controllers.h"
#include "core/pools/pool.h"
#include "engine/container/container.h"
#include "engine/objects/scene.h"
#include "engine/objects/templates.h"
#include "kernel/boot/kernel.h"

namespace ambervine::sample {

namespace {
constexpr const char* kLevelType = "LEVEL";
}

void LevelCellView::OnCreate() {
  _click = _button.onClick.Subscribe([this] { _kernel->EnterScene(kSceneOfLevels); });
}

void LevelCellView::Show(LevelData* level) {
  _button.Set("", level ? level->text : "");
}

LevelMenu::LevelMenu() {
  close.Set("", "OK");
  closeButton = close;
}

void LevelMenu::AddViews(Scene& scene) {
  SceneObject& object = scene.Create("LevelViews");
  auto& pool = object.Add<core::Pool<LevelCellView>>();
  pool.source = scene.Services().Get<Templates>().Find(LevelCellView::kTemplate);
  pool.pooledParent = cells.Object();
  auto& views = object.Add<core::PooledByTypeController>();
  views.Pools = {{kLevelType, object.Add<core::GenericPooledController>()}};
  scene.Services().Install(core::DIControllerInstaller{views});
}

void LevelMenu::InitializeInternal() {
  // A second call keeps the list, as views hold pointers into it.
  if (!_dataList.empty()) return;
  for (int i = 0; i < kLevels; ++i) _dataList.emplace_back("Level " + std::to_string(i));
}

void LevelMenu::OnUpdate() {
  if (!IsInitialized()) return;
  // Two more than fit cover rows cut at both ends: a height of 450 gives 4 + 2 = 6.
  int count = std::min(kLevels, static_cast<int>(scroller.size.y / kCellHeight) + 2);
  // At position 250 this is 2, so above becomes 200 and below 99200; the clamp keeps the last
  // index within the list.
  int first = std::clamp(static_cast<int>(scroller.Position() / kCellHeight), 0, kLevels - count);
  // _first starts at -1, so the first pass gets through.
  if (first == _first && count == _count) return;
  _first = first;
  _count = count;
  above.height = kCellHeight * static_cast<float>(first);
  below.height = kCellHeight * static_cast<float>(kLevels - first - count);
  _views->FreeAll();
  for (int i = first; i < first + count; ++i) _views->Show(kLevelType, &_dataList[i]);
}

}  // namespace ambervine::sample
