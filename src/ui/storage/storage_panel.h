#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tweens/tween.h"
#include "ui/effects/particle_receivers.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine {
class Texts;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

class ParticleEffectsService;

struct StoragePanelModel {
  BuildZoneWidgetModel zone;
  int amount = 0, capacity = 0;
  bool warnsWhenFull = true;
};

/// How full a zone is. What it gains in room flies there.
class CapacityBar final : public Widget, public IParticlesAttributeReceiverWidget {
 public:
  Icon& icon = Add<Icon>("icon");
  Bar& held = Add<Bar>("held");
  std::string attributeId = "STORAGE_AMOUNT";
  std::function<void()> onUpgraded;  // it has to be filled anew

  CapacityBar() { icon.picture = "box"; }
  void Fill(const StoragePanelModel& model);

  eParticleEffectType ParticleType() const override { return eParticleEffectType::CROP; }
  const std::string& AttributeID() const override { return attributeId; }
  const std::string& AttributeFamily() const override { return attributeId; }
  Vector2 GetFinishPosition() const override;
  void OnUpgraded() override;

 protected:
  bool OnlyGroups() const override { return true; }

 private:
  Inject<ParticleEffectsService> _particles{Need::Optional};
  Inject<Tweens> _tweens;
};

/// How full a zone is, and its next level: what that brings and costs, how far it has come, or what
/// is missing.
class StoragePanel final : public Widget {
 public:
  CapacityBar& top = Add<CapacityBar>("top");
  Box& bottom = Add<Box>("bottom");
  Label& next = bottom.Add<Label>("next");
  Box& words = bottom.Add<Box>("words");
  Label& note = words.Add<Label>("note");
  List<AttributeLine>& attributes = words.Add<List<AttributeLine>>("attributes");
  Bar& progress = words.Add<Bar>("progress");
  BuyButton& upgrade = bottom.Add<BuyButton>("upgrade");
  FinishButton& finish = bottom.Add<FinishButton>("finish");
  TextButton& go = bottom.Add<TextButton>("go");

  StoragePanel();
  /// Changes nothing while a new level is shown.
  void Fill(const StoragePanelModel& model);

  struct NewLevel {
    int level = 0;
    std::vector<AttributeUIModel> gains;  // as they were before it
    StoragePanelModel storage;            // with its room
    // Both fly from a place on the screen to where that is shown.
    std::function<void(Vector2 from)> sendLevel;
    std::function<void(Vector2 from, const AttributeUIModel& gain)> sendGain;
    std::function<void()> onEnd;  // also when it is cut short
  };
  /// Celebrates it: the level flies away, and then each gain.
  void ShowNewLevel(NewLevel level);
  bool IsShowingNewLevel() const { return _isShowingNewLevel; }
  void EndShow();

 private:
  void FillNewLevel();
  void SendGain(std::size_t index);
  std::string Text(const char* key, const std::string& value = "") const;

  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  NewLevel _newLevel;
  bool _isShowingNewLevel = false;
  Tween _show;
};

}  // namespace ambervine::ui
