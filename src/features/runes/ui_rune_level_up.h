// A gem rises in level by the gems it is fed.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/gems.h"

namespace game {

class UI_GemHead;

class UI_Rune_LevelUp final : public OnlyOne<UI_Rune_LevelUp> {
 public:
  bool b_iAmOpen = false;
  std::string selectKey;  ///< the gem that rises. Its key changes with its level

  Ref<Image> im_head, im_mark;  ///< the gem, and its set's mark
  Ref<Label> tx_WeaName, tx_weaLevel, tx_newLevel;
  Ref<Label> tx_allExp, tx_progressExp;
  Ref<Slider> scro_expProgress;
  Ref<Object> attGrid;  ///< values now, and then
  Ref<Button> btn_levelUp;
  Ref<Object> grid;  ///< what it can be fed
  Ref<Object> obj_noFood;
  Ref<Label> tx_selectCout;
  std::vector<Ref<Button>> btn_sorts;
  Ref<Toggle> toggle_quality;  ///< what BtnPageQuality last did, which stays so in each order
  Ref<Object> ts_showLevelUpOver, attGrid_result;  ///< what came of it
  Ref<Label> tx_resultLevel;

  void CallMe(const std::string& gemKey);
  void BtnCleseMe();
  void BtnCloseResult();
  /// 0: lowest level first, 1: highest.
  void SetWeaChoicePannelPage(int order);
  /// Gems that are good for nothing else come first, or last.
  void BtnPageQuality(bool b_lowToHith);
  void ClickMeToLevelUp(const Ref<UI_GemHead>& icon);
  void Btn_Cloud_LevelUp();

 private:
  void showFood();
  /// Marks it while it is chosen, with what it brings.
  void showChosen(const UI_GemHead& icon) const;
  void ResetExpAndLevel();
  Routine CallProgressAni(int from, int to);
  void SetProgressOver(int experience);
  Routine send();
  void LevelUp_OverSet(const std::string& newKey);
  GemLevel gem() const;
  /// All that the gem has gathered since level 1.
  int NowWeaponHeapExp() const;
  /// What the chosen gems bring.
  int _inputExp() const;

  int _selectPageID = 0;
  std::vector<std::string> list_dogGems;  ///< keys of those that are chosen
  int _saveHeapExp = 0;                   ///< on the bar
  std::string oldStatus;                  ///< what lists of gems were shown for before
  RoutineHandle co_ani, sending_;
};

}  // namespace game
