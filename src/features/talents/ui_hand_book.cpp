/*
 * Runs the handbook panel: pages of heads, the detail beside them, the awakening of places and the
 * red points for news. BtnPageSet fills a page on its first visit and refreshes it on later ones;
 * ResetLeft selects a head, and BtnAwakeQuality works on that selection. News are found by
 * comparing the player's handbook with known_, the copy from the last look, whenever
 * handbookChanged fires. Awakened places count at once in TalentsState and are queued in
 * PlayFabManager for the service.
 */
#include "features/talents/ui_hand_book.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "data/state/talents_state.h"
#include "engine/content/description.h"
#include "features/talents/handbook_entries.h"
#include "features/talents/ui_hand_book_detail.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_long.h"

namespace game {

namespace {

// The order must match pageButtons, and the names are also those of the children of pages.
constexpr const char* kPageNames[] = {"role", "monster", "weapon", "device", "talent"};
const Color color_light = Color::hex(0xF5E0AA), color_gray = Color::hex(0xAFABA6);

std::string AttCNName(const std::string& attribute) {
  if (attribute == "hpUP") return LG::L_att_hp;
  if (attribute == "damage") return LG::St("L_att_dmgall");
  if (attribute == "critDamageP") return LG::L_att_critdmg;
  if (attribute == "crit") return LG::L_att_crit;
  // Whatever isn't named above is shown as defence.
  return LG::St("L_att_defenall");
}

void SetTypeAttShow(const Object& row, const HandbookMilestone& milestone, bool isReached) {
  const Ref<Image> mark = row.find("im_needCounts")->get<Image>();
  mark->shape = isReached ? "knob" : "count";
  mark->tint = isReached ? Color::hex(0xFFD54A) : Color();
  const Ref<Label> need = row.find("tx_needCounts")->get<Label>();
  need->text = std::to_string(milestone.places);
  need->color = isReached ? Color::hex(0x2A2410) : color_gray;
  const Ref<Label> gain = row.find("tx_atts")->get<Label>();
  // The gain is a fraction: 0.05 is shown as "5%".
  const std::string share = LG::Number(KeyStrings::FloatFixLast(milestone.gain * 100, 1)) + "%";
  gain->text =
      KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(LG::St("L_gain"), AttCNName(milestone.attribute)), share);
  gain->color = isReached ? color_light : color_gray;
}

}  // namespace

BEHAVIOUR(UI_HandBook) {
  FIELD(pageButtons);
  FIELD(pages);
  FIELD(headCach);
  FIELD(side);
  FIELD(detail);
  FIELD(leftNullTip);
  FIELD(bonuses);
  FIELD(tx_awkShow);
  FIELD(slider);
  FIELD(milestoneLine);
  FIELD(milestones);
  FIELD(redPoint_Out).optional();
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(BtnPageSet);
  ACTION(BtnOpenHelp);
  ACTION(BtnAwakeQuality);
}

void UI_HandBook::created() {
  OnlyOne::created();
  headCach->object().setActive(false);
}

void UI_HandBook::started() {
  // Taking the present state as known keeps everything already collected from counting as new at
  // the start; only places that wait to be awakened do.
  known_ = TalentsState::me->dicHandBook_Type_Line_QIDOrStatus;
  for (const auto& [kind, rows] : known_) {
    for (const auto& [row, places] : rows) {
      if (hasReached(kind, row)) news_[kind].insert(row);
    }
  }
  TalentsState::handbookChanged.add(*this, [this] { findNews(); });
  showRedPoints();
}

void UI_HandBook::findNews() {
  const Handbook& now = TalentsState::me->dicHandBook_Type_Line_QIDOrStatus;
  for (const auto& [kind, rows] : now) {
    for (const auto& [row, places] : rows) {
      // A row that wasn't in the book at the last look is news by itself, whatever its places say.
      bool isNew = !known_[kind].contains(row);
      for (int place = 0; place < kHandbookPlaces; ++place) {
        // Only the step from unreached to reached counts. A place that was already waiting isn't
        // reported again after the player has looked, and awakening one makes no news.
        isNew = isNew || (handbookStatus(rows, row, place) == HandbookStatus::Reached &&
                          handbookStatus(known_[kind], row, place) == HandbookStatus::Unreached);
      }
      if (isNew) news_[kind].insert(row);
    }
  }
  // Has to come after the comparison, which would otherwise find no difference.
  known_ = now;
  showRedPoints();
}

bool UI_HandBook::isNews(const std::string& kind, int row) const {
  // Looks up without adding an entry for a kind that has no news.
  const std::set<int>* const rows = news_.find(kind);
  return rows && rows->contains(row);
}

void UI_HandBook::BtnOpenSet() {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  // Opens on the page shown last, or on the first one if there was none.
  BtnPageSet(selectType.empty() ? kPageNames[0] : selectType);
}

void UI_HandBook::BtnCloseSet() {
  PlayFabManager::me->GetServer_HandBookAwakeStatus();
  UIManager::uiManager->SetClosePannel(object());
}

Ref<Object> UI_HandBook::grid(const std::string& kind) {
  return pages->child(kind)->find("content");
}

void UI_HandBook::BtnPageSet(const std::string& kind) {
  selectType = kind;
  // The light of the old head goes out before the reference to it is dropped, or it would stay lit
  // on its page.
  if (selectHead) selectHead->selectLight->setActive(false);
  selectHead = nullptr;
  detail->object().setActive(false);
  leftNullTip->object().setActive(true);
  leftNullTip->text = "L_handb_pick";
  for (std::size_t i = 0; i < pageButtons.size(); ++i) {
    pageButtons[i]->object().get<Image>()->shape = kPageNames[i] == kind ? "tab on" : "tab";
    pages->child(kPageNames[i])->setActive(kPageNames[i] == kind);
  }
  const Ref<Object> heads = grid(kind);
  // An empty grid means the page wasn't shown before. Its heads are kept after that, so coming
  // back makes no second set.
  if (heads->childCount() == 0) {
    for (const int row : handbookRowsOf(kind)) {
      const Ref<Object> made = world().copy(headCach->object(), heads);
      made->get<UI_HandBookHead>()->SetMe(kind, row);
      made->setActive(true);
    }
    BundleManager::me->BreakAB();
  }
  // Runs for kept heads too, since the player may have met or awakened something since the page
  // was last shown.
  for (const Ref<UI_HandBookHead>& head : heads->allBelow<UI_HandBookHead>()) head->Refresh();
  ResetShowAwakeCount_2();
}

void UI_HandBook::ResetLeft(const Ref<UI_HandBookHead>& head) {
  if (selectHead) selectHead->selectLight->setActive(false);
  selectHead = head;
  head->selectLight->setActive(true);
  head->redPoint->setActive(false);
  // Looking at a row ends its news. It must be erased before showRedPoints, which lights a page's
  // button while that page has any left.
  news_[head->status].erase(head->_line);
  showRedPoints();
  // The lock the head shows decides, so the head must have been refreshed before it can be
  // selected.
  const bool isSecret = head->lockOBJ->activeSelf();
  detail->object().setActive(!isSecret);
  leftNullTip->object().setActive(isSecret);
  if (isSecret) {
    leftNullTip->text = howToMeet(head->status, head->_line);
  } else {
    detail->Show(head->status, head->_line);
  }
  AudioControl::me->GoGUIAudioFormChild(sounds::kSelect);
}

void UI_HandBook::BtnAwakeQuality(int place) {
  const std::string kind = selectHead->status;
  const int row = selectHead->_line;
  TalentsState& player = *TalentsState::me;
  // A refused place ends it here, before anything is queued, shown or played. A head must be
  // selected, as its kind and row are read above.
  if (!awakenHandbook(player.dicHandBook_Type_Line_QIDOrStatus[kind], row, place)) return;
  // Queued as row and place: place 1 of row 12 becomes "12|1".
  PlayFabManager::me->readyDic_handBookType_LineOrqID[kind].push_back(std::to_string(row) + '|' +
                                                                      std::to_string(place));
  // The bonuses are worked out anew from the whole handbook, so this must follow the awakening.
  player.dic_handBookAtt_Float = handbookBonuses(player.dicHandBook_Type_Line_QIDOrStatus);
  detail->Show(kind, row);
  selectHead->Refresh();
  ResetShowAwakeCount_2();
  AudioControl::me->GoGUIAudioFormChild(sounds::kAwakened);
  UIManager::uiManager->CallForcePrompt(LG::St("L_handb_sjzadd1"));
}

void UI_HandBook::showRedPoints() {
  bool isAny = false;
  for (std::size_t i = 0; i < pageButtons.size(); ++i) {
    // Only kinds with a page are looked at, so the outer point can't light up for something the
    // player has no page to find.
    const bool isHere = !news_[kPageNames[i]].empty();
    pageButtons[i]->object().child("redPoint")->setActive(isHere);
    isAny = isAny || isHere;
  }
  if (redPoint_Out) redPoint_Out->setActive(isAny);
}

int UI_HandBook::GetAwkCount(const std::string& kind) {
  if (canAwaken(kind)) return awakenedPlaces(handbookOf(kind));
  const std::vector<int> rows = handbookRowsOf(kind);
  return int(std::ranges::count_if(rows, [&](int row) { return wasMet(kind, row); }));
}

int UI_HandBook::GetMAXCount(const std::string& kind) {
  // Three places for a row that can be awakened, one for meeting any other: 40 weapons make 120,
  // 40 devices 40.
  return int(handbookRowsOf(kind).size()) * (canAwaken(kind) ? 3 : 1);
}

void UI_HandBook::ResetShowAwakeCount_2() {
  bonuses->setActive(canAwaken(selectType));
  side->setRectSize({side->rectSize().x, canAwaken(selectType) ? 762.f : 948.f});  // as high as the page
  // Kinds without places have no bonuses to fill in; the room goes to the side panel instead.
  if (!canAwaken(selectType)) return;
  const int awake = GetAwkCount(selectType), most = GetMAXCount(selectType);
  tx_awkShow->text = std::to_string(awake) + "<size=70%><color=text> / " + std::to_string(most);
  // Needs a kind with at least one listed row, or it would divide by zero.
  slider->set(float(awake) / float(most));
  int reached = 0;
  for (std::size_t i = 0; i < milestones.size(); ++i) {
    // The rule must give at least as many milestones as the panel has marks, in the same order.
    const HandbookMilestone& milestone = handbookMilestones(selectType)[i];
    const bool isReached = awake >= milestone.places;
    reached += isReached;
    SetTypeAttShow(*milestones[i], milestone, isReached);
  }
  // The marks stand at both ends of the line, so ten of them have nine stretches between: four
  // reached fill 3 / 9, and none or one leaves it empty.
  milestoneLine->set(float(std::max(reached - 1, 0)) / float(milestones.size() - 1));
}

void UI_HandBook::BtnOpenHelp() {
  const auto table = BundleManager::me->GetStringStringData("DataHandBookAtt");
  std::string text;
  for (int row = 0; row < table->Count(); ++row) {
    // The blank line goes before every entry but the first, so the text doesn't begin or end with
    // one.
    text += (row > 0 ? "<br><br>" : "") + std::string("<#FFFFFF><b>") + LG::St((*table)[row].name) +
            "</b></color><br>" + LG::St((*table)[row].string0);
  }
  UI_PopLong::me->CallMe(LG::St("L_handb_help"), text);
}

}  // namespace game
