#pragma once

#include <string>

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

struct RequirementsInfoUIModel;

/// What is missing, in words: as a name with a detail, and as one line.
struct NeedTexts {
  NeedTexts(const Texts& texts, const RequirementsInfoUIModel& need);
  std::string icon, name, detail, whole;
};

}  // namespace ambervine::ui
