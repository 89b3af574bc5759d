/*
 * Shows, bounces and fades a bubble with one icon, either in its own picture or through the figure
 * of a person. Each way of showing ends in Show(), which stops a pending hide and so drops its
 * call-back. Fades are not stored: Presence() works them out each frame from _shownAt and
 * _hiddenAt. The pool hides a view before it takes it back.
 */
#include "world/bubbles/alert_bubble_view.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/scenery/person_figure.h"
#include "engine/view/marks.h"
#include "production/products/products_service.h"

namespace ambervine::world {

RECORD_FIELDS(AlertBubbleContent, icon, idleDuration)
RECORD_FIELDS(AlertBubbleSettings, contents)

namespace {
constexpr float kBounce = 0.12f;  // metres
constexpr float kIcon = 1.4f;     // times the usual size of icons in bubbles
constexpr float kFadeSeconds = 0.2f;
}  // namespace

void AlertBubbleView::Build(SceneObject& root) {
  // A child of its own, so that it can be switched off while the view on the root goes on updating
  // and running routines.
  SceneObject& picture = root.AddChild("Bubble");
  Amounts& bubble = picture.Add<Amounts>();
  bubble.isSpeech = true;
  bubble.rank = Mark::kAlwaysStays;
  bubble.staysInMenus = true;
  picture.SetActive(false);
  root.Add<AlertBubbleView>()._bubble = bubble;
}

void AlertBubbleView::BindView(const Ref<SceneObject>& parent) {
  Object().SetParent(parent);
  Object().SetLocal({});
  // The figure is looked for under the parent's own parent, not under the parent.
  const Ref<SceneObject> owner = parent ? parent->Parent() : nullptr;
  _person = owner ? owner->GetInChildren<PersonFigure>() : nullptr;
}

const AlertBubbleContent* AlertBubbleView::FindContent(eBubbleAlert alert) const {
  if (alert == eBubbleAlert::CUSTOM_ITEM) {
    Log::Error("You shouldn't call this method with CUSTOM_ITEM");
    return nullptr;
  }
  const std::string name(NameOf(alert));
  const AlertBubbleContent* content = _settings->contents.Find(name);
  if (!content) Log::Error("No alert bubble for " + name);
  return content;
}

void AlertBubbleView::Show(const std::string& icon) {
  _hiding.Stop();
  // A bubble that was hidden or had begun to fade comes in anew; one in full view just changes its
  // icon.
  if (_hiddenAt != kNever) _shownAt = _clock->Time();
  _hiddenAt = kNever;
  _bubble->entries = {{.icon = icon, .size = kIcon}};
  _bubble->Object().SetActive(!_person);
  if (_person) _person->bubble = icon;  // the picture of people has bubbles of its own
}

void AlertBubbleView::Hide() {
  _hiding.Stop();
  Clear();
}

void AlertBubbleView::Clear() {
  // Counts as gone long ago, which makes Presence() 0.
  _hiddenAt = -kNever;
  if (_person) _person->bubble.clear();
  _bubble->Object().SetActive(false);
}

void AlertBubbleView::ShowAlert(eBubbleAlert alert) {
  if (const AlertBubbleContent* content = FindContent(alert)) Show(content->icon);
}

void AlertBubbleView::ShowAlertWithIcon(const std::string& itemId) {
  Show(_products->GetIconName(itemId));
}

void AlertBubbleView::ShowOneShotAsync(eBubbleAlert alert, Hidden onHidden) {
  const AlertBubbleContent* content = FindContent(alert);
  if (alert == eBubbleAlert::CUSTOM_ITEM) return;
  if (content) Show(content->icon);
  // Without content the wait is 0, so an older bubble goes and the call-back still comes.
  // CUSTOM_ITEM has returned above without one.
  HideAfter(content ? content->idleDuration : 0, std::move(onHidden));
}

void AlertBubbleView::HideAfter(float seconds, Hidden onHidden) {
  _hiding.Stop();
  if (IsActiveAndEnabled()) {
    _hiding = StartRoutine(HideLater(seconds, std::move(onHidden)));
  } else if (onHidden) {
    onHidden(*this);
  }
}

Routine AlertBubbleView::HideLater(float seconds, Hidden onHidden) {
  co_await Seconds(static_cast<double>(seconds));
  _hiddenAt = _clock->Time();
  co_await Seconds(static_cast<double>(kFadeSeconds));
  // Comes before the call-back, which may show a new alert that this would wipe out.
  Clear();
  if (onHidden) onHidden(*this);
}

float AlertBubbleView::Presence() const {
  auto partSince = [now = _clock->Time()](double moment) {
    return std::clamp(static_cast<float>(now - moment) / kFadeSeconds, 0.0f, 1.0f);
  };
  // Shown at 10.0 s, it is 0.5 at 10.1 and 1 from 10.2 on; with a fade begun at 20.0, it is 0.5
  // again at 20.1.
  return std::min(partSince(_shownAt), 1 - partSince(_hiddenAt));
}

void AlertBubbleView::OnLateUpdate() {
  // The absolute value of the sine makes hops from 0 to 0.12 and back, one in about 0.79 s.
  const float height =
      _isBouncing ? kBounce * std::abs(static_cast<float>(std::sin(4 * _clock->Time()))) : 0;
  _bubble->Object().SetLocalPosition({0, height, 0});
  _bubble->opacity = Presence();
  if (_person) _person->bubblePresence = _bubble->opacity;
}

void AlertBubbleViewPool::Despawn(const Ref<IAlertBubbleView>& view) {
  if (auto* own = dynamic_cast<AlertBubbleView*>(view.Get())) own->Hide();
  _views.Despawn(view);
}

void AlertBubbleViewPool::HideAndDespawn(const Ref<IAlertBubbleView>& view) {
  // The pool must outlive the fade, as the call-back uses it. If a new alert drops the call-back,
  // the view isn't despawned.
  if (view) view->HideAsync([this](IAlertBubbleView& gone) { Despawn(&gone); });
}

}  // namespace ambervine::world
