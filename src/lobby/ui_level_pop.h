// A level before the battle: its enemies, rewards and costs.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/enums.h"
#include "data/records/levels.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/level_rewards.h"

namespace game {

/// One for the story, whose levels, two-base levels and weekly challenges it shows, and one for each other
/// mode. What it shows is written into the player's state, where battle and result screens read it.
class UI_LevelPop final : public Behaviour {
 public:
  Ref<Button> btn_goBattle, btn_return;
  Ref<Button> btn_selectLevelPage;  ///< in climbs, the layer that is chosen

  LevelMode myMode = LevelMode::Normal;  ///< of the level shown
  int _getDataLine = 0;                  ///< its number, with the offset of its mode
  int _xhLayer = 0;                      ///< its layer in the loop and the season

  /// `dataLine` is the row of the level, or its layer in the tower, the loop and the season.
  void SetPopPannel(const LevelDataClass& levelData, int dataLine, int difficulty, LevelMode selectMode);
  /// Shows the same level on another difficulty, once it is won on the one below.
  void SelectHighMode(int difficulty);
  void BtnCloseSet();
  /// "Floor 5" of the tower and the season, the waves of a layer of the loop.
  static std::string layerName(LevelMode mode, int layer);

  // What the level holds
  Ref<Label> tx_levelPointName, tx_levelNumber, des;
  Ref<Image> miniMap;
  std::vector<Ref<Button>> btn_diffs;
  Ref<Object> difficultyRow;  ///< what they stand in; only the story and the challenge have difficulties
  std::vector<Ref<Label>> starFactors;
  Ref<Object> mark_downPop;    ///< somebody of the team costs more here
  Ref<Object> mark_canUpRole;  ///< the team has a free position, and somebody to stand there
  Ref<Label> tx_needTicket;

  // Its enemies and rewards
  Ref<Object> gridEnemyHeads, enemyHeadCach;
  Ref<Label> tx_allEnemies;  ///< beside their title
  Ref<Object> iconGrid;      ///< five cells
  /// Fills the cells.
  static void GetSetItem(const Object& cells, const std::vector<LevelReward>& rewards);
  void SetEnemyHead(const LevelDataClass& levelData);
  /// What an enemy's level in the season comes to elsewhere, against the present team.
  static int feltInSeason(int enemyLevel);
  /// Says how an enemy's level compares with the team's, or that the team is empty.
  static Ref<Label> GetEnemyHeadLevelName(int enemyLevel, const Ref<Label>& label);
  /// Fills a list with the kinds of enemies that come; `shownLevel` tells how strong those of a level are.
  static void showEnemies(const Ref<Object>& list, const Ref<Object>& pattern,
                          const LevelDataClass& levelData, const std::function<int(int level)>& shownLevel);

 protected:
  void started() override;

 private:
  void showWhetherItCanBegin() const;
  bool isReached(int difficulty) const;
  /// Of the buttons that choose the difficulty.
  void ResetButtonStatus(int difficulty);
  /// All that is written about the level, and the way into its battle.
  void SetOther(const LevelDataClass& levelData, int dataLine, int difficulty);
  void showStars();
  void showTeamMarks();
  int shownEnemyLevel(int level) const;
  void tellOnce();
};

}  // namespace game
