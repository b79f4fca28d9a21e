// The Deep: a ladder of floors that begins anew with each season.
#pragma once

#include <string>
#include <vector>

#include "data/records/levels.h"
#include "data/records/skills.h"
#include "engine/scene/only_one.h"
#include "features/season/season_parts.h"
#include "rules/level_rewards.h"

namespace game {

class UI_SeasonOverShow;

/// A try goes through four pages: the floor, the monsters that chance sends, two strengths for the heroes,
/// the map. What is chosen goes into the player's state, where the battle finds it.
class UI_Season final : public OnlyOne<UI_Season>,
                        public SeasonHead,
                        public SeasonReadyPage,
                        public SeasonMonstersPage,
                        public SeasonStrengthsPage,
                        public SeasonMapPage {
 public:
  int _selectLayer = 0;  ///< the floor that was chosen, from 0
  std::string selectLevelID;
  LevelDataClass selecLevelData;  ///< whose monsters come
  std::string seasontitleDes;     ///< the season's rules, as the player reads them
  bool isHeard = false;           ///< the music of the Deep, from the monsters on
  TableRef<GroupSkillDataClass> dataSeasonAtt_SeasonTitle;
  TableRef<AutoIncomeDataClass> dataSeasonAtt_Map;
  Ref<UI_SeasonOverShow> ui_SeasonOverShow;

  void OpenSet();
  /// Asks first when a try would be lost.
  void BtnCloseSet();

  // The floor
  void ResetMe(int _layer, const std::string& levelID);
  void GoModeCheck();
  void CallSeasonTittleMp();
  void CloseSeasonTittleMp();
  void BtnGoDeviceSyn();
  void BtnGoStore();

  // A try
  void BtnReShowEnmey();
  void ShowAtt();
  void GoShowMap();
  void BtnModeCancelReHomePage();

 protected:
  void created() override;
  void started() override;

 private:
  /// Has the service end a season that is over: letters and a red point tell of it, also while this is
  /// closed.
  void hearOfSeasonsEnd();
  void showPage(const Ref<Object>& page);
  void showHead();
  /// Lists the floors.
  void AwakeSetSeason();
  void chooseFloor(const Ref<Object>& button);
  Routine scrollToNext();
  void SeasonTitleSet();
  void DayShowSeasonTitle();

  void UseChongCount();
  void UseOverSet();
  void GoShowEnmey();
  void MusicSeason(bool b_ON);

  std::vector<int> fittingHeroes(int strength) const;
  void showStrength(std::size_t offer, int strength);
  static void ShowAttConformHead(GroTarget target, const std::vector<int>& fitting, const Object& heads);
  void SelectAtt(std::size_t offer, int strength);
  void BtnShowMapBtn();

  void SelectMap(int map, const Ref<Button>& button);

  int nextFloor_ = 0;
  std::vector<LevelReward> rewards_;        ///< of the floor
  std::vector<GroupSkillDataClass> rules_;  ///< of the season
  Ref<Object> mp_SeasonPop;                 ///< tells them
  int _savePreviousEnmLine = -1;
  bool b_canreGetEnm = false;  ///< other monsters can still be asked for
};

}  // namespace game
