#pragma once

#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine {
class Amounts;
class Gauge;
class Mark;
class Sign;
}  // namespace ambervine
namespace ambervine::production {
class IProductsService;
}

namespace ambervine::people {

class ClientOrder;

/// What is seen over a client's head, beside the bubbles that everybody may have: what he ordered,
/// how much of it was served, and his patience. All of it is hidden at first.
class ClientView final : public Component {
 public:
  static constexpr int ORDER_ITEMS = 6;       // more lines aren't shown
  static constexpr double ORDER_SECONDS = 3;  // until the order goes again
  static void AddTo(SceneObject& person);

  float showNumbersDelay = 1.5f;  // seconds that the last amount can be read
  const Ref<SceneObject>& NumbersPivot() const { return _numbersPivot; }

  /// Where a touch of the marks leads: to the table; none while he walks.
  void SetPlace(const Ref<SceneObject>& place);
  void ShowAngryIndicator(bool isShown);
  void ShowHappyIndicator(bool isShown);
  void ShowOrder(const ClientOrder& order);
  void HideOrder();
  // The bar is green, then yellow, then red. From there on, the face shows the mood, too.
  void ShowPatience();
  void HidePatience();
  void SetPatience(float patience);
  void SetSad();
  void SetAngry();
  void ShowNumbers(int current, int total);
  void HideNumbers();
  /// Everything.
  void Hide();

 private:
  struct Mood;
  void Show(const Mood& mood);
  Routine HideOrderLater();

  Inject<production::IProductsService> _products;
  Ref<SceneObject> _numbersPivot, _angryIndicator, _happyIndicator;
  Ref<Amounts> _order;
  Ref<Gauge> _patience;
  Ref<Sign> _numbers;
  std::vector<Ref<Mark>> _marks;
  RoutineHandle _hidingOrder;
};

}  // namespace ambervine::people
