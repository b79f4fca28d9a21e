// The team screen: which heroes stand on the ten positions of each team, and how far the positions have come.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "features/roster/rune_page_choice.h"
#include "features/roster/team_bonds.h"
#include "features/roster/team_edit_parts.h"
#include "features/roster/ui_ch_head.h"

namespace game {

/// Lives as long as the lobby; other panels find the heads of all heroes here. What it changes is entered
/// into the player's state at once, and sent to the game service when it closes.
class UI_TeamEdit final : public OnlyOne<UI_TeamEdit>,
                          public TeamEditParts,
                          public TeamBonds,
                          public RunePageChoice {
 public:
  Ref<Object> talentHead;  ///< template of a core's icon
  bool iAmOpen = false;
  bool b_readyBattleMode = false;  ///< stands for the line-up before a battle
  bool b_editMode = false;
  bool b_ChChoiceIsOpen = false;                      ///< the list of heroes to choose from is open
  bool b_changeTeamDoing = false;                     ///< heads move because another team is shown
  bool newLogin = false;                              ///< it is being set up
  OrderedMap<std::string, Ref<UI_ChHead>> chHeadDic;  ///< heads of all owned heroes
  OrderedMap<int, std::string> dic_teamID_Name;       ///< names that the player gave

  // What is selected
  std::string selectChKey;                     ///< the hero whose values are shown; empty: none
  int _selectChPoint = -1;                     ///< position; -1: none
  HeadPlace selectHeadType = HeadPlace::None;  ///< `status` of the head that was pressed last
  bool leftOpen = false;                       ///< a hero's values were shown
  int frmTalentHomeTalentLine = -1;            ///< the core that the talent library looks for a hero for

  // Opening and closing
  void BtnOpenSet();
  /// Sends to the game service what has changed.
  void BtnCloseSet();
  void ResetAniAndPannle();
  /// What has changed, one call for each kind, in a fixed order.
  static void SendChanges();

  // Heroes on positions. The selected position is meant.
  void ChangeTeamID(int teamID);
  /// Kept on this computer.
  void BtnSetTeamName(const std::string& name);
  void AddHead(const Ref<UI_ChHeadPoint>& slot);
  void UpHead(const Ref<UI_ChHead>& head);
  /// A toast tells when the player isn't that far yet.
  void DownHead();
  void ReplaceHead(const Ref<UI_ChHead>& head);
  void unselect();
  void EditModeISON();
  void OpenEditMode();
  void CloseEditMode();

  // The heroes to choose from
  /// `frmAdd`: for an empty position.
  void BtnOpenChoiceCH(bool frmAdd);
  void BtnCloseChoiceCH();
  void RestChoicePannel();
  /// Shows only the heroes of one class; 0: all, the highest level first.
  void SelectChoicePannelPage(int jobID);

  /// That the team is full, and which battle opens the next position.
  static std::string WhyFull();
  /// Red points on those of the team who could get a better weapon or a talent core from the bag.
  void MarkWhoCanGrow();

  // Heads and positions
  Ref<UI_ChHead> SetHeadDetail(const std::string& chKey, bool frmHeroStore);
  void PutOnPosition(const Ref<UI_ChHead>& head, int position);
  void PutIntoChoice(const Ref<UI_ChHead>& head);
  /// The head of a hero that the player has just got.
  Ref<UI_ChHead> GetNewHero(const std::string& chKey);
  /// Forgets a hero who stands on no team.
  void RemoveHero(const std::string& chKey);
  void RefeshHeadTalentMark(const std::string& chKey);
  /// Shows a position as it is in the player's state: its level, and whether it is free, for sale or locked.
  void ResetChPoint(int position);

  // Levels of positions, and what heroes cost
  void LevelUp();
  void ResetNeedExp(const std::string& chKey);
  int AverageChPointLevel();
  void RefereshAverageLevelShow();
  void ResetAllCostShow();
  void ResetCost(const std::string& chKey);
  void ResetDesAndCost(const std::string& chKey);
  // Some levels make some heroes dearer
  void ChallModeDownCost();
  void ChallModeReBackCost();

  // The selected hero
  /// `frmChBag`: one of those to choose from.
  void SetLeftDetail(const std::string& chKey, bool frmChBag);
  void ResetAtt(const std::string& chKey);
  void WeaponChange(const std::string& chKey);
  void CallEF_WeaponChange();
  // Marks the heroes that carry the core of the talent library
  void ShowSelectTalent();
  void CloseSelectTalent();

 protected:
  void created() override;
  void started() override;

 private:
  /// Names the pages of the teams, and marks the one that is shown.
  void AwkSetTeamIDPage();
  /// A toast tells when the player isn't that far yet.
  bool mayRemove();
  /// DownHead without asking how far the player is.
  void takeOff();
  void enterInLayout(const std::string& chKey);
  void selectPosition();
  /// From the list; nothing when it shows nobody.
  void choose(const Ref<UI_ChHead>& head);
  void CallLevelUpEffect();
  template <class Change>
  void forDearerHeroes(const Change& change);

  std::vector<Ref<UI_ChHead>> chHeads;  ///< in the list to choose from, when it was opened
  int _needExp = 0;                     ///< to raise the selected position
  RoutineHandle co_callEffect;
};

}  // namespace game
