#pragma once

#include <functional>
#include <string>
#include <vector>

#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

/// The zone that a zone stands in, and those that stand in it. Only direct children are searched; a
/// derived kind counts as its base.
class ZoneHierarchySubController final : public ZoneSubController {
 public:
  using ZoneSubController::ZoneSubController;

  ZoneController* ParentZone() const { return _parent; }
  const std::vector<ZoneController*>& Children() const { return _children; }

  void Add(ZoneController* child);
  void Remove(ZoneController* child) { std::erase(_children, child); }
  /// Shows the zone's view only in a parent that is built, or without one.
  void SetParent(ZoneController* parent);

  std::vector<ZoneController*> Find(
      const std::function<bool(const ZoneController&)>& predicate) const {
    return Find<ZoneController>(predicate);
  }
  ZoneController* Find(const std::string& id) const;

  template <class T>
  std::vector<T*> Find(const std::function<bool(const T&)>& predicate) const {
    std::vector<T*> found;
    for (ZoneController* child : _children) {
      if (T* match = dynamic_cast<T*>(child); match && predicate(*match)) found.push_back(match);
    }
    return found;
  }
  template <class T>
  std::vector<T*> FindAll() const {
    return Find<T>([](const T&) { return true; });
  }
  template <class T>
  T* FindFirst(const std::function<bool(const T&)>& predicate) const {
    for (ZoneController* child : _children) {
      if (T* match = dynamic_cast<T*>(child); match && predicate(*match)) return match;
    }
    return nullptr;
  }
  /// Whether the zone is this one, or stands in it at any depth.
  bool IsWithin(const ZoneController& other) const {
    return FindParent<ZoneController>([&](const auto& zone) { return &zone == &other; }) != nullptr;
  }
  /// The nearest T upwards, beginning with the zone itself.
  template <class T>
  T* FindParent(const std::function<bool(const T&)>& predicate = nullptr) const {
    for (ZoneController* zone = &_zone; zone; zone = zone->Hierarchy->ParentZone()) {
      if (T* match = dynamic_cast<T*>(zone); match && (!predicate || predicate(*match))) {
        return match;
      }
    }
    return nullptr;
  }

 private:
  ZoneController* _parent = nullptr;
  std::vector<ZoneController*> _children;
};

}  // namespace ambervine::zones
