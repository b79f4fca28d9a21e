// The clash before the battle: two opponents to choose from.
#pragma once

#include <string>

#include "backend/calls/clash.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_ChongTuPane final : public Behaviour {
 public:
  Ref<Label> tx_remainCount, tx_reaminChongTuTime;  ///< clashes left today, and when there are new ones
  Ref<Button> btn_addCount;
  Ref<Object> iconGrid;                        ///< rewards
  Ref<Label> tx_chongItemUpPer, tx_temaLevel;  ///< what the team's level adds to them

  // The opponents
  Ref<Label> tx_normalName, tx_hardName;
  Ref<Image> im_normal, im_hard;
  Ref<Object> heads_normal, heads_hard;
  Ref<Button> btn_chongNormal, btn_chongHard;

  /// Asks for the opponents, and shows everything.
  void GetSetChongTuData();
  /// Offers another clash for diamonds or gold.
  void BtnCallAddCount();
  void BtnCloseSet();

 private:
  /// Shows the attempts that are left, and until when.
  void GetChongTuData();
  /// Shows what the team's level adds to rewards.
  void SetChongItemUpShow();
  void GetEnemyUserData_OverSet(const calls::ClashRound& round);
  /// Shows how long it takes until the next day, and what it brings.
  Routine watchClock();
  void SetEnemyTeamHeads(const std::string& id, const calls::ClashOpponent& opponent);
  void fight(const std::string& id, const calls::ClashOpponent& opponent);
  void BuyChongCount(bool inDiamonds);

  calls::BoughtClashes bought_;
  bool hasOpponents_ = false;
  RoutineHandle watching_;
};

}  // namespace game
