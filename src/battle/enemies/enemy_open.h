// Sends the waves of a level.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "data/records/levels.h"
#include "game.h"

namespace game {

class EnemyAI;
struct EnemyInput;

/// One in a battle, on the controller's object. The battle is won when all waves are over and no enemy lives.
class EnemyOpen final : public Behaviour {
 public:
  inline static Ref<EnemyOpen> me;
  inline static int _enemyLife = 0;  ///< enemies alive on the player's side

  int _waveNow = 0, _waveOver = 0, _waveMax = 0;  ///< waves begun, over, and to come in all
  int _startPosition = 0;                         ///< row of the first wave
  int _nowtimer = 0;                              ///< whole seconds since the wave began
  bool maxMave = false;                           ///< the last one has begun
  bool b_canNextOpen = false;                     ///< the player calls the next one
  bool isReverse = false;                         ///< routes are walked backwards
  bool WaveIsMax() const { return _waveOver == _waveMax; }

  // Modes
  bool b_chongTuFirstOver = false;      ///< clash: the countdown is over
  int _upDMG_My = 0;                    ///< clash: how much stronger bought monsters are
  bool b_xunhuanNeedUseTicket = false;  ///< loop: the layer has to be paid
  int _xh_needTili = 0, _xh_nowLine = 0;

  /// Puts an enemy onto a way to the player's base; Ways::kAnyRoute leaves the way to chance.
  void sendEnemy(int enemyLine, EnemyInput input, int routeID);
  /// Puts one anywhere, on the side that the input names. It goes on from that point of its way.
  Ref<EnemyAI> putEnemy(int enemyLine, const EnemyInput& input, const Vec3& at);

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  /// Reads the level's waves and begins with the first; again for each layer of a loop.
  void AwakeReSet();
  void SetAllPrefabPool();

  // One wave after the other
  Routine OpenEnemy();
  void announce();
  void markRoutes(const WaveDataClass& wave);
  /// A way opens, and the wave waits for it.
  Routine routeEvent();
  /// Presents what is new in a wave, while that waits.
  Routine stopEvent(std::string stopID);
  Routine countdown();
  /// The wave goes on until its time is over, the field is clear, or the player calls the next one.
  Routine waveTime(float length);
  void NextButtonOpen(float time);
  Routine SetEnemyPrefab(WaveChildDataClass group, int waveGold);

  void GeniusSet();
  void CallRoleChat(RoleChatTrigger trigger);
  bool ChontTuZhanUpGetOre(int waveOver);
  void Victory();

  // The endless loop
  void XunHuanGetWave();
  void UseXunHuanModeTickets(int wave);
  Routine nextLayer();

  TableRef<WaveDataClass> waves_;
  std::vector<int> makeOverList;  ///< groups that still come, each as its enemy
  float _timr = 0;
  bool itsVicNoCheck = false;  ///< won
  bool genius9IsOver = false;

  // Given by geniuses so far
  float _saveGeniDmg = 0, _saveGeniHP = 0, _saveGeni37DMG = 0;
  int _saveGeniusZhanShuDian = 0;
};

}  // namespace game
