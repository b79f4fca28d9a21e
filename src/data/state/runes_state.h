// Rune pages, their gems, and the tables derived from gem and set rows.
#pragma once

#include <string>
#include <vector>

#include "data/state/players_part.h"
#include "data/state/weapons_state.h"
#include "engine/base/event.h"
#include "game.h"

namespace game {

struct RunesState {
  inline static constexpr PlayersPart<RunesState> me{};

  inline static Event<> makingStopped;  ///< before all gems were shown

  OrderedMap<int, OrderedMap<std::string, std::string>>
      dic_RuneID_Pos;                                      ///< page to board position to gem key
  OrderedMap<int, std::vector<int>> dic_RuneID_AwakeSets;  ///< set rows awakened on a page
  OrderedMap<int, std::string> dic_RuneID_Name;
  OrderedMap<int, AttributeMap> dic_RuneID_GemAtt;  ///< sum of the page's gems
  OrderedMap<int, AttributeMap> dic_RuneID_AllAtt;  ///< with the awakened sets
  OrderedMap<std::string, int> dic_GemKey_Exp;
  OrderedMap<std::string, bool> dic_GemKey_InTeam;

  // The reveal of what one forging run made, one gem after the other
  std::vector<std::string> list_CanMakeGemSave;
  bool makingGem = false, makingEnd = false;
  std::string makingGemKey;
  float _biuldDiaTime = 0.13f;  ///< seconds between two gems

  // Derived from the tables at the start
  std::vector<std::string> gemAttNamas;  ///< 17 translated names, the keys of all rune attribute maps
  OrderedMap<int, AttributeMap> dataGemDic, dataSetDic;  ///< by row

  void AwakeGetGemAttNames();
  void AwakeGemList();
  void AwakeSetList();
  /// Enters the 17 names with the value 0.
  void AddNullValue(AttributeMap& attributes) const;
  void NewGameRune0Set();
  /// Works out what each page gives to heroes.
  void AwakeGetGemAttAndAllAtt();
  /// The same for one page.
  void Replace_SetAtt_GemAtt(int page);
  /// One attribute as the player reads it: "Crit: +12.5%".
  std::string GetGemDes(const std::string& name, const AttributeMap& attributes) const;

  void StartMakingDiamond();
  void StopMakingDiamond();

 private:
  Routine MakingDiamond();
  RoutineHandle making_;
};

}  // namespace game
