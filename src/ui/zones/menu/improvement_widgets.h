#pragma once

#include <string>

#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/selectable_group.h"
#include "ui/zones/menu/motion.h"
#include "ui/zones/models/requirements_ui_model_service.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

struct SelectedImprovementUIModel;
struct ZoneImprovementUIModel;

/// One upgrade of a zone. Its object has the upgrade's name, for tutorials.
class ImprovementButton final : public AmbervineSelectableWidget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& steps = Add<Label>("steps");
  Box& cost = Add<Box>("cost");  // of one that wasn't begun yet
  Icon& coin = cost.Add<Icon>("coin");
  Label& amount = cost.Add<Label>("amount");
  Label& badge = Add<Label>("badge");

  ImprovementButton() { coin.picture = "coin"; }
  /// A locked one can say what it waits for.
  void Fill(const ZoneImprovementUIModel& model, const std::string& selectedId,
            bool saysWhyLocked = false);
  /// Stands for the level of the zone itself.
  void FillLevel(int level);
  const std::string& Id() const { return _id; }

 private:
  std::string WhyLocked(const ZoneImprovementUIModel& model) const;

  Inject<Texts> _texts;
  std::string _id;
};

/// Something that an upgrade needs, met or not.
class NeedMark final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& level = Add<Label>("level");
  void Fill(const RequirementMarkUIModel& model);
  const RequirementMarkUIModel& Model() const { return _model; }

 private:
  RequirementMarkUIModel _model;
};

/// What the next step of the selected upgrade brings and costs, or what it waits for.
class ImprovementDetail final : public EasedPanel {
 public:
  Box& row = Add<Box>("row");
  Box& words = row.Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& effect = words.Add<Label>("effect");
  AttributeLine& gain = words.Add<AttributeLine>("gain");
  List<NeedMark>& needs = words.Add<List<NeedMark>>("needs");
  IndicatorBuyButton& buy = row.Add<IndicatorBuyButton>("buy");
  TextButton& go = row.Add<TextButton>("go");
  Bar& steps = Add<Bar>("steps");

  void Fill(const SelectedImprovementUIModel& model);
  /// Instead of the first thing that is missing: all that it needs, and its price.
  void FillNeeds(const std::vector<RequirementMarkUIModel>& models);

 private:
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
