// The grid of the talent cores that the player owns.
#pragma once

#include <string>

#include "features/talents/ui_talent.h"
#include "game.h"

namespace game {

/// A core is known by its key: its row of the talent table and its quality, "12|3".
struct TalentBooks {
  Ref<Object> talentBookGrid;
  Ref<Object> talentHead;  ///< template of a core
  OrderedMap<std::string, Ref<UI_TalentBookItem>> talentBookDic;

  void CreatTalentBook();
  /// Makes the item of a core; absent, with a report, when the key is wrong. With `b_save` it goes into the
  /// grid. Cores of quality 0 and 1 are fragments, counted by what they are worth.
  Ref<Object> SetTalentBookDetail(const std::string& talentKey, int count, bool b_save);
  /// One core less or more. Taking one that the player doesn't own is reported and changes nothing.
  void TalentBookAddMinus(const std::string& talentKey, bool minus);
};

}  // namespace game
