#pragma once

#include <memory>
#include <string>

#include "engine/base/type_key.h"

namespace ambervine::core {

enum class CleanType {
  ON_EXIT_SCENE = 0,  // released when the current scene is left
  MANUAL = 1,         // the caller releases it
};

/// Gives sprites (`Picture`), texts and sounds by name; out of bundles also templates
/// (`TemplateAsset`).
class IAssetProvider {
 public:
  virtual ~IAssetProvider() = default;
  /// Null when nobody has it.
  template <class T>
  std::shared_ptr<const T> ProvideResourceByName(const std::string& name, bool closeBundle = false,
                                                 CleanType cleanType = CleanType::ON_EXIT_SCENE) {
    return std::static_pointer_cast<const T>(Provide(KeyOf<T>(), name, closeBundle, cleanType));
  }
  /// Whether something was released.
  virtual bool UnloadResource(const std::string& name) = 0;

  using Asset = std::shared_ptr<const void>;
  virtual Asset Provide(TypeKey type, const std::string& name, bool closeBundle,
                        CleanType cleanType) = 0;
};

}  // namespace ambervine::core
