// Where a weapon eats others: to rise in level, or to be refined. Both use one list of what can be used up.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/cloud_list.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/weapon_levels.h"

namespace game {

class UI_DeviceHead;
class UI_WeaponHead;

struct WeaponGrowthParts {
  Ref<Label> tx_title, tx_who;
  std::vector<Ref<Button>> btn_modes;  ///< level up, refine
  Ref<Image> im_head, im_Quality;
  Ref<Label> tx_WeaName, tx_type;

  // Level up
  Ref<Object> group_LevelUp;
  Ref<Label> tx_weaLevel, tx_newLevel;
  Ref<Label> tx_allExp, tx_progressExp;
  Ref<Slider> scro_expProgress;
  Ref<Object> attGrid;       ///< lines of values now and then
  Ref<Object> tx_lastLevel;  ///< warns that the highest level ends all other work on the weapon
  Ref<Label> tx_needItemGold;
  Ref<Button> btn_levelUp;

  // Refine
  Ref<Object> group_JingLian;
  std::vector<Ref<Object>> im_jing;
  Ref<Object> entryGrid;  ///< the weapon's entries, and the one that will come
  Ref<Label> tx_needItem1;
  Ref<Button> btn_goChange, btn_canGetShow;

  // What can be used up
  Ref<Object> grid;
  std::vector<Ref<Button>> btn_sorts;
  Ref<Label> tx_needCheck, tx_selectCout;
  Ref<Object> obj_noFood;  ///< instead of an empty list
  Ref<Label> tx_noFood;
  Ref<Object> btn_getFood;          ///< tells where to get some
  Ref<Object> tx_tipEngouthDogWea;  ///< tells that there is more of an item than is shown

  // What came of it
  Ref<Object> ts_showLevelUpOver;
  Ref<Object> attGrid_result;
  Ref<Label> tx_resultLevel;
  Ref<Object> obj_openDeviceSlot;  ///< with the slots that the new level has opened
  std::vector<Ref<UI_DeviceHead>> devSlostHeads;
};

class UI_WeaponJingLian final : public OnlyOne<UI_WeaponJingLian>, public WeaponGrowthParts {
 public:
  std::string selectWeaKey;  ///< the weapon that grows

  /// For the weapon that is shown in detail; 0 to rise in level, 1 to be refined.
  void CallMe(int typeID);
  void BtnCleseMe();
  /// 0 lowest level first, 1 highest, 98 plainest, 99 finest.
  void SetWeaChoicePannelPage(int order);

  void ClickMeToLevelUp(const Ref<UI_WeaponHead>& icon) { choose(icon); }
  /// Asks first when the weapon has been levelled up.
  void ClickMeToJingLian(const Ref<UI_WeaponHead>& icon);
  /// Asks first when something precious would be eaten.
  void Btn_Cloud_LevelUp();
  void Btn_Cloud_ChangeNewEntry();
  /// What refining can bring.
  void BtnShowCanGet();
  void BtnCloseResult();

 private:
  struct Food {       ///< a weapon of the player, or one piece of an item
    std::string key;  ///< "item=row|quality" for items
    WeaponExperience worth;
    bool isChosen = false;

    bool isItem() const { return key.starts_with("item"); }
  };
  void findFood();
  /// Items that can be fed to weapons.
  void CreatDogWeapon();
  void showFood();
  void showItem(UI_WeaponHead& icon, const Food& food);
  /// The term that tells why it can't be used up as well; empty when it can.
  std::string whyNotChosen(const Food& food) const;
  void choose(const Ref<UI_WeaponHead>& icon);
  void showChosen();
  CloudList chosenKeys() const;
  int chosen() const;
  // The term that tells why the chosen ones can't be used up yet; empty when they can
  std::string whyNotFed() const;
  std::string whyNotRefinedYet() const;
  /// What all of them bring.
  int AllSelectWeaGiveExp() const;
  /// After the weapon has changed.
  void showGrown();

  void SetLevelUpDetail();
  /// How many of the chosen weapons are epic, finer than the one that eats them, or rare like it.
  int preciousFood() const;
  void Cloud_LevelUp();
  void LevelUp_OverSet(int oldLevel, const OrderedMap<std::string, float>& old);
  Routine ProgressAniIE(int from, int to);
  void showProgress(int experience);
  void ShowAttChange(int oldLevel, const OrderedMap<std::string, float>& old);
  void SetJingLianDetail();
  /// `needed`: weapons for the next refining; 0 when there is none.
  void ResetSelectDetail(int needed);
  void OverSet_WeaponEntryChange_SetNewEntry(const std::string& newEntry);
  WeaponExperience weapon() const;

  bool isRefining_ = false;
  int _selectPageID = 98;  ///< the plainest first: nobody misses them
  std::vector<Food> food_;
  int _saveHeapExp = 0;      ///< on the bar
  bool hasNewSlot_ = false;  ///< for a device, as the last result tells
  RoutineHandle co_ani;
};

}  // namespace game
