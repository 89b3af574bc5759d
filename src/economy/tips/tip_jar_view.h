#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine {
class Sign;
class Tweens;
}  // namespace ambervine

namespace ambervine::economy {

/// A jar in the city: the more is in it, the more it looks so. A tap collects it.
class TipJarView final : public Component {
 public:
  struct Growth {
    double Threshold;  // the look is that of the last one that the amount exceeds
    Ref<SceneObject> Look;
  };
  std::vector<Growth> growth;
  bool isHiddenWhenEmpty = false;

  static TipJarView& AddTo(SceneObject& parent, const std::string& id, const Vector3& place);

  const std::string& Id() const { return _id; }
  void SetThreshold(double amount);
  /// Shows what the player gets, and the empty jar.
  void Collect(double amount);
  void PlayAddMoneyFx();
  void Clear() { SetThreshold(0); }

 private:
  void ShowInvitation(bool isShown);

  Inject<Tweens> _tweens;
  std::string _id;  // "ROOM" or "PARKING"
  std::size_t _currentThreshold = 0;
  Ref<SceneObject> _looks;
  Ref<Sign> _indicator;    // what waits for a tap
  Ref<Sign> _amountLabel;  // what a tap has brought
};

}  // namespace ambervine::economy
