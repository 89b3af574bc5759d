#include "engine/base/stack_trace.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <fstream>
#include <vector>

#include <execinfo.h>
#include <link.h>

#include "engine/base/type_key.h"

namespace ambervine {

namespace {

/// The names of the program's functions, read from its file when somebody asks: those that are
/// loaded with it (`-rdynamic`) take 5 MB all the time.
class Functions {
 public:
  Functions() {
    const auto header = Read<ElfW(Ehdr)>(0, sizeof(ElfW(Ehdr)))[0];
    const auto sections = Read<ElfW(Shdr)>(header.e_shoff, header.e_shnum * sizeof(ElfW(Shdr)));
    const auto table = std::ranges::find(sections, SHT_SYMTAB, &ElfW(Shdr)::sh_type);
    if (table == sections.end()) return;
    const auto& names = sections.at(table->sh_link);
    _symbols = Read<ElfW(Sym)>(table->sh_offset, table->sh_size);
    _names = Read<char>(names.sh_offset, names.sh_size);
  }

  /// As the linker knows it; empty in libraries.
  std::string At(const void* address) const {
    const auto place = reinterpret_cast<std::uintptr_t>(address) - _r_debug.r_map->l_addr;
    for (const auto& symbol : _symbols) {
      if (place - symbol.st_value < symbol.st_size) return &_names.at(symbol.st_name);
    }
    return "";
  }

 private:
  template <class T>
  std::vector<T> Read(std::uint64_t from, std::uint64_t bytes) {
    std::vector<T> items(bytes / sizeof(T));
    _file.seekg(static_cast<std::streamoff>(from));
    _file.read(reinterpret_cast<char*>(items.data()), static_cast<std::streamsize>(bytes));
    return items;
  }

  std::ifstream _file{"/proc/self/exe", std::ios::binary};
  std::vector<ElfW(Sym)> _symbols;
  std::vector<char> _names;
};

}  // namespace

std::string StackTrace() {
  constexpr int most = 32, own = 2;
  void* frames[most];
  int count = backtrace(frames, most);
  char** symbols = backtrace_symbols(frames, count);
  const Functions functions;
  std::string text;
  for (int i = own; symbols && i < count; ++i) {
    std::string line = symbols[i];  // "program(+0x12) [0x34]" or "library(mangled+0x12) [0x34]"
    auto start = line.find('(') + 1, end = line.find('+', start);
    if (start > 0 && end != std::string::npos) {
      const std::string name =
          end > start ? line.substr(start, end - start) : functions.At(frames[i]);
      line.replace(start, end - start, Demangle(name.c_str()));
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
