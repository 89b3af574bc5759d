/*
 * Shows the player's currencies during play and rewrites a label only when its number has changed.
 * AddTo creates the header together with the resource effects service, registers that service in
 * the scene and gives it the icon of each tab as a target.
 */
#include "ui/hud/header.h"

#include <cmath>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "shell/game/game_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/effects/resource_effects_service.h"

namespace ambervine::ui {

Header::Header() {
  Wear("Hud");
  order = 99;
  // The pictures must be set here, since AddTo reads them from the finished header for the effect
  // configurations.
  _money.icon.picture = "🪙";
  _gems.icon.picture = "💎";
  _tokens.icon.picture = "🔬";
}

void Header::AddTo(Scene& scene) {
  auto& header = scene.Create("Header").Add<Header>();
  auto& effects = ResourceEffectsService::AddTo(scene);
  scene.Services().Instance<economy::IResourceEffectsService, IResourceEffectsGameService>(effects);
  auto addTarget = [&](const char* type, HeaderTab& tab) {
    auto& target = tab.icon.Object().Add<ResourceEffectTarget>();
    effects._configurations.push_back({type, tab.icon.picture, target});
  };
  addTarget("MONEY", header._money);
  addTarget("GEMS", header._gems);
  addTarget("RESEARCH_TOKENS", header._tokens);
}

void Header::OnUpdate() {
  if (!_gameSystem->IsPlaying) return;
  // Rounded down before comparing, so that fractions don't rewrite the text: 12.3 and 12.9 both
  // count as 12. The remembered numbers start at -1, so a balance of 0 is written the first time,
  // too.
  double money = std::floor(_currencies->MoneyController().GetAmount());
  if (std::exchange(_shownMoney, money) != money)
    _money.value.text = _numbers->ToShortNumber(money);
  int gems = _currencies->GetGems();
  if (std::exchange(_shownGems, gems) != gems) _gems.value.text = std::to_string(gems);
  double tokens = std::floor(_currencies->ResearchTokensController().GetAmount());
  if (std::exchange(_shownTokens, tokens) != tokens) {
    _tokens.value.text = _numbers->ToShortNumber(tokens);
  }
}

}  // namespace ambervine::ui
