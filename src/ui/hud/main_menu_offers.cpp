/*
 * Runs what hangs in the main menu for a while: offers, bonuses, sales and the finished research.
 * Offers and bonuses are kept as models with a presence from 0 to 1; showing or hiding one changes
 * its model, MoveTags moves the presence, and the refresh methods copy both into the widgets.
 * Sales have no presence: RefreshSales builds their list and TickSales updates it. RefreshLesson
 * hides offers, sales and research during a tutorial.
 */
#include <algorithm>
#include <ranges>
#include <utility>

#include "core/formatting/short_time.h"
#include "engine/texts/texts.h"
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
  for (const VipEffectTimerUIModel& running : _vips->GetCurrentlyActiveVipEffectTimerModels()) {
    // A presence of 1 puts bonuses that already run in place without letting them slide in.
    _effectModels.push_back({running, 1});
  }
}

void AmbervineMainMenu::ListenToTags() {
  // The handlers read the tag at the press, not when it is made, so a tag that was filled anew
  // opens what it shows by then.
  _offers.onMade = [this](OfferTag& tag) {
    Listen(tag, [this, &tag] { _vipPopup->ShowMenu(tag.Id()); });
  };
  _sales.onMade = [this](SaleTag& tag) {
    Listen(tag, [this, &tag] {
      // An empty id stands for the tag that RefreshSales adds for removing ads, so it is checked
      // before anything looks for a sale.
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
  };
}

// This fills the widgets but not the stored models, so the next RefreshOffers and RefreshEffects
// replace the offers and bonuses given here.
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
    // The popup needs a timer to stand beside. If none in the list has this id, it is filled but
    // not opened from here.
    if (_effects[i].Model().id == model.id) _effectInfo.ShowBeside(_effects[i], _sales);
  }
}

// Offers

void AmbervineMainMenu::ShowVipsNotification(const VipsNotificationUIModel& model) {
  // A repeated offer replaces the old one and takes over its presence, so it doesn't slide in
  // again. One that was leaving at 0.6 turns round and comes back from there.
  Passing<VipsNotificationUIModel> offer{model};
  std::erase_if(_offerModels, [&](const auto& old) {
    const bool isSame = old.model.notificationId == model.notificationId;
    if (isSame) offer.presence = old.presence;
    return isSame;
  });
  _offerModels.insert(_offerModels.begin(), std::move(offer));  // above the others, which stay
  RefreshOffers();
}

void AmbervineMainMenu::HideVipNotification(const std::string& vipId) {
  for (auto& offer : _offerModels) {
    // Only marked here: Move lets it fade and removes it at 0, so the models must stay in the list
    // until then.
    if (offer.model.notificationId == vipId) offer.isLeaving = true;
  }
}

/// Whether any is on its way.
template <class M>
bool AmbervineMainMenu::Move(std::vector<Passing<M>>& tags, float deltaTime, float secondsToLeave) {
  constexpr float kSecondsToCome = 0.3f;
  bool hasMoved = false;
  for (Passing<M>& tag : tags) {
    // A tag that is fully there costs nothing, unless it is leaving. The exact comparisons with 1
    // and 0 work because the clamp ends on just these values.
    if (!tag.isLeaving && tag.presence == 1) continue;
    // With a tick of 0.03 seconds a coming tag gains 0.1, and one that leaves within a second
    // loses 0.03.
    const float step = tag.isLeaving ? -deltaTime / secondsToLeave : deltaTime / kSecondsToCome;
    tag.presence = std::clamp(tag.presence + step, 0.0f, 1.0f);
    hasMoved = true;
  }
  // Removed in the same step that reaches 0. That step still reports a movement, so the caller
  // fills the list once more without the tag.
  std::erase_if(tags, [](const auto& tag) { return tag.isLeaving && tag.presence == 0; });
  return hasMoved;
}

void AmbervineMainMenu::MoveTags(float deltaTime) {
  if (Move(_offerModels, deltaTime, 1)) RefreshOffers();
  if (Move(_effectModels, deltaTime, 0.3f)) RefreshEffects();
}

void AmbervineMainMenu::ShowVipsNotificationsBar() {
  // Seen with the next RefreshLesson, which combines it with the lesson state.
  _isOffersBarShown = true;
}

void AmbervineMainMenu::HideVipsNotificationsBar() {
  _isOffersBarShown = false;
}

void AmbervineMainMenu::RefreshLesson() {
  // The new state is stored before RefreshButtons runs, since that reads it to silence the badges.
  // The buttons are worked out again only when a lesson starts or ends.
  bool wasLesson = std::exchange(_isLesson, _tutorials->IsAnyTutorialRunning());
  if (wasLesson != _isLesson) RefreshButtons();
  _offers.SetShown(_isOffersBarShown && !_isLesson);
  _sales.SetShown(!_isLesson);
  const bool isCovered = _effectInfo.IsVisible();
  _researched.SetShown(!_researched.ResearchId().empty() && !_isLesson && !isCovered);
}

void AmbervineMainMenu::ShowResearchDone(const InvestigationModel& model) {
  _researched.Fill(model);
  // The same rule as in RefreshLesson, applied at once. A model without an id hides the tag, which
  // is how HideResearchDone works.
  _researched.SetShown(!model.id.empty() && !_isLesson && !_effectInfo.IsVisible());
}

void AmbervineMainMenu::RefreshOffers() {
  std::vector<VipsNotificationUIModel> models;
  for (auto& [model, presence, isLeaving] : _offerModels) {
    // An offer that leaves, or for which the service has no model now, keeps its last one, so the
    // tag doesn't go blank while it fades.
    auto now = isLeaving ? std::nullopt : _vips->GetVipsNotificationModel(model.notificationId);
    if (now) model = *std::move(now);
    models.push_back(model);
    // Until another gift can be taken, its tag says how long that is.
    const double wait = isLeaving || _videos->CanGive() ? 0 : _videos->SecondsToVideo();
    // The time is written into the copy for the widget only, so the stored model keeps its reward.
    // Waits below one second show the reward already.
    if (wait >= 1) models.back().rewardAmount = core::ShortTime(*_texts, static_cast<float>(wait));
  }
  _offers.Fill(models);
  for (int i = 0; i < _offers.Count(); ++i) {
    // Widgets and models are matched by their index, so the list must be filled in the order of
    // _offerModels, with none left out.
    _offers[i].SetPresence(_offerModels[static_cast<std::size_t>(i)].presence);
  }
}

// Bonuses

void AmbervineMainMenu::ShowVipEffectTimer(const std::string& bonusId) {
  auto effect =
      std::ranges::find_if(_effectModels, [&](const auto& one) { return one.model.id == bonusId; });
  if (effect == _effectModels.end()) {
    // Only the id is known here, with a presence of 0; RefreshEffects fetches the rest. A bonus
    // that was just leaving is kept instead and comes back from where it was.
    _effectModels.emplace_back().model.id = bonusId;
  } else {
    effect->isLeaving = false;
  }
  RefreshEffects();
}

void AmbervineMainMenu::HideVipEffectTimer(const std::string& bonusId) {
  // The popup closes whichever bonus it shows, not only for this one.
  _effectInfo.Hide();
  for (auto& effect : _effectModels) {
    if (effect.model.id == bonusId) effect.isLeaving = true;
  }
}

void AmbervineMainMenu::RefreshEffects() {
  std::vector<VipEffectTimerUIModel> models;
  for (auto& [model, presence, isLeaving] : _effectModels) {
    if (!isLeaving) model = _vips->GetVipEffectTimerModel(model.id);
    // An open popup is filled again with each refresh, so that its time runs along with the
    // timer's.
    if (_effectInfo.IsVisible() && model.id == _effectInfo.Id()) _effectInfo.Fill(model);
    models.push_back(model);
  }
  _effects.Fill(models);
  for (int i = 0; i < _effects.Count(); ++i) {
    _effects[i].SetPresence(_effectModels[static_cast<std::size_t>(i)].presence);
  }
}

// Sales

void AmbervineMainMenu::RefreshSales() {
  std::vector<SaleUIModel> sales;
  bool canShow = _features->CanShow(eHideableUiFeature::RECIPES);
  // The tag against ads needs only RECIPES, the sales need KITCHEN as well. Active sales are added
  // in reverse: A and B give the ads tag, then B, then A.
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
    // The tag against ads has no time to follow. A hidden tag is passed over, so a sale that ended
    // is not brought back here.
    if (!tag.IsSale() || !tag.IsShown()) continue;
    auto sale = _salesModels->TryGetSale(tag.SaleId());
    tag.SetShown(sale && sale->remainingTime > 0);
    if (sale) tag.Fill(*sale);
  }
}

}  // namespace ambervine::ui
