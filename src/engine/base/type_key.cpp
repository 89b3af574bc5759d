/*
 * Makes mangled names readable; one that can't be decoded comes back as it was given.
 */
#include "engine/base/type_key.h"

#include <cstdlib>

#include <cxxabi.h>

namespace ambervine {

std::string Demangle(const char* name) {
  int status = 0;
  char* text = abi::__cxa_demangle(name, nullptr, nullptr, &status);
  std::string result = status == 0 ? text : name;
  std::free(text);
  return result;
}

}  // namespace ambervine
