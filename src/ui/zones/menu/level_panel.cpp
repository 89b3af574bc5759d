/*
 * Shows a zone's level, the way to the next one and what that brings. StateOf reduces the model to
 * one state, and LevelPanel::Fill derives the bar, the lines, the note and the buttons from the
 * state that it is handed, which may differ from StateOf's answer. FillNeeds is an optional second
 * pass that swaps the one-line note for a list of marks. Fill undoes it each time, so it has to be
 * called after every Fill.
 */
#include "ui/zones/menu/level_panel.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/zones/build/build_card.h"
#include "ui/zones/models/need_texts.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

using enum eZoneInfoState;

namespace {

/// First what the next level changes, then what it leaves as it is.
std::vector<AttributeLine::Model> LinesOf(const ZoneExpandUIModel& model) {
  std::vector<AttributeLine::Model> lines;
  // Attributes are matched by id, so one that the next level changes isn't listed a second time
  // with its old value.
  auto isChanged = [&](const AttributeUIModel& attribute) {
    return std::ranges::any_of(model.nextLevelAttributes,
                               [&](const auto& next) { return next.Id == attribute.Id; });
  };
  for (const AttributeUIModel& next : model.nextLevelAttributes) {
    lines.push_back(LineOf(next));
    // While the level opens, the line already holds the value that it grows to.
    if (model.isInaugurating) lines.back().upgraded = next.NextFormattedValue;
  }
  // Only one: beneath each other they would overlap.
  if (!lines.empty()) lines.back().bigPicture = model.nextLevelAttributes.back().IconBig;
  for (const AttributeUIModel& attribute : model.attributes) {
    // An attribute of zero that the next level leaves alone would say nothing.
    if (isChanged(attribute) || attribute.Value == 0) continue;
    lines.push_back(LineOf(attribute));
    lines.back().change.clear();
  }
  return lines;
}

/// Then the bar doesn't say how long the next level takes.
bool CountsSteps(const ZoneExpandUIModel& model, eZoneInfoState shown) {
  return shown == LOCKED_BY_IMPROVEMENTS ||
         (shown == TRANSITION_TO_IDLE && model.improvementsRequired > 0);
}

}  // namespace

// The order is the rule: a zone that is both inaugurating and expanding counts as INAUGURATING,
// and one at its highest level never asks for improvements. TRANSITION_TO_IDLE is never answered,
// since it depends on what was shown before and not on the model.
eZoneInfoState StateOf(const ZoneExpandUIModel& model) {
  if (model.isInaugurating) return INAUGURATING;
  if (model.isExpanding) return BUILDING;
  if (model.isAtMaxLevel) return MAX_LEVEL;
  if (model.isLockedByImprovements) return LOCKED_BY_IMPROVEMENTS;
  return model.state == BuildZoneWidgetModel::eStates::MISSING_REQUIREMENTS ? REQUIREMENTS : IDLE;
}

std::string LevelPanel::Text(const char* key) const {
  return _texts->Get(key, "UI");
}

void LevelPanel::Fill(const ZoneExpandUIModel& model, eZoneInfoState shown) {
  bool isOpening = shown == INAUGURATING;
  bool isReady = shown == IDLE || shown == TRANSITION_TO_IDLE;
  state = isOpening ? State::Selected : State::None;
  // With a model at level 4, an opening shows 5 here and anything else shows 4.
  now.SetLevel(isOpening ? model.level + 1 : model.level);
  next.text = std::to_string(model.level + 1);
  next.SetShown(!isOpening && shown != MAX_LEVEL);
  // Comes after the levels are written, because the caption of an opening reads now.text. FillNote
  // reads next.text in the same way.
  FillBar(model, shown);
  std::vector<AttributeLine::Model> lines = LinesOf(model);
  // The bar is busy counting improvements, so the building time moves to the first line.
  if (CountsSteps(model, shown)) lines.insert(lines.begin(), TimeLine(*_texts, model.duration));
  attributes.Fill(lines);
  FillNote(model, shown);
  cheer.SetShown(isOpening || shown == MAX_LEVEL || shown == LOCKED_BY_IMPROVEMENTS);
  cheer.Wear(shown == LOCKED_BY_IMPROVEMENTS ? "SmallCheer" : "");
  cheer.picture = isOpening ? "party" : shown == MAX_LEVEL ? "trophy" : "lock";
  upgrade.subject = finish.subject = model.zoneId;
  upgrade.SetShown(isReady);
  upgrade.state = State::None;
  upgrade.SetPrice(Text("UI_UPGRADE"), model.buildCosts);
  finish.SetShown(shown == BUILDING);
  finish.SetPrice(Text("UI_FINISH"), model.accelerateCosts);
  // With requirements, FillNote has already set up this button through FillWay, and hiding it here
  // would undo that.
  if (shown != REQUIREMENTS) go.SetShown(false);
}

void LevelPanel::FillBar(const ZoneExpandUIModel& model, eZoneInfoState shown) {
  auto time = [&](float seconds) { return core::ShortTime(*_texts, seconds); };
  auto written = [](int steps) { return core::IntExtensions::ToDotSeparated(steps, "N0"); };
  // Resets the state as well, so that a bar that was disabled earlier doesn't stay so.
  auto fill = [&](float value, std::string caption) {
    progress.state = State::None;
    progress.value = value;
    progress.caption.text = std::move(caption);
  };
  if (shown == MAX_LEVEL) return fill(1, Text("UI_HIGHEST_LEVEL"));
  if (shown == BUILDING) return fill(model.progress, time(model.remainingTime));
  if (shown == INAUGURATING) {
    return fill(1, core::StringExtensions::Fill(Text("UI_NEW_LEVEL"), now.text));
  }
  if (CountsSteps(model, shown)) {
    // Improvements are counted in the caption, such as 3 of 5, while the bar takes its length from
    // the separate progress value.
    return fill(model.improvementsProgress,
                core::StringExtensions::Fill(Text("UI_IMPROVEMENTS_DONE"),
                                             written(model.improvementsCompleted),
                                             written(model.improvementsRequired)));
  }
  // Nothing runs yet: the bar is empty and names the time that the next level will take.
  fill(0, core::StringExtensions::Fill(Text("UI_NEXT_LEVEL"), time(model.duration)));
  // After fill, which has just set the state to None.
  progress.state = State::Disabled;
}

void LevelPanel::FillNote(const ZoneExpandUIModel& model, eZoneInfoState shown) {
  needs.SetShown(false);
  // States without a note leave it empty, and an empty note is hidden below.
  note.text.clear();
  if (shown == REQUIREMENTS) {
    note.text = NeedsInOneLine(*_texts, model.requirements);
    FillWay(go, *_texts, model.requirements);
  } else if (shown == MAX_LEVEL) {
    note.text = Text("UI_HIGHEST_LEVEL_DESC");
  } else if (shown == LOCKED_BY_IMPROVEMENTS) {
    note.text = core::StringExtensions::Fill(Text("UI_IMPROVEMENTS_FIRST"), next.text);
  }
  note.SetShown(!note.text.empty());
}

void LevelPanel::FillNeeds(const std::vector<RequirementMarkUIModel>& models) {
  needs.SetShown(!models.empty());
  needs.Fill(models);
  // If all is met, the marks join what Fill has set up, and its note and buttons stay as they are.
  if (!IsAnyMissing(models)) return;
  note.SetShown(false);
  go.SetShown(false);
  // Shows the price that Fill has set, on a button that can't be used yet.
  upgrade.SetShown(true);
  upgrade.state = State::Disabled;
}

}  // namespace ambervine::ui
