/*
 * Draws a panel that switches interstitials and banners on, shows the state of each kind of advert
 * and sends made-up callbacks through the SDK's own signal. Whoever listens to that signal hears
 * them as if a network had spoken.
 */
#include "liveops/ads/adverts_shortcuts.h"

#include <memory>
#include <string>
#include <utility>

#include <imgui.h>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_variable_model.h"
#include "liveops/ads/mediation_sdk.h"
#include "liveops/ads/video_ad_system.h"

namespace ambervine::liveops {

namespace {
constexpr const char *kInterstitials = "SHOW_INTERSTITIAL", *kBanners = "SHOW_BANNER";
}

// Writes both variables as the text "1" or "0" into the player's data, where the provider looks
// them up.
void AdvertsShortcuts::SetOn(bool isOn) const {
  for (const char* name : {kInterstitials, kBanners}) {
    auto variable = std::make_shared<kernel::GameVariableModel>();
    variable->name = name;
    variable->type = "long";
    variable->value = isOn ? "1" : "0";
    _playerData->gameVariables.Put(name, std::move(variable));
  }
  // The provider creates its controllers when the SDK gets ready, so a kind just switched on has
  // none until a new start. The variables must be in place before it.
  _ads->Dispose();
  _ads->Initialize();
}

void AdvertsShortcuts::Draw() {
  // Only the interstitials' variable is read; SetOn keeps the banners' one equal to it.
  bool isOn = _playerData->GetVariableLong(kInterstitials, 0) != 0;
  if (ImGui::Checkbox("Interstitials and banners", &isOn)) SetOn(isOn);
  const struct {
    EAdType type;
    const char* name;
    bool isAvailable, isShowing;
  } kinds[] = {
      {EAdType::Rewarded, "Videos", _ads->IsVideoAvailable(), _ads->IsShowingVideo()},
      {EAdType::Interstitial, "Interstitials", _ads->IsInterstitialAvailable(),
       _ads->IsShowingInterstitial()},
      {EAdType::Banner, "Banners", _ads->IsBannerAvailable(), _ads->IsShowingBanner()},
  };
  for (const auto& kind : kinds) {
    // The three groups have buttons of the same names, and ImGui tells widgets apart by label and
    // ID stack.
    ImGui::PushID(kind.name);
    ImGui::Separator();
    ImGui::Text("%s: %s, %s", kind.name, kind.isAvailable ? "there is one" : "there is none",
                kind.isShowing ? "shown" : "not shown");
    int column = 0;
    for (const auto& [name, what] : EnumNamesOf(static_cast<const AdCallback::What*>(nullptr))) {
      // Four to a row: buttons 0, 4 and 8 begin one, so the ten names fill rows of 4, 4 and 2.
      if (column++ % 4 != 0) ImGui::SameLine();
      if (ImGui::Button(std::string(name).c_str())) _sdk->onCallback.Notify({kind.type, what});
    }
    ImGui::PopID();
  }
  if (ImGui::Button("Show a banner")) _ads->ShowBanner("panel", EBannerPosition::BOTTOM, nullptr);
  ImGui::SameLine();
  if (ImGui::Button("Hide it")) _ads->HideBanner();
}

}  // namespace ambervine::liveops
