#pragma once

#include <string>

namespace ambervine::core {

/// A text with the number in place of "{0}" or, with a number format, "{0:P0}".
std::string FillNumber(const std::string& text, double value);

}  // namespace ambervine::core
