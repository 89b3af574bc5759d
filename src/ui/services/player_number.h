#pragma once

#include <string>

namespace ambervine::ui {

/// A player's id as screens show it: "100001" for "index100001".
inline std::string PlayerNumber(const std::string& id) {
  std::size_t begin = id.find_first_of("0123456789");
  return begin == std::string::npos ? id : id.substr(begin);
}

}  // namespace ambervine::ui
