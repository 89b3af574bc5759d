/*
 * Replaces the cleaning service in zone tests with two public fields that a test can fill and read
 * directly.
 */
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "people/cleaning/zone_cleaning_service.h"

namespace ambervine::zones {

/// Remembers what is dirty and where dirt was put. Nobody cleans.
struct FakeFloor final : people::IZoneCleaningService {
  bool IsElementDirty(const std::string& id) const override {
    return std::find(dirty.begin(), dirty.end(), id) != dirty.end();
  }
  // The argument is ignored: whoever asks gets the whole list.
  std::vector<std::string> GetDirtyElementsIDs(const std::string&) const override { return dirty; }
  // Nothing is filtered, so an id reported twice stands in the list twice.
  void ForceSetDirty(const std::string& id) override { dirty.push_back(id); }
  void SetElementPosition(const std::string& id, Ref<SceneObject>) override { placed += id + " "; }
  void SetElementAsDirty(const std::string& id) override { dirty.push_back(id); }
  std::vector<std::string> dirty;
  std::string placed;
};

}  // namespace ambervine::zones
