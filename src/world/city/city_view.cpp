/*
 * Switches parts of a city on and off, by the player's step or the time of day, and looks up
 * camera views.
 */
#include "world/city/city_view.h"

#include <algorithm>

namespace ambervine::world {

void CityClouds::SetStep(int step) {
  for (const auto& [cloud, lastStep] : _clouds) {
    if (cloud) cloud->SetActive(step <= lastStep);
  }
}

ScheduledThings::ScheduledThings(int from, int to) : _schedule{{from, to}} {
  // A span over midnight is cut in two: 2200 to 600 becomes {2200, 2400} and {-1, 600}.
  if (to < from) _schedule = {{from, 2400}, {-1, to}};  // midnight counts
}

void ScheduledThings::Show(bool isOn) {
  _isOn = isOn;
  for (int i = 0; i < Object().ChildCount(); ++i) Object().Child(i)->SetActive(isOn);
}

const CameraViewData* CityView::GetCameraViewData(const std::string& id) const {
  auto found = std::ranges::find(camerasViewData, id, &CameraViewData::id);
  if (found == camerasViewData.end()) found = camerasViewData.begin();
  return found == camerasViewData.end() ? nullptr : &*found;
}

}  // namespace ambervine::world
