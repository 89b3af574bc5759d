/*
 * Shows how full a zone is and what its next level needs, and celebrates a level just reached. The
 * panel has two modes: Fill paints the zone's current state, while ShowNewLevel takes over the
 * same widgets and runs a timed sequence that sends off the level and then the gains. Until
 * EndShow, Fill does nothing, so regular refreshes cannot paint over the show.
 */
#include "ui/storage/storage_panel.h"

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/kit/motions.h"
#include "ui/storage/zone_capacity_service.h"
#include "ui/zones/build/build_card.h"
#include "ui/zones/models/need_texts.h"

namespace ambervine::ui {

namespace {

// Of the show of a new level, in seconds.
constexpr double kBefore = 0.6, kBeforeGains = 0.5, kBetweenGains = 0.2, kAfter = 1.6;

Vector2 CenterOf(const Widget& widget) {
  return widget.GetRect({View::kWidth, View::kHeight}).Center();
}

}  // namespace

void CapacityBar::Fill(const StoragePanelModel& model) {
  FillStorageBar(held, model.amount, model.capacity, model.warnsWhenFull);
}

Vector2 CapacityBar::GetFinishPosition() const {
  return CenterOf(icon);
}

void CapacityBar::OnUpgraded() {
  Jump(*_tweens, icon, 1.3f, 0.1);
  if (_particles) _particles->SpawnPieces("box", GetFinishPosition());
  if (onUpgraded) onUpgraded();
}

StoragePanel::StoragePanel() {
  // During a show the bar keeps the numbers of the last Fill until a gain lands on it, and only
  // then takes those stored with the new level.
  top.onUpgraded = [this] {
    if (_isShowingNewLevel) top.Fill(_newLevel.storage);
  };
}

std::string StoragePanel::Text(const char* key, const std::string& value) const {
  return core::StringExtensions::Fill(_texts->Get(key, "UI"), value);
}

void StoragePanel::Fill(const StoragePanelModel& model) {
  if (_isShowingNewLevel) return;
  using States = BuildZoneWidgetModel::eStates;
  const BuildZoneWidgetModel& zone = model.zone;
  bool isReady = zone.state == States::MEETS_REQUIREMENTS;
  bool isBuilding = zone.state == States::BUILD_IN_PROGRESS;
  bool isMissing = !isReady && !isBuilding && !zone.requirements.empty();
  state = State::None;
  top.Fill(model);
  bottom.SetShown(isReady || isBuilding || isMissing);  // else it has the highest level
  next.text = std::to_string(zone.level + 1);

  std::vector<AttributeLine::Model> lines = NextLevelLines(zone);
  // While building, the progress bar carries the time instead.
  if (!isBuilding) lines.insert(lines.begin(), TimeLine(*_texts, zone.duration));
  attributes.SetShown(!lines.empty());
  attributes.Fill(lines);
  note.SetShown(isBuilding || isMissing);
  note.text =
      isBuilding ? Text("UI_BUILDING_MORE_ROOM") : NeedsInOneLine(*_texts, zone.requirements);
  progress.SetShown(isBuilding);
  progress.value = zone.progress;
  progress.caption.text = core::ShortTime(*_texts, zone.remainingTime);

  upgrade.SetShown(isReady);
  upgrade.SetPrice(Text("UI_UPGRADE"), zone.buildCosts);
  finish.SetShown(isBuilding);
  finish.SetPrice(Text("UI_FINISH"), zone.accelerateCosts);
  FillWay(go, *_texts, zone.requirements);
  // Comes after FillWay, so the button stays hidden whatever that has set.
  if (!isMissing) go.SetShown(false);
}

// A new level

void StoragePanel::ShowNewLevel(NewLevel level) {
  // A running show ends first, so its onEnd is called before _newLevel is overwritten.
  EndShow();
  _newLevel = std::move(level);
  _isShowingNewLevel = true;
  FillNewLevel();
  _show = _tweens->Sequence().SetTarget(this).OnRealTime();
  _show.Wait(kBefore).Call([this] {
    if (_newLevel.sendLevel) _newLevel.sendLevel(CenterOf(next));
  });
  // With three gains the level leaves at 0.6 seconds, the gains at 1.1, 1.3 and 1.5, and the show
  // ends at 3.3.
  _show.Wait(kBeforeGains);
  for (std::size_t i = 0; i < _newLevel.gains.size(); ++i) {
    _show.Call([this, i] { SendGain(i); }).Wait(kBetweenGains);
  }
  _show.Wait(kAfter).Call([this] { EndShow(); });
}

// Line and gain share an index because FillNewLevel makes one line per gain and, unlike Fill, puts
// no time line in front.
void StoragePanel::SendGain(std::size_t index) {
  // Not from the change, which stands beside the new number: that is to be read.
  const Icon& icon = attributes[static_cast<int>(index)].icon;
  if (_newLevel.sendGain) _newLevel.sendGain(CenterOf(icon), _newLevel.gains[index]);
}

void StoragePanel::FillNewLevel() {
  state = State::Selected;
  std::vector<AttributeLine::Model> lines;
  for (const AttributeUIModel& gain : _newLevel.gains) {
    const AttributeLine::Model line = LineOf(gain);
    // The gains date from before the level, so the value shown is their next one, beside the
    // change.
    lines.push_back(
        {line.picture, line.name, gain.NextFormattedValue, line.change, line.changeLook});
  }
  attributes.Fill(lines);
  note.text = Text("UI_NEW_LEVEL", std::to_string(_newLevel.level));
  next.text = std::to_string(_newLevel.level);
  for (Widget* part : std::initializer_list<Widget*>{&bottom, &note, &attributes}) {
    part->SetShown(true);
  }
  for (Widget* part : std::initializer_list<Widget*>{&progress, &upgrade, &finish, &go}) {
    part->SetShown(false);
  }
}

void StoragePanel::EndShow() {
  // Swapping the flag makes further calls do nothing, so onEnd runs once for each show.
  if (!std::exchange(_isShowingNewLevel, false)) return;
  _show.Kill();
  // Emptied only after Kill, since waiting calls index into its gains, and before onEnd, which may
  // fill the panel or start another show.
  NewLevel shown = std::exchange(_newLevel, {});
  if (shown.onEnd) shown.onEnd();
}

}  // namespace ambervine::ui
