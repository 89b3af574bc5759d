#pragma once

#include <string>

namespace ambervine {
class Texts;
}
namespace ambervine::zones {
class AmbervineZoneController;
}

namespace ambervine::ui {

/// The name of this very zone, or else of its kind.
std::string NameOf(const zones::AmbervineZoneController& zone, const Texts& texts);

}  // namespace ambervine::ui
