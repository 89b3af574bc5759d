/*
 * Shows how far work has come, on views that are lent out by pools. A timed job gets a disc or a
 * bar depending on its type; ShowProgress sets the values, and the late update writes the caption
 * from them. A zone's build gets a bar that reads progress and time from the zone itself on each
 * late update. Both remember what they wrote last, so that the text is put together only when it
 * changes.
 */
#include "zones/game/job_views.h"

#include <cmath>
#include <utility>

#include "core/assets/asset_provider.h"
#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine::zones {

namespace {

constexpr double kAppearSeconds = 0.2;
constexpr float kOvershoot = 1.7f;
constexpr int kJobRank = 2;
constexpr int kBoostRank = Mark::kAlwaysStays - 1;  // only what calls the player is before it

}  // namespace

// Timed jobs

void AmbervineTimedJobView::Build(SceneObject& root) {
  auto& view = root.Add<AmbervineTimedJobView>();
  // Both the disc and the bar are made here, since the same view may serve either kind of job
  // later; SetJob switches one of them off.
  Dial& dial = root.Add<Dial>();
  dial.rank = kJobRank;
  dial.isSmall = true;
  view._dial = dial;
  Gauge& gauge = root.Add<Gauge>();
  gauge.size = {30, 5};
  view._gauge = gauge;
}

// A pooled view still carries the text, picture and count of its former job, so they are wiped
// here. SetContext and SetMultiplier must therefore come after this call, or what they set is
// lost.
void AmbervineTimedJobView::SetJob(TimedJobController& job) {
  _job = job;
  _text.clear();
  _gauge->caption.clear();
  _writtenTenths = kNothing;
  _gauge->icon = nullptr;
  bool isBrief = job.Type == "default";
  _dial->SetEnabled(isBrief);
  _gauge->SetEnabled(!isBrief);
  _gauge->staysInMenus = job.Type == "crops";
  _gauge->rank = job.Type == "boostKitchen" ? kBoostRank : kJobRank;
  _gauge->owner = _dial->owner = job.BindingPoint;
}

void AmbervineTimedJobView::SetContext(const std::string& context) {
  // The invariant culture keeps the key the same in each language; Turkish rules, for one, would
  // turn "i" into a dotted capital.
  _text = _texts->Get(Culture::Invariant().ToUpper(context) + "_JOB_TEXT", "UI");
  _writtenTenths = kNothing;
  _gauge->icon = _assets->ProvideResourceByName<Picture>(core::StringExtensions::ToLower(context) +
                                                         "_job_icon");
}

void AmbervineTimedJobView::SetMultiplier(double multiplier) {
  _text = core::StringExtensions::Fill(_texts->Get("UI_KITCHEN_BOOSTER_VELOCITY", "UI"),
                                       core::DoubleExtensions::ToDotSeparated(multiplier, "0.#"));
  _writtenTenths = kNothing;
}

void AmbervineTimedJobView::ShowStart() {
  // Comes first so that the progress of a former job isn't seen while the view grows.
  ShowProgress(0);
  Transform place = Object().Local();
  place.scale = Vector3(0);
  Object().SetLocal(place);
  _tweens->Scale(Object(), Vector3(1), kAppearSeconds).SetEase(Ease::OutBack, kOvershoot);
}

void AmbervineTimedJobView::ShowProgress(float progress) {
  // The disc keeps the plain progress even while it is switched off, because OnLateUpdate counts
  // from it. For "boostKitchen" at 0.25 the disc holds 0.25 and the bar 0.75.
  _dial->value = progress;
  _gauge->value = _job && _job->Type == "boostKitchen" ? 1 - progress : progress;
}

void AmbervineTimedJobView::OnLateUpdate() {
  bool hasTime = _job && _job->Type != "default";
  // A 20 second job at 0.25 gives 50, and the caption is written again at 51. A job without time
  // gives -1, which differs from kNothing, so its text is still written once.
  int tenths = hasTime ? static_cast<int>(_dial->value * _job->Duration() * 10) : -1;
  if (std::exchange(_writtenTenths, tenths) == tenths) return;
  _gauge->caption = _text;
  if (!hasTime) return;
  if (!_text.empty()) _gauge->caption += " ";
  // Rounded up: with 4.2 seconds left it tells 5, and 0 only when nothing is left.
  _gauge->caption += core::ShortTime(*_texts, std::ceil(_job->UnscaledRemainingTime()));
}

void AmbervineTimedJobView::ShowFinish() {
  ShowProgress(1);
  // InBack swells a little before it shrinks.
  _tweens->Scale(Object(), Vector3(0), kAppearSeconds).SetEase(Ease::InBack, kOvershoot);
}

// Null for a type outside these four, so the caller must be ready to go without a view.
Ref<ITimedJobView> AmbervineTimedJobViewsPool::Spawn(TimedJobController& job) {
  const std::string& type = job.Type;
  if (type != "default" && type != "managed" && type != "boostKitchen" && type != "crops") {
    return nullptr;
  }
  auto view = _views.Spawn();
  view->SetJob(job);
  return view;
}

void AmbervineTimedJobViewsPool::Despawn(const Ref<ITimedJobView>& view) {
  _views.Despawn(view);
}

// Builds

void AmbervineZoneBuildJobView::Build(SceneObject& root) {
  Gauge& gauge = root.Add<Gauge>();
  gauge.rank = kJobRank;
  root.Add<AmbervineZoneBuildJobView>()._gauge = gauge;
}

// A zone with another kind of view still gets its progress and time, but no owner and no place
// from here. A missing pivot is logged and the work goes on, with the bar at the zone's own
// position.
void AmbervineZoneBuildJobView::BindTo(ZoneController& zone) {
  _zone = &zone;
  auto* view = dynamic_cast<AmbervineZoneView*>(zone.BaseView().Get());
  if (!view) return;
  if (!view->BuildIndicatorPivot()) {
    Log::Error("#BUILD# El pivote para el indicador de construccion no esta asignado en la zona " +
               zone.Model().id);
  }
  _gauge->owner = view->Object();
  // Fills in place, value and caption at once instead of waiting for the next late update.
  OnLateUpdate();
}

void AmbervineZoneBuildJobView::OnLateUpdate() {
  if (!_zone) return;
  // Each time: the look changes after the work has begun.
  if (const auto* view = dynamic_cast<AmbervineZoneView*>(_zone->BaseView().Get())) {
    Ref<SceneObject> pivot = view->BuildIndicatorPivot();
    Object().SetPosition(pivot ? pivot->Position() : view->Object().Position());
  }
  _gauge->value = _zone->Build->Progress();
  // Rounded up, so 61.2 becomes 62 and the caption changes once a second at most while time runs
  // down normally.
  int seconds = static_cast<int>(std::ceil(_zone->Build->RemainingTime()));
  if (seconds == std::exchange(_seconds, seconds)) return;
  _gauge->caption = core::ShortTime(*_texts, static_cast<float>(seconds));
}

Ref<IZoneBuildJobView> AmbervineZoneBuildJobViewsPool::Spawn() {
  return _views.Spawn();
}

void AmbervineZoneBuildJobViewsPool::Despawn(const Ref<IZoneBuildJobView>& view) {
  _views.Despawn(view);
}

}  // namespace ambervine::zones
