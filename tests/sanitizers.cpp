// What the sanitizers ask the tests.
#include <dlfcn.h>

extern "C" const char* __ubsan_default_options();
extern "C" int __lsan_is_turned_off();

/// Undefined behaviour fails the test: otherwise it is only printed, and nobody reads what tests that pass
/// print.
const char* __ubsan_default_options() {
  return "halt_on_error=1:print_stacktrace=1";
}

/// Where something was drawn, what the graphics driver has left behind would count as the game's.
int __lsan_is_turned_off() {
  return dlopen("libEGL_mesa.so.0", RTLD_LAZY | RTLD_NOLOAD) != nullptr;
}
