/*
 * Reports opened and closed screens and clicked buttons as text events, and gives tutorials their
 * chance to start.
 */
#include "ui/listeners/ui_events_listener.h"

#include <map>

#include "tutorial/tutorial_ports.h"

namespace ambervine::ui {

// The names must match exactly: "QuestsMenu" sends "UI/OPEN/QuestsMenu", then tries
// "NEW_TUT_MISSIONS". A name not in the map only sends its event.
void UIEventsListener::OnMenuOpen(const std::string& name) {
  static const std::map<std::string, std::string> tutorials = {
      {"QuestsMenu", "NEW_TUT_MISSIONS"},
      {"VideoRewardsMenu", "NEW_TUT_VIDEO_PATH"},
      {"GachaCollectionMenu", "NEW_TUT_GACHAS"},
      {"InnovationMenu", "NEW_TUT_AUTO_RESTOCK"}};
  _txtEvents->SendEvent("UI/OPEN/" + name);
  auto tutorial = tutorials.find(name);
  if (tutorial != tutorials.end()) _tutorials->TryStartTutorial(tutorial->second);
}

void UIEventsListener::OnMenuClosed(const std::string& name) {
  _txtEvents->SendEvent("UI/CLOSE/" + name);
  _tutorials->TryStartAnyTutorialSoon();  // another screen may take its place
}

void UIEventsListener::OnButtonClicked(const std::string&) {
  _txtEvents->SendEvent("ON_BUTTON_CLICKED");
}

}  // namespace ambervine::ui
