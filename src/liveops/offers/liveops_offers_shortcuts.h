#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "kernel/data/record_table.h"

namespace ambervine::kernel {
class GameDynamicModel;
class ServerTimeController;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

class INativeInAppSystem;
class LiveopsOffersSystem;
struct LiveopsOffersGameSlotStaticModel;
struct SalesSettings;

/// The developers' panel "Offers": what each slot offers now, and to whom.
class LiveopsOffersShortcuts final : public DeveloperPanel {
 public:
  LiveopsOffersShortcuts() : DeveloperPanel("Offers") {}

  /// A pack for money, for an hour or until the next login. The main menu shows it once it is back.
  void StartSale() const;

 private:
  void Draw() override;

  Inject<INativeInAppSystem> _store;
  Inject<SalesSettings> _sales;
  Inject<kernel::GameDynamicModel> _playerData;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<LiveopsOffersSystem> _offers;
  Inject<kernel::GameTable<LiveopsOffersGameSlotStaticModel>> _slots{"liveopsOffersSlots"};
};

}  // namespace ambervine::liveops
