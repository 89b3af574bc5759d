#pragma once

#include <string>
#include <vector>

#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/progress.h"
#include "ui/zones/menu/improvement_widgets.h"
#include "ui/zones/menu/motion.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

struct ZoneExpandUIModel;

enum class eZoneInfoState {
  IDLE,
  BUILDING,
  MAX_LEVEL,
  REQUIREMENTS,
  INAUGURATING,
  LOCKED_BY_IMPROVEMENTS,
  TRANSITION_TO_IDLE  // the last improvement is bought
};

/// What comes first of all that holds.
eZoneInfoState StateOf(const ZoneExpandUIModel& model);

/// The level of a built zone, and what stands between it and the next one.
class LevelPanel final : public EasedPanel {
 public:
  Box& top = Add<Box>("top");
  LevelIndicatorWidget& now = top.Add<LevelIndicatorWidget>("now");
  Bar& progress = top.Add<Bar>("progress");
  Label& next = top.Add<Label>("next");
  Box& bottom = Add<Box>("bottom");
  Box& words = bottom.Add<Box>("words");
  Label& note = words.Add<Label>("note");
  List<NeedMark>& needs = words.Add<List<NeedMark>>("needs");
  List<AttributeLine>& attributes = words.Add<List<AttributeLine>>("attributes");
  Icon& cheer = bottom.Add<Icon>("cheer");
  BuyButton& upgrade = bottom.Add<BuyButton>("upgrade");
  FinishButton& finish = bottom.Add<FinishButton>("finish");
  TextButton& go = bottom.Add<TextButton>("go");

  LevelPanel() { upgrade.isMain = true; }
  /// A level that is opening is the one after the model's.
  void Fill(const ZoneExpandUIModel& model, eZoneInfoState shown);
  /// All that the next level needs. If any of that is missing, only its price stands beside them;
  /// what costs energy alone keeps its way.
  void FillNeeds(const std::vector<RequirementMarkUIModel>& models);

 private:
  void FillBar(const ZoneExpandUIModel& model, eZoneInfoState shown);
  void FillNote(const ZoneExpandUIModel& model, eZoneInfoState shown);
  std::string Text(const char* key) const;

  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
