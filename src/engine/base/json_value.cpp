/*
 * Holds a JSON value behind a pointer that is never null, so that access needs no check.
 */
#include "engine/base/json_value.h"

#include <nlohmann/json.hpp>

namespace eng {

JsonValue::JsonValue() : value_(std::make_unique<Json>()) {}
JsonValue::JsonValue(const Json& value) : value_(std::make_unique<Json>(value)) {}
JsonValue::JsonValue(const JsonValue& other) : value_(std::make_unique<Json>(*other.value_)) {}
// Swapping with a fresh null leaves the other object usable.
JsonValue::JsonValue(JsonValue&& other) noexcept : JsonValue() {
  value_.swap(other.value_);
}
// The parameter is already a copy, so assigning to itself works.
JsonValue& JsonValue::operator=(JsonValue other) noexcept {
  value_.swap(other.value_);
  return *this;
}
JsonValue::~JsonValue() = default;

bool JsonValue::empty() const {
  return value_->empty();
}

}  // namespace eng
