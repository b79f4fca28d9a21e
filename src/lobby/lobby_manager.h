// The controller of the lobby: its entry, its work in the background, and the only way into a battle.
#pragma once

#include <string>
#include <vector>

#include "data/enums.h"
#include "data/records/levels.h"
#include "engine/scene/only_one.h"
#include "lobby/lobby_parts.h"

namespace game {

class LobbyManager final : public OnlyOne<LobbyManager>, public LobbyParts {
 public:
  using OnlyOne::me;        ///< absent in the other scenes
  static bool b_isNewGame;  ///< the first story level was never won

  Ref<Object> selectHead;                ///< the hero's head that is selected in the team editor
  bool userLvUpAniDoing = false;         ///< "your level rose" is due or open
  bool b_newGameCanSetUserName = false;  ///< the next change of name is free

  // Resources and items
  /// Shows the player's resources as they are held in memory.
  void LocalResetGoldExpShow();
  /// Shows a changed count in the bag and the forge.
  void LocalResetItemsShow(int itemLine, bool redPoint);
  void MathPataTicket();

  // The lobby itself
  /// Takes the loading screen away.
  void InLobbyShow();
  /// Whether the gifts for signing in may open by themselves. They are there before the lobby is shown.
  bool B_CanShowDay7() const;
  void ShowHomeCamera();
  void HideHomeCamera();
  /// Signs the player out.
  void PointerGoLogin();

  // To battle
  void SetBattleMode(int layout);
  /// Begins a battle if the team has heroes and the player can pay the entry, after a warning when nobody of
  /// them stands on the ground; the season has none. `dataLine` is the level's row, or its layer.
  void CheckTicAndGoBattle(int sceneID, LevelMode levelMode, const LevelDataClass& levelData, int difficulty,
                           int dataLine);
  /// Whether that would begin it.
  static bool CanGoBattle(LevelMode levelMode, const LevelDataClass& levelData);

  /// After a battle: opens the place where such battles are chosen, unless the lobby has news.
  void GuideToPreviousLevel(LevelMode mode);

  // From a level to the team editor, and back to the same level
  bool b_frmLevelOpenTeamEdit = false;  ///< the team editor was opened from a level
  /// What was pressed on the way to the level: on the harbour's map a harbour comes first.
  std::vector<Ref<Button>> levelInOtherButtons;
  void SaveLevelButton(const Ref<Button>& button);
  void LevelToTeamEdit();
  /// For the team editor when it closes. Nothing unless it was opened from a level.
  void TeamEditExitAndGoLevel();

 protected:
  void created() override;
  void started() override;
  void frame() override;
  void applicationPaused(bool paused) override;

 private:
  struct Battle {  ///< about to begin
    int sceneID;
    LevelMode levelMode;
    int _difficulty, _dataLine;
  };
  static void tellWhyNot(LevelMode levelMode, int needItemLine);
  void warnAndGo(const Battle& battle);
  void UseTicketGoBattle(const Battle& battle);
  Routine CheckDataSaveAndGoBattleIE(int sceneID);
  Routine LoadToSceneIE(int sceneID);
  /// The steward's tour, a panel, or the rewards that are shown.
  void closeWhatIsOnTop();
  bool isEntering_ = false;      ///< the service is asked whether the battle may begin
  RoutineHandle goingToBattle_;  ///< until the loading screen covers everything
  /// The level, and what was opened on the way to it.
  void CloselevelModePannel();
  Routine openLevelAgain();
  /// Opens the place where battles of a mode are chosen. The story's is always there.
  static void GuideTolevelModePannel(LevelMode levelMode);
  Routine CheckTipBillBoard();

  void NewGameCreatRole();
  /// When the client of the game service is gone.
  void ErrorToLogin();
  std::string lastOnAppPauseTime;  ///< when the program went to the background
};

}  // namespace game
