/*
 * Runs the head of a hero: what a press on it does and how it shows quality, cost, talent cores
 * and selection. DownPointer branches on status, which changes as the screens move the head, and
 * passes the hero to the team screen, the store or the bag. UI_TeamEdit carries out the moves onto
 * and off the team; the head prepares the selection that they read, namely selectHead in
 * LobbyManager and _selectChPoint.
 */
#include "features/roster/ui_ch_head.h"

#include <algorithm>

#include "battle/hud/ui_role_chat.h"
#include "battle/units/unit_owner.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/lobby_manager.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_ChHead) {
  FIELD(im_head);
  FIELD(im_qualityBG);
  FIELD(im_inTeam);
  FIELD(im_tansfer);
  FIELD(markBox);
  FIELD(tx_level);
  FIELD(tx_cost);
  FIELD(tx_name);
  FIELD(color_cost);
  FIELD(redPoint);
  FIELD(maskLoad);
  FIELD(talentQualityMarks);
  FIELD(selectTalentBox);
  FIELD(btn_downMe);
  FIELD(foot);
}

void UI_ChHead::started() {
  object().get<Button>()->onClick.add(*this, [this] { DownPointer(); });
  btn_downMe->onClick.add(*this, [this] { DownMe(); });
}

void UI_ChHead::DownPointer() {
  UI_TeamEdit& screen = *UI_TeamEdit::me;
  ClickAni();
  screen.selectHeadType = status;
  redPoint->setActive(false);
  UI_HeroStore::me->btn_buyOverToTeam->setActive(false);  // only for a hero who has just been recruited
  if (status == HeadPlace::inTeam) {
    // Makes this head selectHead, so a hero chosen from the list next will replace it.
    SetSelectLight(false);
    screen._selectChPoint = _pointID;
    screen.SetLeftDetail(chkey, false);
    UI_RoleSet::me->BtnOpenSet(UI_RoleSet::me->iAmOpen);
  } else if (status == HeadPlace::inBag) {
    // Moves the light without touching selectHead, which still names the team hero to replace, if
    // there is one.
    SetSelectLight(true);
    // Uses set and not add, so that the button serves the head pressed last instead of those
    // pressed before too.
    screen.btn_selectRoleToTeam->onClick.set(*this, [this] { UpMeToTeam(); });
    screen.SetLeftDetail(chkey, true);
  } else if (status == HeadPlace::inStore) {
    UI_HeroStore::me->SetLeft(*this);
  } else if (status == HeadPlace::inCHBag) {
    // A hero outside the team has no position; -1 keeps an older selection from staying in force.
    screen._selectChPoint = std::ranges::count(SaveManager::me->inTeamList, chkey) ? _pointID : -1;
    SetSelectLight(false);
    UI_ChBag::me->SetLeft(chkey);
    UI_RoleSet::me->BtnOpenSet(false);
  }
}

void UI_ChHead::UpMeToTeam() {
  UI_TeamEdit& screen = *UI_TeamEdit::me;
  screen.BtnCloseChoiceCH();
  if (LobbyManager::me->selectHead)
    screen.ReplaceHead(*this);
  else {
    screen.UpHead(*this);
    screen.unselect();  // so that the next choice fills the next place
  }
  ClickAni();
  constexpr float kGreeting = 1;  // seconds
  // ReplaceHead can refuse, and then the head is still in the list. The status tells whether the
  // hero really joined.
  if (status == HeadPlace::inTeam && UI_RoleChat::me)
    UI_RoleChat::me->CallLobbyRoleChat(_myDataLine, object(), kGreeting);
}

void UI_ChHead::DownMe() {
  UI_TeamEdit& screen = *UI_TeamEdit::me;
  if (!screen.iAmOpen || !std::ranges::count(SaveManager::me->inTeamList, chkey)) return;
  LobbyManager::me->selectHead = object();
  screen._selectChPoint = _pointID;
  screen.selectChKey = chkey;
  screen.DownHead();
}

void UI_ChHead::SetSelectLight(bool notSaveMe) {
  LobbyManager& lobby = *LobbyManager::me;
  // Comes before the return below, so the selection counts even when there is no light to move.
  if (!notSaveMe) lobby.selectHead = object();
  const Ref<Object> light = lobby.selectLight, place = object().find("LightPoint");
  if (!light || !place) return;
  light->setParent(place, Keep::Local);
  light->setRectSize(place->rectSize());
  light->setLocalScale(Vec3(1));
  UIManager::uiManager->SetChildOpenPannel(light);
}

void UI_ChHead::SetMarkBox() {
  markBox->child(0)->get<Image>()->sprite = Lookups::GetJobSprite(_idJob);
  markBox->child(1)->get<Image>()->sprite = Lookups::GetCampSprite(_idMettle);
  const std::string* const transfer = SaveManager::me->dic_ChKey_tansfer.find(chkey);
  im_tansfer->object().setActive(transfer);
  if (transfer) im_tansfer->sprite = Lookups::GetTansferImage(*transfer);
}

void UI_ChHead::SetQuality(int quality) {
  // Quality 0 and 1 leave the background as it is; 5 and above use that of 4.
  if (quality > 1) im_qualityBG->sprite = Lookups::GetRoleQualityBGSprite(std::min(quality, 4));
}

void UI_ChHead::MarkTalentQuality(bool fromHeroStore) {
  std::vector<int> qualities;  // of the cores that get a mark
  const auto& carried = SaveManager::me->dic_ChKey_TalentID_QualityID;
  if (const auto* talents = fromHeroStore ? nullptr : carried.find(chkey)) {
    for (const auto& [talent, quality] : *talents) {
      if (quality >= 2) qualities.push_back(std::min(quality, 4));
    }
  }
  // Qualities 5, 1 and 3 become 3 and 4: the 1 is dropped and the 5 capped. The first two marks
  // get those colours and the others are hidden.
  std::ranges::sort(qualities);

  std::size_t next = 0;
  for (const Ref<Image>& mark : talentQualityMarks->allBelow<Image>()) {
    const bool isShown = next < qualities.size();
    mark->object().setActive(isShown);
    if (isShown) mark->tint = Lookups::QualityColor(qualities[next++]);
  }
}

void UI_ChHead::ClickAni() {
  UIManager::DotWeenActive(object());
}

void UI_ChHead::CostReback() {
  showCost(0);
  tx_cost->color = color_cost;
}

void UI_ChHead::CostToDown(int addCost) {
  showCost(addCost);
  tx_cost->color = Lookups::color_red;
}

int UI_ChHead::PopulationOf(const std::string& hero) {
  const int* const level = SaveManager::me->dic_ChKey_Level.find(hero);
  return heroWorth(hero, level ? *level : 1).population;
}

void UI_ChHead::showCost(int added) {
  // Starts from the hero's population each time, so additions don't pile up: with 10 and an added
  // 5 it shows 15, and CostReback shows 10 again.
  _cost = PopulationOf(chkey) + added;
  tx_cost->text = std::to_string(_cost);
}

void UI_ChHead::ShowFoot(bool show) {
  constexpr float kHeight = 224, kWithoutFoot = 166;
  foot->setActive(show);
  talentQualityMarks->setActive(show);
  object().setRectSize({object().rectSize().x, show ? kHeight : kWithoutFoot});
}

bool UI_ChHead::ShowSelectTalentIcon() {
  SaveManager& save = *SaveManager::me;
  const int line = UI_TeamEdit::me->frmTalentHomeTalentLine;
  const auto* const talents = save.dic_ChKey_TalentID_QualityID.find(chkey);
  // A negative line means that no core is asked for. The upper bound keeps the icon lookup below
  // inside the table.
  if (talents && line >= 0 && line < save.dataTalent->Count()) {
    for (const auto& [talent, quality] : *talents) {
      // The key is text that starts with the row number; stoi stops at the first character after
      // the digits.
      if (std::stoi(talent) != line) continue;
      selectTalentBox->setActive(true);
      selectTalentBox->find("icon")->get<Image>()->sprite = (*save.dataTalent)[line].icon;
      selectTalentBox->find("bg_quality")->get<Image>()->sprite =
          Lookups::GetTalentQualityBG(std::clamp(quality, 0, 4));
      im_head->tint = Lookups::color_gray;
      return true;
    }
  }
  // Also clears the mark of an earlier request, so the method can be called again for another
  // core.
  CloseSelectTalentIcon();
  return false;
}

void UI_ChHead::CloseSelectTalentIcon() {
  im_head->tint = {};
  selectTalentBox->setActive(false);
}

}  // namespace game
