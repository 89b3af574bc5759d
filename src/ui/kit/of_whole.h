#pragma once

#include <string>

namespace ambervine::ui {

/// For a label, behind a number: what there is in all, in a colour of its own.
inline std::string OfWhole(const std::string& color, const std::string& whole) {
  return "<color=" + color + ">/" + whole + "</color>";
}

}  // namespace ambervine::ui
