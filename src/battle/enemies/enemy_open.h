// Sends the waves of a level.
#pragma once

#include <string>
#include <vector>

#include "battle/enemies/waves.h"
#include "data/enums.h"

namespace game {

class EnemyAI;

/// One in a battle, on the controller's object. The battle is won when all waves are over and no enemy lives.
class EnemyOpen final : public Waves {
 public:
  inline static Ref<EnemyOpen> me;
  inline static int _enemyLife = 0;  ///< enemies alive on the player's side
  // Of what it announces: waves, danger, repairs
  inline static const Color color_nomral = Color::bytes(255, 200, 110),
                            color_warning = Color::bytes(255, 125, 60),
                            color_fix = Color::bytes(177, 234, 100);

  int _waveNow = 0;            ///< waves begun; the loop counts them anew in each layer
  bool isUnderWay = false;     ///< a wave is
  int _startPosition = 0;      ///< row of the first wave
  int _nowtimer = 0;           ///< whole seconds since the wave began
  int startsIn = 0;            ///< seconds until the first wave; 0 before and after that countdown
  bool maxMave = false;        ///< the last one has begun
  bool b_canNextOpen = false;  ///< the player calls the next one
  bool isReverse = false;      ///< routes are walked backwards

  // Modes
  bool b_chongTuFirstOver = false;        ///< clash: the countdown is over
  bool b_xunhuanNeedUseTicket = false;    ///< loop: the layer has to be paid ...
  int _xh_needTili = 0, _xh_nowLine = 0;  ///< ... with that much stamina, for that layer

  /// A new enemy on a way to the player's base; Ways::kAnyRoute leaves the way to chance.
  void GetWayPointSet(int enemyLine, EnemyInput input, int routeID) override;
  /// A new one anywhere, on the side that the input names. It goes on from that point of its way.
  Ref<EnemyAI> GetWayPointSet(int enemyLine, const EnemyInput& input, const Vec3& at);

 protected:
  void created() override;
  void started() override;
  void frame() override;
  EnemyInput inputFor(const WaveChildDataClass& group) const override;

 private:
  /// Reads the level's waves and begins with the first; again for each layer of a loop.
  void AwakeReSet();
  /// That the player sees; in the loop they go on from layer to layer.
  int waveNumber() const;
  void ResetWaveText();
  /// Hard levels leave out the first waves. Returns the row of the first one that comes.
  int GetStartPointAndContinueWave();
  // Makes copies of all enemies that will come, and of those of one group
  void SetAllPrefabPool();
  void SetPrefabPool(const std::string& enemyLines);

  // One wave after the other
  Routine OpenEnemy();
  void ShowWaveTip();
  void WaveAdd();  ///< the next one begins
  void markRoutes(const WaveDataClass& wave);
  /// A way opens, and the wave waits for it.
  Routine routeEvent();
  /// Presents what is new in a wave, while that waits.
  Routine stopEvent(std::string stopID);
  Routine countdown();
  /// The wave goes on until its time is over, the field is clear, or the player calls the next one.
  Routine waveTime(float length);
  void NextButtonOpen(float time);

  void GeniusSet();
  static void SaveEnmeyRouteToDic(const EnemyAI& enemy, int routeID);  ///< for those who look for enemies
  void VictoryCheck();
  void Victory();
  static Routine VictorDialogueIdle();  ///< won, as soon as all is said

  // The endless loop plays one table of waves after the other
  /// Counts on from the layer that was chosen.
  void XunHuanGetWave();
  /// A layer is paid when its fifth wave begins.
  void UseXunHuanModeTickets(int row);
  /// Saves what was reached and begins the next layer, or wins when the player can't pay it.
  Routine nextLayer();
  void XH_GetNowWaveItems();
  /// False when the battle is over.
  bool XH_NextWaveDataSet();
  static void repairEachWave();

  float _timr = 0;
  bool itsVicNoCheck = false;  ///< won
  bool genius9IsOver = false;

  // Given by geniuses so far
  float _saveGeniDmg = 0, _saveGeniHP = 0, _saveGeni37DMG = 0;
  int _saveGeniusZhanShuDian = 0;
};

}  // namespace game
