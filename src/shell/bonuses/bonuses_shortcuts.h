#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class View;
}

namespace ambervine::shell {

class IBonusesSystem;

/// The developers' panel "Bonuses": gives the city a bonus and takes it away.
class BonusesShortcuts final : public Component {
 public:
  std::string _ownerID;  // the source that the bonus comes from
  std::string _bonusID;
  float _bonusValue = 0;

  void ApplyBonus() const;
  void RemoveBonus() const;

  void OnCreate() override;
  void OnDestroy() override;

 private:
  void Draw();

  Inject<View> _view;
  Inject<IBonusesSystem> _bonuses;
};

}  // namespace ambervine::shell
