/*
 * Makes the sprites of a scene object available to the chain of providers. They are collected in
 * spritesData, while GetSprite reads a dictionary that Setup builds from it, so Setup has to run
 * again after later additions.
 */
#include "core/assets/atlas.h"

#include <algorithm>
#include <utility>

namespace ambervine::core {

void Atlas::AddSprite(const std::string& name, std::shared_ptr<const Picture> sprite) {
  if (std::ranges::find(spritesData, name, &SpriteData::name) != spritesData.end()) return;
  spritesData.push_back({name, std::move(sprite)});
}

void Atlas::Setup() {
  _atlasDict.clear();
  for (const SpriteData& data : spritesData) {
    // spritesData is public and can hold a name twice in spite of the check in AddSprite.
    if (!_atlasDict.contains(data.name)) _atlasDict[data.name] = data.sprite;
  }
}

std::shared_ptr<const Picture> Atlas::GetSprite(const std::string& name) const {
  const auto* found = _atlasDict.Find(name);
  return found ? *found : nullptr;
}

IAssetProvider::Asset FromAtlasProvider::Provide(TypeKey type, const std::string& name,
                                                 bool closeBundle, CleanType cleanType) {
  auto sprite = _atlas ? _atlas->GetSprite(name) : nullptr;
  if (!sprite) return AskNext(type, name, closeBundle, cleanType);
  // A known name ends the search even when the type does not fit.
  return type == KeyOf<Picture>() ? Asset(sprite) : nullptr;
}

}  // namespace ambervine::core
