/*
 * Brings the game's display into line with a tutorial's start and end, and reports script steps to
 * analytics. Start, autocompletion and finish each refresh the HUD, but only a finish asks for a
 * save. Selection and camera are unlocked in OnReturnToGameplay, not in OnTutorialFinished.
 */
#include "tutorial/guide/tutorial_events_listener.h"

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "liveops/reviews/review_system.h"
#include "shell/analytics/game_analytics.h"
#include "shell/game/game_root.h"
#include "shell/screens/ui_ports.h"
#include "world/camera/camera_service.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::tutorial {

void DefaultTutorialEventsListener::OnTutorialStarted(const std::string& id) {
  Log::Info("Tutorial " + id + " started.");
  RefreshWorldIndicators();
  _menus->RefreshHud();
}

void DefaultTutorialEventsListener::OnTutorialAutocompleted(const std::string& id) {
  Log::Info("Tutorial " + id + " autocompleted.");
  _menus->RefreshHud();
}

void DefaultTutorialEventsListener::OnTutorialFinished(const std::string& id) {
  Log::Info("Tutorial " + id + " finished.");
  if (id == "NEW_TUT_EMPLOYEE_SLOTS") _reviews->RequestReview();
  _menus->RefreshHud();
  _game->SaveSoon();
}

void DefaultTutorialEventsListener::OnReturnToGameplay() {
  _selection->Unlock();
  _camera->Unlock();
  RefreshWorldIndicators();
}

void DefaultTutorialEventsListener::RefreshWorldIndicators() const {
  for (auto* zone : _zones->FindAll<zones::AmbervineZoneController>()) {
    zone->RefreshWorldIndicators();
  }
}

void TxtEngineEventListener::OnCommandCompleted(const TxtCommandBase& command, int step,
                                                const std::string& scriptId) {
  // Commands that aren't steps and scripts without an id are left out of the report.
  if (scriptId.empty() || !command.IsStep()) return;
  // Three digits keep the names in step order: step 7 of NEW_TUT_GARDEN_1 becomes 007 under
  // new_tut_garden_1.
  _analytics->SendAnalytic(Culture::Invariant().Format(step, "000"),
                           {"Tutorial", core::StringExtensions::ToLower(scriptId), "Steps"});
}

}  // namespace ambervine::tutorial
