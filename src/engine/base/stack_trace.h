#pragma once

#include <exception>
#include <string>

namespace ambervine {

/// Which functions led here, one a line, from the caller's caller on.
std::string StackTrace();

/// A second base for errors that know where they were raised.
struct Traced {
  virtual ~Traced() = default;
  std::string stack = StackTrace();
};

/// Empty for errors that don't know.
std::string StackOf(const std::exception& error);

}  // namespace ambervine
