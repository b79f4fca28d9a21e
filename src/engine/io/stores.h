// What is kept on this computer between runs.
#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/json.h"
#include "engine/base/ordered_map.h"

namespace eng {

template <class T, class... Types>
concept OneOf = (std::same_as<T, Types> || ...);

/// What a store can hold. A text may be any bytes.
template <class T>
concept Storable = OneOf<T, bool, int, float, std::string, OrderedMap<int, bool>, OrderedMap<int, int>,
                         OrderedMap<int, std::string>, OrderedMap<std::string, int>,
                         OrderedMap<std::string, std::vector<int>>>;

/// Values under text keys, kept in a JSON file that only its owner can read. Once set() returns, a kill loses
/// nothing; a power cut loses at most what was set since the program started. Saving many times a second is
/// fine.
class Store {
 public:
  /// Without a file the values last as long as the store.
  explicit Store(std::string file = "");
  ~Store();
  Store(const Store&) = delete;
  Store& operator=(const Store&) = delete;

  bool has(const std::string& key) const;
  /// The fallback when the key is missing, or holds another type, which is logged as an error.
  template <Storable T>
  T get(const std::string& key, const T& fallback = {}) const;
  std::string get(const std::string& key, const char* fallback) const {
    return get<std::string>(key, fallback);
  }

  template <Storable T>
  void set(const std::string& key, const T& value);
  void set(const std::string& key, const char* text) { set<std::string>(key, text); }
  void remove(const std::string& key);
  void clear();

 private:
  friend class Stores;
  /// Reads the file anew. `isOwn`: it is written from now on; else another program does that, and what is set
  /// here lasts as long as the store.
  void read(bool isOwn);
  void change(const Json& changes);
  void rewrite();

  std::string file_;
  bool isOwn_ = true;
  std::unique_ptr<Json> values_;
  std::uint64_t changesLength_ = 0;  ///< bytes in the file of changes since the last rewrite
};

/// All stores of the game, under one data folder. Only the first program that opens the folder writes them.
class Stores {
  class Lock;
  const std::unique_ptr<Lock> lock_;  ///< of the folder; given back after the stores have written their files

 public:
  /// Without a folder they last as long as this object.
  explicit Stores(const std::string& dataFolder = "");
  ~Stores();

  Store preferences;  ///< settings of this computer
  Store saveFile;     ///< the player's one-time flags and choices
  Store credentials;  ///< secrets such as the remembered sign-in

  /// When another program had the folder: reads them anew, and writes them from now on if it is free.
  void takeOver();

  /// For other files. Ends with "/"; a temporary folder when there is no data folder.
  const std::string& folder();

 private:
  std::string folder_;
  bool isTemporary_;
};

}  // namespace eng
