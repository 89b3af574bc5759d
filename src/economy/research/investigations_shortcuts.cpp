/*
 * Draws a panel of buttons that act on the research system directly. The list of research is
 * fetched anew each time the panel is drawn, so what a button changes shows in the rows below it.
 * Nothing is kept here between two drawings.
 */
#include "economy/research/investigations_shortcuts.h"

#include <imgui.h>

#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"

namespace ambervine::economy {

void InvestigationsShortcuts::FinishRunningInvestigation() const {
  if (const auto* running = _investigations->CurrentInvestigation()) {
    _investigations->TryFinishInvestigation(running->Id());
  }
}

void InvestigationsShortcuts::FinishAllInvestigations() const {
  // One call raises one level, hence the inner loop: research at 2 of 5 is finished three times.
  for (InvestigationController* research : _investigations->AvailableInvestigations()) {
    while (!research->IsAtMaxLevel()) _investigations->TryFinishInvestigation(research->Id());
  }
}

void InvestigationsShortcuts::Draw() {
  if (ImGui::Button("Finish what runs")) FinishRunningInvestigation();
  ImGui::SameLine();
  if (ImGui::Button("Finish all")) FinishAllInvestigations();
  for (const InvestigationController* research : _investigations->AvailableInvestigations()) {
    const std::string& id = research->Id();
    // The lock concerns the next level and only changes the text: Start stays usable for locked
    // research.
    bool isLocked = _requirements->HasPendingLevelRequirements(id, research->Level() + 1);
    ImGui::Text("%s %d/%d%s", id.c_str(), research->Level(), research->MaxLevel(),
                isLocked ? " (locked)" : "");
    // Left before SameLine, so that the next row begins on a line of its own.
    if (research->IsAtMaxLevel()) continue;
    ImGui::SameLine();
    // ImGui hides what follows ## but makes the button's identity from it; with "Start" alone all
    // rows would share one.
    if (ImGui::SmallButton(("Start##" + id).c_str())) _investigations->TryStartInvestigation(id);
  }
}

}  // namespace ambervine::economy
