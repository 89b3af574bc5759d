#pragma once

#include <string>
#include <vector>

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

class NeedLine;
class TextButton;
struct RequirementsInfoUIModel;

/// What is missing, in words: as a name with a detail, and as one line.
struct NeedTexts {
  NeedTexts(const Texts& texts, const RequirementsInfoUIModel& need);
  std::string icon, name, detail, whole;
};

/// What somebody has to do so often: a quest's goal, or what a research waits for.
std::string GoalText(const Texts& texts, const std::string& goal, int amount);
/// One thing is named, several are counted.
std::string NeedsInOneLine(const Texts& texts, const std::vector<RequirementsInfoUIModel>& needs);
/// What the button says that `RequirementsMenuController::LeadTo` answers; nothing without a way.
std::string NeedsButton(const Texts& texts, const std::vector<RequirementsInfoUIModel>& needs);
/// Shows that button, or hides it.
void FillWay(TextButton& go, const Texts& texts, const std::vector<RequirementsInfoUIModel>& needs);
/// Shows both, or hides the line when nothing is missing.
void FillNeeds(NeedLine& line, const Texts& texts,
               const std::vector<RequirementsInfoUIModel>& needs);

}  // namespace ambervine::ui
