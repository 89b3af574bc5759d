/*
 * Builds the chain of asset providers and passes requests to its head, the bundle provider.
 * Initialize links the chain from its end, and Dispose takes it apart from the head. The scene's
 * atlasProvider stands outside the chain and is set by others.
 */
#include "core/assets/asset_manager.h"

#include "engine/assets/asset_bundles.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "kernel/bus/message_bus.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::core {

AssetManager::AssetManager() = default;
AssetManager::~AssetManager() = default;

void AssetManager::Initialize() {
  // Made first, because the atlas provider below keeps a plain pointer to it.
  _resourcesProvider = std::make_unique<FromResourcesFolderProvider>(*_assets);
  _bundleProvider =
      std::make_unique<FromBundleProvider>(*_bus, *_staticModel, *_bundles, *_preferences);
  // Asks for the bundled atlases ahead of use; the results are ignored here.
  for (const std::string& name : _atlasSettings->BundleAtlasesNames) {
    _bundleProvider->ProvideResourceByName<TextAsset>(name, false, CleanType::MANUAL);
  }
  std::vector<SpriteAtlas> atlases;
  for (const std::string& name : _atlasSettings->BuildAtlases) atlases.emplace_back(*_assets, name);
  _newSystemAtlasProvider =
      std::make_unique<FromNewAtlasSystemProvider>(std::move(atlases), _resourcesProvider.get());
  _bundleProvider->NextProvider = _newSystemAtlasProvider.get();
}

void AssetManager::Dispose() {
  // Each provider goes before the one it points to, so no link dangles meanwhile.
  atlasProvider.reset();
  _bundleProvider.reset();
  _newSystemAtlasProvider.reset();
  _resourcesProvider.reset();
}

IAssetProvider::Asset AssetManager::Provide(TypeKey type, const std::string& name, bool closeBundle,
                                            CleanType cleanType) {
  // Before Initialize and after Dispose there is no chain, and the answer is null.
  return _bundleProvider ? _bundleProvider->Provide(type, name, closeBundle, cleanType) : nullptr;
}

std::shared_ptr<const Picture> AssetManager::ProvideSpriteFromAtlasByName(const std::string& name) {
  if (atlasProvider) return atlasProvider->ProvideResourceByName<Picture>(name);
  Log::Error("#AssetManager# Atlas is not created!");
  return nullptr;
}

bool AssetManager::UnloadResource(const std::string& name) {
  return _bundleProvider && _bundleProvider->UnloadResource(name);
}

}  // namespace ambervine::core
