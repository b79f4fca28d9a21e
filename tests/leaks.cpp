// Which tests are searched for leaks: the sanitizer asks at the end of the program.
#include <dlfcn.h>

extern "C" int __lsan_is_turned_off();

/// Where something was drawn, what the graphics driver has left behind would count as the game's.
int __lsan_is_turned_off() {
  return dlopen("libEGL_mesa.so.0", RTLD_LAZY | RTLD_NOLOAD) != nullptr;
}
