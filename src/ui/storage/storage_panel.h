#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tweens/tween.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine {
class Texts;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

struct StoragePanelModel {
  BuildZoneWidgetModel zone;
  int amount = 0, capacity = 0;
  bool warnsWhenFull = true;
};

/// How full a zone is, and its next level: what that brings and costs, how far it has come, or what
/// is missing.
class StoragePanel final : public Widget {
 public:
  Box& top = Add<Box>("top");
  Icon& icon = top.Add<Icon>("icon");
  Bar& held = top.Add<Bar>("held");
  Box& bottom = Add<Box>("bottom");
  Label& next = bottom.Add<Label>("next");
  Box& words = bottom.Add<Box>("words");
  Label& note = words.Add<Label>("note");
  List<AttributeLine>& attributes = words.Add<List<AttributeLine>>("attributes");
  Bar& progress = words.Add<Bar>("progress");
  BuyButton& upgrade = bottom.Add<BuyButton>("upgrade");
  BuyButton& finish = bottom.Add<BuyButton>("finish");
  TextButton& go = bottom.Add<TextButton>("go");

  StoragePanel() { icon.picture = "📦"; }
  /// Changes nothing while a new level is shown.
  void Fill(const StoragePanelModel& model);

  struct NewLevel {
    int level = 0;
    std::vector<AttributeUIModel> gains;  // as they were before it
    StoragePanelModel storage;            // with its room
    const Widget* sign = nullptr;         // the level flies there
    std::function<void()> onSignReached;
    std::function<void()> onEnd;  // also when it is cut short
  };
  /// Celebrates it: the level flies to its sign, and the new room into the storage.
  void ShowNewLevel(NewLevel level);
  bool IsShowingNewLevel() const { return _isShowingNewLevel; }
  void EndShow();

 private:
  void FillNewLevel();
  Tween Jump(const Widget& part);
  Tween Fly(Widget& part, const Widget& target);
  std::string Text(const char* key, const std::string& value = "") const;

  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  NewLevel _newLevel;
  bool _isShowingNewLevel = false;
  Tween _show;
};

}  // namespace ambervine::ui
