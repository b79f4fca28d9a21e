/*
 * Prepares the next job: the bag lists what can go in, and the set-up holds a bench, a blueprint
 * and an amount of alloy. A press in the bag reaches LayIn, which lays in a blueprint or starts a
 * case at once; weapons start with StartMake, and both ways end in build. Changes of bench or
 * blueprint go through showBench, those of the alloy alone through UpdatePerTextShow. CallMe is
 * where the bench changes, and it clears the rest, so nothing laid in for one bench is carried to
 * another.
 */
#include "features/forge/ui_build_set.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/forge.h"
#include "data/records/qualities.h"
#include "data/state/items_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "features/forge/ui_build.h"
#include "features/forge/ui_item.h"
#include "rules/item_rows.h"
#include "rules/rewards.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr char kMaxMode[] = "toggle_maxCHJMode";
constexpr int kForgedEffect = 12, kLegendaryEffect = 13;
constexpr float kEffect = 3;  ///< seconds

const ItemDataClass& rowOf(int item) {
  return (*Tables::me->dataItemM)[item];
}

bool isMaster(int item) {
  // Zero stands for "no blueprint" in the set-up, so it must not be looked up as a row.
  return item > 0 && rowOf(item).type == ItemType::bprintHigh;
}
bool isBlueprint(int item) {
  return rowOf(item).type == ItemType::bprint || isMaster(item);
}

std::string percent(float value) {
  return LG::Number(roundTo(value, 1)) + "%";
}

/// "Common 40%  Fine 40%", from the equal chances of an opened case.
std::string caseChances(int openedCase) {
  OrderedMap<int, int> counts;
  const std::vector<Reward> chances = rewardsIn(rowOf(openedCase).id);
  // In this list the number of a reward is the quality of the device, not an amount.
  for (const Reward& device : chances) ++counts[device.number];
  std::string text;
  for (const auto& [quality, count] : counts) {
    // Whole numbers, rounded down: three qualities with one device each show 33% apiece, 99%
    // together. An empty list never gets to the division.
    const std::string share = std::to_string(100 * count / int(chances.size())) + "%";
    text += Lookups::QualityName(quality, Lookups::TalentQualityName(quality) + " " + share) + "   ";
  }
  return text;
}

}  // namespace

BEHAVIOUR(UI_ComonBag) {
  FIELD(bagGrid);
  FIELD(caseGrid);
  FIELD(places);
  FIELD(btn_noBprintToGet);
  FIELD(btn_noTimeBoxToGet);
}

void UI_ComonBag::CallBag_BPrint(bool isDevice, bool hasBench) {
  std::vector<int> rows;
  bool hasAny = false;
  for (int row = 0; row < Tables::me->dataItemM->Count(); ++row) {
    const bool isOwned = owned(row) > 0;
    // The two tabs filter differently: cases are all listed, owned or not, while blueprints appear
    // only if the player has some.
    if (isDevice ? rowOf(row).type != ItemType::timeBox : !isOwned || !isBlueprint(row)) continue;
    rows.push_back(row);
    hasAny = hasAny || isOwned;
  }
  bagGrid->setActive(!isDevice);
  caseGrid->setActive(isDevice);
  places->setActive(!isDevice && hasAny);
  btn_noBprintToGet->setActive(!isDevice && !hasAny);
  btn_noTimeBoxToGet->setActive(isDevice && !hasAny);

  const Ref<Object> grid = isDevice ? caseGrid : bagGrid;
  // The list may be shorter than the table, so cells go by position in `rows` and take the item
  // number from there.
  fillList(grid, grid->child(0), rows.size(), [&](const Object& cell, std::size_t i) {
    const int item = rows[i];
    const Ref<UI_Item> icon = cell.getBelow<UI_Item>();
    icon->ShowItem(item, owned(item));
    icon->onPress.set(*this, [](int pressed) { UI_BuildSet::me->LayIn(pressed); });
    // A case can be looked at without a free bench or without owning it, but its button is ready
    // only with both.
    if (isDevice) showCase(cell, item, hasBench && owned(item) > 0);
  });
}

void UI_ComonBag::showCase(const Object& row, int item, bool canBeOpened) {
  // The id of a case row holds two numbers: the row whose rewards it gives, and the minutes it
  // takes.
  const std::vector<int> caseAndMinutes = KeyLists::StringToIntList(rowOf(item).id);
  row.find("tx_name")->get<Label>()->text = LG::St(rowOf(item).name);
  row.find("tx_name")->get<Label>()->color = Lookups::QualityColor(int(rowOf(item).quality));
  row.find("tx_chances")->get<Label>()->text = caseChances(caseAndMinutes.at(0));
  row.find("tx_minutes")->get<Label>()->text =
      KeyStrings::ReplaceF1(LG::St("L_forge_minutes"), std::to_string(caseAndMinutes.at(1)));
  const Ref<Button> open = row.find("btn_open")->get<Button>();
  showReady(open, canBeOpened);
  // The item is captured by value, because the press comes long after this call has ended.
  open->onClick.set(*this, [item] { UI_BuildSet::me->LayIn(item); });
}

BEHAVIOUR(UI_BuildSet) {
  FIELD(tx_title);
  FIELD(btn_closeSet);
  FIELD(obj_noBench);
  FIELD(tx_noBench);
  FIELD(weaponSetUp);
  FIELD(btn_bPrintIn);
  FIELD(bprintPoint);
  FIELD(tx_bprint);
  FIELD(btn_addCHJ);
  FIELD(btn_addCHJMax);
  FIELD(btn_minusCHJ);
  FIELD(toggle_maxCHJMode);
  FIELD(tx_alloy);
  FIELD(tx_nowCHJ);
  FIELD(tx_perQ4);
  FIELD(tx_perQ3);
  FIELD(tx_perQ2);
  FIELD(sc_perQ4);
  FIELD(sc_perQ3);
  FIELD(sc_perQ2);
  FIELD(tx_baodiDes);
  FIELD(tx_remainChj);
  FIELD(slider_weaBaoDi);
  FIELD(obj_needItemT);
  FIELD(tx_needGold);
  FIELD(btn_startMake);
  ACTION(BtnCloseSet);
  ACTION(BtnBprintIn);
  ACTION(SetCHJCount);
  ACTION(SetCHJCountMax);
  ACTION(ToggleSetCHJMaxMode);
  ACTION(StartMake);
}

void UI_BuildSet::started() {
  // Set silently, so the action is called by hand below to bring the two add buttons in line with
  // the saved choice.
  toggle_maxCHJMode->setSilently(world().stores().saveFile.get(kMaxMode, 0) == 1);
  ToggleSetCHJMaxMode();
}

void UI_BuildSet::CallFirstFree(const std::vector<Ref<UI_BuildLine>>& lines) {
  // A bench that is still open and belongs to the shown tab stays set up, with its blueprint and
  // alloy. After a change of tab it is not in `lines`, and the set-up starts over.
  const bool isSetUp = line_ && line_->status() == ForgeStatus::open && std::ranges::count(lines, line_) > 0;
  if (isSetUp) return showBench();
  const auto free = std::ranges::find_if(
      lines, [](const Ref<UI_BuildLine>& line) { return line->status() == ForgeStatus::open; });
  // Without a free bench this clears the set-up, and the reason is shown in its place.
  CallMe(free == lines.end() ? nullptr : *free);
}

void UI_BuildSet::CallMe(const Ref<UI_BuildLine>& line) {
  // The old bench has to lose its ring before line_ is replaced; afterwards nothing here refers to
  // it.
  if (line_) line_->SetChosen(false);
  line_ = line;
  blueprint_ = _inputCHJ = 0;
  showBench();
}

void UI_BuildSet::BtnCloseSet() {
  CallMe(nullptr);
}

void UI_BuildSet::showBench() {
  const bool hasBench = bool(line_), isDevice = UI_Build::me->status == ForgeTab::buildDevice;
  btn_closeSet->setActive(hasBench);
  obj_noBench->setActive(!hasBench);
  obj_needItemT->setActive(hasBench);
  btn_startMake->object().setActive(hasBench);
  if (hasBench) {
    line_->SetChosen(true);
    tx_title->text = KeyStrings::ReplaceF1(LG::St(isDevice ? "L_forge_new_device" : "L_forge_new_weapon"),
                                           std::to_string(line_->_buildLine + 1));
  } else {
    tx_title->text = LG::St("L_forge_next");
    tx_noBench->text = UI_Build::me->whyNoneIsSetUp();
  }
  weaponSetUp->setActive(!isDevice);
  // Comes before the rest: the lines below read whether the "no blueprint" button is on and mark
  // cells that this call fills.
  UI_ComonBag::me->CallBag_BPrint(isDevice, hasBench);
  // Cases take neither blueprint nor alloy, so the parts below are for weapons only.
  if (isDevice) return;

  bprintPoint->object().setActive(blueprint_ > 0);
  btn_bPrintIn->object().child("plus")->setActive(blueprint_ == 0);
  btn_bPrintIn->object().get<Image>()->shape =
      blueprint_ > 0 ? "cell quality " + std::to_string(int(rowOf(blueprint_).quality)) : "cell empty";
  if (blueprint_ > 0) bprintPoint->sprite = rowOf(blueprint_).icon;
  const bool hasNone = UI_ComonBag::me->btn_noBprintToGet->activeSelf();
  tx_bprint->text = LG::St(blueprint_ > 0 ? rowOf(blueprint_).name
                           : hasNone      ? "L_forge_noblueprint"
                                          : "L_forge_choose");
  tx_bprint->color = blueprint_ > 0 ? Lookups::QualityColor(int(rowOf(blueprint_).quality)) : Color();
  tx_needGold->text = groupedDigits(_needGoldCount);
  tx_needGold->color = owned(kGold) < _needGoldCount ? Lookups::color_red : Lookups::color_white;
  showReady(btn_startMake, whyNotMade().empty());
  tx_alloy->text = LG::St(rowOf(kAlloy).name);
  for (const Ref<UI_Item>& item : UI_ComonBag::me->bagGrid->allBelow<UI_Item>()) {
    // Also takes the mark off the other cells. With blueprint_ at 0 nothing laid in is marked.
    item->chosen->setActive(item->_itemLine == blueprint_);
  }
  UpdatePerTextShow();
}

int UI_BuildSet::_maxCHJ() const {
  // Whichever is smaller, the alloy owned or the most that one job takes. It is asked anew each
  // time, as the stock changes with the jobs.
  return std::min(owned(kAlloy), _needYunTCHJ_max);
}

void UI_BuildSet::UpdatePerTextShow() {
  // Chances come in percent, while the bars want 0 to 1: 12.5 is written as a percentage and sets
  // the bar to 0.125.
  const ForgeChances chances = forgeChances(_inputCHJ, isMaster(blueprint_));
  const auto show = [](const Ref<Label>& text, const Ref<Slider>& bar, float chance) {
    text->text = percent(chance);
    bar->set(chance / 100);
  };
  show(tx_perQ4, sc_perQ4, chances.q4);
  show(tx_perQ3, sc_perQ3, chances.q3);
  show(tx_perQ2, sc_perQ2, chances.q2);
  tx_nowCHJ->text = "<color=#" + Lookups::GetColorString("green") + ">" + std::to_string(_inputCHJ) +
                    "</color> / " + std::to_string(_maxCHJ());
  showReady(btn_minusCHJ, _inputCHJ > 0, "button secondary");
  for (const Ref<Button>& more : {btn_addCHJ, btn_addCHJMax})
    showReady(more, _inputCHJ < _maxCHJ(), "button secondary");
  SetBaoDiDes();
}

void UI_BuildSet::SetBaoDiDes() {
  // `left` is what the counter still lacks until a weapon of the top quality is certain.
  const int count = ItemsState::me->dic_baodiType_count["weapon"], left = kSureCount - count;
  const int jobs = jobsToSureWeapon(count, _inputCHJ);
  const bool isSure = jobs == 1;
  tx_baodiDes->text =
      isSure ? LG::St("L_tip_budnowq4") : KeyStrings::ReplaceF1(LG::St("L_dazf1bichu"), std::to_string(jobs));
  // A job counts kSureStep by itself and alloy adds to it. If `left` is kSureStep + 3, the text
  // names 3 alloy, provided that one job may take so much. The limit of the job decides here, not
  // what the player owns.
  const bool alloyWillDo = !isSure && left <= kSureStep + _needYunTCHJ_max;
  tx_remainChj->text =
      alloyWillDo ? "(" + LG::St("L_tip_budtiqiancf") + std::to_string(left - kSureStep) + ")" : "";
  slider_weaBaoDi->set(float(count) / kSureCount);
}

void UI_BuildSet::LayIn(int item) {
  // Blueprints can be laid in even while no bench is free, so they are sorted out before the tests
  // for cases.
  if (isBlueprint(item)) return layBlueprint(item);
  if (owned(item) == 0) return UI_GetWay::me->CallSetMe(item);
  if (!line_) return showRefusal(UI_Build::me->whyNoneIsSetUp());
  build(item);
}

/// With a master blueprint one alloy is enough. Without any it is only slower.
void UI_BuildSet::layBlueprint(int item) {
  // Without alloy in stock this gives 0, not 1.
  if (isMaster(item)) _inputCHJ = std::min(1, _maxCHJ());
  // Takes back the single alloy that came with the master blueprint; another amount, say 4, stays.
  // It needs the old blueprint_, so the new one is stored only afterwards.
  if (isMaster(blueprint_) && !isMaster(item) && _inputCHJ == 1) _inputCHJ = 0;
  blueprint_ = item;
  showBench();
}

void UI_BuildSet::BtnBprintIn() {
  const UI_ComonBag& bag = *UI_ComonBag::me;
  // With no blueprint to lay in, the press is passed on to the button that tells where to get one.
  if (bag.btn_noBprintToGet->activeSelf()) return bag.btn_noBprintToGet->get<Button>()->press();
  // Works as a switch: a laid blueprint is taken out, an empty place gets the first one in the
  // bag.
  layBlueprint(blueprint_ > 0 ? 0 : bag.bagGrid->getBelow<UI_Item>(false)->_itemLine);
}

void UI_BuildSet::SetCHJCount(bool add) {
  if (add && _inputCHJ >= _maxCHJ()) {
    return UIManager::uiManager->CallPrompt(LG::St("L_tip_budchjismax"), kPlainToast);
  }
  // Never goes below zero: taking one from 0 leaves 0.
  _inputCHJ = std::max(0, _inputCHJ + (add ? 1 : -1));
  UpdatePerTextShow();
}

void UI_BuildSet::SetCHJCountMax() {
  if (_inputCHJ >= _maxCHJ()) return SetCHJCount(true);  // which tells that there is no more
  _inputCHJ = _maxCHJ();
  UpdatePerTextShow();
}

void UI_BuildSet::ToggleSetCHJMaxMode() {
  const bool isMax = toggle_maxCHJMode->isOn();
  world().stores().saveFile.set(kMaxMode, int(isMax));
  // The two buttons share the task of adding, one by one or up to the limit, and just one of them
  // is shown.
  btn_addCHJ->object().setActive(!isMax);
  btn_addCHJMax->object().setActive(isMax);
}

std::string UI_BuildSet::whyNotMade() const {
  // Gives the key of a text, and an empty one if the job can start. The look of the start button
  // and StartMake both go by it, so they agree. Missing gold is named before a missing blueprint.
  if (owned(kGold) < _needGoldCount) return "L_tip_no1";
  return blueprint_ == 0 ? "L_tip_budnoprint" : "";
}

void UI_BuildSet::StartMake() {
  if (const std::string why = whyNotMade(); !why.empty())
    return UIManager::uiManager->CallPrompt(LG::St(why), kPlainToast);
  build(blueprint_);
}

void UI_BuildSet::build(int item) {
  // The answer comes later, when another bench may be set up, so the callbacks keep this one and
  // not line_.
  const Ref<UI_BuildLine> line = line_;
  const std::string row = std::to_string(item);
  const calls::Build call{
      line->myType(),
      std::to_string(line->_buildLine) + "|0|0|" + (isMaster(item) ? "null|" + row : row + "|null"),
      std::to_string(_inputCHJ)};
  AudioControl::me->GoGUIAudioFormChild(sounds::kForging);
  line->ShowWaiting(true);
  ask(call, *this, [line] { Build_OverSet(*line); }, {.refused = [line](const std::string& term) {
        line->ShowWaiting(false);
        showRefusal(term);
      }});
}

void UI_BuildSet::Build_OverSet(UI_BuildLine& line) {
  line.ShowWaiting(false);
  line.StartCounting(5);
  // The record already holds the new job here, and its key tells the quality: by the item row for
  // a device, from the key itself for a weapon.
  const std::string& product = line.dic_thisLineData().overKey;
  const int quality = line.isDevice ? int(rowOf(std::stoi(product)).quality) : KeyLists::qualityOf(product);
  // Three sounds in a row: qualities up to 2 take the first, 3 the second, 4 and above the third.
  AudioControl::me->GoGUIAudioFormChild(sounds::kForged + std::clamp(quality - 2, 0, 2));
  UIEffectManager::me->CallUIEffectFrmChild(quality >= kLegendary ? kLegendaryEffect : kForgedEffect,
                                            line.icon->object(), kEffect);
  // This bench is busy now, so the set-up moves on to the next free one or tells why there is
  // none.
  UI_Build::me->SetUpNext();
}

}  // namespace game
