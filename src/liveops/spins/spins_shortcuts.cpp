/*
 * Draws a button for each spin in the static data, claims the spin through the spins system and
 * logs the outcome.
 */
#include "liveops/spins/spins_shortcuts.h"

#include <imgui.h>

#include "engine/base/log.h"
#include "kernel/data/game_static_model.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "liveops/spins/spins_system.h"

namespace ambervine::liveops {

std::vector<std::string> SpinsShortcuts::SpinIds() const {
  std::vector<std::string> ids;
  for (const auto& [id, spin] : _gameData->spins) ids.push_back(id);
  return ids;
}

void SpinsShortcuts::Claim(const std::string& spinId) const {
  // The answer may come after this method has returned, so the error callback holds its own copy
  // of the id.
  _spins->ClaimSpin(
      spinId,
      [](const auto& prizes) {
        std::string won;
        for (const kernel::GachaPrizesModel& prize : prizes) won += " " + prize.json;
        Log::Answer("Spin lanzado con exito" + won);
      },
      [spinId] { Log::Error("#Gachas# Spin fallo con id " + spinId); });
}

void SpinsShortcuts::Draw() {
  for (const std::string& id : SpinIds()) {
    if (ImGui::Button(id.c_str())) Claim(id);
    // The static data can list spins without a controller. They keep their button but show no
    // status.
    const SpinController* spin = _spins->GetSpin(id);
    if (!spin) continue;
    ImGui::SameLine();
    ImGui::Text("%d today, in %.0f s", spin->TimesClaimedToday(),
                static_cast<double>(spin->TimeLeftForAvailability()));
  }
}

}  // namespace ambervine::liveops
