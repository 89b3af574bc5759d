#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "shell/clock/time_service.h"
#include "world/camera/camera_bounds.h"

namespace ambervine::world {

/// The clouds over the parts of a city that the player hasn't reached yet.
class CityClouds final : public Component {
 public:
  /// It hangs there until this step.
  void Add(const Ref<SceneObject>& cloud, int lastStep) { _clouds.emplace_back(cloud, lastStep); }
  void SetStep(int step);

 private:
  std::vector<std::pair<Ref<SceneObject>, int>> _clouds;
};

/// What stands below its object is there from one time of the day to another, or of the next day.
class ScheduledThings final : public Component, public shell::ITimeScheduled {
 public:
  ScheduledThings(int from, int to);
  std::vector<shell::TimeSchedule> Schedule() const override { return _schedule; }
  bool IsOnSchedule() const override { return _isOn; }
  void Initialize() override { Show(false); }
  void Dispose() override {}
  void OnTimeScheduleStart(int) override { Show(true); }
  void OnTimeScheduleFinish(int) override { Show(false); }

 private:
  void Show(bool isOn);

  std::vector<shell::TimeSchedule> _schedule;
  bool _isOn = false;
};

/// Where the camera may be while the player has come so far.
struct CameraViewData {
  std::string id;
  Ref<SceneObject> zoomPoint;
  float zoom = 0.5f;           // from 0, the nearest, to 1
  Ref<SceneObject> widePoint;  // where the screen has room; none: the same
  Vector2 wideSize{0, 0};      // that is seen then, in metres
  CameraInsideVolume3d::Planes bounds;
};

/// The points of a city's scene that other domains use. Its object has the tag "CityView".
class CityView final : public Component {
 public:
  /// On at certain times of the day: lanterns and the like.
  std::vector<Ref<shell::ITimeScheduled>> TimeScheduledElements;
  Ref<SceneObject> VehiclesSpawnPoint;
  Ref<SceneObject> ClientsEntryPoint;
  Ref<CityClouds> Clouds;  // none: the sky is clear
  std::vector<CameraViewData> camerasViewData;

  /// The first one for an unknown id; null when the city has none.
  const CameraViewData* GetCameraViewData(const std::string& id) const;
};

}  // namespace ambervine::world
