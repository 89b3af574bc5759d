#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {

class Stage;
struct Material;

/// Something that is seen in the world. It is on the stage while it is enabled.
class Drawable : public Component {
 public:
  std::shared_ptr<const Material> material;  // none: only the own colours
  void OnEnable() override;
  void OnDisable() override;

 protected:
  Inject<Stage> _stage;
};

}  // namespace ambervine
