#include "ui/hud/header.h"

#include <cmath>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "engine/objects/scene.h"
#include "engine/view/element.h"
#include "shell/clock/time_service.h"
#include "shell/game/game_root.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/effects/resource_effect_target.h"
#include "ui/effects/resource_effects_service.h"

namespace ambervine::ui {

void Header::AddTo(Scene& scene) {
  SceneObject& object = scene.Create("Header");
  Panel& panel = object.Add<Panel>();
  panel.anchorMax = {1, 0};
  panel.size = {0, 44};
  panel.color = {0.12f, 0.2f, 0.22f, 0.85f};
  auto addTab = [&](const std::string& name, const char* icon, float from, float to) {
    Image& image = object.AddChild(name + "Icon").Add<Image>();
    image.emoji = icon;
    image.anchorMin = {from, 0.5f};
    image.anchorMax = {from, 0.5f};
    image.pivot = {0, 0.5f};
    image.position = {10, 0};
    image.size = {24, 24};
    Label& label = object.AddChild(name).Add<Label>();
    label.anchorMin = {from, 0};
    label.anchorMax = {to, 1};
    label.position = {14, 0};
    label.height = 18;
    return Ref<Label>(label);
  };
  auto& effects = ResourceEffectsService::AddTo(scene);
  scene.Services().Instance<ResourceEffectsService, economy::IResourceEffectsService>(effects);
  scene.Services().Role<ResourceEffectsService, core::IGameService>("resourceEffects");
  auto addCurrency = [&](const std::string& type, const char* icon, float from, float to) {
    Ref<Label> label = addTab(type, icon, from, to);
    auto& target = object.Find(type + "Icon")->Add<ResourceEffectTarget>();
    effects._configurations.push_back({type, icon, target});
    return label;
  };
  auto& header = object.Add<Header>();
  header._money = addCurrency("MONEY", "🪙", 0, 0.3f);
  header._gems = addCurrency("GEMS", "💎", 0.3f, 0.52f);
  header._researchTokens = addCurrency("RESEARCH_TOKENS", "🔬", 0.52f, 0.74f);
  header._clock = addTab("Clock", "🕐", 0.74f, 1);
}

void Header::OnUpdate() {
  if (!_game->IsPlaying()) return;
  double money = std::floor(_currencies->MoneyController().GetAmount());
  if (std::exchange(_shownMoney, money) != money) _money->text = _numbers->ToShortNumber(money);
  int gems = _currencies->GetGems();
  if (std::exchange(_shownGems, gems) != gems) _gems->text = std::to_string(gems);
  double tokens = std::floor(_currencies->ResearchTokensController().GetAmount());
  if (std::exchange(_shownTokens, tokens) != tokens) {
    _researchTokens->text = _numbers->ToShortNumber(tokens);
  }
  int time = _time->GameTime();
  if (std::exchange(_shownTime, time) != time) _clock->text = _time->ToReadableGameTime(time);
}

}  // namespace ambervine::ui
