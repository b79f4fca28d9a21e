// A map that is walked in the order in which its keys were first added.
#pragma once

#include <initializer_list>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace eng {

/// A changed entry keeps its place. Removing costs a walk over what comes later.
template <class Key, class Value>
class OrderedMap {
 public:
  using Entry = std::pair<Key, Value>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) (*this)[entry.first] = entry.second;
  }

  Value& operator[](const Key& key) {
    const auto [place, added] = places_.try_emplace(key, entries_.size());
    if (added) entries_.emplace_back(key, Value{});
    return entries_[place->second].second;
  }
  /// Throws when the key is missing.
  const Value& at(const Key& key) const {
    if (const Value* value = find(key)) return *value;
    throw std::out_of_range("no such key in the map");
  }
  Value& at(const Key& key) { return const_cast<Value&>(std::as_const(*this).at(key)); }
  const Value* find(const Key& key) const {
    const auto place = places_.find(key);
    return place == places_.end() ? nullptr : &entries_[place->second].second;
  }
  Value* find(const Key& key) { return const_cast<Value*>(std::as_const(*this).find(key)); }
  bool contains(const Key& key) const { return places_.contains(key); }

  bool erase(const Key& key) {
    const auto place = places_.find(key);
    if (place == places_.end()) return false;
    const std::size_t index = place->second;
    places_.erase(place);
    entries_.erase(entries_.begin() + std::ptrdiff_t(index));
    for (std::size_t later = index; later < entries_.size(); ++later) places_[entries_[later].first] = later;
    return true;
  }
  void clear() {
    entries_.clear();
    places_.clear();
  }

  std::size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  /// Entries may change their values while walking, not their keys.
  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }
  const Entry& back() const { return entries_.back(); }

  bool operator==(const OrderedMap& other) const { return entries_ == other.entries_; }

 private:
  std::vector<Entry> entries_;
  std::unordered_map<Key, std::size_t> places_;
};

}  // namespace eng
