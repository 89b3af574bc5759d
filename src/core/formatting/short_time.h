#pragma once

#include <string>

namespace ambervine {
class Texts;
}

namespace ambervine::core {

/// The two largest units, from days to seconds: "1h 2m", with smaller letters, and never hours with
/// seconds. All labels say it so.
std::string ShortTime(const Texts& texts, float seconds);

}  // namespace ambervine::core
