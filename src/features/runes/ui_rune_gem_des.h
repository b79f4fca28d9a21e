// A gem in detail: beside the board, and as a panel of its own for gems in a list.
#pragma once

#include <string>

#include "data/state/runes_state.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_GemHead;

class UI_Rune_GemDes final : public Behaviour {
 public:
  std::string gemKey;
  Ref<UI_GemHead> selectGem;  ///< the icon that was pressed

  Ref<Image> setIcon;
  Ref<Label> tx_gemName, tx_gemLevel;
  Ref<Object> attGrid, setGrid;  ///< their first children are the templates of lines
  Ref<Button> btn_Down;          ///< takes it off the board
  Ref<Button> btn_LevelUp;
  Ref<Object> obj_levelIsFull;  ///< instead of that button

  void SetAndOpenGemDesPannel(const Ref<UI_GemHead>& gem);
  void BtnCloseMe();
  void CallLevelUp();

  /// The same in words, with a title as UI_Description::des has it.
  static std::string Describe(const std::string& gemKey);
  /// "3 Stingray  Elemental damage +6%": so many joined gems wake it.
  static std::string DescribeSet(int set);
  /// Attributes with their gains, in lines with "name" and "value".
  static void GemsShow(const Ref<Object>& grid, const AttributeMap& gains);

 private:
  /// What the gem gives, and its sets.
  void RessetDesc();
  void ShowHideLevelUpBtn(bool isHighest);
};

}  // namespace game
