#pragma once

#include <string>
#include <vector>

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

struct RequirementsInfoUIModel;

/// "{0}" becomes the first value, "{1}" the second.
std::string FillTwo(std::string text, const std::string& first, const std::string& second);

/// What is missing, in words: as a name with a detail, and as one line.
struct NeedTexts {
  NeedTexts(const Texts& texts, const RequirementsInfoUIModel& need);
  std::string icon, name, detail, whole;
};

/// One thing is named, several are counted.
std::string NeedsInOneLine(const Texts& texts, const std::vector<RequirementsInfoUIModel>& needs);

}  // namespace ambervine::ui
