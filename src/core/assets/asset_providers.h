#pragma once

#include <string>
#include <vector>

#include "core/assets/asset_provider.h"
#include "engine/assets/assets.h"
#include "engine/base/observable.h"
#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine {
class AssetBundle;
class AssetBundles;
class Preferences;
}  // namespace ambervine

namespace ambervine::kernel {
class GameStaticModel;
class IMessageBus;
}  // namespace ambervine::kernel

namespace ambervine::core {

/// One place to look in; what it lacks, the next one is asked for.
class AssetProvider : public IAssetProvider {
 public:
  explicit AssetProvider(AssetProvider* next = nullptr) : NextProvider(next) {}
  AssetProvider* NextProvider;
  bool UnloadResource(const std::string& name) override {
    return NextProvider && NextProvider->UnloadResource(name);
  }

 protected:
  Asset AskNext(TypeKey type, const std::string& name, bool closeBundle, CleanType cleanType) {
    return NextProvider ? NextProvider->Provide(type, name, closeBundle, cleanType) : nullptr;
  }
};

/// The application's own files, by path.
class FromResourcesFolderProvider final : public AssetProvider {
 public:
  explicit FromResourcesFolderProvider(Assets& assets) : _assets(assets) {}
  Asset Provide(TypeKey type, const std::string& name, bool closeBundle,
                CleanType cleanType) override;

 private:
  Assets& _assets;
};

/// Sprites by name: `content/atlases/<NAME>.json` gives each the path of a picture, or else an
/// icon.
class SpriteAtlas {
 public:
  SpriteAtlas(Assets& assets, const std::string& name);
  std::shared_ptr<const Picture> GetSprite(const std::string& name) const;

 private:
  Table<std::string, std::shared_ptr<const Picture>> _sprites;
};

class FromNewAtlasSystemProvider final : public AssetProvider {
 public:
  FromNewAtlasSystemProvider(std::vector<SpriteAtlas> atlases, AssetProvider* next)
      : AssetProvider(next), _atlases(std::move(atlases)) {}
  /// A sprite's name gives nothing to those who want something else of that name.
  Asset Provide(TypeKey type, const std::string& name, bool closeBundle,
                CleanType cleanType) override;

 private:
  std::vector<SpriteAtlas> _atlases;
};

/// Downloaded bundles. Which one holds an asset stands in the preferences, under the asset's name.
/// A bundle stays open while it has handed out more than was released.
class FromBundleProvider final : public AssetProvider {
 public:
  static constexpr int kFetchSeconds = 10;

  FromBundleProvider(kernel::IMessageBus& bus, kernel::GameStaticModel& gameModel,
                     AssetBundles& bundles, Preferences& preferences);
  Asset Provide(TypeKey type, const std::string& name, bool closeBundle,
                CleanType cleanType) override;
  /// By the name of a bundle or of an asset in it, also with the "(clone)" of a copy behind it.
  bool UnloadResource(const std::string& name) override;

 private:
  struct BundleData {
    std::shared_ptr<const AssetBundle> bundle;
    int assetsCount = 0;
  };
  Asset Find(TypeKey type, const std::string& name, bool closeBundle);

  kernel::GameStaticModel& _gameModel;
  AssetBundles& _bundles;
  Preferences& _preferences;
  Table<std::string, BundleData> _openedBundles;  // by name, in small letters
  std::vector<std::string> _toCleanOnExitSceneBundles;
  std::vector<std::string>
      _missingBundles;  // not asked for again before the next loading has ended
  Subscription _exitScene, _loadingEnd;
};

/// `content/settings/atlases.json`.
struct CustomAtlasSettings {
  std::vector<std::string> BuildAtlases;
  std::vector<std::string> BundleAtlasesNames;  // kept open from the start
};
RECORD(CustomAtlasSettings);

}  // namespace ambervine::core
