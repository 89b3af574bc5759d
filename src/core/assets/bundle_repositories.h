#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/micro_tasks/micro_task.h"
#include "engine/assets/asset_bundles.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"

namespace ambervine {
class Template;
class Templates;
}  // namespace ambervine

namespace ambervine::core {

struct RepositoryConfig {
  Ref<Component> monoB;  // that the download runs on
  std::string bundleName;
  std::string url;
  std::string hash;
  unsigned version = 0;
  std::uint32_t crc = 0;
  MicroTask::ErrorAction taskOnError;
};

/// One bundle that is downloaded from an address of its own.
class BundleRepository : public std::enable_shared_from_this<BundleRepository> {
 public:
  BundleRepository(RepositoryConfig config, AssetBundles& bundles, const Templates& templates)
      : _config(std::move(config)), _bundles(bundles), _templates(templates) {}

  const std::string& Name() const { return _config.bundleName; }
  unsigned Version() const { return _config.version; }
  bool Initialized() const { return !_error; }
  float Progress() const { return _www ? _www->Progress() : 0; }

  /// The download, to be run, with follow-ups.
  std::shared_ptr<Promise> InitializeRepositoryTask();
  Routine DownloadBundle(MicroTask::ErrorAction onError);

  std::vector<std::string> GetAssetNames() const;
  /// The template that an asset names; null when there is none.
  const Template* GetResourceByName(const std::string& name) const;
  /// Those whose root has a component that the condition looks for. Each is built once for that,
  /// and never comes to life.
  std::vector<const Template*> GetTemplates(
      const std::function<bool(const SceneObject& root)>& condition) const;
  template <class T>
  std::shared_ptr<const T> GetResourceByType(const std::string& name) const {
    return _assetBundle ? _assetBundle->Load<T>(name) : nullptr;
  }
  template <class T>
  std::vector<std::shared_ptr<const T>> GetResourcesByType() const {
    return _assetBundle ? _assetBundle->LoadAll<T>() : std::vector<std::shared_ptr<const T>>();
  }
  void FreeResources() { _assetBundle = nullptr; }

 private:
  RepositoryConfig _config;
  AssetBundles& _bundles;
  const Templates& _templates;
  std::shared_ptr<const BundleRequest> _www;
  std::shared_ptr<const AssetBundle> _assetBundle;
  bool _error = true;
};

class BundleRepositories {
 public:
  /// Null when there is one of that name.
  std::shared_ptr<BundleRepository> CreateNewBundleRepositoryWithConfig(RepositoryConfig config);
  bool IsRepositoryInitializated(const std::string& name) const;
  bool UnloadRepository(const std::string& name) { return _repositories.erase(name) > 0; }

  /// What scene objects are made of; null when there is none of that name.
  const Template* GetResourceFromBundle(const std::string& bundleName,
                                        const std::string& assetName) const;
  template <class T>
  std::shared_ptr<const T> GetResourceFromBundle(const std::string& bundleName,
                                                 const std::string& assetName) const {
    const BundleRepository* repository = Find(bundleName);
    return repository ? repository->GetResourceByType<T>(assetName) : nullptr;
  }
  template <class T>
  std::vector<std::shared_ptr<const T>> GetResourcesFromBundle(
      const std::string& bundleName) const {
    const BundleRepository* repository = Find(bundleName);
    return repository ? repository->GetResourcesByType<T>()
                      : std::vector<std::shared_ptr<const T>>();
  }
  /// The templates whose root has a T, a class or an interface.
  template <class T>
  std::vector<const Template*> GetResourcesFromBundleWithComponent(
      const std::string& bundleName) const {
    if (!IsRepositoryInitializated(bundleName)) return {};
    return Find(bundleName)->GetTemplates([](const SceneObject& root) {
      return static_cast<bool>(root.Get<T>());
    });
  }
  void FreeBundleResourcesByName(const std::string& bundleName);
  void FreeBundlesResources();
  float GetBundleProgress(const std::string& bundleName) const;

 private:
  const BundleRepository* Find(const std::string& name) const;
  Inject<AssetBundles> _bundles;
  Inject<Templates> _templates;
  Table<std::string, std::shared_ptr<BundleRepository>> _repositories;
};

}  // namespace ambervine::core
