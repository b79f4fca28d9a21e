// The bag of everything that the player owns, and the way in which rewards of the game service are shown.
#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "data/account/rewards.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One page for each kind of thing. Weapons and devices that heroes carry aren't in it.
class UI_Bag final : public OnlyOne<UI_Bag> {
 public:
  bool iAmOpen = false;

  // By page
  std::vector<Ref<Button>> tabs;
  std::vector<Ref<Object>> lists;  ///< what scrolls them
  Ref<Object> gridGemChild, choiceGrid_InTalentMy, gridWeapon, choiceGrid_InMy, gridDevice;

  Ref<Object> itemCach, weaponCach, deviceCach;  ///< templates
  Ref<Button> btn_sort;
  Ref<Button> btn_break;   ///< to where cores are broken up
  Ref<Label> tx_room;      ///< how many weapons there are, and can be
  Ref<Label> tx_empty;     ///< instead of a page without anything
  Ref<Object> redPointIn;  ///< on the way in: there are new boxes to open

  void BtnSetInMy();
  void BtnSetColse();
  void ShowPage(int page);
  /// Turns the order of weapons and devices: the finest first, or last.
  void BtnSort();
  /// Shows what the player owns now.
  void Refresh();
  void CheckBoxRedPoint();
  /// Marks an item that was just gained, until it is pressed or the bag closes.
  void MarkNew(int item);

  /// That can be opened at once.
  static int boxesHeld();
  /// Whether the forge has to wait for room.
  static bool ChcekWeaponIsFull();
  /// Whether nobody can be recruited.
  static bool ChcekHeroIsFull();

  /// Reveals rewards that the player has just got, whatever they are. A hero's details open first, below the
  /// others.
  static void CreatLocalAndShowMoreTypeItems(const Rewards& given);
  static void CreatRoleAndShow(const std::string& chKey);

 protected:
  void created() override;
  void started() override;

 private:
  enum Page { kItems, kCores, kWeapons, kGems, kDevices, kPages };
  using Keys = std::vector<std::string>;
  Keys keysOf(Page page) const;
  Ref<Object> makeIcon(const std::string& key);
  void showIcon(const Object& icon, const std::string& key) const;

  Page page_ = kItems;
  bool finestFirst_ = true;
  std::set<int> newItems_;                                          ///< rows
  std::array<OrderedMap<std::string, Ref<Object>>, kPages> icons_;  ///< by what they show
  int seenBoxes_ = 0;                                               ///< when the player last looked
};

}  // namespace game
