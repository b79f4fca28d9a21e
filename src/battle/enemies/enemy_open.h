// Sends the waves of a level.
#pragma once

#include <vector>

#include "data/records/levels.h"
#include "game.h"

namespace game {

struct EnemyInput;

/// One in a battle, on the controller's object. The battle is won when all waves are over and no enemy lives.
class EnemyOpen final : public Behaviour {
 public:
  inline static Ref<EnemyOpen> me;
  inline static int _enemyLife = 0;  ///< enemies alive on the player's side

  OrderedMap<int, Ref<Object>> emeyLine_emeyCach;  ///< row of an enemy to its template

  int _waveNow = 0, _waveOver = 0, _waveMax = 0;  ///< waves begun, over, and to come in all
  int _startPosition = 0;                         ///< row of the first wave
  int _nowtimer = 0;                              ///< whole seconds since the wave began
  bool maxMave = false;                           ///< the last one has begun
  bool b_canNextOpen = false;                     ///< the player calls the next one
  bool isReverse = false;                         ///< routes are walked backwards

  // Modes
  bool b_chongTuFirstOver = false;      ///< clash: the countdown is over
  int _upDMG_My = 0;                    ///< clash: how much stronger bought monsters are
  bool b_xunhuanNeedUseTicket = false;  ///< loop: the layer has to be paid
  int _xh_needTili = 0, _xh_nowLine = 0;
  bool XH_needCheckGetitem = false;  ///< a result could not be saved

  // Given by geniuses so far
  float _saveGeniDmg = 0, _saveGeniHP = 0, _saveGeni37DMG = 0;
  int _saveGeniusZhanShuDian = 0;
  bool genius9IsOver = false;

  /// Puts an enemy onto a way to the player's base; GetWaypointManager::kAnyRoute leaves the way to chance.
  void sendEnemy(int enemyLine, EnemyInput input, int routeID);

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  Routine OpenEnemy();
  /// The wave goes on until its time is over, the field is clear, or the player calls the next one.
  Routine waveTime(float length);
  Routine SetEnemyPrefab(const WaveChildDataClass& group, int waveGold);
  bool B_NeedCountTime() const;
  void SetAllPrefabPool();

  TableRef<WaveDataClass> waves_;
  std::vector<int> makeOverList;  ///< groups that still come, each as its enemy
  float _timr = 0;
  bool itsVicNoCheck = false;  ///< won
};

}  // namespace game
