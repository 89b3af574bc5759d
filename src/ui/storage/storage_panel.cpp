#include "ui/storage/storage_panel.h"

#include <memory>

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "ui/storage/zone_capacity_service.h"
#include "ui/zones/build/build_card.h"
#include "ui/zones/models/need_texts.h"

namespace ambervine::ui {

namespace {

// Of the show of a new level, in seconds.
constexpr double kBefore = 0.6, kAfter = 1.2, kFlight = 0.45, kHalfJump = 0.1;
constexpr float kJump = 1.3f;

Vector2 CenterOf(const Widget& widget) {
  return widget.GetRect({View::kWidth, View::kHeight}).Center();
}

/// Whether the figure is the room that the bar shows.
bool IsRoom(const AttributeUIModel& attribute) {
  return attribute.Id == "STORAGE_AMOUNT" || attribute.Id == "SUPPLIER_AMOUNT";
}

}  // namespace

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
  FillStorageBar(held, model.amount, model.capacity, model.warnsWhenFull);
  bottom.SetShown(isReady || isBuilding || isMissing);  // else it has the highest level
  next.text = std::to_string(zone.level + 1);

  attributes.SetShown(isReady);
  attributes.Fill(NextLevelLines(*_texts, zone));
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
  go.SetShown(isMissing);
  go.Set("", NeedsButton(*_texts, zone.requirements));
}

// A new level

void StoragePanel::ShowNewLevel(NewLevel level) {
  EndShow();
  _newLevel = std::move(level);
  _isShowingNewLevel = true;
  FillNewLevel();
  _show = _tweens->Sequence().SetTarget(this).OnRealTime();
  _show.Wait(kBefore).Append(Jump(next));
  if (_newLevel.sign) _show.Append(Fly(next, *_newLevel.sign));
  _show.Call([this] {
    if (_newLevel.onSignReached) _newLevel.onSignReached();
  });
  for (std::size_t i = 0; i < _newLevel.gains.size(); ++i) {
    if (!IsRoom(_newLevel.gains[i])) continue;
    Label& change = attributes[static_cast<int>(i)].change;
    _show.Append(Fly(change, icon)).Call([this, &change] {
      change.SetShown(false);
      const StoragePanelModel& storage = _newLevel.storage;
      FillStorageBar(held, storage.amount, storage.capacity, storage.warnsWhenFull);
    });
    _show.Append(Jump(icon));
  }
  _show.Wait(kAfter).Call([this] { EndShow(); });
}

void StoragePanel::FillNewLevel() {
  state = State::Selected;
  std::vector<AttributeLine::Model> lines;
  for (const AttributeUIModel& gain : _newLevel.gains) {
    lines.push_back({gain.Icon, gain.Name, gain.NextFormattedValue, gain.DiffFormattedValue});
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
  if (!std::exchange(_isShowingNewLevel, false)) return;
  _show.Kill();
  for (Widget* part : std::initializer_list<Widget*>{&next, &icon}) {
    part->offset = {0, 0};
    part->Object().SetLocal({});
  }
  for (int i = 0; i < attributes.Count(); ++i) attributes[i].change.offset = {0, 0};
  NewLevel shown = std::exchange(_newLevel, {});
  if (shown.onEnd) shown.onEnd();
}

Tween StoragePanel::Jump(const Widget& part) {
  SceneObject& object = part.Object();
  return _tweens->Sequence()
      .Append(_tweens->Scale(object, {kJump, kJump, 1}, kHalfJump))
      .Append(_tweens->Scale(object, {1, 1, 1}, kHalfJump));
}

/// It is back in its place afterwards.
Tween StoragePanel::Fly(Widget& part, const Widget& target) {
  auto way = std::make_shared<Vector2>(0, 0);
  return _tweens
      ->Change<float>(0, 1, kFlight, [&part, way](float done) { part.offset = *way * done; })
      .SetEase(Ease::InCubic)
      .OnStart([&part, &target, way] { *way = CenterOf(target) - CenterOf(part); })
      .OnComplete([&part] {
        part.offset = {0, 0};
      });
}

}  // namespace ambervine::ui
