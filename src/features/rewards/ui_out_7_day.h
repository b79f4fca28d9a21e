// The gifts of seven days as the lobby shows them after a sign-in.
#pragma once

#include <vector>

#include "data/records/items.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/sign_in_days.h"

namespace game {

/// Mirrors the panel of the gifts, which fills it and takes the gift.
class UI_Out7Day final : public Behaviour {
 public:
  std::vector<Ref<Object>> dayHead;  ///< a slot for each day
  Ref<Object> ef_day1_6;             ///< shines on the day that can be claimed

  /// Days count from 1.
  void SetDayHead(int _day, const ItemDataClass& pack, GiftDay status);
  void GetOverDelectOut7DailyMp();
};

}  // namespace game
