/*
 * Plays short bursts of icons and reuses their objects. The system keeps a list of effects for
 * each type; an effect that has ended hides itself and stays in that list until it is played
 * again. A tween drives each one by calling `ShowAt` with a part from 0 to 1.
 */
#include "world/effects/world_fx.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/records/fields.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"
#include "shell/game/game_root.h"
#include "shell/numbers/prettifier_service.h"

namespace ambervine::world {

RECORD_FIELDS(WorldFxLook, icons, count, seconds, height, size, spread)
RECORD_FIELDS(WorldFxSettings, effects)

void WorldFxController::SetLook(const WorldFxLook& look) {
  _look = look;
  for (int i = 0; i < look.count && !look.icons.empty(); ++i) {
    SceneObject& piece = Object().AddChild("Piece");
    Icon& icon = piece.Add<Icon>();
    icon.picture = look.icons[static_cast<std::size_t>(i) % look.icons.size()];
    icon.staysInMenus = true;  // what was built opens its screen at once
    _pieces.push_back(piece);
  }
  SceneObject& label = Object().AddChild("Amount");
  label.SetLocalPosition({0, look.height + look.size, 0});
  _label = label.Add<Sign>();
  _label->rank = 4;
}

void WorldFxController::Play() {
  Object().SetActive(true);
  // Clears the amount of the last use, so `SetAmount` has to come after `Play`, as it does for an
  // effect that `SpawnFX` returned.
  _label->text.clear();
  _flight = _tweens->Change<float>(0, 1, _look.seconds, [this](float part) { ShowAt(part); });
  _flight.SetTarget(this).OnComplete([this] { Object().SetActive(false); });
}

void WorldFxController::SetAmount(double amount) {
  // The sign is written here, so the number goes in without its own; zero gets a plus.
  _label->text = (amount < 0 ? "-" : "+") + _prettifier->ToShortNumber(std::abs(amount));
}

/// A fountain: the pieces spread, rise, slow down and shrink.
void WorldFxController::ShowAt(float part) {
  // Fast at first, then slower: halfway through the time the pieces are at 0.75 of the height.
  float height = _look.height * (1 - (1 - part) * (1 - part));
  for (std::size_t i = 0; i < _pieces.size(); ++i) {
    if (!_pieces[i]) continue;
    float angle =
        2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(_pieces.size());
    float way = _look.spread * part;
    _pieces[i]->SetLocalPosition({std::cos(angle) * way, height, std::sin(angle) * way});
    _pieces[i]->Get<Icon>()->height = _look.size * (1 - part * part);
  }
}

Ref<WorldFxController> WorldFxSystem::SpawnFX(const std::string& type,
                                              const std::string& defaultType,
                                              const Vector3& position, const Quaternion& rotation) {
  const std::string& chosen = _settings->effects.contains(type) ? type : defaultType;
  const WorldFxLook* look = _settings->effects.Find(chosen);
  if (!look) return nullptr;
  auto& effects = _effects[chosen];
  // Effects destroyed elsewhere leave empty references, which must go before `IsPlaying` is called
  // through them.
  std::erase_if(effects, [](const auto& effect) { return !effect; });
  auto free =
      std::ranges::find_if(effects, [](const auto& effect) { return !effect->IsPlaying(); });
  if (free == effects.end()) {
    // None is free here, so the size is the number now playing.
    if (effects.size() >= MAX_FX_BY_TYPE) return nullptr;
    auto& effect = _game->Root().AddChild(chosen).Add<WorldFxController>();
    effect.SetLook(*look);
    effects.push_back(effect);
    // `push_back` may move the list's storage, so the iterator is taken anew.
    free = std::prev(effects.end());
  }
  Transform place;
  place.position = position;
  place.rotation = rotation;
  (*free)->Object().SetWorld(place);
  (*free)->Play();
  return *free;
}

void WorldFxSystem::Dispose() {
  for (const auto& [type, effects] : _effects) {
    for (const auto& effect : effects) {
      if (effect) effect->Object().Destroy();
    }
  }
  _effects.clear();
}

}  // namespace ambervine::world
