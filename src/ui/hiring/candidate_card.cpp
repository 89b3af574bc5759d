/*
 * Shows one candidate on a card, with the price or whatever stands in the way of hiring him. Fill
 * takes a whole model and keeps a copy, which the hire menu reads back through Model() when a
 * button is clicked or a page is seen. SetRemainingTime can then run alone, without filling the
 * rest again.
 */
#include "ui/hiring/candidate_card.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

using core::StringExtensions;

CandidateCard::CandidateCard() {
  stage.clipsChildren = true;
  stars.picture = "star";
  video.SetContext("HIRE_EMPLOYEE");
}

void CandidateCard::Fill(const CandidateModel& model) {
  _model = model;
  hire.subject = decline.subject = model.newsId;
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  stage.Wear(RarityLook("Stage", model.person.rarity));
  portrait.Set(model.person.look);
  ShowRarity(rarity, model.person.rarity, *_texts);
  name.text = model.person.name;
  traits.Fill(model.person.traits);
  pay.SetShown(!model.person.salary.empty());
  salary.text = StringExtensions::Fill(text("UI_SALARY"), model.person.salary);

  // Exactly one of full, video and hire is shown. With needsSpace and isForVideo both true only
  // full appears; with needsSpace false, isForVideo decides between the other two.
  full.SetShown(model.needsSpace);
  full.text =
      StringExtensions::Fill(text("UI_ALL_PLACES_TAKEN"), std::to_string(model.mostEmployees));
  video.SetShown(!model.needsSpace && model.isForVideo);
  video.Set(text("UI_HIRE"));
  hire.SetShown(!model.needsSpace && !model.isForVideo);
  hire.SetPrice(text("UI_HIRE"), model.price);
  hire.Wear(model.premiumId.empty() ? "" : "PlumButton");
  hire.Object().SetName(model.isFirst             ? "TUTO_HireEmployeeWidgetButton"  // for scripts
                        : model.premiumId.empty() ? "hire"
                                                  : "premium");

  decline.SetShown(model.premiumId.empty());
  decline.Set("thumb_down", "");
  badge.SetShown(model.isNew);
  badge.text = text("UI_NEW");
  SetRemainingTime(model.remainingTime);
}

void CandidateCard::SetRemainingTime(const std::string& time) {
  // An empty time hides the line, which is the case for ordinary candidates.
  expires.SetShown(!time.empty());
  expires.text = StringExtensions::Fill(_texts->Get("UI_EXPIRES_IN", "UI"), time);
}

}  // namespace ambervine::ui
