#pragma once

#include <stdexcept>

namespace ambervine::core {

class DuplicateItemException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class ItemNotFoundException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

}  // namespace ambervine::core
