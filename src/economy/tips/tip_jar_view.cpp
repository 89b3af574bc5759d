#include "economy/tips/tip_jar_view.h"

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"
#include "engine/space/colliders.h"
#include "engine/texts/culture.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"
#include "world/selection/select_service.h"

namespace ambervine::economy {

namespace {

Ref<SceneObject> AddIcon(SceneObject& parent, const char* emoji, float height,
                         const Vector3& place = {}) {
  SceneObject& object = parent.AddChild("Icon");
  object.SetLocalPosition(place);
  Icon& icon = object.Add<Icon>();
  icon.emoji = emoji;
  icon.height = height;
  return object;
}

}  // namespace

TipJarView& TipJarView::AddTo(SceneObject& parent, const std::string& id, const Vector3& place) {
  SceneObject& root = parent.AddChild("TipJar" + id);
  root.SetLocalPosition(place);
  root.SetLayer(world::SelectService::LAYER_MASK_NAME);
  root.Add<BoxCollider>(Vector3(0.6f, 0.6f, 0.6f)).center = {0, 0.3f, 0};
  auto& view = root.Add<TipJarView>();
  view._id = id;
  view._looks = root.AddChild("Looks");
  const char* looks[] = {"🫙", "🪙", "💰"};
  const double thresholds[] = {0, 0, 1000};
  for (int i = 0; i < 3; ++i) {
    view._thresholds.push_back({thresholds[i], AddIcon(*view._looks, looks[i], 0.35f + 0.05f * i)});
  }
  view._indicator = AddIcon(root, "👆", 0.3f, {0, 0.6f, 0});
  SceneObject& label = root.AddChild("Amount");
  label.SetLocalPosition({0, 0.6f, 0});
  view._amountLabel = label.AddChild("Sign").Add<Sign>();
  view._amountLabel->icon = marks::kCoin;
  view._amountLabel->height = 13;
  view._amountLabel->rank = 4;
  view._amountLabel->Object().SetActive(false);
  view.ShowInvitation(false);
  view.Clear();
  return view;
}

void TipJarView::SetThreshold(double amount) {
  std::size_t index = 0;
  for (std::size_t i = 0; i < _thresholds.size(); ++i) {
    if (_thresholds[i].Threshold < amount) index = i;
  }
  if (index != _currentThreshold) {
    Log::Info("#TIP JAR# View setted in a new threshold " + std::to_string(index) + " for " +
              Culture::Invariant().Format(amount, "0.##") +
              " money. Old threshold: " + std::to_string(_currentThreshold) + ".");
  }
  _currentThreshold = index;
  for (std::size_t i = 0; i < _thresholds.size(); ++i) {
    if (_thresholds[i].Look) _thresholds[i].Look->SetActive(i == index);
  }
}

void TipJarView::Collect(double amount) {
  _amountLabel->text = "+" + core::DoubleExtensions::ToDotSeparated(amount, "N0");
  _amountLabel->Object().SetActive(true);
  _tweens
      ->Change<float>(0, 1, Sign::kSecondsToRise,
                      [this](float part) { _amountLabel->RiseTo(part); })
      .SetTarget(this)
      .SetEase(Ease::Linear)
      .OnComplete([this] { _amountLabel->Object().SetActive(false); });
  ShowInvitation(false);
  Clear();
}

void TipJarView::PlayAddMoneyFx() {
  ShowInvitation(true);
  auto swell = [this](float part) {
    Transform place = _looks->Local();
    place.scale = Vector3(1 + 0.6f * part * (1 - part));
    _looks->SetLocal(place);
  };
  _tweens->Change<float>(0, 1, 0.4, swell).SetTarget(this);
}

}  // namespace ambervine::economy
