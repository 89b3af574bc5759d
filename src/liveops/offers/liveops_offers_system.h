#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "engine/container/factory.h"
#include "liveops/offers/liveops_offer.h"

namespace ambervine {
class Container;
}
namespace ambervine::kernel {
struct InAppStaticModel;
}

namespace ambervine::liveops {

/// `content/settings/offers.json`
struct LiveopsOffersSettings {
  float RefreshTime = 1;  // seconds between two looks at the slots
};
RECORD(LiveopsOffersSettings);

/// Where each offer is shown, and how each stands.
struct LiveopsOffersPersistentData {
  Table<std::string, std::string> Slots;  // the offer of each slot
  Table<std::string, LiveopsOfferPersistentModel> Offers;
};
RECORD(LiveopsOffersPersistentData);

/// Packs that the game data offer to chosen players at chosen times. Each slot shows the first of
/// its offers that fits, until that no longer does; an offer is shown in one slot only.
class LiveopsOffersSystem final : public core::IGameService, public core::ISavePart {
 public:
  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;
  Value GenerateDefaultSaveModel() const override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

  /// Null for an unknown id, and for one that has no readable times.
  LiveopsOffer* GetOffer(const std::string& offerId) const;
  /// What the slot shows now, or null.
  LiveopsOffer* GetOfferOf(const std::string& slotId) const;

  // What screens show of an offer.
  using Item = std::pair<const LiveopsOffersGameItemStaticModel*, int>;  // and how many
  std::vector<Item> GetItems(const std::string& offerId) const;
  const LiveopsOffersGameVisualInfoStaticModel* GetVisualModel(const std::string& offerId) const;
  /// The pack that it sells; null for an unknown one.
  std::shared_ptr<const kernel::InAppStaticModel> GetAssociatedInAppStaticModel(
      const std::string& offerId) const;

 private:
  struct Slot {
    const LiveopsOffersGameSlotStaticModel* model;
    LiveopsOffer* offer = nullptr;
  };
  void CreateOffer(const LiveopsOffersGameOfferStaticModel& model);
  void Refresh(Slot& slot);
  bool IsShown(const LiveopsOffer& offer) const;

  Factory<LiveopsOffer> _plain;
  Factory<LiveopsOneshotOffer> _oneshot;
  Factory<LiveopsWeeklyOffer> _weekly;
  Inject<LiveopsOffersSettings> _settings;
  Inject<WallClock> _wallClock;
  Inject<kernel::GameStaticModel> _gameData;
  Listeners<ILiveopsOffersEventListener> _listeners;
  Inject<kernel::GameTable<LiveopsOffersGameOfferStaticModel>> _offerModels{"liveopsOffers"};
  Inject<kernel::GameTable<LiveopsOffersGameSlotStaticModel>> _slotModels{"liveopsOffersSlots"};
  Inject<kernel::GameTable<LiveopsOffersGameWeeklyOfferStaticModel>> _weeklyModels{
      "liveopsWeeklyOffers"};
  Inject<kernel::GameTable<LiveopsOffersGameVisualInfoStaticModel>> _visualModels{
      "liveopsOffersVisuals"};
  Inject<kernel::GameTable<LiveopsOffersGameItemStaticModel>> _itemModels{"liveopsOffersItems"};

  std::vector<std::unique_ptr<LiveopsOffer>> _offers;
  std::vector<Slot> _slots;
  float _refreshTimer = 0;
  core::KeptRecords _kept;  // of offers that the game data lack now
};

/// Writes in the log what becomes of the offers.
class LiveopsOffersEventListener final : public ILiveopsOffersEventListener {
 public:
  void EnableOfferAfter(const std::string& offerId) override;
  void DisableOfferAfter(const std::string& offerId) override;
  void PurchaseAfter(const std::string& offerId) override { DisableOfferAfter(offerId); }
};

struct LiveopsOffersInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
