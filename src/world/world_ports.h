#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/objects/scene_object.h"

namespace ambervine::world {

// What other domains use of cameras, selection and effects. A port does nothing until its owner
// binds the real one.

class IAmbervineCameraGameService {
 public:
  virtual ~IAmbervineCameraGameService() = default;
  virtual void RefreshCameraBounds(bool /*shouldCenterCamera*/) {}
};

/// Turns taps on the map into the objects under the finger.
class ISelectService {
 public:
  virtual ~ISelectService() = default;
  /// Until `Unlock`, only the object of this name can be tapped, in the world and on the screen.
  virtual void Lock(const std::string& /*objectName*/) {}
  /// The same; of elements on the screen that share its name, only this one.
  virtual void Lock(const SceneObject& object) { Lock(object.Name()); }
  /// Nothing can: no object has this name.
  void LockAll() { Lock("perritobonito123"); }
  virtual void Unlock() {}
};

/// Things that show how much a place holds, such as the dishes on a tray.
class IStorageVisualsSystem {
 public:
  virtual ~IStorageVisualsSystem() = default;
  /// Its id; -1 when there is none of that kind.
  virtual int Create(Ref<SceneObject> /*parent*/, const std::string& /*controllerType*/) {
    return -1;
  }
  /// What shows so many, or null.
  virtual Ref<SceneObject> RefreshStorageVisual(int /*id*/, const std::string& /*visualType*/,
                                                int /*count*/) {
    return nullptr;
  }
  virtual void Remove(int /*id*/) {}
};

class IZonesWorldFxService {
 public:
  virtual ~IZonesWorldFxService() = default;
  virtual void SpawnFx(const std::string& /*type*/, const std::string& /*defaultType*/,
                       const Vector3& /*position*/, const Quaternion& /*rotation*/) {}
};

/// What the save document says of earlier journeys.
class ILastCities {
 public:
  virtual ~ILastCities() = default;
  /// The main city that the player was in last.
  virtual std::string LastMainCityId() const { return ""; }
};

/// The city of the rotating event.
class ICityRotatingEventsService {
 public:
  virtual ~ICityRotatingEventsService() = default;
  virtual bool HasEvent() const { return false; }
  virtual std::string EventCityId() const { return ""; }
};

}  // namespace ambervine::world
