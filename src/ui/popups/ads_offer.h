#pragma once

#include "engine/container/inject.h"
#include "ui/kit/purchase_button.h"

namespace ambervine::liveops {
class IVideosSystem;
}

namespace ambervine::ui {

class IShopUIModelsService;
class IShopUIService;
struct InAppUIModel;

/// Sells a game without adverts, beside a video that could be watched. It is seen as soon as that
/// is offered, and until the player has it.
class AdsOffer final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& name = Add<Label>("name");
  PurchaseButton& buy = Add<PurchaseButton>("buy");

  AdsOffer();
  void Refresh();
  void Fill(const InAppUIModel& model);

 private:
  Inject<IShopUIModelsService> _packs;
  Inject<IShopUIService> _shop;
  Inject<liveops::IVideosSystem> _videos;
  Subscription _bought;
};

}  // namespace ambervine::ui
