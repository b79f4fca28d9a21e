/*
 * Lists the letters, shows the selected one, and lets the player take what is enclosed or remove
 * it. An answer to GetTitleNews is ordered once by OverSetIE; from then on showList redraws the
 * same order and drops removed letters. TasksState holds the status of each letter, and setStatus
 * also notes changes for Cloud_SaveStatsu, which sends them when the mailbox closes or the account
 * is left. The list and the open letter are tied together by selectNewsKey, not by a row.
 */
#include "features/mail/ui_mail.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/client/account_changed.h"
#include "data/state/tasks_state.h"
#include "engine/content/description.h"
#include "rules/times.h"
#include "ui/box_parts.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/reward_cells.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// These numbers are stored in TasksState and sent to the service as text, so they can't be
// renumbered here alone.
enum Status { kRemoved = -1, kRead = 0, kNew = 1 };

// A letter without an entry counts as new.
int statusOf(const std::string& newsKey) {
  const int* const status = TasksState::me->dic_newsKey_status.find(newsKey);
  return status ? *status : kNew;
}

/// By the clock of this computer, as the player reads it; the service tells UTC.
std::string localTime(const std::string& utc) {
  // The present difference between the two clocks, in minutes, is applied to every letter whatever
  // its date. Two hours ahead gives 120, so 7200 seconds are added.
  const int zone = nearestMinutes(gameClock().utcNow(), gameClock().localNow());
  return timeOf(utc).plusSeconds(60. * zone).text();
}

// The translated text holds title and body, parted by the first bar. Without a bar all of it is
// the title.
std::string GetTile(const calls::TitleNews& letter) {
  const std::string text = LG::St(letter.content);
  return text.substr(0, text.find('|'));
}

// Only the first bar parts them: "A|B|C" has the body "B|C". Without a bar the body is empty.
std::string GetContentDes(const calls::TitleNews& letter) {
  const std::string text = LG::St(letter.content);
  const std::size_t title = text.find('|');
  return title == text.npos ? "" : text.substr(title + 1);
}

}  // namespace

BEHAVIOUR(UI_Mail) {
  FIELD(pageCach);
  FIELD(titleGrid);
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(items);
  FIELD(btn_take);
  FIELD(btn_removeMail);
  FIELD(btn_isTakeOver);
  FIELD(obj_outRedPoint).optional();
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(BtnTakeItems);
  ACTION(BtnRemoveMail);
}

void UI_Mail::created() {
  OnlyOne::created();
  accountChanged.add(*this, [this](const AccountParts& parts) {
    if (parts.contains("mails")) CheckRedPoint();
  });
  // Changes wait until the mailbox closes, so an account that is left while it is open has to send
  // them now.
  accountIsLeft.add(*this, [this] { Cloud_SaveStatsu(); });
}

void UI_Mail::started() {
  pageCach->setActive(false);
  AwakeGetNews();
}

void UI_Mail::AwakeGetNews() {
  // Clears the selection at once, so the player sees a neutral page until the answer comes.
  SetShowDefualt();
  tell(calls::GetTitleNews{}, *this,
       [this](const std::vector<calls::TitleNews>& newsList) { OverSetIE(newsList); });
}

/// Orders the letters. They stay where they are when they are read.
void UI_Mail::OverSetIE(std::vector<calls::TitleNews> newsList) {
  letters_ = std::move(newsList);
  // Set before showList, because SetShowDefualt picks its text by it.
  isListed_ = true;
  // New letters move to the front and both groups keep their order; then the new ones alone are
  // reversed. From a (new), b (read), c (new), d (new) comes first a, c, d, b and then d, c, a, b.
  const auto read = std::ranges::stable_partition(
      letters_, [](const calls::TitleNews& letter) { return statusOf(letter.newsID) == kNew; });
  std::reverse(letters_.begin(), read.begin());
  showList();
  CheckRedPoint();
}

void UI_Mail::BtnOpenSet() {
  // iAmOpen ends with closing, but wasOpen_ stays set: CheckRedPoint needs to know that the list
  // has been seen.
  iAmOpen = wasOpen_ = true;
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AwakeGetNews();
}

void UI_Mail::BtnCloseSet() {
  Cloud_SaveStatsu();
  // Must precede CheckRedPoint, which keeps the red point hidden while the mailbox is open.
  iAmOpen = false;
  UIManager::uiManager->SetClosePannel(object());
  CheckRedPoint();
}

/// Tells the service what was read and removed.
void UI_Mail::Cloud_SaveStatsu() {
  calls::MailStatusSet changes;
  // The exchange empties the notes as they are read, so a change isn't sent again at the next
  // closing. A letter that was read and then removed has one entry, such as "key|-1".
  for (const auto& [letter, status] : std::exchange(dicSaveReady_newsKey_status, {})) {
    changes.rc_newsStatus.push_back(letter + '|' + std::to_string(status));
  }
  if (!changes.rc_newsStatus.empty()) tell(changes, *this);
}

void UI_Mail::showList() {
  // Moves or destroys letters, so references and pointers into letters_ don't survive this call.
  std::erase_if(letters_, [](const calls::TitleNews& letter) { return statusOf(letter.newsID) == kRemoved; });
  while (titleGrid->childCount() < int(letters_.size())) world().copy(pageCach, titleGrid);
  // Pages are reused and never destroyed; those beyond the last letter are hidden.
  for (int i = 0; i < titleGrid->childCount(); ++i) {
    const Ref<Object> page = titleGrid->child(i);
    page->setActive(i < int(letters_.size()));
    if (page->activeSelf()) showPage(*page, letters_[std::size_t(i)]);
  }
  // The selected letter may have just been removed, or may be missing from a new list.
  if (!selected()) SetShowDefualt();
}

void UI_Mail::showPage(const Object& page, const calls::TitleNews& letter) {
  const bool isNew = statusOf(letter.newsID) == kNew;
  page.find("tx_title")->get<Label>()->text = GetTile(letter);
  page.find("tx_time")->get<Label>()->text = localTime(letter.time);
  page.find("im_typePack")->setActive(letter.type != "0");
  page.find("im_typeSystem")->setActive(letter.type == "0");
  page.find("im_readyGet")->setActive(isNew && !letter.get.empty());
  page.find("im_getOver")->setActive(!isNew);
  page.find("redPoint")->setActive(isNew);
  page.find("selectLight")->setActive(letter.newsID == selectNewsKey);
  // The page keeps the key and not its index, since the same page shows another letter once one
  // above it is removed.
  page.get<Button>()->onClick.set(*this, [this, key = letter.newsID] { PageBtnOnClick(key); });
}

// Points into letters_ and is good only until that changes; null when nothing is selected or the
// letter is gone.
const calls::TitleNews* UI_Mail::selected() const {
  const auto letter = std::ranges::find(letters_, selectNewsKey, &calls::TitleNews::newsID);
  return letter == letters_.end() ? nullptr : &*letter;
}

void UI_Mail::PageBtnOnClick(const std::string& newsKey) {
  selectNewsKey = newsKey;
  // Opening is enough to read a letter without enclosures. One with something enclosed stays new,
  // so that it can still be taken. The key must be that of a listed letter, as selected() isn't
  // checked.
  if (selected()->get.empty() && statusOf(newsKey) == kNew) setStatus(newsKey, kRead);
  showLetter();
}

void UI_Mail::SetShowDefualt() {
  selectNewsKey.clear();
  tx_title->text = "";
  tx_des->text = !isListed_ ? "L_jinxing" : letters_.empty() ? "L_mail_none" : "L_qingxuanyoujian";
  tx_des->align = Align::Center;
  tx_des->vertical = Label::Vertical::Middle;
  items->setActive(false);
  btn_take->object().setActive(false);
  btn_isTakeOver->setActive(false);
  btn_removeMail->object().setActive(false);
}

// Only for a selected letter that is still listed.
void UI_Mail::showLetter() {
  const calls::TitleNews& letter = *selected();
  const bool isFull = !letter.get.empty(), isNew = statusOf(letter.newsID) == kNew;
  tx_title->text = GetTile(letter);
  tx_des->text = GetContentDes(letter);
  tx_des->align = Align::Left;
  tx_des->vertical = Label::Vertical::Top;
  items->setActive(isFull);
  showRewards(items, rewardsIn(letter.get));
  btn_take->object().setActive(isFull && isNew);
  btn_isTakeOver->setActive(isFull && !isNew);
  btn_removeMail->object().setActive(true);
  showReady(btn_removeMail, !isNew, "button secondary");
  // Comes last: it may erase from letters_, and letter is a reference into it.
  showList();
}

void UI_Mail::BtnTakeItems() {
  // A second press while the first is being answered does nothing. Success and refusal both clear
  // the flag.
  if (std::exchange(isTaking_, true)) return;
  const auto refused = [this](const std::string& term) {
    isTaking_ = false;
    showRefusal(term);
  };
  ask(calls::MailItemTake{selectNewsKey}, *this,
      [this](const Rewards& enclosed) {
        isTaking_ = false;
        showGained(enclosed);
        // The selection may have changed or gone while the service was answering. showLetter reads
        // the status anew and switches between the button and "taken".
        if (selected()) showLetter();
      },
      {.refused = refused});
}

void UI_Mail::BtnRemoveMail() {
  // Still new here means that something is enclosed and not taken, because other letters become
  // read when they are opened.
  if (statusOf(selectNewsKey) == kNew) return showRefusal("L_youweilqdwp");
  setStatus(selectNewsKey, kRemoved);
  showList();
  UIManager::uiManager->CallPrompt(LG::L_zxchenggong, kDoneToast);
}

void UI_Mail::setStatus(const std::string& newsKey, int status) {
  // The first map is what the mailbox shows, the second what the service has yet to hear.
  TasksState::me->dic_newsKey_status[newsKey] = dicSaveReady_newsKey_status[newsKey] = status;
}

/// Letters that the player has seen in the list are no news.
void UI_Mail::CheckRedPoint() {
  if (!obj_outRedPoint) return;
  const bool hasNews = std::ranges::any_of(TasksState::me->dic_newsKey_status, [this](const auto& letter) {
    // Letters fetched at the start are in letters_ before anybody has looked, so they count as
    // seen only once the mailbox was opened. After that, only a new letter missing from the list
    // lights the point.
    const bool isSeen = wasOpen_ && std::ranges::count(letters_, letter.first, &calls::TitleNews::newsID) > 0;
    return letter.second == kNew && !isSeen;
  });
  obj_outRedPoint->setActive(hasNews && !iAmOpen);
}

}  // namespace game
