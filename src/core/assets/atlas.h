#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/assets/asset_providers.h"
#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/objects/component.h"

namespace ambervine::core {

/// Sprites that an object of a scene brings along.
class Atlas final : public Component {
 public:
  struct SpriteData {
    std::string name;
    std::shared_ptr<const Picture> sprite;
  };
  std::vector<SpriteData> spritesData;

  /// Unless there is one of that name.
  void AddSprite(const std::string& name, std::shared_ptr<const Picture> sprite);
  /// From now on `GetSprite` finds what was added. The first sprite of a name wins.
  void Setup();
  std::shared_ptr<const Picture> GetSprite(const std::string& name) const;

 private:
  Table<std::string, std::shared_ptr<const Picture>> _atlasDict;
};

class FromAtlasProvider final : public AssetProvider {
 public:
  explicit FromAtlasProvider(Ref<Atlas> atlas, AssetProvider* next = nullptr)
      : AssetProvider(next), _atlas(std::move(atlas)) {}
  /// A sprite's name gives nothing to those who want something else of that name.
  Asset Provide(TypeKey type, const std::string& name, bool closeBundle,
                CleanType cleanType) override;

 private:
  Ref<Atlas> _atlas;
};

}  // namespace ambervine::core
