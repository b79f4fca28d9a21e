// The heads of the player's heroes, and the positions without one.
#include <algorithm>

#include "data/save_manager.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_recomend_talent.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/lobby_manager.h"
#include "lobby/ways_to_grow.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

// Copies a head into the choice grid and fills it from the tables and the save. Heads for the
// store use another template and stay out of chHeadDic, so lookups there find only the player's
// own heroes.
Ref<UI_ChHead> UI_TeamEdit::SetHeadDetail(const std::string& chKey, bool frmHeroStore) {
  SaveManager& save = *SaveManager::me;
  const Ref<Object> pattern = frmHeroStore ? UI_HeroStore::me->headTemplate : headTemplate;
  const Ref<UI_ChHead> head = world().copy(pattern, choiceGrid)->get<UI_ChHead>();
  const int row = KeyStrings::GetTankLine(chKey);
  const TankDataClass& hero = (*save.dataTankM)[row];
  head->chkey = chKey;
  head->_myDataLine = row;
  head->_idJob = hero._idJob;
  head->_idMettle = GetMettleID(row);
  // Without a saved level the head keeps the one its copy came with.
  if (const int* const level = save.dic_ChKey_Level.find(chKey)) head->_level = *level;
  head->CostReback();
  head->SetMarkBox();
  head->SetQuality(KeyLists::qualityOf(chKey));
  head->MarkTalentQuality(frmHeroStore);
  head->im_head->sprite = Lookups::GetHeroSprite(hero.headCath);
  head->tx_level->text.clear();
  // A name given by the player goes before the one in the table.
  const std::string* const nickname = save.dic_ChKey_NickName.find(chKey);
  head->tx_name->text = nickname ? *nickname : LG::St(hero.name);
  if (!frmHeroStore) chHeadDic[chKey] = head;
  return head;
}

// Redraws one position from the save for the selected team. It only reads levels, prices and
// heroes, so changes have to be written to the save before the call.
void UI_TeamEdit::ResetChPoint(int position) {
  SaveManager& save = *SaveManager::me;
  UI_ChHeadPoint& slot = *uI_chHeadPoints.at(std::size_t(position));
  const std::string& hero = save.dic_ChPoint_teamIDOrChKey[position][save._selectTeamID];
  const Ref<UI_ChHead>* const head = chHeadDic.find(hero);
  slot._myPointID = position;
  slot._level = save.dic_ChPoint_Level[position];
  slot.tx_level->text = LG::St("L_level") + std::to_string(slot._level);
  // A saved key that has no head is treated like an empty position, which selectPosition can then
  // fill.
  slot.chKey = head ? hero : "";
  if (head) (*head)->tx_level->text = slot.tx_level->text;
  // A price of 0 means that the position is open.
  slot.openMe = save.dic_ChPoint_Price[position] == 0;
  slot.SetStatus();
  // Occupied slots lie in the common background grid, empty ones return to their own point. The
  // offset is reset afterwards because Keep::Local carries the old one over.
  slot.object().setParent(head ? teamBgGrid : teamPoints.at(std::size_t(position)), Keep::Local);
  slot.object().setAnchoredPosition({0, 0});
}

// Enters a new hero in the save and gives him a head. A row, a level or a bag entry already saved
// under the key is kept, but the talents are always replaced with an empty set.
Ref<UI_ChHead> UI_TeamEdit::GetNewHero(const std::string& chKey) {
  SaveManager& save = *SaveManager::me;
  if (!save.dic_ChKey_TankLine.contains(chKey)) {
    save.dic_ChKey_TankLine[chKey] = KeyLists::StringToIntList(chKey).at(0);
  }
  save.dic_ChKey_TalentID_QualityID[chKey] = {};
  const Ref<UI_ChHead> head = SetHeadDetail(chKey, false);
  PutIntoChoice(head);               // into the grid of the hero bag while that is open
  head->object().setFirstSibling();  // newcomers stand before others of their level
  if (UI_ChBag::me && UI_ChBag::me->iAmOpen) head->status = HeadPlace::inCHBag;
  head->redPoint->setActive(true);
  // Keeps the key from standing in the bag list twice.
  if (!std::ranges::count(save.inBagChList, chKey)) save.inBagChList.push_back(chKey);
  if (!save.dic_ChKey_Level.contains(chKey)) save.dic_ChKey_Level[chKey] = 1;
  return head;
}

// Removes a hero's head and his records. The selection light is moved to the canvas first, so that
// it isn't attached to the head when that is destroyed.
void UI_TeamEdit::RemoveHero(const std::string& chKey) {
  if (const Ref<Object> light = LobbyManager::me->selectLight) {  // it may lie on the head
    light->setParent(UIManager::canvas->object(), Keep::Local);
    UIManager::uiManager->SetChildClosePannel(light);
  }
  // The head is reached through chHeadDic, so it is destroyed before its entry is erased.
  if (const Ref<UI_ChHead>* const head = chHeadDic.find(chKey)) (*head)->object().destroy();
  chHeadDic.erase(chKey);
  SaveManager& save = *SaveManager::me;
  std::erase(save.inBagChList, chKey);
  std::erase(save.inTeamList, chKey);
  save.dic_ChKey_TankLine.erase(chKey);
  save.dic_ChKey_Level.erase(chKey);
  save.dic_ChKey_TalentID_QualityID.erase(chKey);
  save.dic_chKey_WeaKey.erase(chKey);
  // Cleared last: if a caller passes selectChKey itself, chKey refers to the same string, and the
  // steps above still need it.
  selectChKey.clear();
}

// Sets the red point on each team head whose hero can be improved, and switches it off on the
// others.
void UI_TeamEdit::MarkWhoCanGrow() {
  const std::vector<std::string>& heroes = SaveManager::me->inTeamList;
  std::size_t cores = 0;
  for (const auto& [core, count] : SaveManager::me->dic_HaveTalentBook) cores += std::size_t(count);
  // Each core is for one hero, and best for one whom it suits
  std::vector<std::string> gifted;
  std::ranges::copy_if(heroes, std::back_inserter(gifted), canGetATalent);
  // Heroes whom a core suits move to the front, the rest keep their order. With three candidates,
  // two cores and only the third one suited, the third and the first remain after the cut.
  std::ranges::stable_partition(gifted,
                                [](const std::string& hero) { return UI_RecomendTalent::HasFor(hero); });
  gifted.resize(std::min(gifted.size(), cores));
  for (const std::string& hero : heroes) {
    // A finer weapon or a change of class earns the point even when the cores have run out.
    const bool canGrow = std::ranges::count(gifted, hero) > 0 || hasFinerWeapon(hero) || canChangeClass(hero);
    if (const Ref<UI_ChHead>* const head = chHeadDic.find(hero)) (*head)->redPoint->setActive(canGrow);
  }
}

void UI_TeamEdit::RefeshHeadTalentMark(const std::string& chKey) {
  if (const Ref<UI_ChHead>* const head = chHeadDic.find(chKey)) (*head)->MarkTalentQuality(false);
}

}  // namespace game
