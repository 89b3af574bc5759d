#pragma once

#include <memory>

#include "core/assets/asset_provider.h"
#include "core/assets/asset_providers.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"

namespace ambervine::core {

/// Looks in the downloaded bundles first, then in the atlases, then among the application's files.
class AssetManager final : public IAssetProvider, public Initializable, public Disposable {
 public:
  AssetManager();
  ~AssetManager() override;
  void Initialize() override;
  void Dispose() override;
  Asset Provide(TypeKey type, const std::string& name, bool closeBundle,
                CleanType cleanType) override;
  bool UnloadResource(const std::string& name) override;

 private:
  Inject<kernel::IMessageBus> _bus;
  Inject<kernel::GameStaticModel> _staticModel;
  Inject<CustomAtlasSettings> _atlasSettings;
  Inject<Assets> _assets;
  Inject<AssetBundles> _bundles;
  Inject<Preferences> _preferences;
  std::unique_ptr<FromResourcesFolderProvider> _resourcesProvider;
  std::unique_ptr<FromNewAtlasSystemProvider> _atlasProvider;
  std::unique_ptr<FromBundleProvider> _bundleProvider;  // the first that is asked
};

struct DIBundleInstaller {
  CustomAtlasSettings atlasSettings;
  void InstallBindings(Container& container) const {
    container.Keep(atlasSettings);
    container.Single<AssetManager, IAssetProvider>();
  }
};

}  // namespace ambervine::core
