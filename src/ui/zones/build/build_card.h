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

/// The figure with its change; of a share, with what that makes of it.
AttributeLine::Model LineOf(const AttributeUIModel& attribute);
/// How long a level takes.
AttributeLine::Model TimeLine(const Texts& texts, float seconds);
/// What the next level changes. While it is built, it has its energy already.
std::vector<AttributeLine::Model> NextLevelLines(const BuildZoneWidgetModel& model);

/// Builds a zone or its next level: what that brings and costs, how far it has come, or what is
/// missing.
class BuildCard final : public Widget {
 public:
  Box& top = Add<Box>("top");
  Label& now = top.Add<Label>("now");
  Bar& progress = top.Add<Bar>("progress");
  Label& next = top.Add<Label>("next");
  Box& bottom = Add<Box>("bottom");
  Box& words = bottom.Add<Box>("words");
  Label& note = words.Add<Label>("note");
  List<AttributeLine>& facts = words.Add<List<AttributeLine>>("facts");
  BuyButton& build = bottom.Add<BuyButton>("build");
  FinishButton& finish = bottom.Add<FinishButton>("finish");
  TextButton& go = bottom.Add<TextButton>("go");

  BuildCard() { build.isMain = true; }
  void Fill(const BuildZoneWidgetModel& model);

 private:
  void FillFacts(const BuildZoneWidgetModel& model);
  void FillNeeds(const BuildZoneWidgetModel& model);
  std::string Text(const char* key) const;

  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
