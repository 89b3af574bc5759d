#include "ui/hud/header.h"

#include <cmath>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "engine/objects/scene.h"
#include "engine/view/element.h"
#include "shell/clock/time_service.h"
#include "shell/game/game_system.h"
#include "shell/numbers/prettifier_service.h"

namespace ambervine::ui {

void Header::AddTo(Scene& scene) {
  SceneObject& object = scene.Create("Header");
  Panel& panel = object.Add<Panel>();
  panel.anchorMax = {1, 0};
  panel.size = {0, 44};
  panel.color = {0.12f, 0.2f, 0.22f, 0.85f};
  auto addLabel = [&](const char* name, const char* icon, float from, float to) {
    Image& image = object.AddChild(std::string(name) + "Icon").Add<Image>();
    image.emoji = icon;
    image.anchorMin = {from, 0.5f};
    image.anchorMax = {from, 0.5f};
    image.pivot = {0, 0.5f};
    image.position = {12, 0};
    image.size = {24, 24};
    Label& label = object.AddChild(name).Add<Label>();
    label.anchorMin = {from, 0};
    label.anchorMax = {to, 1};
    label.position = {12, 0};
    label.height = 20;
    return Ref<Label>(label);
  };
  auto& header = object.Add<Header>();
  header._money = addLabel("Money", "🪙", 0, 0.4f);
  header._gems = addLabel("Gems", "💎", 0.4f, 0.7f);
  header._clock = addLabel("Clock", "🕐", 0.7f, 1);
}

void Header::OnUpdate() {
  if (!_gameSystem->IsPlaying) return;
  double money = std::floor(_currencies->MoneyController().GetAmount());
  if (std::exchange(_shownMoney, money) != money) _money->text = _numbers->ToShortNumber(money);
  int gems = _currencies->GetGems();
  if (std::exchange(_shownGems, gems) != gems) _gems->text = std::to_string(gems);
  int time = _time->GameTime();
  if (std::exchange(_shownTime, time) != time) _clock->text = _time->ToReadableGameTime(time);
}

}  // namespace ambervine::ui
