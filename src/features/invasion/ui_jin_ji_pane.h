// An invader before the battle against its companions.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_JinJiMoWuPoint;

/// Beside the UI_LevelPop of the same object.
class UI_JinJiPane final : public Behaviour {
 public:
  Ref<Image> im_monster;
  Ref<Label> tx_lv, tx_remainHp, tx_remainTime, tx_tipdes, tx_mapDes, tx_hit, tx_pointName;
  Ref<Slider> slider_monHp;
  Ref<Button> btn_callDeadReward;
  Ref<Object> rankGrid;  ///< who has hit it; the first row is the template
  Ref<Object> nobody;    ///< instead of rows

  /// Chooses the level of its battle, and shows both.
  void SetJijiMoWuShow(const UI_JinJiMoWuPoint& point);

 private:
  void ShowJinJiOneMonsterDamageRank(const UI_JinJiMoWuPoint& point);
  static void ShowJinJiDeadReward(const OrderedMap<int, int>& box);
};

}  // namespace game
