// Talent cores, the collection handbook and the genius tree.
#pragma once

#include <string>
#include <vector>

#include "data/state/players_part.h"
#include "engine/base/event.h"
#include "game.h"

namespace game {

struct TalentsState {
  inline static constexpr PlayersPart<TalentsState> me{};

  /// A core's fragments: its row, how many more there are, and whether the player should hear of it.
  inline static Event<int, int, bool> talentExpChanged;
  inline static Event<> handbookChanged;

  OrderedMap<std::string, OrderedMap<std::string, int>>
      dic_ChKey_TalentID_QualityID;                 ///< cores fitted to a hero
  OrderedMap<std::string, int> dic_HaveTalentBook;  ///< cores owned, by key
  OrderedMap<std::string, int> dic_talentID_LockStatus;
  OrderedMap<int, int> dic_TalentLine_HaveExp;  ///< fragments
  OrderedMap<int, int> dic_TalentLine_Level;
  std::vector<int> list_AddedGeniusLine;

  /// "role", "monster", "weapon", "device" or "talent" to row to awakening step (0 to 2) to its status. An
  /// entry exists once the row was collected.
  OrderedMap<std::string, OrderedMap<int, OrderedMap<int, int>>> dicHandBook_Type_Line_QIDOrStatus;
  OrderedMap<std::string, float> dic_handBookAtt_Float;  ///< bonuses of awakenings, given to heroes in battle

  /// Changes the fragments of a core in memory. A removal may go below 0; removing what was never held is
  /// logged and changes nothing.
  void AddMiusTalentEXPToLocal(int talentLine, int count, bool add, bool showPrompt);
  /// Enters a row as collected.
  void SaveHandBookActive_OnlyData(const std::string& type, int line);
};

}  // namespace game
