// A JSON value that can be a member of a class without its header knowing the JSON library.
#pragma once

#include <memory>

#include "engine/base/json.h"

namespace eng {

/// Starts as null. Copies are deep.
class JsonValue {
 public:
  JsonValue();
  JsonValue(const Json& value);
  JsonValue(const JsonValue& other);
  JsonValue(JsonValue&& other) noexcept;
  JsonValue& operator=(JsonValue other) noexcept;
  ~JsonValue();

  Json& operator*() { return *value_; }
  const Json& operator*() const { return *value_; }
  Json* operator->() { return value_.get(); }
  const Json* operator->() const { return value_.get(); }
  /// Null, or without members.
  bool empty() const;

 private:
  std::unique_ptr<Json> value_;
};

}  // namespace eng
