// Readers for the files of a bundle, which know what else is in the bundles.
#pragma once

#include "engine/content/library.h"

namespace eng {

/// `Base` is the reader of the file's format.
template <class Base>
class BundleReader : public Base {
 public:
  template <class... Args>
  BundleReader(Library& library, const BundleFile& bundle, Args&&... args)
      : Base(std::forward<Args>(args)...), library_(library), bundle_(bundle) {}

  std::shared_ptr<const void> asset(AssetType type, std::string_view name) override {
    if (auto found = library_.assetFor(bundle_, type, name)) return found;
    this->wrong(library_.missing(type, name));
    return nullptr;
  }
  void wasRead(const Field& field, const Json& value) override {
    library_.judge().inspect(field, value, *this);
  }

 protected:
  Library& library_;
  const BundleFile& bundle_;
};

}  // namespace eng
