// What the player earns and spends in one battle.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// These numbers change only through the operations below. They refuse nothing: who spends asks first.
struct BattleMoney {
  /// Share of an enemy's gold that its death pays.
  inline static float _upGoldGet = 1;
  static const Color colorGold;  ///< of texts that tell what was earned

  int _gold = 0;
  int _allGoldSave = 0;                        ///< all that was gained
  int _oreMy = 0;                              ///< for monsters sent to an opposing base
  int _popNow = 0, _popMax = 0;                ///< population taken by units, and its limit
  OrderedMap<int, int> dic_Xh_itemLine_Count;  ///< won so far: item row to count

  void AwkSetZhanShuDian();
  static int AwkSetPopMax();

  void GoldChange(bool minus, int cost);
  /// Gold with a text and a sound, at a point of the screen.
  void GetGold(int count, Vec2 screen);
  void OreChange(bool minus, int cost);
  void NowPopSet(bool add, int cost, bool toEBase);
  void MaxPopAdd(int add);
  /// Tells all heads which of them fit.
  void ShowCanGoHeadLight();
  void SetGetededItem(int itemLine, int count);
  void CreatOneItem(const std::string& name) const;  ///< its icon
  /// "12.3K"
  static std::string ToThousand(int value);

  // The scene gives these
  Ref<Label> goldText, oreText;
  Ref<Label> goldChangeText, oreChangeTex;                    ///< flash the last change
  Ref<Object> getedBox, grid_xhGetedItems, redPoint_xhGeted;  ///< what was won in the endless loop
};

}  // namespace game
