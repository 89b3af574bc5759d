#pragma once

#include <vector>

#include "engine/base/enum_names.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
class Input;
class Scene;
class Templates;
}  // namespace ambervine
namespace ambervine::core {
class IAssetProvider;
class TaskLoadBundles;
}  // namespace ambervine::core
namespace ambervine::kernel {
class IMessageBus;
}

namespace ambervine::ui {

class SplashScreen;

// A scene for developers, as a pattern for content by bundle: the splash screen tells of the
// download, then boxes come out of `content/Bundles/Build/Android/Boxes-Android`. See it with
// `./play --scene BundleDemo`.

enum class eBox { Crate, Parcel, Barrel };
ENUM_NAMES(eBox, Crate, Parcel, Barrel);

/// Puts a box beside the others again and again. The keys: 1 tells that the scene is left, which
/// closes the bundle; 2 releases the latest box.
class AtlasBundleTester final : public Component {
 public:
  float maxTime = 5;  // seconds between two boxes
  Ref<SceneObject> parent;
  eBox asset = eBox::Crate;  // the next one

  void OnUpdate() override;

 private:
  void Create();

  Inject<core::IAssetProvider> _assetProvider;
  Inject<kernel::IMessageBus> _bus;
  Inject<Templates> _templates;
  Inject<Clock> _clock;
  Inject<Input> _input;
  float _time = 0;  // since the last one
  std::vector<Ref<SceneObject>> _created;
};

void BuildBundleDemo(Scene& scene);

}  // namespace ambervine::ui
