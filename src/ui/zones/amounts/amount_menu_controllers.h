/*
 * Declares the controller that both amount menus share and the two that complete it. The base
 * handles opening, choosing, the questions and refreshing; a subclass says with Read and Apply
 * where its amounts live, and may add to rows and choices through OnRowMade and OnChosen. Opening
 * has to come first, since Read and Apply work on the zone it stores.
 */
#pragma once

#include <optional>
#include <string>

#include "ui/listeners/refresh_menus.h"
#include "ui/other_screens.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/zones/amounts/amount_menus.h"

namespace ambervine::tutorial {
class ITxtEventService;
}

namespace ambervine::ui {

class INewsService;
class TwoButtonsGenericPopupController;

/// Lets the player choose amounts, which count once he has applied them.
template <class MENU>
class AmountMenuController : public AmbervineMenuController<MENU>, public IStorageRefreshMenu {
 public:
  /// What he has chosen stays.
  void OnZoneStorageUpdated(const std::string& zoneId, const std::string& type) override;

 protected:
  using Base = AmbervineMenuController<MENU>;
  // Starts a fresh choice from what the zone stores now. Returns an empty Tween, without showing
  // the menu, when Read gives none.
  Tween Open(const std::string& zoneId);
  /// Of the zone; none when it has no such amounts.
  virtual std::optional<AmountMenuModel> Read() const = 0;
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  // Called for a row when the list makes it, not at each refill: the place to listen to its
  // buttons.
  virtual void OnRowMade(AmountRow&) {}
  virtual void OnChosen(int /*amount*/) {}
  // Gets only the items whose amount differs from the stored one, the lowered ones first, once the
  // player has accepted the question.
  virtual void Apply(const AmountChoice::Amounts& changes) = 0;

  std::string _zoneId;
  Inject<AmountModelsService> _models;

 private:
  void Choose(const std::string& itemId, int amount);
  void Refresh();
  void Leave();
  void Ask(const std::string& question, std::function<void()> onAccept);

  // As last read, but the amounts in its rows are overwritten from _choice at each Refresh, so a
  // change made only here would be lost.
  AmountMenuModel _model;
  AmountChoice _choice;
  Inject<Texts> _texts;
  Inject<INewsService> _news;
  Inject<TwoButtonsGenericPopupController> _question;
};

class RestockMenuController final : public AmountMenuController<RestockMenu>,
                                    public IAutorestockMenu {
 public:
  Tween Show(const std::string& zoneId) override { return Open(zoneId); }

 protected:
  std::optional<AmountMenuModel> Read() const override { return _models->GetRestock(_zoneId); }
  void Apply(const AmountChoice::Amounts& changes) override;
};

/// A recipe shows while its button is held.
class ProductionMenuController final : public AmountMenuController<ProductionMenu>,
                                       public IProductionMenu {
 public:
  Tween Show(const std::string& zoneId) override { return Open(zoneId); }

 protected:
  std::optional<AmountMenuModel> Read() const override { return _models->GetProduction(_zoneId); }
  void OnRowMade(AmountRow& row) override;
  void OnChosen(int amount) override;
  void Apply(const AmountChoice::Amounts& changes) override;

 private:
  Inject<tutorial::ITxtEventService> _events;
};

}  // namespace ambervine::ui
