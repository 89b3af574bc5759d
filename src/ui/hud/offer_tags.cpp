/*
 * Fills the tags from their models, moves them in and out, and places the popup that explains a
 * bonus. The main menu hands over models through Fill and the presence through SetPresence; the
 * popup follows a timer and closes itself in OnUpdate.
 */
#include "ui/hud/offer_tags.h"

#include <algorithm>
#include <utility>

#include "core/formatting/short_time.h"
#include "engine/base/clock.h"
#include "engine/texts/texts.h"
#include "engine/view/input.h"
#include "engine/view/view.h"

namespace ambervine::ui {

// One number drives two steps: up to 0.5 the tag makes room, from there it slides in and becomes
// visible. At 0.25 it has half its room and is unseen; at 0.75 it has all of it, half its opacity
// and is 20 points off. Going away runs backwards. Only at exactly 1 can it be pressed.
void PassingTag::SetPresence(float presence) {
  constexpr float kWay = 40;  // points to the side
  const float room = std::min(1.0f, presence * 2), sight = std::max(0.0f, presence * 2 - 1);
  _group.opacity = sight;
  _group.isInteractable = presence == 1;
  offset.x = (sight - 1) * kWay;
  const float gap = Whole()->GetLook().gap, whole = GetLook().size.y + gap;
  // The gap is part of what shrinks: a tag of 60 with a gap of 10 has the height 25 at half its
  // room and -10 at none. That cancels its gap, so the others don't jump when it is removed.
  height = room < 1 ? std::optional(whole * room - gap) : std::nullopt;
}

void OfferTag::Fill(const VipsNotificationUIModel& model) {
  _id = model.notificationId;
  Wear(_id);
  picture.picture = model.rewardIconBig;
  icon.picture = model.sign;
  state = model.sign == "hourglass" ? State::Locked : State::None;  // it can't be taken yet
  amount.text = model.rewardAmount;
  time.SetShown(model.hasRemainingTime);
  time.value = model.vipRemainingTimePercentage;
}

void ResearchTag::Fill(const InvestigationModel& model) {
  _id = model.id;
  icon.picture = model.icon;
  title.text = _texts->Get("UI_READY", "UI");
  name.text = model.name;
}

void EffectTimer::Fill(const VipEffectTimerUIModel& model) {
  _model = model;
  icon.picture = model.icon;
  time.value = model.remainingTimeProgress;
  time.Wear(model.barLook);
}

void EffectInfo::Fill(const VipEffectTimerUIModel& model) {
  _id = model.id;
  picture.picture = model.icon;
  text.text = model.description;
  time.value = model.remainingTimeProgress;
  time.caption.text = model.timeLeft;
  time.Wear(model.barLook);
}

void EffectInfo::ShowBeside(const EffectTimer& timer, const Widget& sales) {
  // Compared before _timer is replaced. The time starts anew only for a closed popup or another
  // timer, so showing the same one again doesn't prolong it.
  if (!IsVisible() || _timer.Get() != &timer) _openedAt = _clock->UnscaledTime();
  _timer = timer;
  _sales = sales;
  Show(timer);
}

void EffectInfo::OnUpdate() {
  constexpr double kLongestClick = 0.4;
  const double seconds = _clock->UnscaledTime() - _openedAt;
  // Let go after 0.6 seconds, the popup closes; after a tap of 0.2 it stays until the next press.
  // The press that opened it is left out, because no time has passed since.
  const bool wasHeld = _input->WasReleased() && seconds > kLongestClick;
  const bool isAnother = _input->WasPressed() && seconds > 0;
  if (wasHeld || isAnother || _input->WasBackPressed()) Hide();
}

void EffectInfo::PutOverTarget() {
  constexpr float kGap = 8;
  InfoPopupWidget::PutOverTarget();
  if (!_timer) return;
  const Vector2 screen(View::kWidth, View::kHeight);
  Rect timer = _timer->GetRect(screen);
  Rect sales = _sales->GetRect(screen);
  float left = timer.End().x + kGap, top = timer.Center().y - size.y / 2;
  // It is free if it ends left of the sales or starts below them; otherwise it moves under them.
  // With a timer ending at 60 and a width of 200 it spans 68 to 268, so sales that begin at 250
  // and reach down to 300 put its top at 308.
  bool isFree = left + size.x < sales.position.x || top > sales.End().y;
  if (!isFree) top = sales.End().y + kGap;
  pivot = {0, 0.5f};  // it grows from the timer
  // The pivot is the middle of the left edge, hence the half height. Subtracting the parent's
  // place and its own position turns the screen point into an offset.
  offset = Vector2(left, top + size.y / 2) - Whole()->GetRect(screen).position - position;
}

void SaleTag::Fill(const SaleUIModel& model) {
  _saleId = model.saleId;
  picture.picture = model.icon;
  // The label holds words for the tag without an id and the remaining time for a sale. Anything
  // else hides it.
  time.text = model.saleId.empty() ? _texts->Get("UI_NO_ADS", "UI")
                                   : core::ShortTime(*_texts, model.remainingTime);
  _isSale = model.IsSale();
  time.SetShown(model.saleId.empty() || _isSale);
  off.text = model.discount;
  off.SetShown(!model.discount.empty());
}

}  // namespace ambervine::ui
