// The seven-day packs as the lobby shows them.
#pragma once

#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "game.h"

namespace game {

class UI_DailyPackageHead;

/// Mirrors the panel of the packs, which fills it and hears when a pack is claimed here.
class UI_Out7Day final : public Behaviour {
 public:
  std::vector<Ref<Object>> dayHead;  ///< a slot for each day
  Ref<Object> ef_day1_6;             ///< shines on the day that can be claimed, unless it is the last
  int _canGetchildID = 0;            ///< index of that day

  /// Days count from 1. `status`: "canGet", "getOver", or anything else for later days.
  void SetDayHead(int _day, const SpriteRef& headSp, int _packLine, int _itemCount, const std::string& status,
                  const Ref<UI_DailyPackageHead>& headCom);
  void SetToGetOver();
  void GetOverDelectOut7DailyMp();

 private:
  void offer(int index, const Ref<UI_DailyPackageHead>& headCom);
};

}  // namespace game
