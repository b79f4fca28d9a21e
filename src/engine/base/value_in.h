// The value of a key that a map may lack.
#pragma once

#include <type_traits>

#include "engine/base/ordered_map.h"

namespace eng {

/// A copy; `otherwise` when the key is missing.
template <class Key, class Value>
Value valueIn(const OrderedMap<Key, Value>& map, const std::type_identity_t<Key>& key,
              const std::type_identity_t<Value>& otherwise = {}) {
  const Value* const value = map.find(key);
  return value ? *value : otherwise;
}

}  // namespace eng
