#include "data/state/items_state.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/talents/handbook_entries.h"
#include "features/talents/ui_hand_book.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// A name that would need very small letters ends in "…".
std::string shortened(const std::string& name, Label& label) {
  constexpr float kSmallest = 0.8f;
  const auto fits = [&](const std::string& text) {
    label.text = text;
    return label.measured().x * kSmallest <= label.object().rectSize().x;
  };
  if (fits(name)) return name;
  std::string begin = name;
  do {
    while ((begin.back() & 0xC0) == 0x80) begin.pop_back();  // the rest of a letter
    begin.pop_back();
  } while (!fits(begin + "…"));
  return begin + "…";
}

}  // namespace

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
  tx_name->text = shortened(entry.name, *tx_name);
  if (kind != "role") return;
  const TankDataClass& hero = (*Tables::me->dataTankM)[row];
  markBox->find("im_job")->get<Image>()->sprite = UIManager::GetJobSprite(hero._idJob);
  markBox->find("markBg")->get<Image>()->shape = hero.camp == Camp::A ? "tile 1B8F8E" : "tile C77A1E";
  tx_cost->text = std::to_string(hero.cost);
}

/// Heroes and talents are only grey until the player has them; the others keep their secret.
void UI_HandBookHead::Refresh() {
  const bool isMet = wasMet(status, _line), isGrey = !isMet && (status == "role" || status == "talent");
  im_frame->shape = handbookFrame(status, _line);
  const Color look = isGrey ? Color::hex(0x8C9DB5) : Color();
  for (const Ref<Image>& picture : {headRoleIcon, headOtherIcon}) {
    picture->tint = look;
    UIManager::SetImageGray(*picture, isGrey);
  }
  tx_name->color = isMet ? Color() : Color::hex(0x8C9DB5);
  lockOBJ->setActive(!isMet && !isGrey);
  markBox->setActive(status == "role" && isMet);
  awakened->setActive(canAwaken(status) && isMet);
  tx_nowAwkCount->text = std::to_string(awakenedPlacesOf(status, _line));
  redPoint->setActive(hasReached(status, _line));
  im_follow->setActive(ItemsState::me->FollowDataHaveMe(status, _line));
}

}  // namespace game
