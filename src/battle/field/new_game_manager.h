// Teaches the game in the story's first five battles.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class MapCube;
class TankStatus;

/// Stands in the maps of those battles, and follows their story: a step comes when its row has been read. In
/// other battles it removes itself.
class NewGameManager final : public OnlyOne<NewGameManager> {
 public:
  Ref<Object> targetMapcube;  ///< the cell on which the first hero lands

  int _nowLevel = 0;  ///< number of the level; 999 beyond the first chapter

  /// This row of the story has been read, and the controls are there.
  bool isRead(int row) const;

  /// Enemies of the first levels have only this share of their hit points.
  static float enemyHpShare();
  /// From the fifth level on gold buys population by itself. The settings turn that off.
  static void SetAutoLevelUp();

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  /// The first battle begins with nothing but the view.
  Routine Set1_1BattleUI();
  void hideControls();
  void showControls();
  void SetCharacterButton();
  /// One of the sounds that the map keeps for its tutorial.
  void ShowNewGameAudio(int _child);
  /// Runs the step once its row of the story has been read.
  void step(int number, int row, void (NewGameManager::*action)());

  void showFirstFighter();
  void showMedic();
  void explainCommands();
  void explainUpgrades();
  void lightSpeed();
  void bringHelp();
  void explainPopulation();
  void say(const Ref<TankStatus>& head, const char* term, float seconds);

  std::array<bool, 4> isOver_{};  ///< the steps
  bool hasControls_ = true;
  std::vector<Ref<Canvas>> hidden_;
  Ref<TankStatus> tankZhanshi, tankYisheng;  ///< heads that come later: the fighter and the medic
  Ref<Object> choiceLight_;
};

}  // namespace game
