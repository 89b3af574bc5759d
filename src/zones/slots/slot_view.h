#pragma once

#include <string>

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "zones/slots/slot_controller.h"

namespace ambervine::zones {

/// A slot as it stands in the scene: where its object is.
class SlotView : public Component, public ISlotView {
 public:
  explicit SlotView(eSlotType type = eSlotType::UNKNOWN) : type(type) {}

  eSlotType type;
  bool hasAnimationAssociated = false;  // who stands here plays it
  bool crossfadeAnimation = true;       // and fades into it
  std::string animationName = "defaultAnimation";
  bool isRemote = false;  // who uses it stands at the remote point
  Ref<SceneObject> remotePoint;
  Ref<SlotView> slotDependency;

  int Type() const override { return static_cast<int>(type); }
  Vector3 Position() const override { return Object().Position(); }
  Quaternion Rotation() const override { return Object().World().rotation; }
  Ref<ISlotView> SlotDependency() const override { return slotDependency; }
};

}  // namespace ambervine::zones
