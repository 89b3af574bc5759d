#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/base/type_key.h"
#include "engine/container/inject.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

/// Makes the controller of the kind that a zone's data ask for.
class IZoneControllerFactory {
 public:
  virtual ~IZoneControllerFactory() = default;
  virtual std::unique_ptr<ZoneController> Create(std::unique_ptr<ZoneModel> model) = 0;
};

class IZoneModelFactory {
 public:
  virtual ~IZoneModelFactory() = default;
  /// Null when the game data lack the template.
  virtual std::unique_ptr<ZoneModel> Create(const std::string& id,
                                            const std::string& templateId) = 0;
};

/// All zones of the loaded city.
class IZonesSystem {
 public:
  virtual ~IZonesSystem() = default;
  template <class T>
  using Predicate = std::function<bool(const T&)>;

  /// The zone of that id, made when there is none. Null for an empty id and an unknown template.
  virtual ZoneController* Create(const std::string& id, const std::string& templateId) = 0;
  virtual void Remove(const std::string& id) = 0;
  virtual ZoneController* Find(const std::string& id) const = 0;
  /// In the order in which they were made.
  virtual std::vector<ZoneController*> All() const = 0;

  std::vector<ZoneController*> Find(const Predicate<ZoneController>& predicate) const {
    return Find<ZoneController>(predicate);
  }
  ZoneController* FindFirst(const Predicate<ZoneController>& predicate) const {
    return FindFirst<ZoneController>(predicate);
  }
  /// Null for a zone of another kind, too.
  template <class T>
  T* Find(const std::string& id) const {
    return dynamic_cast<T*>(Find(id));
  }
  template <class T>
  std::vector<T*> Find(const Predicate<T>& predicate) const {
    std::vector<T*> found;
    auto zones = AllOf<T>();
    for (void* zone : *zones) {
      if (predicate(*static_cast<T*>(zone))) found.push_back(static_cast<T*>(zone));
    }
    return found;
  }
  template <class T>
  std::vector<T*> FindAll() const {
    return Find<T>([](const T&) { return true; });
  }
  template <class T>
  std::vector<T*> FindBuiltZones() const {
    return Find<T>([](const T& zone) { return zone.IsBuilt(); });
  }
  template <class T>
  T* FindFirst(const Predicate<T>& predicate) const {
    auto zones = AllOf<T>();
    for (void* zone : *zones) {
      if (predicate(*static_cast<T*>(zone))) return static_cast<T*>(zone);
    }
    return nullptr;
  }
  template <class T>
  T* FindFirst() const {
    auto zones = AllOf<T>();
    return zones->empty() ? nullptr : static_cast<T*>(zones->front());
  }

 protected:
  /// After a zone has come or gone.
  void ForgetTypes() { _byType.clear(); }

 private:
  /// Pointers to what was asked for. Whoever reads them may make and remove zones meanwhile.
  using SameType = std::shared_ptr<const std::vector<void*>>;
  using Cast = void* (*)(ZoneController*);
  SameType AllOf(TypeKey type, Cast cast) const;
  template <class T>
  SameType AllOf() const {
    return AllOf(KeyOf<T>(), [](ZoneController* zone) -> void* { return dynamic_cast<T*>(zone); });
  }

  mutable std::unordered_map<TypeKey, SameType> _byType;
};

class ZonesSystem final : public IZonesSystem, public core::IGameService {
 public:
  void Dispose() override;
  void Tick(float deltaTime) override;
  using IZonesSystem::Find;
  ZoneController* Create(const std::string& id, const std::string& templateId) override;
  void Remove(const std::string& id) override;
  ZoneController* Find(const std::string& id) const override;
  std::vector<ZoneController*> All() const override;

 private:
  Inject<IZoneModelFactory> _modelFactory;
  Inject<IZoneControllerFactory> _controllerFactory;
  /// After a zone has come or gone.
  void ForgetLists();
  Table<std::string, std::unique_ptr<ZoneController>> _zonesInScene;
  std::shared_ptr<const std::vector<Ref<ZoneController>>> _ticked;  // null when it is out of date
};

}  // namespace ambervine::zones
