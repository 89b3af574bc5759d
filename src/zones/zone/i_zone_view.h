#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace ambervine::zones {

/// A place of a zone where a person stands.
class ISlotView {
 public:
  virtual ~ISlotView() = default;
  virtual int Type() const { return 0; }
  virtual Vector3 Position() const { return {}; }
  virtual Quaternion Rotation() const { return {1, 0, 0, 0}; }
  /// Another place of the zone that must be in use first.
  virtual Ref<ISlotView> SlotDependency() const { return nullptr; }
};

/// How a zone is seen. Each operation does nothing until a view overrides it.
class IZoneView {
 public:
  virtual ~IZoneView() = default;
  virtual std::string Id() const { return {}; }
  virtual std::string ParentId() const { return {}; }
  virtual std::string TemplateId() const { return {}; }
  virtual int InitialLevel() const { return 0; }
  virtual Ref<IZoneView> ParentZoneView() const { return nullptr; }
  /// In the order of the slots' ids.
  virtual const std::vector<Ref<ISlotView>>& Slots() const {
    static const std::vector<Ref<ISlotView>> none;
    return none;
  }
  virtual void Initialize() {}
  virtual void Dispose() {}
  virtual void ShowLevel(int /*level*/) {}  // 0: the empty spot
  virtual void ShowBuilding() {}
  virtual void ShowBuildingProgress(float /*progress*/) {}
  virtual void Show() {}
  virtual void Hide() {}
  virtual void OnUseStarted() {}
  virtual void OnUseFinished() {}
  virtual void SetVisualOverrides(const std::vector<int>& /*levels*/) {}
  virtual void ClearVisualOverrides() {}
  virtual void RefreshSlots() {}
};

}  // namespace ambervine::zones
