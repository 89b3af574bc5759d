/*
 * Links zones in both directions through pointers it doesn't own, and lets the state of the parent
 * decide whether a zone's view is visible.
 */
#include "zones/zone/zone_hierarchy_sub_controller.h"

#include <algorithm>

namespace ambervine::zones {

void ZoneHierarchySubController::Add(ZoneController* child) {
  if (!child || std::find(_children.begin(), _children.end(), child) != _children.end()) return;
  child->Hierarchy->SetParent(&_zone);
  _children.push_back(child);
}

void ZoneHierarchySubController::SetParent(ZoneController* parent) {
  // Stored before the check for a view, so a zone that has none yet is linked all the same.
  _parent = parent;
  if (!_zone.BaseView()) return;
  if (!parent || parent->IsBuilt()) {
    _zone.BaseView()->Show();
  } else {
    _zone.BaseView()->Hide();
  }
}

ZoneController* ZoneHierarchySubController::Find(const std::string& id) const {
  for (ZoneController* child : _children) {
    if (child->Model().id == id) return child;
  }
  return nullptr;
}

}  // namespace ambervine::zones
