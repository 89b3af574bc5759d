/*
 * Puts the gift screens into the container: first the looks from the settings files, then the
 * services that make models, then the menus with their controllers. It is called once per
 * container, and later code gets the parts from there.
 */
#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/gifts/boost_gains.h"
#include "ui/gifts/gift_looks.h"
#include "ui/gifts/rotating_events_menu.h"
#include "ui/gifts/video_rewards_menu.h"
#include "ui/gifts/vip_area.h"
#include "ui/gifts/vip_popup.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallGiftScreens(Container& services, AmbervineUISystem& system) {
  auto& assets = services.Get<Assets>();
  // The path leaves out the content folder and the ending of the file.
  services.Keep(LoadContent<VipsVisualSettings>(assets, "settings/vips"));
  services.Keep(LoadContent<VideoRewardsVisualSettings>(assets, "settings/video_rewards"));
  services.Single<BoostGains>();
  services.Single<VipsUIModelsService, IVipsUIModelsService>();
  services.Single<VipAreaUIModelsService>();
  services.Single<VideoRewardsUIService, IVideoRewardsUIService>();
  services.Single<RotatingEventsUIModelService>();
  system.AddMenu<VipPopupController, IVipPopup>("VipPopup");
  system.AddMenu<VideoRewardsMenuController>("VideoRewardsMenu");
  system.AddMenu<RotatingEventsMenuController>("RotatingEventsMenu");
  // Being a menu isn't enough for this one: as a listener it also hears when a festival is ready
  // or finished and when a prize is reached.
  services.Listener<RotatingEventsMenuController, liveops::IRotatingEventsEventsListener>();
}

}  // namespace ambervine::ui
