/*
 * Binds the services that the interface shares to a container, and loads the settings of the safe
 * area while doing so.
 */
#pragma once

#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "ui/kit/dialog_character.h"
#include "ui/kit/drag_and_drop.h"
#include "ui/kit/drawing.h"
#include "ui/kit/safe_area_fitter.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

/// What every screen needs.
struct KitInstaller {
  void InstallBindings(Container& container) const {
    container.Single<Style>();
    container.Single<Drawings>();
    container.Single<DialogCharacters>();
    // The content is loaded at once, so the container must be able to give Assets by now.
    container.Keep(LoadContent<SafeAreaSettings>(container.Get<Assets>(), "settings/safe_area"));
    container.Single<SafeAreaFitter>();
    container.Single<DragAndDropHandlerService>();
  }
};

}  // namespace ambervine::ui
