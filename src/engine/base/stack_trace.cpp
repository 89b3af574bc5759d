/*
 * Turns the current call stack into readable text, and gets the stack back out of an error if its
 * type also derives from Traced.
 */
#include "engine/base/stack_trace.h"

#include <cstdlib>

#include <execinfo.h>

#include "engine/base/type_key.h"

namespace ambervine {

std::string StackTrace() {
  constexpr int most = 32, own = 2;
  void* frames[most];
  int count = backtrace(frames, most);
  char** symbols = backtrace_symbols(frames, count);
  std::string text;
  for (int i = own; symbols && i < count; ++i) {
    std::string line = symbols[i];  // "program(mangled+0x12) [0x34]"
    // Without a parenthesis npos + 1 wraps to 0, and a frame without a name, as "program(+0x12)",
    // has end == start; such lines stay as they are.
    auto start = line.find('(') + 1, end = line.find('+', start);
    if (start > 0 && end != std::string::npos && end > start) {
      line.replace(start, end - start, Demangle(line.substr(start, end - start).c_str()));
    }
    text += line + "\n";
  }
  std::free(symbols);
  return text;
}

std::string StackOf(const std::exception& error) {
  auto* traced = dynamic_cast<const Traced*>(&error);
  return traced ? traced->stack : "";
}

}  // namespace ambervine
