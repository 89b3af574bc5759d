/*
 * Builds the world camera, and turns camera records into points and bounding planes in the scene.
 * AddWorldCamera puts the camera, its bounds and its zoom on one object, with the planes of a
 * default record as the authored set. AddCameraView uses the same pitch, yaw and distance, which
 * must agree for the planes to fit where the camera stands.
 */
#include "world/camera/camera_scene.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/objects/scene.h"
#include "engine/records/fields.h"
#include "engine/view/camera.h"
#include "world/camera/camera_service.h"
#include "world/camera/camera_zoom.h"
#include "world/city/city_view.h"

namespace ambervine::world {

RECORD_FIELDS(FirstViewRecord, point, size)
RECORD_FIELDS(CameraRecord, id, point, zoom, wide, left, right, bottom, top)

namespace {

constexpr float kPitch = 40, kYaw = 45;  // degrees
constexpr float kDistance = 100;         // from the ground, beyond everything
constexpr float kSize = 14;              // half the height of what is seen, in metres
constexpr float kMostAcross = 56;        // the cities' roads and rivers end farther out

Quaternion Yaw() {
  return glm::angleAxis(glm::radians(kYaw), Vector3(0, 1, 0));
}

SceneObject& AddPoint(SceneObject& city, const std::vector<float>& place) {
  SceneObject& point = city.AddChild("CameraView");
  // A record with fewer than three numbers makes at() throw.
  point.SetLocalPosition({place.at(0), place.at(1), place.at(2)});
  return point;
}

}  // namespace

CameraInstaller AddWorldCamera(Scene& scene) {
  SceneObject& object = scene.Create("WorldCamera");
  Camera& camera = object.Add<Camera>();
  camera.orthographicSize = kSize;
  camera.LookAt({0, 0, 0}, kPitch, kYaw);
  auto& worldCamera = object.Add<CameraInsideVolume3d>();
  worldCamera.Distance = kDistance;
  worldCamera.authoredPlanes = AddCameraView(scene.Create("CameraBounds"), {}).bounds;
  auto& zoom = object.Add<CameraBounds3dZoom>();
  zoom.ReducePinchFactor = 1000;
  zoom.minimumZoom = 0.4f;
  zoom.maximumZoom = 1.6f;
  zoom.mostAcross = kMostAcross;
  return {worldCamera, zoom};
}

CameraViewData AddCameraView(SceneObject& city, const CameraRecord& record) {
  CameraViewData view{.id = record.id, .zoom = record.zoom};
  SceneObject& point = AddPoint(city, record.point);
  view.zoomPoint = point;
  if (record.wide) {
    view.widePoint = AddPoint(city, record.wide->point);
    view.wideSize = {record.wide->size.at(0), record.wide->size.at(1)};
  }

  // The planes bound the camera, which stands back from what is in the middle of the screen.
  float back = kDistance * std::cos(glm::radians(kPitch));
  // In the order of CameraInsideVolume3d::Planes. At 100 m and a pitch of 40 degrees the camera
  // stands about 76.6 m back, so a bottom and top of 10 put their planes at z = -86.6 and -66.6.
  const Vector3 places[] = {{-record.left, 0, 0},
                            {record.right, 0, 0},
                            {0, 0, -record.bottom - back},
                            {0, 0, record.top - back}};
  for (std::size_t i = 0; i < view.bounds.size(); ++i) {
    SceneObject& plane = point.AddChild("CameraBound");
    // The yaw turns the offsets to the screen's directions, and as the plane's rotation it later
    // turns the outward normals too.
    plane.SetLocal({Yaw() * places[i], Yaw(), {1, 1, 1}});
    view.bounds[i] = plane;
  }
  return view;
}

}  // namespace ambervine::world
