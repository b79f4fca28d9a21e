// Behaviours of which there is one at a time.
#pragma once

#include "engine/scene/behaviour.h"

namespace eng {

/// `class UI_Bag final : public OnlyOne<UI_Bag>` is found as `UI_Bag::me` from its creation to its end. A
/// class with a created() of its own calls this one first.
template <class Me>
class OnlyOne : public Behaviour {
 public:
  inline static Ref<Me> me;

 protected:
  void created() override { me = static_cast<Me&>(*this); }
};

}  // namespace eng
