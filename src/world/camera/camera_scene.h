#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine {
class Scene;
class SceneObject;
}  // namespace ambervine

namespace ambervine::world {

struct CameraInstaller;
struct CameraViewData;

/// What the player sees first in a window of whatever shape.
struct FirstViewRecord {
  std::vector<float> point{0, 0, 0};  // in the middle
  std::vector<float> size{26, 17};    // at least so many metres across and up the screen
};
RECORD(FirstViewRecord);

/// How far the middle of the screen may move from a point, in metres along the screen.
struct CameraRecord {
  std::string id;
  std::vector<float> point{0, 0, 0};
  float zoom = 0.5f;                    // from 0, the nearest, to 1
  std::optional<FirstViewRecord> wide;  // where the screen has room, instead of these two
  float left = 10, right = 10, bottom = 10, top = 10;
};
RECORD(CameraRecord);

/// The camera of the game's scene, which shows whatever city is loaded.
CameraInstaller AddWorldCamera(Scene& scene);

CameraViewData AddCameraView(SceneObject& city, const CameraRecord& record);

}  // namespace ambervine::world
