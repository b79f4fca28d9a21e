#include "lobby/ui_lord.h"

#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "lobby/ui_level.h"
#include "rules/handbook.h"
#include "rules/harbour.h"
#include "rules/levels.h"
#include "rules/modes.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr char kNone[] = "–";

/// The nearer to all of it, the brighter.
void SetColor(const Ref<Label>& label, int now, int all) {
  const Color colors[] = {Color::hex(0x8C9DB5), Color::hex(0xC9B99D), Color::hex(0xE2C46A),
                          Color::hex(0xFFD000)};
  const float share = all > 0 ? float(now) / float(all) : 0;
  label->color = colors[share >= 1 ? 3 : share > 0.75f ? 2 : share > 0.3f ? 1 : 0];
}

void showShare(const Ref<Label>& label, int now, int all) {
  label->text = now > 0 ? std::to_string(now) + " / " + std::to_string(all) : kNone;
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
  const int stars = remainStar + save._oneLvNeedStar * (save._userLevel - 1);
  tx_allStar->text = std::to_string(stars);
  tx_autoGetPer->text = "+" + std::to_string(stars * kStarBonus) + "%";
  tx_id->text = PlayFabManager::playfabID;
}

void UI_Lord::GetSetUserName(const std::string& name) {
  PlayFabManager::userName = name;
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
    label->text = last < 0 ? kNone : UI_Level::me->LevelNumber(last) + "  " + LG::St(levels[last].name);
    SetColor(label, last, levels.Count() - 1);
  }
  save.GetNextPataLayer();
  save.GetNextXunHuanLayer();
  save.GetNextSeasonLayer();
  showShare(tx_pataMax, save._pataNextLayer, save.dataLevelPataM->Count());
  tx_qumoMax->text = save._xunhuanNextLayer > 0 ? std::to_string(save._xunhuanNextLayer * 10) : kNone;
  tx_seasonMax->text = save._seasonNextLayer > 0 ? std::to_string(save._seasonNextLayer) : kNone;
}

void UI_Lord::ResetHandBookDetail() {
  const Handbook& handbook = TalentsState::me->dicHandBook_Type_Line_QIDOrStatus;
  const auto show = [&handbook](const Ref<Label>& label, const char* kind) {
    const HandbookRows* const rows = handbook.find(kind);
    const int awake = rows ? awakenedPlaces(*rows) : 0;
    label->text = awake > 0 ? std::to_string(awake) : kNone;
  };
  show(tx_shoujiTransfer, "role");
  show(tx_shoujiWea, "weapon");
  show(tx_shoujiDevice, "device");
  show(tx_shoujiTalent, "talent");
}

}  // namespace game
