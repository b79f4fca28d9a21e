// The controller of a running battle.
#pragma once

#include <vector>

#include "battle/field/battle_bonuses.h"
#include "battle/field/battle_factory.h"
#include "battle/field/battle_line_up.h"
#include "battle/field/battle_money.h"
#include "battle/field/battle_outcome.h"
#include "battle/field/battle_pace.h"
#include "battle/field/battle_placement.h"
#include "battle/field/battle_queries.h"
#include "battle/field/wave_prompts.h"
#include "engine/ui/canvas.h"
#include "game.h"

namespace game {

class SkillButton;

/// One in each battle, put together from one record for each concern, which has its operations and source
/// files too. All others reach it by `gameManager`. What the scene gives may be missing: a battle also runs
/// without.
class GameManager final : public Behaviour,
                          public BattleMoney,
                          public BattleBonuses,
                          public BattleLineUp,
                          public BattlePlacement,
                          public BattlePace,
                          public BattleFactory,
                          public BattleQueries,
                          public WavePrompts,
                          public BattleOutcome {
 public:
  inline static Ref<GameManager> gameManager;  ///< absent outside a battle

  inline static const Color colorTalent = Color::hex(0xFFA0EB);  ///< of texts about a talent at work
  inline static const Color colorDevice = Color::hex(0xBCFFF8);  ///< and about a device

  /// One of the first four levels.
  static bool IsNewGame();
  /// From now on what the player gets is listed, and told while the battle runs.
  void HearOfItems();

  // The scene gives these
  inline static Ref<Canvas> canvasBG;          ///< the one of the deploy bar
  std::vector<Ref<Canvas>> mainCanvas;         ///< not drawn while an opposing base is shown
  Ref<Object> hpSlider, hpSlider_My;           ///< patterns of the bars of enemies and units
  Ref<Object> bloodBox, bloodBoxEnemy;         ///< take the bars, of each side
  Ref<Object> rangeDuxingMesh;                 ///< pattern of a circle around units that fight alone
  Ref<Object> TankJobMettleMark;               ///< pattern of the marks over units ...
  Ref<Object> markJobMettelBox;                ///< ... and what takes them
  Ref<Object> AlterChoicePannel;               ///< upgrades to choose from
  std::vector<Ref<SkillButton>> skillButtons;  ///< of the commander

 protected:
  void created() override;
  void started() override;
  void frame() override;
  void applicationPaused(bool paused) override;

 private:
  void InitSet();
  /// Builds the units of the line-up, off the field.
  Routine AwakeCreatHeroBtnAndResetCh();
  void ShowGuideImage();
  /// Now and then a hero who has room asks to be placed.
  void CheckPopCallTipsChat();

  float _tipsTimr = 0;  ///< seconds since then
};

}  // namespace game
