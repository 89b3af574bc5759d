#pragma once

#include <sstream>
#include <stdexcept>
#include <string>

namespace ambervine::core {

class DuplicateItemException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class ItemNotFoundException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// How an exception names the element that it is about.
template <class T>
std::string TextOf(const T& element) {
  std::ostringstream text;
  text << element;
  return text.str();
}

}  // namespace ambervine::core
