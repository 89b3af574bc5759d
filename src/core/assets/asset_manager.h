#pragma once

#include <memory>

#include "core/assets/asset_provider.h"
#include "core/assets/asset_providers.h"
#include "core/assets/atlas.h"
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

  /// The sprites of a scene's own atlas, for whoever has one. Nobody else sees them.
  std::unique_ptr<FromAtlasProvider> atlasProvider;
  /// From that atlas. None, with an error in the log, while there isn't any.
  std::shared_ptr<const Picture> ProvideSpriteFromAtlasByName(const std::string& name);

 private:
  Inject<kernel::IMessageBus> _bus;
  Inject<kernel::GameStaticModel> _staticModel;
  Inject<CustomAtlasSettings> _atlasSettings;
  Inject<Assets> _assets;
  Inject<AssetBundles> _bundles;
  Inject<Preferences> _preferences;
  std::unique_ptr<FromResourcesFolderProvider> _resourcesProvider;
  std::unique_ptr<FromNewAtlasSystemProvider> _newSystemAtlasProvider;
  std::unique_ptr<FromBundleProvider> _bundleProvider;  // the first that is asked
};

struct DIBundleInstaller {
  CustomAtlasSettings atlasSettings;
  void InstallBindings(Container& container) const {
    container.Keep(atlasSettings);
    container.Single<AssetManager, AssetManager, IAssetProvider>();
  }
};

}  // namespace ambervine::core
