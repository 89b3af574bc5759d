#pragma once

#include "engine/container/container.h"
#include "ui/kit/drawing.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

/// What every screen needs.
struct KitInstaller {
  void InstallBindings(Container& container) const {
    container.Single<Style>();
    container.Single<Drawings>();
  }
};

}  // namespace ambervine::ui
