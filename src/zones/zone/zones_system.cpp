/*
 * Owns the zones by id and lends out plain pointers to them. Lists by type and the list for
 * ticking are built on demand and dropped whenever a zone is added or removed, so the next request
 * builds them afresh.
 */
#include "zones/zone/zones_system.h"

#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::zones {

IZonesSystem::SameType IZonesSystem::AllOf(TypeKey type, Cast cast) const {
  if (SameType& known = _byType[type]) return known;
  auto zones = std::make_shared<std::vector<void*>>();
  for (ZoneController* zone : All()) {
    // The cast yields a pointer to the requested type, so an entry may only be read back as that
    // type.
    if (void* match = cast(zone)) zones->push_back(match);
  }
  return _byType[type] = std::move(zones);
}

void ZonesSystem::ForgetLists() {
  ForgetTypes();
  _ticked = nullptr;
}

void ZonesSystem::Dispose() {
  for (auto& [id, zone] : _zonesInScene) zone->Dispose();
  _zonesInScene.clear();
  ForgetLists();
}

void ZonesSystem::Tick(float deltaTime) {
  if (!_ticked) {
    std::vector<Ref<ZoneController>> zones;
    for (const auto& [id, zone] : _zonesInScene) zones.emplace_back(*zone);
    _ticked = std::make_shared<const std::vector<Ref<ZoneController>>>(std::move(zones));
  }
  // A zone may be made or removed by what another one does.
  for (const auto zones = _ticked; const Ref<ZoneController>& zone : *zones) {
    if (zone) zone->Tick(deltaTime);
  }
}

ZoneController* ZonesSystem::Create(const std::string& id, const std::string& templateId) {
  if (id.empty()) return nullptr;
  // A known id returns the existing zone, whatever template is asked for.
  if (ZoneController* zone = Find(id)) return zone;
  auto model = _modelFactory->Create(id, templateId);
  if (!model) return nullptr;
  auto zone = _controllerFactory->Create(std::move(model));
  zone->Initialize();
  ForgetLists();
  return (_zonesInScene[id] = std::move(zone)).get();
}

void ZonesSystem::Remove(const std::string& id) {
  ZoneController* zone = Find(id);
  if (!zone) return;
  // The hierarchy holds plain pointers, so both directions are cut before the zone is destroyed.
  // Its children live on without a parent, and SetParent shows their views again.
  if (ZoneController* parent = zone->Hierarchy->ParentZone()) parent->Hierarchy->Remove(zone);
  for (ZoneController* child : zone->Hierarchy->Children()) child->Hierarchy->SetParent(nullptr);
  zone->Dispose();
  _zonesInScene.erase(id);
  ForgetLists();
}

ZoneController* ZonesSystem::Find(const std::string& id) const {
  auto* found = _zonesInScene.Find(id);
  return found ? found->get() : nullptr;
}

std::vector<ZoneController*> ZonesSystem::All() const {
  std::vector<ZoneController*> zones;
  zones.reserve(_zonesInScene.size());
  for (const auto& [id, zone] : _zonesInScene) zones.push_back(zone.get());
  return zones;
}

}  // namespace ambervine::zones
