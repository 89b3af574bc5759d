#pragma once

#include <limits>
#include <string>
#include <utility>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/records/record.h"
#include "shell/game/world_views.h"
#include "world/bubbles/alert_bubble.h"

namespace ambervine {
class Amounts;
class Clock;
class PersonFigure;
}  // namespace ambervine
namespace ambervine::production {
class IProductsService;
}

namespace ambervine::world {

struct AlertBubbleContent {
  std::string icon;
  float idleDuration = 3;  // seconds that a one-shot stays
};
RECORD(AlertBubbleContent);

/// By the names of the alerts: `content/settings/alert_bubbles.json`
struct AlertBubbleSettings {
  Table<std::string, AlertBubbleContent> contents;
};
RECORD(AlertBubbleSettings);

/// A bubble over somebody's head, or over a place.
class AlertBubbleView final : public Component, public IAlertBubbleView {
 public:
  static void Build(SceneObject& root);

  void BindView(const Ref<SceneObject>& parent) override;
  void ShowAlert(eBubbleAlert alert) override;
  void ShowAlertWithIcon(const std::string& itemId) override;
  void ShowOneShotAsync(eBubbleAlert alert, Hidden onHidden) override;
  void HideAsync(Hidden onHidden) override { HideAfter(0, std::move(onHidden)); }
  void SetIdleBounce(bool isBouncing) override { _isBouncing = isBouncing; }
  /// At once; nobody is told.
  void Hide();
  void OnLateUpdate() override;

 private:
  /// Null, with an error in the log, for one that has no picture of its own.
  const AlertBubbleContent* FindContent(eBubbleAlert alert) const;
  void Show(const std::string& icon);
  void Clear();
  void HideAfter(float seconds, Hidden onHidden);
  Routine HideLater(float seconds, Hidden onHidden);
  /// How much of it is seen while it comes and goes: from 0 to 1.
  float Presence() const;

  Inject<Clock> _clock;
  Inject<AlertBubbleSettings> _settings;
  Inject<production::IProductsService> _products;
  Ref<Amounts> _bubble;
  Ref<PersonFigure> _person;  // none over a place
  RoutineHandle _hiding;
  // When it began to come, and to go.
  static constexpr double kNever = std::numeric_limits<double>::infinity();
  double _shownAt = -kNever, _hiddenAt = -kNever;
  bool _isBouncing = false;
};

class AlertBubbleViewPool final : public IAlertBubbleViewPool {
 public:
  Ref<IAlertBubbleView> Spawn() override { return _views.Spawn(); }
  void Despawn(const Ref<IAlertBubbleView>& view) override;
  void HideAndDespawn(const Ref<IAlertBubbleView>& view) override;

 private:
  shell::WorldViews<AlertBubbleView> _views{"AlertBubbleViews", 2};
};

}  // namespace ambervine::world
