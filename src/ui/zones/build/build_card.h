#pragma once

#include <string>
#include <vector>

#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

struct AttributeUIModel;
struct BuildZoneWidgetModel;

/// The figure with its change.
AttributeLine::Model LineOf(const AttributeUIModel& attribute);
/// What the next level changes, with the energy that it takes.
std::vector<AttributeLine::Model> NextLevelLines(const Texts& texts,
                                                 const BuildZoneWidgetModel& model);

/// Builds a zone or its next level: what that brings and costs, how far it has come, or what is
/// missing.
class BuildCard final : public Widget {
 public:
  Box& top = Add<Box>("top");
  Label& now = top.Add<Label>("now");
  Bar& progress = top.Add<Bar>("progress");
  Label& next = top.Add<Label>("next");
  Box& bottom = Add<Box>("bottom");
  List<AttributeLine>& facts = bottom.Add<List<AttributeLine>>("facts");
  Label& note = bottom.Add<Label>("note");
  BuyButton& build = bottom.Add<BuyButton>("build");
  FinishButton& finish = bottom.Add<FinishButton>("finish");
  TextButton& go = bottom.Add<TextButton>("go");

  void Fill(const BuildZoneWidgetModel& model);

 private:
  void FillFacts(const BuildZoneWidgetModel& model);
  void FillNeeds(const BuildZoneWidgetModel& model);
  std::string Text(const char* key) const;
  std::string TimeText(float seconds) const;

  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
