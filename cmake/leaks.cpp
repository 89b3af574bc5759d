// What libraries keep until the program ends is no leak of ours. Read by the leak sanitizer.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libSDL2\nleak:libdbus\n";
}
