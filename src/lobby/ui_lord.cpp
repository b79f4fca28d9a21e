/*
 * Fills the captain's profile and the matching labels in the corner of the lobby. Opening the
 * panel works out story progress, mode records and handbook counts anew, while level, stars and
 * name are pushed in through RefreshUserLevel and GetSetUserName and stay as last written. Numbers
 * are coloured by their share of a total or by the place on a leaderboard, which comes later, with
 * the answer to a request.
 */
#include "lobby/ui_lord.h"

#include "backend/ask.h"
#include "backend/calls/rankings.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/talents/ui_hand_book.h"
#include "lobby/ui_level.h"
#include "rules/harbour.h"
#include "rules/levels.h"
#include "rules/modes.h"
#include "rules/rankings.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr char kNone[] = "–";

const Color color_0 = Color::hex(0x636362), color_1 = Color::hex(0x6A5A12), color_2 = Color::hex(0xAD9636),
            color_3 = Color::hex(0xFFD000);

/// The nearer to all of it, the brighter.
void SetColor(const Ref<Label>& label, int now, int all) {
  // A total of 0 counts as no progress and is never divided by. Of 100, 30 still gets color_0, 31
  // to 75 color_1, 76 to 99 color_2, and 100 or more color_3.
  const float share = all > 0 ? float(now) / float(all) : 0;
  label->color = share >= 1 ? color_3 : share > 0.75f ? color_2 : share > 0.3f ? color_1 : color_0;
}

/// The higher on the leaderboard, the brighter.
void SetRankColor(const Ref<Label>& label, int board) {
  tell(calls::GetPlayFabRankData{rankBoard(board)->name}, *label, [label](const calls::RankList& list) {
    const int place = list.myPosition;
    // A negative place counts as far down. Places up to 9 get color_3, 10 to 49 color_2, 50 to 99
    // color_1, and the rest color_0.
    const bool isFar = place < 0 || place >= 100;
    label->color = isFar ? color_0 : place < 10 ? color_3 : place < 50 ? color_2 : color_1;
  });
}

void showRanked(const Ref<Label>& label, int result, int board) {
  label->text = result > 0 ? std::to_string(result) : kNone;
  // Stands until the answer comes, and for good when there is no result, since no place is asked
  // for then.
  label->color = color_0;
  if (result > 0) SetRankColor(label, board);
}

void showShare(const Ref<Label>& label, int now, int all) {
  label->text = std::to_string(now) + " / " + std::to_string(all);
  SetColor(label, now, all);
}

}  // namespace

BEHAVIOUR(UI_Lord) {
  FIELD(tx_userName).optional();  // bound by the scene, like the next two
  FIELD(tx_level).optional();
  FIELD(slider_level).optional();
  FIELD(tx_name);
  FIELD(tx_id);
  FIELD(tx_userLevel);
  FIELD(tx_userRemainStar);
  FIELD(slider_star);
  FIELD(tx_allStar);
  FIELD(tx_autoGetPer);
  FIELD(tx_hard1);
  FIELD(tx_hard2);
  FIELD(tx_hard3);
  FIELD(tx_pataMax);
  FIELD(tx_qumoMax);
  FIELD(tx_seasonMax);
  FIELD(tx_shoujiTransfer);
  FIELD(tx_shoujiWea);
  FIELD(tx_shoujiDevice);
  FIELD(tx_shoujiTalent);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
}

void UI_Lord::BtnOpenSet() {
  GetLevelDetail();
  ResetHandBookDetail();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

void UI_Lord::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_Lord::RefreshUserLevel(int remainStar) {
  const LevelsState& save = *LevelsState::me;
  const float share = float(remainStar) / float(save._oneLvNeedStar);
  slider_level->set(share);
  slider_star->set(share);
  tx_level->text = tx_userLevel->text = LG::St("L_level") + std::to_string(save._userLevel);
  tx_userRemainStar->text = std::to_string(remainStar) + " / " + std::to_string(save._oneLvNeedStar);
  // Each level takes the same number of stars: at 5 a level, level 3 with 2 left over makes 2 + 5
  // * 2 = 12.
  const int stars = remainStar + save._oneLvNeedStar * (save._userLevel - 1);
  tx_allStar->text = std::to_string(stars);
  tx_autoGetPer->text = "+" + std::to_string(stars * _oneUpPer) + "%";
  tx_id->text = PlayFabManager::playfabID;
}

void UI_Lord::GetSetUserName(const std::string& name) {
  PlayFabManager::userName = name;
  // A name that is empty or begins the player's ID counts as not chosen: for the ID AB12, the name
  // AB shows the general word instead. userName keeps what was given all the same.
  const bool isChosen = !name.empty() && !PlayFabManager::playfabID.starts_with(name);
  tx_userName->text = tx_name->text = isChosen ? name : LG::St("L_wanjia");
}

void UI_Lord::GetLevelDetail() {
  SaveManager& save = *SaveManager::me;
  const Ref<Label> labels[] = {tx_hard1, tx_hard2, tx_hard3};
  for (int difficulty = 1; difficulty <= 3; ++difficulty) {
    const auto& levels = *(save.*storyTable(difficulty));
    const int last = highestLayer(save.dic_levelOpen, kCampaign, difficulty);
    const Ref<Label>& label = labels[difficulty - 1];
    // A negative row means that there is no level to name, and must not reach levels[last].
    label->text = last < 0 ? kNone : UI_Level::me->LevelNumber(last) + "  " + LG::St(levels[last].name);
    // Measured against the last row, not the count: with 20 levels, row 19 is the full share.
    SetColor(label, last, levels.Count() - 1);
  }
  // Called for what they leave in the state, not for a result, so they have to come before the
  // values are read below.
  save.GetNextPataLayer();
  save.GetNextXunHuanLayer();
  save.GetNextSeasonLayer();
  showShare(tx_pataMax, save._pataNextLayer, save.dataLevelPataM->Count());
  // Each layer counts ten here: a value of 7 is shown as 70.
  showRanked(tx_qumoMax, save._xunhuanNextLayer * 10, kLoopBoard);
  showRanked(tx_seasonMax, save._seasonNextLayer, kSeasonBoard);
}

void UI_Lord::ResetHandBookDetail() {
  const auto show = [](const Ref<Label>& label, const char* kind) {
    showShare(label, UI_HandBook::GetAwkCount(kind), UI_HandBook::GetMAXCount(kind));
  };
  show(tx_shoujiTransfer, "role");
  show(tx_shoujiWea, "weapon");
  show(tx_shoujiDevice, "device");
  show(tx_shoujiTalent, "talent");
}

}  // namespace game
