/*
 * Runs the panel where talents are levelled up with fragments and gold. started makes one head for
 * each talent and files it under its row; ResetLeft selects one, and the details on the left are
 * drawn from _selectLine. BtnLevelUp checks the costs, LevelUpSet changes the local data at once,
 * and the levels are sent to the server when the panel closes. Changes of fragments or items from
 * elsewhere arrive through two events and redraw the open panel.
 */
#include "features/talents/ui_talent_home.h"

#include <algorithm>

#include "backend/client/account_changed.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/forge/ui_once_break.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/talent_texts.h"
#include "features/talents/ui_recomend_scroll.h"
#include "features/talents/ui_talent.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "rules/talent_growth.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/gained_items.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kLevelUpEffect = 3;

std::string levelText(int level) {
  return LG::St("L_level") + std::to_string(level);
}

}  // namespace

BEHAVIOUR(UI_TalentHome) {
  FIELD(grid_talent);
  FIELD(headCach);
  FIELD(tx_canUpCount);
  FIELD(obj_tipsBox);
  FIELD(left);
  FIELD(im_talent);
  FIELD(tx_name);
  FIELD(tx_selectLevel);
  FIELD(tx_des);
  FIELD(attRows);
  FIELD(ui_RecomendScroll);
  FIELD(btn_talentHaveInTeam);
  FIELD(btn_talentHaveInBag);
  FIELD(needs);
  FIELD(tx_needExp);
  FIELD(tx_needGold);
  FIELD(btnTs_levelUp);
  FIELD(btn_getExp);
  FIELD(btnTs_onceBreak);
  FIELD(ts_levelIsFull);
  FIELD(tx_coreLimit);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSetSave);
  ACTION(BtnLevelUp);
  ACTION(GoToTeam);
  ACTION(GoToRoleBag);
}

void UI_TalentHome::created() {
  OnlyOne::created();
  // This head is only the pattern for the copies, which started switches on one by one.
  headCach->object().setActive(false);
  TalentsState::talentExpChanged.add(*this, [this](int talentLine, int difference, bool isNews) {
    // The head can be absent, as the event may come before started has made them. While the panel
    // is closed, only this head is brought up to date; open does the full count later.
    const auto* const head = dic_talentLine_headCom.find(talentLine);
    if (b_iAmOpen) {
      Refresh();
    } else if (head) {
      (*head)->ResetExpShow();
    }
    // Told to the player whether the panel is open or not.
    if (isNews) showGained({}, {{talentLine, difference}});
  });
  accountChanged.add(*this, [this](const AccountParts& parts) {
    // Rewards, to which the store over the talents leads, bring gold
    if (b_iAmOpen && selectHead && parts.contains("items")) ResetAttShow();
  });
}

/// The order stays as it is now, so that nothing moves away under the pointer.
void UI_TalentHome::started() {
  std::vector<int> lines;
  for (int line = 0; line < SaveManager::me->dataTalent->Count(); ++line) lines.push_back(line);
  // Highest level first, with equals in table order: levels 0, 3, 3, 1 give the rows 1, 2, 3, 0.
  std::ranges::stable_sort(lines, [](int a, int b) { return talentLevel(a) > talentLevel(b); });
  for (const int line : lines) {
    const Ref<Object> made = world().copy(headCach->object(), grid_talent);
    UI_TalentHomeHead& head = *made->get<UI_TalentHomeHead>();
    head._talentLine = line;
    head.im_icon->sprite = (*SaveManager::me->dataTalent)[line].icon;
    // The other methods find heads by talent row here, because the order in the grid differs from
    // the table and changes later.
    dic_talentLine_headCom[line] = head;
    made->setActive(true);
  }
}

void UI_TalentHome::open(bool isFromHero) {
  UIManager& ui = *UIManager::uiManager;
  UI_GoldExpPannel& resources = *LobbyManager::me->goldExpCom;
  // Remembered only on the way from closed to open. A second call while open would store this
  // panel's own gold display, and closing would bring back the wrong boxes.
  if (!b_iAmOpen) otherResources_ = resources.shownBoxes();
  b_iAmOpen = true;
  ui.SetOpenPannel_LastSibling(object());
  // After the panel has been moved to the front, the resource bar goes in front of it, so the
  // order of these two steps matters.
  resources.object().setLastSibling();
  resources.Show_Gold();
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  // Someone who came from a hero gets no buttons that lead on to the team and the bag.
  btn_talentHaveInTeam->object().setActive(!isFromHero);
  btn_talentHaveInBag->object().setActive(!isFromHero);
  CanLevelUpCount();
  // The last selection survives closing, so its details are shown again; the hint appears only
  // while nothing has been selected.
  left->setActive(bool(selectHead));
  obj_tipsBox->setActive(!selectHead);
  if (selectHead) ResetLeft(_selectLine);
}

void UI_TalentHome::BtnCloseSetSave() {
  // GoToTeam and GoToRoleBag also come through here, and a closed panel must not save or restore
  // the boxes again.
  if (!b_iAmOpen) return;
  b_iAmOpen = false;
  PlayFabManager& backend = *PlayFabManager::me;
  // Levels are sent once on closing and not at each step, and only if the flag tells that
  // something changed.
  if (backend.talent_LevelIsEditChge) backend.SaveToServer_TalentLevel();
  LobbyManager::me->goldExpCom->showBoxes(otherResources_);
  UIManager::uiManager->SetClosePannel(object());
  // The hero's slots show talent levels too, so they are drawn again with the new ones.
  if (UI_Talent::me) UI_Talent::me->BtnOpenSet();
}

void UI_TalentHome::OpenMeFrmRoleSet(int talentLine, bool b_open) {
  if (b_open) open(true);
  // Brings the wanted head to the top and scrolls there, so that the selection is in view. The
  // lookup throws for a row without a head.
  dic_talentLine_headCom.at(talentLine)->object().setFirstSibling();
  grid_talent->setAnchoredPosition({0, 0});
  ResetLeft(talentLine);
}

void UI_TalentHome::Refresh() {
  CanLevelUpCount();
  if (selectHead) ResetAttShow();
}

/// How many can rise at once.
void UI_TalentHome::CanLevelUpCount() {
  int count = 0;
  for (const auto& [line, head] : dic_talentLine_headCom) {
    // The head is refreshed before its b_canUp is read, so that the count rests on the present
    // fragments.
    head->ResetExpShow();
    count += head->b_canUp;
  }
  tx_canUpCount->object().setActive(count > 0);
  tx_canUpCount->text = KeyStrings::ReplaceF1(LG::St("L_talent_canrise"), std::to_string(count));
  UIManager::DotWeenActive(tx_canUpCount->object());
}

void UI_TalentHome::ResetLeft(int talentLine) {
  // The old light goes off while selectHead still points to the old head.
  if (selectHead) selectHead->selectLight->setActive(false);
  // The row and the head have to change together: costs and texts go by the row, the light and the
  // effect by the head.
  _selectLine = talentLine;
  selectHead = dic_talentLine_headCom.at(talentLine);
  selectHead->selectLight->setActive(true);
  left->setActive(true);
  obj_tipsBox->setActive(false);
  ui_RecomendScroll->CallRecomendScroll((*SaveManager::me->dataTalent)[talentLine].recomLines);
  ResetAttShow();
  SetTeamAndRoleBagHaveTalent();
  AudioControl::me->GoGUIAudioFormChild(sounds::kSelect);
}

void UI_TalentHome::ResetAttShow() {
  SaveManager& save = *SaveManager::me;
  const TalentDataClass talent = (*save.dataTalent)[_selectLine];
  const int level = talentLevel(_selectLine);
  const bool isHighest = level >= _maxTalentLevel;
  im_talent->sprite = talent.icon;
  tx_name->text = LG::St(talent.name);
  tx_selectLevel->text = levelText(level) + (isHighest ? "" : "  <color=confirm>→  " + levelText(level + 1));
  tx_des->text = talentText(_selectLine, level);
  LevelUpAttShow(level);

  // Costs are looked up by the level to be reached: going from 3 to 4 asks for those of 4. At the
  // highest level nothing is needed.
  const int held = talentFragments(_selectLine), needed = isHighest ? 0 : LevelUpTalentNeedEXP(level + 1);
  const int gold = LevelUpTalentNeedGold(level + 1);
  needs->setActive(!isHighest);
  ts_levelIsFull->setActive(isHighest);
  // Shown at exactly one level, the one before kCoreLimit.
  tx_coreLimit->setActive(level == kCoreLimit - 1);
  // Missing fragments and missing gold are treated differently. Without enough fragments this
  // button gives way to the ones for getting more; without enough gold it stays, but showReady is
  // told that it isn't ready.
  btnTs_levelUp->object().setActive(!isHighest && held >= needed);
  showReady(btnTs_levelUp, owned(kGold) >= gold);
  btn_getExp->object().setActive(!isHighest && held < needed);
  BtnGetCanBreakCount(!isHighest && held < needed);
  showNeed(*tx_needExp, needed, held);
  showCost(*tx_needGold, kGold, gold);
}

void UI_TalentHome::LevelUpAttShow(int level) {
  for (std::size_t i = 0; i < attRows.size(); ++i) {
    // The rows stand for rising qualities from the plainest core on, so row 2 shows kPlainestCore
    // + 2.
    const int quality = kPlainestCore + int(i);
    const Ref<Label> name = attRows[i]->find("name")->get<Label>();
    name->text = Lookups::TalentQualityName(quality);
    name->color = Lookups::QualityColor(quality);
    attRows[i]->find("now")->get<Label>()->text = talentValueText(_selectLine, quality, level);
    attRows[i]->find("next")->get<Label>()->text =
        level >= _maxTalentLevel ? "∞" : talentValueText(_selectLine, quality, level + 1);
  }
}

void UI_TalentHome::BtnGetCanBreakCount(bool needsThem) {
  // The count is read from UI_OnceBreak, which has to work it out for cores first. It isn't asked
  // when the button will be hidden.
  if (needsThem) UI_OnceBreak::me->CallSetCount(UI_OnceBreak::kCores);
  const int count = needsThem ? UI_OnceBreak::me->_canBreakCount : 0;
  btnTs_onceBreak->object().setActive(needsThem);
  // With nothing to break the button stays in sight but can't be pressed, and its label says so.
  btnTs_onceBreak->clickable = count > 0;
  btnTs_onceBreak->object().getBelow<Label>()->text =
      count > 0 ? LG::St("L_thome_kefenjie") + std::to_string(count) : LG::St("L_thome_meikefenjie");
}

void UI_TalentHome::SetTeamAndRoleBagHaveTalent() {
  const SaveManager& save = *SaveManager::me;
  int inTeam = 0, elsewhere = 0;
  for (const auto& [hero, talents] : save.dic_ChKey_TalentID_QualityID) {
    // Counts cores and not heroes, so a hero who carries the same talent twice adds 2. The whole
    // number goes to the team or to the rest, depending on whether the hero's key is in
    // inTeamList.
    const int carried = int(std::ranges::count_if(
        talents, [this](const auto& core) { return std::stoi(core.first) == _selectLine; }));
    (std::ranges::count(save.inTeamList, hero) > 0 ? inTeam : elsewhere) += carried;
  }
  const auto show = [](const Ref<Button>& button, const char* term, int count) {
    button->object().getBelow<Label>()->text = KeyStrings::ReplaceF1(LG::St(term), std::to_string(count));
  };
  show(btn_talentHaveInTeam, "L_talent_inteam", inTeam);
  show(btn_talentHaveInBag, "L_talent_elsewhere", elsewhere);
}

void UI_TalentHome::BtnLevelUp() {
  // The level to reach, not the present one; LevelUpSet gets the same number, so what is checked
  // here is what is paid there.
  const int level = talentLevel(_selectLine) + 1;
  if (!selectHead || level > _maxTalentLevel) return;
  // Fragments are checked before gold, so a player who lacks both is told of the fragments alone.
  if (talentFragments(_selectLine) < LevelUpTalentNeedEXP(level)) {
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_nosuipian"), kPlainToast);
  }
  if (SaveManager::me->dic_HaveItems[kGold] < LevelUpTalentNeedGold(level)) {
    return UIManager::uiManager->CallPrompt(LG::L_tip_nogold, kPlainToast);
  }
  LevelUpSet(level);
}

// Expects that BtnLevelUp has checked the limit and both costs; it doesn't check them again.
void UI_TalentHome::LevelUpSet(int level) {
  SaveManager& save = *SaveManager::me;
  save.dic_TalentLine_Level[_selectLine] = level;
  // The backend is given the new level now, while SaveToServer_TalentLevel is called on closing.
  PlayFabManager::me->AddTalentLevelToReadyDic(_selectLine, level);
  save.AddMiusTalentEXPToLocal(_selectLine, LevelUpTalentNeedEXP(level), false, false);
  save.SetItemToLocal(kGold, LevelUpTalentNeedGold(level), false, false);
  // Comes after the level and both costs are booked, since it redraws the count, the heads and the
  // buttons from them.
  Refresh();
  UIEffectManager::me->CallUIEffectFrmChild(kLevelUpEffect, selectHead->object(), Vec3(-5, 25, 0), 2);
  AudioControl::me->GoGUIAudioFormChild(sounds::kDone);
}

void UI_TalentHome::GoToTeam() {
  // Closing comes first: it saves the levels and gives back the resource boxes before the next
  // panel opens.
  BtnCloseSetSave();
  // Has to be set before the editor opens, so that it finds the talent from which the player came.
  UI_TeamEdit::me->frmTalentHomeTalentLine = _selectLine;
  UI_TeamEdit::me->BtnOpenSet();
}

void UI_TalentHome::GoToRoleBag() {
  BtnCloseSetSave();
  // The talent is left in UI_TeamEdit here as well, although UI_ChBag is what opens.
  UI_TeamEdit::me->frmTalentHomeTalentLine = _selectLine;
  UI_ChBag::me->BtnSetInMy();
}

}  // namespace game
