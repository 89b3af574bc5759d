#pragma once

#include "engine/container/inject.h"
#include "ui/kit/widget.h"
#include "ui/services/ui_features.h"

namespace ambervine::ui {

/// Two panels that take each other's place: one for what the player can do as soon as he has come
/// so far, and one until then. An empty one takes no room.
class SwitcheableByFeatureWidget final : public Widget {
 public:
  Box& activeFeaturePanel = Add<Box>("active");
  Box& inactiveFeaturePanel = Add<Box>("inactive");

  explicit SwitcheableByFeatureWidget(eHideableUiFeature feature) : _feature(feature) {
    inactiveFeaturePanel.SetShown(false);
  }
  void Refresh() {
    bool isActive = _features->CanShow(_feature);
    activeFeaturePanel.SetShown(isActive);
    inactiveFeaturePanel.SetShown(!isActive);
    SetShown(!(isActive ? activeFeaturePanel : inactiveFeaturePanel).Parts().empty());
  }

 protected:
  bool OnlyGroups() const override { return true; }

 private:
  eHideableUiFeature _feature;
  Inject<UIHideableByFeatureService> _features;
};

}  // namespace ambervine::ui
