/*
 * Fills, places and closes the scene's pop-up for the icon that asks for it. OpenDescription turns
 * away icons that are locked or need a longer press, closes an earlier explanation, and then
 * either starts the icon's own panel or calls show(). There the contents come first, then the
 * layout, then the position, which needs the finished size. While the pop-up is open, frame()
 * watches for presses outside it and for the icon going out of sight. The static functions build
 * titled texts from the tables, which SetTxDes splits again.
 */
#include "ui/ui_description_manager.h"

#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kNearTop = 65, kNearBottom = 280;  ///< canvas units

/// From a cell with one value for all qualities, or five.
float valueFor(const std::string& cell, int quality) {
  const std::vector<std::string> values = KeyLists::StringToStringList(cell);
  float value = 0;
  // A single value serves for every quality. Otherwise quality is the index, and at() throws if
  // the list is too short, just as text that is no number throws below.
  const std::string& text = values.size() == 1 ? values[0] : values.at(std::size_t(quality));
  if (!parseNumber(text, value)) throw std::invalid_argument("no number: \"" + text + '"');
  return value;
}

}  // namespace

BEHAVIOUR(UI_DescriptionManager) {
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(talentBox).optional();
  FIELD(detailGroup).optional();
  FIELD(btn_go);
  FIELD(btn_go2);
  FIELD(btn_go3);
  FIELD(v2Fix1);
  FIELD(v2Fix2);
  FIELD(Y_Fix1);
  FIELD(Y_Fix2);
}

/// A press anywhere else ends the explanation, and it goes with the thing that it explains.
void UI_DescriptionManager::frame() {
  if (!UIManager::b_descpriOpen) return;
  const Input& input = world().input();
  const bool isHere = rectContains(object(), Vec2(world().ui().screenToWorld(input.pointer())));
  Vec2 point{0, 0};
  // An icon that no longer exists counts as unseen, so its explanation closes as well.
  const bool isSeen = selectCom && world().ui().screenPointOf(selectCom->object(), point);
  if ((input.buttonDown(0) && !isHere) || !isSeen) UIManager::uiManager->CloseDescription();
}

void UI_DescriptionManager::OpenDescription(const Ref<UI_Description>& desCom, bool force) {
  if (desCom->b_lock || (desCom->StausCheckOver() && !force)) return;
  if (UIManager::uiManager->selectDescription) CloseDescription();
  selectCom = desCom;
  UIManager::uiManager->selectDescription = desCom;

  // A resting pointer gets the text even if the icon has a panel of its own; a click or a held
  // press gets the panel.
  const bool isRestedOn = force && !desCom->longPointer;
  if (desCom->opensInstead && !isRestedOn) {
    desCom->opensInstead();
  } else {
    show();
  }
  AudioControl::me->GoGUIAudioFormChild(sounds::kHint);
}

void UI_DescriptionManager::CloseDescription() {
  UIManager::uiManager->SetChildClosePannel(object());
}

void UI_DescriptionManager::show() {
  // Set only on this path, so frame() does not watch over a panel that was opened instead of the
  // text.
  UIManager::b_descpriOpen = true;
  object().setLastSibling();
  SetTxDes(selectCom->des);
  showButtons();
  ShowTalentBox();
  ShowDetailGroup();
  world().ui().layOut();
  object().setLocalPosition({placeFor(world().input().pointer()), 0});
  UIManager::DotWeenActive(object());
}

float UI_DescriptionManager::RoomFor(float screenWidth) {
  constexpr float kNarrow = 1334, kRoom = 636, kMore = 0.471f;
  // Up to a width of 1334 this is 636; at 1534 it is 636 + 200 * 0.471, about 730.
  return kRoom + std::max(screenWidth - kNarrow, 0.f) * kMore;
}

/// Beside the pointer, on the side that has room, and all of it on the screen.
Vec2 UI_DescriptionManager::placeFor(Vec2 pointer) const {
  const Vec2 screen = world().ui().visibleSize();
  // With the default offsets and a width of 1334, a pointer at 600 has 734 left, so the corner
  // goes to 530. At 800 only 534 are left, and the corner goes to -240, which the limit below
  // turns into 16.
  Vec2 corner = pointer + (screen.x - pointer.x > RoomFor(screen.x) ? v2Fix1 : v2Fix2);
  if (screen.y - pointer.y < kNearTop) corner -= Y_Fix2;
  if (pointer.y < kNearBottom) corner += Y_Fix1;

  constexpr float kMargin = 16, kButtons = 240;  // panels have their buttons at the lower edge
  const Vec2 size = object().rectSize();
  // The inner max keeps the upper limit from falling below the lower one, which std::clamp does
  // not allow. A pop-up too wide for the screen starts at the left margin.
  corner.x = std::clamp(corner.x, kMargin, std::max(screen.x - size.x - kMargin, kMargin));
  // Heights count from the lower edge and the corner is the upper one. On a screen 750 high, a
  // pop-up of 300 has its corner between 540 and 734; one of 600 is held at 734 and reaches into
  // the button area.
  corner.y = std::clamp(corner.y, std::min(size.y + kButtons, screen.y - kMargin), screen.y - kMargin);
  return world().ui().screenToLocal(corner, *object().parent());
}

void UI_DescriptionManager::SetTxDes(const std::string& des) {
  const std::size_t end = des.find(kTitleEnds);
  const bool hasTitle = end != std::string::npos;
  tx_title->text = hasTitle ? des.substr(0, end) : "";
  tx_title->object().setActive(hasTitle);
  // std::size also counts the closing zero of the marker, hence the 1 taken off.
  tx_des->text = hasTitle ? des.substr(end + std::size(kTitleEnds) - 1) : des;
  // What is light blue elsewhere has the label's own colour here.
  constexpr std::string_view kLightBlue = "<#B5D1FF>";
  // Ends because the replacement does not contain the tag that is searched for.
  for (std::size_t at; (at = tx_des->text.find(kLightBlue)) != std::string::npos;) {
    tx_des->text.replace(at, kLightBlue.size(), "</color>");
  }
}

std::string UI_DescriptionManager::GetItemDes(int _itemLine) {
  const ItemDataClass item = (*Tables::me->dataItemM)[_itemLine];
  return titled(LG::St(item.name), LG::St(item.des));
}

std::string UI_DescriptionManager::GetTalentDes(const TalentDataClass& talentData, int _talentLine,
                                                int _level, int _quality) {
  // Keeps the index within the five values that a cell can hold.
  const int quality = std::clamp(_quality, 0, 4);
  const TalentDataClass row = (*Tables::me->dataTalent)[_talentLine];
  const float gain = valueFor(row._oneLvAtt, quality);
  // The base value is that of level 1: 0.05 with a gain of 0.01 gives 0.07 at level 3, shown as 7
  // percent.
  const float value = valueFor(row._att, quality) + gain * float(_level - 1);
  const std::string percent = LG::Number(KeyStrings::FloatFixLast(value * 100, 2)) + "%";
  // A gain below a tenth of a percent gets a second decimal: 0.0005 is 0.05 percent, which one
  // decimal could not show.
  const std::string gainPercent =
      LG::Number(KeyStrings::FloatFixLast(gain * 100, gain < 0.001f ? 2 : 1)) + "%";

  std::string text = LG::St(talentData.des);
  text = KeyStrings::ReplaceF1(text, "<#FFEC4A>+" + percent + "<#B5D1FF>");
  text = KeyStrings::ReplaceF2(text, "<#FFEC4A>" + percent + "<#B5D1FF>");
  // The words come from talentData but the numbers from row _talentLine, so both must mean the
  // same talent.
  return Lookups::GetTalentTypeName(talentData._typeID) + LG::St(talentData.name) + kTitleEnds + text +
         "<br><br><#ABBBC3><size=85%>[" + LG::St("L_desonelvup") + "<#" +
         Lookups::QualityColorString(quality) + ">" + gainPercent + "<#ABBBC3>]";
}

}  // namespace game
