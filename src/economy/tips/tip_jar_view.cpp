/*
 * Builds a jar out of a collider, three looks of which one is active, and two signs, and keeps
 * them in step with the amount. SetThreshold picks the look and writes the waiting sum on the
 * invitation, but doesn't show that sign: PlayAddMoneyFx does, and Collect hides it again. Collect
 * also lets a second sign rise with the sum gained.
 */
#include "economy/tips/tip_jar_view.h"

#include "core/formatting/number_formatting.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/base/log.h"
#include "engine/space/colliders.h"
#include "engine/texts/culture.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"
#include "world/selection/select_service.h"

namespace ambervine::economy {

namespace {

Ref<SceneObject> AddIcon(SceneObject& parent, const char* picture, float height) {
  SceneObject& object = parent.AddChild("Icon");
  Icon& icon = object.Add<Icon>();
  icon.picture = picture;
  icon.height = height;
  return object;
}

/// Money on a sign over the jar.
Sign& AddSign(SceneObject& jar, const char* name) {
  SceneObject& place = jar.AddChild(name);
  place.SetLocalPosition({0, 0.9f, 0});
  Sign& sign = place.AddChild("Sign").Add<Sign>();
  sign.icon = marks::kCoin;
  sign.height = 13;
  sign.rank = 4;
  return sign;
}

std::string Text(double amount) {
  return core::DoubleExtensions::ToDotSeparated(amount, "N0");
}

}  // namespace

TipJarView& TipJarView::AddTo(SceneObject& parent, const std::string& id, const Vector3& place) {
  SceneObject& root = parent.AddChild("TipJar" + id);
  root.SetLocalPosition(place);
  root.SetLayer(world::SelectService::LAYER_MASK_NAME);
  // Raised by half its height, so the box stands on the jar's origin instead of reaching below it.
  root.Add<BoxCollider>(Vector3(0.6f, 0.6f, 0.6f)).center = {0, 0.3f, 0};
  auto& view = root.Add<TipJarView>();
  view._id = id;
  view.isHiddenWhenEmpty = id == PARKING_TIP_ID;  // no guest leaves anything there
  view._looks = root.AddChild("Looks");
  const char* looks[] = {"jar_empty", "jar", "jar_full"};
  // With these limits an amount of 0 shows the first look, anything above 0 the second, and
  // anything above 1000 the third.
  const double thresholds[] = {0, 0, 1000};
  for (int i = 0; i < 3; ++i) {
    view.growth.push_back({thresholds[i], AddIcon(*view._looks, looks[i], 0.35f + 0.05f * i)});
  }
  view._indicator = AddSign(root, "Invitation");
  view._indicator->plate = marks::kHoney;
  view._indicator->color = marks::kHoneyText;
  view._amountLabel = AddSign(root, "Amount");
  view._amountLabel->Object().SetActive(false);
  // Both calls use the parts made above: the invitation has to exist for either, and the looks for
  // Clear, which runs SetThreshold(0).
  view.ShowInvitation(false);
  view.Clear();
  return view;
}

void TipJarView::ShowInvitation(bool isShown) {
  _indicator->Object().SetActive(isShown);
}

void TipJarView::SetThreshold(double amount) {
  _indicator->text = Text(amount);
  std::size_t index = 0;
  // The last limit below the amount wins, so growth has to be sorted upwards. 500 gives index 1,
  // exactly 1000 still gives 1, and 1001 gives 2. If none is below, index 0 stays.
  for (std::size_t i = 0; i < growth.size(); ++i) {
    if (growth[i].Threshold < amount) index = i;
  }
  if (index != _currentThreshold) {
    Log::Info("#TIP JAR# View setted in a new threshold " + std::to_string(index) + " for " +
              Culture::Invariant().Format(amount, "0.##") +
              " money. Old threshold: " + std::to_string(_currentThreshold) + ".");
  }
  _currentThreshold = index;
  // Hides the looks alone. The signs hang on the root beside them, so the sum gained can still
  // rise over a parking jar that has just been emptied.
  _looks->SetActive(amount > 0 || !isHiddenWhenEmpty);
  for (std::size_t i = 0; i < growth.size(); ++i) {
    if (growth[i].Look) growth[i].Look->SetActive(i == index);
  }
}

void TipJarView::Collect(double amount) {
  _amountLabel->text = "+" + Text(amount);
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
    // Swells and returns: scale 1 at both ends and 1 + 0.6 * 0.25 = 1.15 halfway. Only the looks
    // are scaled, so the collider and the signs keep their size.
    place.scale = Vector3(1 + 0.6f * part * (1 - part));
    _looks->SetLocal(place);
  };
  _tweens->Change<float>(0, 1, 0.4, swell).SetTarget(this);
}

}  // namespace ambervine::economy
