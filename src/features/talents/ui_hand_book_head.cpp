/*
 * Draws one entry of the handbook's list. SetMe puts in what stays with the kind and row, and
 * Refresh redoes what can change: the frame, the news point, the follow mark and one of three
 * looks, open, grey or locked. Refresh reads the kind and row that SetMe stores, so SetMe comes
 * first. A click passes the head itself to UI_HandBook.
 */
#include <algorithm>

#include "data/state/items_state.h"
#include "data/tables.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "features/roster/ui_ch_head.h"
#include "features/talents/handbook_entries.h"
#include "features/talents/ui_hand_book.h"
#include "ui/lookups.h"

namespace game {

namespace {
const Color kNotMet = Color::hex(0x8C9DB5);
}

BEHAVIOUR(UI_HandBookHead) {
  FIELD(im_frame);
  FIELD(headRoleIcon);
  FIELD(headOtherIcon);
  FIELD(markBox);
  FIELD(tx_name);
  FIELD(tx_cost);
  FIELD(tx_nowAwkCount);
  FIELD(awakened);
  FIELD(lockOBJ);
  FIELD(redPoint);
  FIELD(im_follow);
  FIELD(selectLight);
}

void UI_HandBookHead::started() {
  object().get<Button>()->onClick.add(*this, [this] { UI_HandBook::me->ResetLeft(*this); });
}

void UI_HandBookHead::SetMe(const std::string& kind, int row) {
  status = kind;
  _line = row;
  const HandbookEntry entry = handbookEntry(kind, row);
  const bool isFigure = kind == "role" || kind == "monster";
  headRoleIcon->sprite = isFigure ? entry.picture : nullptr;
  headOtherIcon->sprite = isFigure ? nullptr : entry.picture;
  showName(entry.name);
  // The job, camp and cost belong to heroes. OpenMe shows markBox for that kind alone, so the
  // others need no values here.
  if (kind != "role") return;
  const TankDataClass& hero = (*Tables::me->dataTankM)[row];
  markBox->find("im_job")->get<Image>()->sprite = Lookups::GetJobSprite(hero._idJob);
  markBox->find("markBg")->get<Image>()->shape = hero.camp == Camp::A ? "tile 1B8F8E" : "tile C77A1E";
  tx_cost->text = std::to_string(UI_ChHead::PopulationOf(std::to_string(row)));
}

// Size, foot and position are changed relative to what they are, so a second long name on the same
// head would shrink and shift it again.
void UI_HandBookHead::showName(const std::string& name) {
  constexpr float kSecondLine = 20, kSmallest = 0.8f;  // canvas units, share of the letters' size
  const float room = tx_name->object().rectSize().x;
  tx_name->text = name;
  // One line is kept while the name fits at 0.8 of its size. With room for 100, a width of 120
  // gives 96 and stays, 130 gives 104 and goes on to two lines.
  if (tx_name->measured().x * kSmallest <= room) return;
  // In two lines, with letters so small that no word breaks
  float longest = 0;
  // The label itself measures each word, so its text is overwritten here and has to be put back
  // after the loop.
  for (const std::string& word : split(name, ' ')) {
    tx_name->text = word;
    longest = std::max(longest, tx_name->measured().x);
  }
  // Shrinks only, never enlarges: a longest word of 125 in room for 100 gives a factor of 0.8.
  tx_name->size *= std::min(1.f, room / longest);
  tx_name->text = name;
  tx_name->wraps = true;
  Object& foot = *tx_name->object().parent();
  foot.setRectSize(foot.rectSize() + Vec2(0, kSecondLine));
  awakened->setAnchoredPosition(awakened->anchoredPosition() + Vec2(0, kSecondLine));
}

void UI_HandBookHead::Refresh() {
  im_frame->shape = handbookFrame(status, _line);
  redPoint->setActive(UI_HandBook::me->isNews(status, _line));
  im_follow->setActive(ItemsState::me->FollowDataHaveMe(status, _line));
  if (wasMet(status, _line)) return OpenMe();
  // Heroes and talents are only grey until the player has them; the others keep their secret
  status == "role" || status == "talent" ? GrayMe() : LockMe();
}

void UI_HandBookHead::OpenMe() {
  // Takes back what GrayMe did, for an entry that was met since the last Refresh.
  setGray(false);
  tx_name->color = Color();
  lockOBJ->setActive(false);
  markBox->setActive(status == "role");
  awakened->setActive(canAwaken(status));
  tx_nowAwkCount->text = std::to_string(awakenedPlacesOf(status, _line));
}

void UI_HandBookHead::GrayMe() {
  setGray(true);
  tx_name->color = kNotMet;
  for (const Ref<Object>& part : {lockOBJ, markBox, awakened}) part->setActive(false);
}

// The pictures' tint is left alone: the kinds that come here don't pass through GrayMe, so there
// is no grey to undo.
void UI_HandBookHead::LockMe() {
  tx_name->color = kNotMet;
  lockOBJ->setActive(true);
  for (const Ref<Object>& part : {markBox, awakened}) part->setActive(false);
}

void UI_HandBookHead::setGray(bool gray) {
  // Only one of the two has a sprite, but treating both saves asking for the kind.
  for (const Ref<Image>& picture : {headRoleIcon, headOtherIcon}) {
    picture->tint = gray ? kNotMet : Color();
    Lookups::SetImageGray(*picture, gray);
  }
}

}  // namespace game
