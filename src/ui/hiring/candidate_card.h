/*
 * Describes a candidate as plain data and declares the card that shows him. The hire menu builds
 * the models, the card keeps the last one it was filled with, and the two are tied together by the
 * ids in it.
 */
#pragma once

#include <string>

#include "ui/kit/background_parallax.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/video_button.h"
#include "ui/staff/employee_widgets.h"

namespace ambervine::ui {

/// Somebody who would like to be hired.
struct CandidateModel {
  EmployeeUIModel person;
  std::string premiumId;  // empty for ordinary candidates
  bool isForVideo = false;
  // Amounts by currency: money for ordinary candidates, gems for the premium one.
  Table<std::string, double> price;
  bool needsSpace = false;  // the staff is complete
  int mostEmployees = 0;
  bool isNew = false;
  std::string remainingTime;  // of a premium one
  bool isFirst = false;
  people::eEmployeeRarity dot = people::eEmployeeRarity::COMMON;  // the colour of his page's dot
  // Equals premiumId for the premium candidate and the employee's unique id for the others; it
  // tells whether he still counts as new.
  std::string newsId;
};

class CandidateCard final : public Widget {
 public:
  Box& stage = Add<Box>("stage");
  BackgroundParallax& stars = stage.Add<BackgroundParallax>("stars");
  Portrait& portrait = stage.Add<Portrait>("portrait");
  Label& rarity = Add<Label>("rarity");
  Label& name = Add<Label>("name");
  List<TraitLine>& traits = Add<List<TraitLine>>("traits");
  Box& pay = Add<Box>("pay");
  Icon& purse = pay.Add<Icon>("purse");
  Label& salary = pay.Add<Label>("salary");
  BuyButton& hire = Add<BuyButton>("hire");
  VideoButton& video = Add<VideoButton>("video");
  Label& full = Add<Label>("full");
  Label& expires = Add<Label>("expires");
  TextButton& decline = Add<TextButton>("decline");
  Label& badge = Add<Label>("badge");

  CandidateCard();
  void Fill(const CandidateModel& model);
  void SetRemainingTime(const std::string& time);
  // The reference shows the next candidate after another Fill, so copy it before doing anything
  // that may refill the card.
  const CandidateModel& Model() const { return _model; }

 private:
  CandidateModel _model;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
