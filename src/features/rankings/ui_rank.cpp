/*
 * Shows one ranking board at a time in a shared panel. BtnCallMe sets _nowType, where 0 means
 * closed, then adapts the titles, hides the old rows and asks the service; an answer is used only
 * if its board is still the one shown. The level board has its own call and its own list, grid_TG,
 * while the others share grid. When rows are filled, a board with rewards opens those, and
 * otherwise the first row is pressed, which brings up that player in UI_RankUserContent.
 */
#include "features/rankings/ui_rank.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/client/account_changed.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/rankings/ui_rank_user_content.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_pop.h"
#include "rules/avatars.h"
#include "rules/levels.h"
#include "rules/rankings.h"
#include "ui/audio_control.h"
#include "ui/filled_list.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"
#include "ui/sounds.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// Places count from 0 throughout, so 0, 1 and 2 get medals.
constexpr int kMedals = 3;

struct BoardTexts {
  int type;
  const char* value;      ///< what is counted, beside the places
  const char* rewardTip;  ///< when places are rewarded
};
// In the order of btn_boards, not by number: SetTitle pairs button and row by index. A new button
// needs its row at the same position.
constexpr BoardTexts kTexts[] = {{1, "L_rank_maxbo", ""},
                                 {kLevelBoard, "", ""},
                                 {3, "L_rank_maxly", "L_tip_saijijssff"},
                                 {7, "L_jifen", ""},
                                 {4, "L_rank_zuji0", "L_jinji_raktip"},
                                 {5, "L_rank_zuji30", "L_jinji_raktip"},
                                 {6, "L_rank_zuji60", "L_jinji_raktip"}};

// The type must have a row in kTexts; the result of the search isn't checked.
const BoardTexts& textsOf(int type) {
  return *std::ranges::find(kTexts, type, &BoardTexts::type);
}

/// The level that was chosen last, won or not; or else the last one that was won.
std::string levelToShow() {
  // A level's id is its difficulty, a bar and its number. If the chosen one has no name to show,
  // the highest named level of difficulty 1 is taken: from "1|3", "1|7" and "2|9" comes "1|7".
  // With none at all it stays "1|0".
  const LevelsState& levels = *LevelsState::me;
  const auto hasName = [](const std::string& id) {
    return !id.starts_with("0|") && !levelName(levelNumber(id)).empty();  // "0|0" is the clash
  };
  const std::string& chosen = levels._getLevelID;
  if (!chosen.empty() && hasName(chosen)) return chosen;
  std::string last = "1|0";
  for (const auto& [id, stars] : levels.dic_levelOpen) {
    if (id.starts_with("1|") && levelNumber(id) > levelNumber(last) && hasName(id)) last = id;
  }
  return last;
}

/// Of a team, the strongest first.
void SetHeadImage(const Object& heads, const std::vector<std::string>& heroes) {
  // The row has a fixed number of heads. Heroes beyond them aren't shown, and heads without a hero
  // are hidden, as the row may have held a larger team before.
  for (int head = 0; head < heads.childCount(); ++head) {
    const bool isThere = std::size_t(head) < heroes.size();
    heads.child(head)->setActive(isThere);
    if (!isThere) continue;
    const int line = KeyStrings::GetTankLine(heroes[std::size_t(head)]);
    heads.child(head)->find("im_head")->get<Image>()->sprite =
        Lookups::GetHeroSmallSprite((*Tables::me->dataTankM)[line].headCath);
  }
}

/// A medal for the first three, a number for the others.
void ShowRank(const Object& row, std::size_t place) {
  // Sets both parts either way, because rows are reused: place 2 has a medal and no text, place 3
  // has no medal and reads "4".
  const bool hasMedal = place < kMedals;
  row.find("im_rank123")->setActive(hasMedal);
  if (hasMedal) row.find("im_rank123")->get<Image>()->sprite = Lookups::GetRankQiZhiSprite(int(place));
  row.find("tx_rank")->get<Label>()->text = hasMedal ? "" : std::to_string(place + 1);
}

// Takes the mark from all other rows as well; -1 leaves none marked.
void markChosen(const Object& list, int chosen) {
  for (int row = 0; row < list.childCount(); ++row) {
    list.child(row)->find("chosen")->setActive(row == chosen);
  }
}

std::string shownName(const std::string& levelID) {
  const int level = levelNumber(levelID);
  // Tower levels are named by their layer, counted from the first level of the tower, which is
  // layer 0.
  if (kTower.has(level))
    return LG::St("L_lobby_tower") + "<br>" + UI_LevelPop::layerName(LevelMode::PaTa, level - kTower.first);
  // Difficulty 1 gets no addition, so its levels show the bare name.
  const char* const difficulty = levelID.starts_with("2|")   ? "L_kunnan"
                                 : levelID.starts_with("3|") ? "L_emeng"
                                                             : nullptr;
  return levelName(level) + (difficulty ? "<br>" + LG::St(difficulty) : "");
}

// Pressing the button runs the same handler as a click, so the mark and the player's details can't
// disagree. The list must be filled first, with at least one row, or an old handler would run.
void lookAtFirst(const Object& list) {
  list.child(0)->find("btn_look")->get<Button>()->press();
}

// Shows only the first reward in the code, and hides the cell when there is none.
void SetItemHead(Object& cell, const std::string& code) {
  const std::vector<Reward> rewards = rewardsIn(code);
  cell.setActive(!rewards.empty());
  if (rewards.empty()) return;
  showReward(cell, rewards[0]);
  cell.find("tx_title")->setActive(false);
}

void GetHeadIconReward(const Object& row, int avatar) {
  const Ref<Object> head = row.find("im_lordHead");
  // 0 stands for no avatar and hides the head.
  head->setActive(avatar > 0);
  head->child(0)->get<Image>()->sprite = UI_RankUserContent::AvatarSprite(avatar);
}

}  // namespace

BEHAVIOUR(UI_Rank) {
  FIELD(btn_boards);
  FIELD(tx_level);
  FIELD(tx_bigTitle);
  FIELD(tx_titleRankName);
  FIELD(tx_titleCaptain);
  FIELD(tx_titleFirst);
  FIELD(grid);
  FIELD(grid_TG);
  FIELD(im_No);
  FIELD(myRankBox);
  FIELD(tx_myRank);
  FIELD(tx_myName);
  FIELD(im_myHead);
  FIELD(btn_callReward);
  FIELD(rewardPannel);
  FIELD(gridReward);
  FIELD(tx_rankRewrdTip);
  FIELD(dataRankReward_Season);
  FIELD(dataRankReward_ChongTu);
  FIELD(dataRankReward_JinJiL);
  FIELD(dataRankReward_JinJiM);
  FIELD(dataRankReward_JinJiH);
  ACTION(BtnCallMe);
  ACTION(BtnCloseMe);
  ACTION(BtnCallReward);
  ACTION(BtnCloseReward);
}

void UI_Rank::created() {
  OnlyOne::created();
  // A new day asks again for the board that is open; a closed panel stays closed.
  dayBegan.add(*this, [this] {
    if (_nowType != 0) BtnCallMe(_nowType);
  });
}

// Null means that the board has no rewards. That one answer decides whether the reward button is
// shown and whether the rewards open by themselves.
TableRef<MyDataClass> UI_Rank::rewardsOf(int type) const {
  switch (type) {
    case 3:
      return dataRankReward_Season;
    case 4:
      return dataRankReward_JinJiL;
    case 5:
      return dataRankReward_JinJiM;
    case 6:
      return dataRankReward_JinJiH;
    case 7:
      return dataRankReward_ChongTu;
    default:
      return nullptr;
  }
}

void UI_Rank::BtnCallMe(int typeID) {
  // Only on the way from closed to open. Changing boards, or the new day, neither raises the panel
  // nor plays the sound again.
  if (_nowType == 0) {
    UIManager::uiManager->SetOpenPannel_LastSibling(object());
    LobbyManager::me->goldExpCom->object().setLastSibling();
    AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  }
  // Set before SetTitle and before asking, since both the titles and the check on the answer go by
  // it.
  _nowType = typeID;
  BtnCloseReward();
  UI_RankUserContent::me->BtnCloseMe();
  SetTitle();
  for (const Ref<Object>& list : {grid, grid_TG}) {
    // Shows the list that belongs to this kind of board and hides the other. The rows of both are
    // hidden too, so that those of the last board don't stand under the new title while the answer
    // is on its way.
    list->parent()->setActive((list == grid_TG) == (typeID == kLevelBoard));
    for (int i = 0; i < list->childCount(); ++i) list->child(i)->setActive(false);
  }
  if (typeID == kLevelBoard) {
    GetMeMakeRankData();
  } else {
    ToServer_GetRank(typeID);
  }
}

/// Who has cleared the level.
void UI_Rank::GetMeMakeRankData() {
  ask(calls::GetRankData{levelToShow()}, *this, [this](const std::vector<calls::LevelVictory>& victories) {
    // The player may have changed boards or closed the panel in the meantime; such an answer is
    // dropped.
    if (_nowType == kLevelBoard) CreatTGChild(victories);
  });
}

/// Any other board.
void UI_Rank::ToServer_GetRank(int typeID) {
  // The type must be one that rankBoard knows, because its result is used unchecked. It is
  // captured to compare with the board shown when the answer comes.
  ask(calls::GetPlayFabRankData{rankBoard(typeID)->name}, *this, [this, typeID](const calls::RankList& list) {
    if (_nowType == typeID) SetDataAndShow(list);
  });
}

void UI_Rank::BtnCloseMe() {
  // Also makes answers that are still on their way miss their check.
  _nowType = 0;
  UI_RankUserContent::me->BtnCloseMe();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Rank::SetTitle() {
  for (std::size_t i = 0; i < btn_boards.size(); ++i) {
    btn_boards[i]->object().get<Image>()->shape = kTexts[i].type == _nowType ? "tab on" : "tab";
  }
  tx_level->text = shownName(levelToShow());
  const bool hasPlaces = _nowType != kLevelBoard;
  tx_bigTitle->text = hasPlaces ? "L_paihangbang" : "L_tongguanck";
  tx_titleFirst->text = textsOf(_nowType).value;
  tx_titleRankName->text = hasPlaces ? "L_paiming" : "L_rank_lvanddmg";
  tx_titleRankName->align = hasPlaces ? Align::Left : Align::Right;  // each over its column
  tx_titleCaptain->setAnchoredPosition(hasPlaces ? Vec2{180, -14} : Vec2{48, -14});
  // Hidden until an answer shows that the board is empty.
  im_No->setActive(false);
  myRankBox->setActive(hasPlaces);
  btn_callReward->object().setActive(bool(rewardsOf(_nowType)));
  tx_myName->text = UI_RankUserContent::ShownName("");
  im_myHead->sprite = UI_RankUserContent::AvatarSprite(RosterState::me->_lordHeadID);
}

void UI_Rank::SetDataAndShow(const calls::RankList& list) {
  SetShowMyRank(list.myPosition);
  // Rows come before what follows: BtnCallReward takes the marks off them, and lookAtFirst presses
  // the first. Rewards are shown even when nobody is ranked yet.
  CreatNormalChild(list);
  if (rewardsOf(_nowType)) {
    BtnCallReward();
  } else if (!list.Leaderboard.empty()) {
    lookAtFirst(*grid);
  }
}

void UI_Rank::SetShowMyRank(int place) {
  // The place counts from 0, so 0 reads "1". A negative place, or one past those counted, reads as
  // the limit with a plus.
  tx_myRank->text =
      place < 0 || place >= kPlacesCounted ? std::to_string(kPlacesCounted) + "+" : std::to_string(place + 1);
}

void UI_Rank::CreatNormalChild(const calls::RankList& list) {
  im_No->setActive(list.Leaderboard.empty());
  grid->setAnchoredPosition({0, 0});
  fillList(grid, grid->child(0), list.Leaderboard.size(), [&](const Object& row, std::size_t i) {
    const calls::RankedPlayer& player = list.Leaderboard[i];
    const std::string name = UI_RankUserContent::ShownName(player.DisplayName);
    ShowRank(row, i);
    row.find("tx_userName")->get<Label>()->text = name;
    row.find("tx_point")->get<Label>()->text = groupedDigits(std::to_string(player.StatValue));
    // A negative position matches no row, so nobody is marked.
    row.find("mine")->setActive(int(i) == list.myPosition);
    row.find("chosen")->setActive(false);
    // Id and name are copied into the handler, because the list is gone once the answer has been
    // dealt with.
    row.find("btn_look")->get<Button>()->onClick.set(*this, [this, i, id = player.PlayerId, name] {
      markChosen(*grid, int(i));
      UI_RankUserContent::me->CallMe(id, name);
    });
  });
}

/// Rows for those who have cleared the level.
void UI_Rank::CreatTGChild(const std::vector<calls::LevelVictory>& victories) {
  im_No->setActive(victories.empty());
  grid_TG->setAnchoredPosition({0, 0});
  // The first row is the template and is kept by fillList as the pattern for the others.
  fillList(grid_TG, grid_TG->child(0), victories.size(), [&](const Object& row, std::size_t i) {
    const calls::LevelVictory& victory = victories[i];
    const std::string name = UI_RankUserContent::ShownName(victory.userName);
    row.find("tx_userName")->get<Label>()->text = name;
    row.find("tx_point")->get<Label>()->text = LG::St("L_level") + std::to_string(victory.teamLevel);
    row.find("tx_allDamage")->get<Label>()->text = groupedDigits(std::to_string(victory.allDamage));
    SetHeadImage(*row.find("im_heads"), UI_RankUserContent::HighestFirst(victory.role));
    // The victory is copied whole: the details are shown from its team and avatar, where the other
    // boards pass on a player's id.
    row.find("btn_look")->get<Button>()->onClick.set(*this, [this, i, victory, name] {
      markChosen(*grid_TG, int(i));
      UI_RankUserContent::me->CallMe({.teamData = victory.role, .lordHead = victory.lordHead}, name);
    });
  });
  if (!victories.empty()) lookAtFirst(*grid_TG);
}

void UI_Rank::BtnCallReward() {
  // Rewards take the place of a player's details, so no row stays chosen. Only grid matters here,
  // since the level board has no rewards.
  markChosen(*grid, -1);
  UI_RankUserContent::me->BtnCloseMe();
  CreatReward();
  rewardPannel->setActive(true);
}

void UI_Rank::BtnCloseReward() {
  rewardPannel->setActive(false);
}

void UI_Rank::CreatReward() {
  // Only for a board with rewards: null isn't checked. SetTitle hides the button for the others,
  // and SetDataAndShow asks first.
  const auto& rewards = *rewardsOf(_nowType);
  fillList(gridReward, gridReward->child(0), std::size_t(rewards.Count()),
           [&](const Object& row, std::size_t i) {
             const MyDataClass& tier = rewards[int(i)];
             ShowRank(row, i);
             // Replaces the number that ShowRank has just written. From the fourth row on, the
             // table's own text says which places the row is for.
             if (i >= kMedals) row.find("tx_rank")->get<Label>()->text = tier.type;
             SetItemHead(*row.find("im_head1"), tier.rankItem1);
             SetItemHead(*row.find("im_head2"), tier.rankItem2);
             // Only the season board gives avatars; 0 hides the head on the others, which matters
             // because the rows are reused between boards.
             GetHeadIconReward(row, _nowType == kSeasonBoard ? LordHead(int(i)) : 0);
           });
  const std::string tip = textsOf(_nowType).rewardTip;
  tx_rankRewrdTip->text = tip.empty() ? "" : LG::St(tip);
}

}  // namespace game
