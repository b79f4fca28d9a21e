// The explanation beside whatever was pressed.
#pragma once

#include <functional>
#include <string>

#include "data/records/talents.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Description;

/// On the pop-up itself, of which each scene has one. What it shows, and what can be done there, the icon
/// tells.
class UI_DescriptionManager final : public OnlyOne<UI_DescriptionManager> {
 public:
  Ref<Label> tx_title, tx_des;
  Ref<Object> talentBox;    ///< for talent cores: whether the core works, and its lock
  Ref<Object> detailGroup;  ///< for items: how many there are, where to get and how to use them
  Ref<Button> btn_go, btn_go2, btn_go3;

  // From the pointer to the upper left corner, in canvas units
  Vec2 v2Fix1{-70, -200};  ///< with room on the right
  Vec2 v2Fix2{-1040, -200};
  Vec2 Y_Fix1{0, 200};  ///< added near the lower edge
  Vec2 Y_Fix2{0, 50};   ///< taken off near the upper edge

  Ref<UI_Description> selectCom;  ///< what was explained last

  /// `force`: it was held, or the pointer rested on it, long enough.
  void OpenDescription(const Ref<UI_Description>& desCom, bool force);
  void CloseDescription();
  /// A text with a title, see UI_Description::des.
  void SetTxDes(const std::string& des);

  /// What a core does at a level (from 1) and quality, with its name as the title.
  static std::string GetTalentDes(const TalentDataClass& talentData, int _talentLine, int _level,
                                  int _quality);
  /// What an item is for, with its name as the title.
  static std::string GetItemDes(int _itemLine);
  /// How much room the pop-up wants to the right of the pointer.
  static float RoomFor(float screenWidth);

 protected:
  void frame() override;

 private:
  void show();
  Vec2 placeFor(Vec2 pointer) const;

  void showButtons();
  void ShowTalentBox();
  void ShowDetailGroup();
};

}  // namespace game
