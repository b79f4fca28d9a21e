// The library of talents: each rises for all heroes who carry it.
#pragma once

#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_RecomendScroll;

/// A talent in the library's grid.
class UI_TalentHomeHead final : public Behaviour {
 public:
  int _talentLine = 0;
  int _nowLevel = 1;
  bool b_canUp = false;  ///< there are enough fragments for the next level

  Ref<Image> im_icon;
  Ref<Label> tx_title, tx_level, tx_haveExp;
  Ref<Slider> slider_exp;
  Ref<Object> im_levelUpMark, selectLight;

  /// Shows the talent's level and fragments anew.
  void ResetExpShow();

 protected:
  void started() override;
};

class UI_TalentHome final : public OnlyOne<UI_TalentHome> {
 public:
  bool b_iAmOpen = false;
  OrderedMap<int, Ref<UI_TalentHomeHead>> dic_talentLine_headCom;
  Ref<UI_TalentHomeHead> selectHead;  ///< absent until one is chosen
  int _selectLine = -1;

  Ref<Object> obj_tipsBox;  ///< in place of it until one is chosen
  Ref<Object> left;         ///< the selected talent
  Ref<Object> grid_talent;
  Ref<UI_TalentHomeHead> headCach;  ///< the template
  Ref<Label> tx_canUpCount;

  // The selected talent
  Ref<Image> im_talent;
  Ref<Label> tx_name, tx_selectLevel, tx_des;
  std::vector<Ref<Object>> attRows;  ///< its value at qualities 2 to 4, now and at the next level
  Ref<UI_RecomendScroll> ui_RecomendScroll;
  Ref<Button> btn_talentHaveInTeam, btn_talentHaveInBag;  ///< lead to the heroes who carry it
  Ref<Object> needs;
  Ref<Label> tx_needExp, tx_needGold;
  Ref<Button> btnTs_levelUp, btn_getExp;
  Ref<Button> btnTs_onceBreak;  ///< tells how many cores of the talent could become fragments
  Ref<Object> ts_levelIsFull;
  Ref<Object> tx_coreLimit;  ///< warns that the next level ends the improving of its cores

  void BtnOpenSet() { open(false); }
  /// Sends the new levels to the game service.
  void BtnCloseSetSave();
  /// Goes to one talent from a hero, to whom closing leads back.
  void OpenMeFrmRoleSet(int talentLine, bool open);
  /// Back from the heroes among whom one was looked for.
  void ReturnToMe() { open(false); }

  /// Shows levels and counts as they are now.
  void Refresh();
  void ResetLeft(int talentLine);
  void BtnLevelUp();
  void GoToTeam();
  void GoToRoleBag();

 protected:
  void created() override;
  void started() override;

 private:
  void open(bool isFromHero);
  void CanLevelUpCount();
  void ResetAttShow();
  /// The talent's value by quality, now and at the next level.
  void LevelUpAttShow(int level);
  void LevelUpSet(int level);
  void BtnGetCanBreakCount(bool needsThem);
  void SetTeamAndRoleBagHaveTalent();

  std::vector<Ref<Object>> otherResources_;  ///< that the bar showed before
};

}  // namespace game
