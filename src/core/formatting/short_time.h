#pragma once

#include <string>

namespace ambervine {
class Texts;
}

namespace ambervine::core {

/// The two largest units, from days to seconds: "1h 2m". What is less than a second is left out.
std::string ShortTime(const Texts& texts, float seconds);

}  // namespace ambervine::core
