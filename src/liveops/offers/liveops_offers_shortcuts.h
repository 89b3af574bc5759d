#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "kernel/data/record_table.h"

namespace ambervine::liveops {

class LiveopsOffersSystem;
struct LiveopsOffersGameSlotStaticModel;

/// The developers' panel "Offers": what each slot offers now, and to whom.
class LiveopsOffersShortcuts final : public DeveloperPanel {
 public:
  LiveopsOffersShortcuts() : DeveloperPanel("Offers") {}

 private:
  void Draw() override;

  Inject<LiveopsOffersSystem> _offers;
  Inject<kernel::GameTable<LiveopsOffersGameSlotStaticModel>> _slots{"liveopsOffersSlots"};
};

}  // namespace ambervine::liveops
