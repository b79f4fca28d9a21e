// What is kept on this computer between runs. A kill at any moment loses nothing saved before.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"

namespace eng {

/// Small settings. Missing ones read as the fallback.
class Preferences {
 public:
  virtual ~Preferences() = default;
  virtual bool has(const std::string& key) const = 0;
  virtual int whole(const std::string& key, int fallback = 0) const = 0;
  virtual float number(const std::string& key, float fallback = 0) const = 0;
  virtual std::string text(const std::string& key, const std::string& fallback = "") const = 0;
  virtual void set(const std::string& key, int value) = 0;
  virtual void set(const std::string& key, float value) = 0;
  virtual void set(const std::string& key, const std::string& value) = 0;
  virtual void remove(const std::string& key) = 0;
  virtual void clear() = 0;
};

/// Typed values under text keys. Reading a key as another type than it was saved with throws; a missing key
/// answers the fallback.
class SaveFile {
 public:
  virtual ~SaveFile() = default;
  virtual bool has(const std::string& key) const = 0;
  virtual void remove(const std::string& key) = 0;
  /// For bool, int, float, text, bytes as text, lists, and maps from int or text to int, bool, text or list.
  template <class T>
  T get(const std::string& key, const T& fallback = {}) const;
  template <class T>
  void set(const std::string& key, const T& value);

 protected:
  virtual const void* find(const std::string& key) const = 0;
  virtual void* change(const std::string& key) = 0;
  virtual void save() = 0;
};

/// Secrets such as the sign-in of this computer, in a file that only its owner can read.
class Credentials {
 public:
  virtual ~Credentials() = default;
  virtual std::string get(const std::string& key) const = 0;
  virtual void set(const std::string& key, const std::string& secret) = 0;
  virtual void remove(const std::string& key) = 0;
};

/// All under one data folder; without a folder they last as long as the world.
class Stores {
 public:
  explicit Stores(std::string dataFolder);
  ~Stores();
  Preferences& preferences();
  SaveFile& saveFile();
  Credentials& credentials();
  /// Ends with "/"; a temporary folder when there is no data folder.
  const std::string& folder() const { return folder_; }

 private:
  std::string folder_;
  std::unique_ptr<Preferences> preferences_;
  std::unique_ptr<SaveFile> saveFile_;
  std::unique_ptr<Credentials> credentials_;
};

}  // namespace eng
