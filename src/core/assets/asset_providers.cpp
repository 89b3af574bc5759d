/*
 * Providers form a chain: each looks for a name in its own place and passes the request on through
 * AskNext when it has nothing. The resources folder loads by path, the atlas provider looks in
 * sprite tables built in advance, and the bundle provider first asks the preferences which bundle
 * holds the asset. That last one counts what each open bundle has handed out; UnloadResource
 * counts down again and closes the bundle at zero. Leaving a scene releases what was requested
 * with ON_EXIT_SCENE.
 */
#include "core/assets/asset_providers.h"

#include <algorithm>
#include <type_traits>
#include <utility>

#include "core/text/string_extensions.h"
#include "engine/assets/asset_bundles.h"
#include "engine/assets/content.h"
#include "engine/records/fields.h"
#include "engine/storage/preferences.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::core {

RECORD_FIELDS(CustomAtlasSettings, BuildAtlases, BundleAtlasesNames)

namespace {

/// Loads from anything that has `Load<T>(name)`, by the type that is wanted.
template <class Source>
IAssetProvider::Asset LoadFrom(Source& source, TypeKey type, const std::string& name) {
  if (type == KeyOf<Picture>()) return source.template Load<Picture>(name);
  if (type == KeyOf<TextAsset>()) return source.template Load<TextAsset>(name);
  if (type == KeyOf<SoundClip>()) return source.template Load<SoundClip>(name);
  // Only a bundle gives templates. For any other source this branch is dropped at compile time,
  // and a wanted TemplateAsset ends in null.
  if constexpr (std::is_same_v<Source, const AssetBundle>) {
    if (type == KeyOf<TemplateAsset>()) return source.template Load<TemplateAsset>(name);
  }
  return nullptr;
}

}  // namespace

IAssetProvider::Asset FromResourcesFolderProvider::Provide(TypeKey type, const std::string& name,
                                                           bool closeBundle, CleanType cleanType) {
  Asset found = LoadFrom(_assets, type, name);
  return found ? found : AskNext(type, name, closeBundle, cleanType);
}

SpriteAtlas::SpriteAtlas(Assets& assets, const std::string& name) {
  using Sprites = Table<std::string, std::string>;
  for (const auto& [sprite, source] : LoadContent<Sprites>(assets, "atlases/" + name)) {
    auto file = assets.Load<Picture>(source);
    // A source that loads as no file still gives a Picture: sprite "star" of atlas "ui" is then
    // named "ui/star" and carries the source text itself.
    _sprites[sprite] =
        file ? file : std::make_shared<const Picture>(Picture{name + "/" + sprite, "", source});
  }
}

std::shared_ptr<const Picture> SpriteAtlas::GetSprite(const std::string& name) const {
  auto* found = _sprites.Find(name);
  return found ? *found : nullptr;
}

IAssetProvider::Asset FromNewAtlasSystemProvider::Provide(TypeKey type, const std::string& name,
                                                          bool closeBundle, CleanType cleanType) {
  for (const SpriteAtlas& atlas : _atlases) {
    if (auto sprite = atlas.GetSprite(name)) {
      // The first atlas that knows the name settles the request. If another type is wanted, the
      // answer is null and the next provider is not asked.
      return type == KeyOf<Picture>() ? Asset(sprite) : nullptr;
    }
  }
  return AskNext(type, name, closeBundle, cleanType);
}

FromBundleProvider::FromBundleProvider(kernel::IMessageBus& bus, kernel::GameStaticModel& gameModel,
                                       AssetBundles& bundles, Preferences& preferences)
    : _gameModel(gameModel), _bundles(bundles), _preferences(preferences) {
  _exitScene = bus.Subscribe<kernel::ExitSceneEvent>([this](const kernel::ExitSceneEvent&) {
    // The list is taken out first, so UnloadResource works through a fixed copy and the next scene
    // starts with an empty one.
    for (const std::string& name : std::exchange(_toCleanOnExitSceneBundles, {})) {
      UnloadResource(name);
    }
  });
  _loadingEnd = bus.Subscribe<kernel::LoadingEndEvent>(
      [this](const kernel::LoadingEndEvent&) { _missingBundles.clear(); });
}

IAssetProvider::Asset FromBundleProvider::Provide(TypeKey type, const std::string& name,
                                                  bool closeBundle, CleanType cleanType) {
  std::string lower = StringExtensions::ToLower(name);
  Asset found = Find(type, lower, closeBundle);
  if (!found) return AskNext(type, name, closeBundle, cleanType);
  std::string bundleName = StringExtensions::ToLower(_preferences.GetText(lower));
  if (cleanType == CleanType::ON_EXIT_SCENE && _openedBundles.contains(bundleName)) {
    // One entry for each asset handed out, duplicates included, to match assetsCount: three
    // sprites from one bundle make a count of 3 and three entries, and the third release closes
    // it. A bundle that was not kept open gets no entry.
    _toCleanOnExitSceneBundles.push_back(bundleName);
  }
  return found;
}

IAssetProvider::Asset FromBundleProvider::Find(TypeKey type, const std::string& name,
                                               bool closeBundle) {
  std::string bundleName = _preferences.GetText(name);
  std::string key = StringExtensions::ToLower(bundleName);
  if (BundleData* opened = _openedBundles.Find(key)) {
    Asset asset = LoadFrom(*opened->bundle, type, name);
    if (asset) ++opened->assetsCount;
    return asset;
  }
  kernel::BundleModel* model = bundleName.empty() ? nullptr : _gameModel.bundles.Get(bundleName);
  // A bundle that failed to arrive is not fetched again for each further asset; the list is
  // emptied when a loading ends.
  if (!model || std::ranges::find(_missingBundles, bundleName) != _missingBundles.end()) {
    return nullptr;
  }
  auto bundle = _bundles.FetchAtOnce(model->URL(), model->HASH(), model->CRC(), kFetchSeconds);
  if (!bundle) _missingBundles.push_back(bundleName);
  Asset asset = bundle ? LoadFrom(*bundle, type, name) : nullptr;
  // Kept open only if it really gave the asset and the caller did not ask to close it; the count
  // starts at 1 for this asset.
  if (asset && !closeBundle) _openedBundles[key] = {bundle, 1};
  return asset;
}

bool FromBundleProvider::UnloadResource(const std::string& name) {
  std::string bundleName = StringExtensions::ToLower(name);
  // The name is already in small letters, so "Hero(Clone)" becomes "hero". Without the suffix,
  // find gives npos and the whole name stays.
  bundleName = bundleName.substr(0, bundleName.find("(clone)"));
  // A name that is no open bundle is taken for an asset, whose bundle the preferences tell.
  if (!_openedBundles.contains(bundleName)) {
    bundleName = StringExtensions::ToLower(_preferences.GetText(bundleName));
  }
  BundleData* opened = _openedBundles.Find(bundleName);
  if (!opened) return AssetProvider::UnloadResource(name);
  if (--opened->assetsCount <= 0) _openedBundles.erase(bundleName);
  return true;
}

}  // namespace ambervine::core
