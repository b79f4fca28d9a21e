// What must happen at the end of a scope, whatever ends it.
#pragma once

#include <functional>
#include <utility>

#include "engine/scene/ref.h"

namespace eng {

/// Also runs when an exception passes, or when the routine around it is stopped. What the call throws is
/// logged.
///
///   const Finally release(*this, [this] { mask->setActive(false); });
class [[nodiscard]] Finally {
 public:
  Finally(const Entity& owner, std::function<void()> call) : owner_(owner), call_(std::move(call)) {}
  ~Finally() { guarded(owner_, call_); }
  Finally(const Finally&) = delete;
  Finally& operator=(const Finally&) = delete;

 private:
  const Entity& owner_;
  std::function<void()> call_;
};

}  // namespace eng
