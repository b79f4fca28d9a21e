// The controller of a running battle.
#pragma once

#include <string>

#include "battle/field/battle_bonuses.h"
#include "battle/field/battle_line_up.h"
#include "battle/field/battle_money.h"
#include "battle/field/battle_pace.h"
#include "battle/field/battle_placement.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One in each battle, put together from one record for each concern. All others reach it by `gameManager`.
class GameManager final : public Behaviour,
                          public BattleMoney,
                          public BattleBonuses,
                          public BattleLineUp,
                          public BattlePlacement,
                          public BattlePace {
 public:
  static Ref<GameManager> gameManager;              ///< absent outside a battle
  static int _victoryID;                            ///< 0 undecided, 1 won, 2 lost
  inline static bool b_chongTuStartBattle = false;  ///< clash: the player is ready

  /// Templates by name, kept for the run once they were loaded.
  static OrderedMap<std::string, Ref<Object>> dic_effectPool, dic_bulletPool, dic_enemyPool;
  inline static OrderedMap<int, int>
      dic_enmInsID_routeID;  ///< living enemies by their instance, to their way

  // Money
  void GoldChange(bool minus, int amount);
  void NowPopSet(bool add, int amount);

  /// Wins the battle, unless it is over.
  void VictorySet();

  // The scene gives these; a battle also runs without them
  Ref<Label> goldText;
  Ref<Object> hpSlider, hpSlider_My;  ///< patterns of the bars of enemies and units
  Ref<Object> bloodBox;               ///< takes the bars

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  int startPopulation() const;
};

}  // namespace game
