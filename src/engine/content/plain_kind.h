// The base of kinds whose values are copied as they are. For the sources of the kinds only.
#pragma once

#include "engine/content/kind.h"

namespace eng {

template <class T>
class PlainKind : public Kind {
 public:
  void copy(const void* from, void* to, const CopyMap&) const final {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
  }
};

/// "expected a whole number, found "abc"".
void reportMismatch(const Kind& expected, const Json& found, Reader& reader);

}  // namespace eng
