#include <algorithm>
#include <ranges>
#include <utility>

#include "liveops/ads/videos_system.h"
#include "tutorial/tutorial_ports.h"
#include "ui/gifts/vip_popup.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/navigation/navigation_service.h"
#include "ui/other_screens.h"

namespace ambervine::ui {

void AmbervineMainMenu::InitializeInternal() {
  AmbervineMenu::InitializeInternal();
  ListenToTags();
  _effectModels = _vips->GetCurrentlyActiveVipEffectTimerModels();
}

void AmbervineMainMenu::ListenToTags() {
  _offers.onMade = [this](OfferTag& tag) {
    Listen(tag, [this, &tag] { _vipPopup->ShowMenu(tag.Id()); });
  };
  _sales.onMade = [this](SaleTag& tag) {
    Listen(tag, [this, &tag] {
      if (tag.SaleId().empty()) return _noAdsMenu->ShowMenu();
      if (tag.IsSale()) _salesMenu->ShowMenu(tag.SaleId(), {});
    });
  };
  Listen(_researched, [this] {
    _navigation->Navigate(NavigationConstants::SOURCE_TYPE_NOTIFICATION, _researched.ResearchId(),
                          NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                          NavigationConstants::TARGET_TYPE_RESEARCH);
  });
  _effects.onMade = [this](EffectTimer& tag) {
    Listen(tag.onPress, [this, &tag] { ShowEffect(tag.Model()); });
    Listen(tag.onRelease, [this] { _effectInfo.Hide(); });
  };
}

void AmbervineMainMenu::ShowTags(const std::vector<VipsNotificationUIModel>& offers,
                                 const std::vector<VipEffectTimerUIModel>& effects,
                                 const std::vector<SaleUIModel>& sales) {
  _offers.Fill(offers);
  _effects.Fill(effects);
  _sales.Fill(sales);
}

void AmbervineMainMenu::ShowEffect(const VipEffectTimerUIModel& model) {
  _effectInfo.Fill(model);
  for (int i = 0; i < _effects.Count(); ++i) {
    if (_effects[i].Model().id == model.id) _effectInfo.ShowBeside(_effects[i], _sales);
  }
}

// Offers

void AmbervineMainMenu::ShowVipsNotification(const VipsNotificationUIModel& model) {
  std::erase_if(_offerModels, [&](const Offer& offer) {
    return offer.model.notificationId == model.notificationId;
  });
  _offerModels.insert(_offerModels.begin(), {model, {}});  // above the others, which stay
  RefreshOffers();
}

void AmbervineMainMenu::HideVipNotification(const std::string& vipId) {
  constexpr float kSecondsToLeave = 1;
  for (Offer& offer : _offerModels) {
    if (offer.model.notificationId == vipId && !offer.secondsToLeave) {
      offer.secondsToLeave = kSecondsToLeave;
    }
  }
  RefreshOffers();
}

void AmbervineMainMenu::MoveLeavingOffers(float deltaTime) {
  bool isAnyLeaving = false;
  for (Offer& offer : _offerModels) {
    if (!offer.secondsToLeave) continue;
    *offer.secondsToLeave -= deltaTime;
    isAnyLeaving = true;
  }
  if (!isAnyLeaving) return;
  std::erase_if(_offerModels,
                [](const Offer& offer) { return offer.secondsToLeave.value_or(1) <= 0; });
  RefreshOffers();
}

void AmbervineMainMenu::ShowVipsNotificationsBar() {
  _isOffersBarShown = true;
}

void AmbervineMainMenu::HideVipsNotificationsBar() {
  _isOffersBarShown = false;
}

void AmbervineMainMenu::RefreshLesson() {
  bool wasLesson = std::exchange(_isLesson, _tutorials->IsAnyTutorialRunning());
  if (wasLesson != _isLesson) RefreshButtons();
  _offers.SetShown(_isOffersBarShown && !_isLesson);
  _sales.SetShown(!_isLesson);
  _researched.SetShown(!_researched.ResearchId().empty() && !_isLesson);
}

void AmbervineMainMenu::ShowResearchDone(const InvestigationModel& model) {
  _researched.Fill(model);
  _researched.SetShown(!model.id.empty() && !_isLesson);
}

void AmbervineMainMenu::RefreshOffers() {
  std::vector<VipsNotificationUIModel> models;
  for (auto& [model, secondsToLeave] : _offerModels) {
    auto now =
        secondsToLeave ? std::nullopt : _vips->GetVipsNotificationModel(model.notificationId);
    if (now) model = *std::move(now);
    models.push_back(model);
  }
  _offers.Fill(models);
  for (int i = 0; i < _offers.Count(); ++i) {
    _offers[i].SetPresence(_offerModels[static_cast<std::size_t>(i)].secondsToLeave.value_or(1));
  }
}

// Bonuses

void AmbervineMainMenu::ShowVipEffectTimer(const std::string& bonusId) {
  if (std::ranges::find(_effectModels, bonusId, &VipEffectTimerUIModel::id) ==
      _effectModels.end()) {
    _effectModels.emplace_back().id = bonusId;
  }
  RefreshEffects();
}

void AmbervineMainMenu::HideVipEffectTimer(const std::string& bonusId) {
  _effectInfo.Hide();
  std::erase_if(_effectModels, [&](const auto& effect) { return effect.id == bonusId; });
  RefreshEffects();
}

void AmbervineMainMenu::RefreshEffects() {
  for (VipEffectTimerUIModel& effect : _effectModels) {
    effect = _vips->GetVipEffectTimerModel(effect.id);
    if (_effectInfo.IsVisible() && effect.id == _effectInfo.Id()) _effectInfo.Fill(effect);
  }
  _effects.Fill(_effectModels);
}

// Sales

void AmbervineMainMenu::RefreshSales() {
  std::vector<SaleUIModel> sales;
  bool canShow = _features->CanShow(eHideableUiFeature::RECIPES);
  if (canShow && _videos->HasNoAdsVisible()) sales.push_back({.saleId = "", .icon = "forbidden"});
  if (canShow && _features->CanShow(eHideableUiFeature::KITCHEN)) {
    auto active = _salesModels->GetActiveSales();
    sales.insert(sales.end(), active.rbegin(), active.rend());
  }
  _sales.Fill(sales);
}

void AmbervineMainMenu::TickSales() {
  for (int i = 0; i < _sales.Count(); ++i) {
    SaleTag& tag = _sales[i];
    if (!tag.IsSale() || !tag.IsShown()) continue;
    auto sale = _salesModels->TryGetSale(tag.SaleId());
    tag.SetShown(sale && sale->remainingTime > 0);
    if (sale) tag.Fill(*sale);
  }
}

}  // namespace ambervine::ui
