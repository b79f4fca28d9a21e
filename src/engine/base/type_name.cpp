/*
 * Demangles a type's name and cuts off its namespaces; if demangling fails, the raw name is used.
 */
#include "engine/base/type_name.h"

#include <cxxabi.h>

#include <cstdlib>

namespace eng {

std::string typeName(std::type_index type) {
  int status = 0;
  // __cxa_demangle allocates with malloc, so the result needs std::free.
  const std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
  const std::string full = readable ? readable.get() : type.name();
  // A template's arguments may have a namespace too.
  const std::size_t scope = full.rfind("::", full.find('<'));
  // "eng::Ref<eng::Object>" becomes "Ref<eng::Object>".
  return scope == std::string::npos ? full : full.substr(scope + 2);
}

}  // namespace eng
