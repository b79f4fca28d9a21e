// The bag of weapons that no hero carries: all of them, or those to choose from for a hero.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_WeaponHead;

class UI_WeaponBag final : public OnlyOne<UI_WeaponBag> {
 public:
  bool iAmOpen = false;
  Ref<Object> bagPannel;  ///< leaves room for the hero's weapon when it has to
  Ref<Object> bagGrid;
  Ref<UI_WeaponHead> uI_WeaponHead;  ///< the template of all icons of weapons
  Ref<Object> btn_notHaveToGetWay;   ///< shown when there is no weapon at all
  Ref<Button> btn_breakMore;
  Ref<Object> obj_nothingFits;  ///< the same when the hero could carry none of them
  Ref<Label> tx_title, tx_who, tx_count;

  /// All of them, from the lobby.
  void BtnOpenSet();
  /// Those that the selected hero could carry first, the finest first; the others are grey. `tankWeaTypeID`
  /// lists the types.
  void CallMe(const std::string& tankWeaTypeID);
  void CloseMe();
  /// Shows what is in the bag now.
  void ResetShow();
  /// Shows the first weapon in detail.
  void ChooseFirst();
  /// Rings the icon that was pressed, in its list.
  void MarkChosen(const UI_WeaponHead& icon);

  /// Marks a weapon that the player hasn't looked at.
  void MarkNew(const std::string& weaKey) { newWeapons_.insert(weaKey); }
  /// The same for one that a task has brought. `needGuide`: it is shown, with the way to who could carry it.
  void CreatOneWeapon(const std::string& weaKey, bool needGuide);

 protected:
  void started() override;

 private:
  void open(const std::string& title);
  /// Icons for so many weapons.
  void makeIcons(std::size_t count);

  bool isForHero_ = false;
  std::vector<int> types_;            ///< that the hero can carry
  std::set<std::string> newWeapons_;  ///< not looked at yet
};

}  // namespace game
