#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "shell/templates/template_collection_loader.h"
#include "world/world_ports.h"

namespace ambervine::world {

/// From so many things on this model is shown; without a suffix none is.
struct StorageVisuallNamePerAmount {
  int minAmount = 0;
  std::string suffixName;
};
RECORD(StorageVisuallNamePerAmount);

struct StorageVisualPerType {
  std::string type;
  std::vector<StorageVisuallNamePerAmount> namesPerAmount;  // rising
  std::string templateFolder, templatePrefix;

  /// Empty: nothing is shown.
  std::string GetSuffixNameForAmount(int amount) const;
};
RECORD(StorageVisualPerType);

/// `content/settings/storage_visuals.json`.
struct StorageVisualSettings {
  std::vector<StorageVisualPerType> visualsPerType;
};
RECORD(StorageVisualSettings);

/// Shows at one place how much it holds. A kind is bound under its name:
///
///     container.Single<StorageVisualControllerFactory<Pile>, IStorageVisualControllerFactory>()
///         .WithId("pile");
class IStorageVisualController {
 public:
  virtual ~IStorageVisualController() = default;
  /// What is to be seen now; may be none.
  virtual Ref<SceneObject> RefreshVisual(const std::string& visualType, int numberOfElements) = 0;
};

class IStorageVisualControllerFactory {
 public:
  virtual ~IStorageVisualControllerFactory() = default;
  virtual std::unique_ptr<IStorageVisualController> Create(Ref<SceneObject> visualParent) = 0;
};

template <class T>
class StorageVisualControllerFactory final : public IStorageVisualControllerFactory {
 public:
  std::unique_ptr<IStorageVisualController> Create(Ref<SceneObject> visualParent) override {
    return _controllers.Create(std::move(visualParent));
  }

 private:
  Factory<T> _controllers;
};

/// The kind "default": a model for each amount, as the settings say.
class StorageVisualController final : public IStorageVisualController {
 public:
  explicit StorageVisualController(Ref<SceneObject> visualParent)
      : _visualParent(std::move(visualParent)) {}
  Ref<SceneObject> RefreshVisual(const std::string& visualType, int numberOfElements) override;

 private:
  Inject<StorageVisualSettings> _settings;
  Factory<shell::TemplateCollectionLoader> _loaders;
  std::unique_ptr<shell::TemplateCollectionLoader> _loader;
  Ref<SceneObject> _visualParent;
  std::string _lastType;
};

/// Each visual has a number of its own; they are used again only after the highest.
class StorageVisualsSystem final : public core::IGameService, public IStorageVisualsSystem {
 public:
  static constexpr int HIGHEST_ID = 2147483646;
  StorageVisualsSystem() : _container(detail::ContainerUnderConstruction()) {}
  void Initialize() override { _lastUniqueId = 0; }
  void Dispose() override { _storageVisualsInScene.clear(); }
  int Create(Ref<SceneObject> parent, const std::string& controllerType) override;
  Ref<SceneObject> RefreshStorageVisual(int id, const std::string& visualType, int count) override;
  void Remove(int id) override;

 private:
  Container& _container;
  Table<int, std::unique_ptr<IStorageVisualController>> _storageVisualsInScene;
  int _lastUniqueId = 0;  // of the next one
};

}  // namespace ambervine::world
