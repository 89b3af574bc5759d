/*
 * Fills the cards on the shop's shelves from their models. Each Fill sets what is shown and also
 * what is hidden, so a card can be filled again with another model and keep nothing visible of the
 * last one. Cards with something to sell store its id or the whole model, which the shop's
 * controller reads back at a click. PackTile also decides whether a click may go on to a purchase.
 */
#include "ui/shop/shop_cards.h"

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "shell/screens/ui_ports.h"
#include "ui/services/ui_currency_service.h"
#include "ui/staff/rarity_looks.h"

namespace ambervine::ui {

using economy::ICurrencyService;

namespace {
constexpr const char* kInfo = "i";
}

void Loot::Fill(const Model& model) {
  icon.picture = model.picture;
  amount.text = model.amount;
}

void SaleCard::Fill(const SaleCardModel& model) {
  _model = model;
  const InAppUIModel& pack = model.pack;
  // Cards in the pack change three things together: the chest takes the place of the picture, and
  // the info button appears.
  bool hasCards = pack.cardsAmount > 0;
  name.text = pack.title;
  off.SetShown(pack.discount > 0);
  // The discount is a fraction, so 0.3 becomes "-30%". Without one the label is still written, but
  // hidden.
  off.text = "-" + Culture::Invariant().Format(pack.discount, "0%");
  time.SetShown(!model.time.empty());
  time.text = model.time;
  picture.picture = model.picture;
  picture.SetShown(!hasCards);
  chest.Set(economy::eCardRarity::LEGENDARY);
  chest.SetShown(hasCards);
  loot.Fill(model.loot);
  buy.SetInApp(pack.price, pack.originalPrice);
  info.Set("", kInfo);
  info.SetShown(hasCards);
}

void ManagerCard::Fill(const ManagerCardModel& model) {
  _packId = model.pack.inAppId;
  people.Fill(model.looks);
  bool areSeveral = people.Count() > 1;
  people.Wear(areSeveral ? "ManagerTeam" : "");
  // A portrait that stands alone wears an empty look, which replaces "TeamPortrait" if it stood in
  // a team before.
  for (int i = 0; i < people.Count(); ++i) people[i].Wear(areSeveral ? "TeamPortrait" : "");
  name.text = model.pack.title;
  quote.text = model.quote;
  profit.text = model.profit;
  profit.SetShown(!model.profit.empty());
  buy.SetInApp(model.pack.price, model.pack.originalPrice);
  buy.SetShown(!model.pack.hasAllInAppContent);
  done.text = _texts->Get("UI_WITH_YOU", "UI");
  done.SetShown(model.pack.hasAllInAppContent);
}

void StarCard::Fill(const PremiumEmployeeUIModel& model) {
  using enum ePremiumEmployeeWidgetState;
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  // Four states are told apart here. NOT_HIRED shows the price, HIRED the done line, NO_ROOM a
  // note with the highest number of employees, and NO_EMPLOYEE a note alone, with the whole top
  // hidden.
  bool isHired = model.state == HIRED, isThere = model.state != NO_EMPLOYEE;
  hire.subject = _premiumId = model.premiumEmployeeId;
  top.SetShown(isThere);
  portrait.Set(model.person.look);
  name.text = model.person.name;
  traits.Fill(model.person.traits);
  // The same remaining time has two meanings: how long this star can still be had, or, once hired,
  // when a new one comes.
  time.text = text(isHired ? "UI_NEW_EMPLOYEE_IN" : "UI_REMAINING_TIME") + " " +
              core::ShortTime(*_texts, model.remainingTime);
  hire.SetShown(model.state == NOT_HIRED);
  hire.SetPrice(text("UI_HIRE"), {{ICurrencyService::GEMS_CURRENCY, model.gemsCost}});
  done.SetShown(isHired);
  done.text = text("UI_HIRED");
  note.SetShown(!isThere || model.state == NO_ROOM);
  note.text = isThere ? core::StringExtensions::Fill(text("UI_ALL_PLACES_TAKEN"),
                                                     std::to_string(model.mostEmployees))
                      : text("UI_NO_STAR");
}

void BuilderTeam::Fill(const Model& model) {
  icon.picture = model.picture;
  name.text = model.name;
  state = model.isHere ? State::None : State::Locked;
}

void TeamCard::Fill(const TeamCardModel& model) {
  _packId = model.next.id;
  teams.Fill(model.teams);
  // A negative cost means there is no team to sell and hides the button; a cost of zero still
  // shows it.
  buy.SetShown(!model.isComplete && model.next.cost >= 0);
  buy.SetPrice(model.next.title, {{model.next.costResource, model.next.cost}});
  done.SetShown(model.isComplete);
  done.text = _texts->Get("UI_ALL_BUILDERS", "UI");
}

void PackTile::Fill(const PackTileModel& model) {
  _model = model;
  subject = model.packId;
  const bool isForMoney = model.costResource.empty();
  picture.picture = model.picture;
  picture.Wear(model.look);
  amount.text = model.amount;
  // A price in a resource wears "GemPrice", whatever the resource is. A price in money wears
  // "DiscountPrice" only if there is an original price to compare it with.
  price.Wear(!isForMoney ? "GemPrice" : model.originalPrice.empty() ? "" : "DiscountPrice");
  coin.picture = isForMoney ? "" : _currencies->GetResourceIcon(model.costResource);
  coin.SetShown(!isForMoney && model.cost > 0);
  // Money shows the ready price text, a resource its number, and a resource cost of zero or less
  // the word for free, without a coin.
  cost.text = isForMoney       ? model.price
              : model.cost > 0 ? std::to_string(model.cost)
                               : _texts->Get("UI_FREE", "UI");
  old.Set(model.originalPrice);
  // Money can't be checked here, so such a tile never looks expensive. With 30 gems in hand, a
  // tile for 50 gems does.
  bool canPay = isForMoney || _currencies->HasEnoughCurrency(model.costResource, model.cost);
  cost.state = canPay ? State::None : State::Expensive;
}

int PackTile::GemsToPay() const {
  // Zero for money and for resources other than gems; AcceptsClick uses this to tell missing gems
  // from other missing things.
  return _model.costResource == ICurrencyService::GEMS_CURRENCY ? _model.cost : 0;
}

bool PackTile::AcceptsClick() {
  // Goes by the state that the last Fill left, not by a new look at the currencies. After a change
  // in what the player owns, the tile must be filled again before this answer changes.
  if (cost.state != State::Expensive) return true;
  if (GemsToPay() > 0) {
    _notEnoughGems->Show();
  } else {
    // The text key is built from the resource: "tokens" would ask for "UI_MORE_TOKENS". A new
    // resource that can run short needs its own text.
    Explain(_texts->Get("UI_MORE_" + core::StringExtensions::ToUpper(_model.costResource), "UI"));
  }
  return false;
}

void GemSource::Fill(const Model& model) {
  _button = model.button;
  Set(model.picture, model.name);
}

void ChestCard::Fill(const SpinUIModel& model) {
  _spinId = model.id;
  Wear(RarityLook("Stage", model.rarity));
  name.text = model.title;
  cards.text = core::StringExtensions::Fill(_texts->Get("UI_SO_MANY_CARDS", "UI"),
                                            std::to_string(model.cardsAmount));
  chest.Set(model.rarity, false, model.picture);
  claim.Fill(model);
  info.Set("", kInfo);
}

}  // namespace ambervine::ui
