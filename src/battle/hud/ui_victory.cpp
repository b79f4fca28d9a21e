/*
 * Fills the panel of a won battle: the stars at once, the rewards when the save is done or
 * patience runs out. ShowStar also arranges what a clash or the endless loop shows in place of
 * stars. CallMe starts the routine that waits, fills iconGrid, decides whether btn_again stays and
 * then lets the icons appear in turn. The rewards come from serverBackLevelItemArr after a
 * finished save, otherwise from getLevelItems.
 */
#include "battle/hud/ui_victory.h"

#include "backend/play_fab_manager.h"
#include "battle/field/home.h"
#include "battle/hud/loop_spoils.h"
#include "battle/hud/starpanel.h"
#include "battle/hud/unasked_panel.h"
#include "data/state/levels_state.h"
#include "data/state/weapons_state.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "features/weapons/ui_device_head.h"
#include "rules/battle_result.h"
#include "rules/clash.h"
#include "rules/invasion.h"
#include "rules/levels.h"
#include "ui/gained_items.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Victory) {
  FIELD(iconGrid);
  FIELD(grid_xhGrid);
  FIELD(im_clash);
  FIELD(tx_get);
  FIELD(tx_invader);
  FIELD(btn_again);
}

namespace {

constexpr float kLastLook = 0.5f;  ///< seconds at the field, before the panel covers it
constexpr float kApart = 0.07f;    ///< seconds from one reward to the next

/// Where the score stands in their place.
void tellRewards() {
  const Rewards& won = LevelsState::me->serverBackLevelItemArr;
  if (won != Rewards{}) tellGained(won);
}

}  // namespace

// Keeps the number of hits so far, so that showHitOnInvader can tell whether this battle added
// one. It has to run before that hit is recorded.
void UI_Victory::created() {
  hitsBefore_ = LevelsState::me->hasInvasionData.hits.size();
}

void UI_Victory::SetXHShowItem() {
  iconGrid->setActive(false);
  btn_again->setActive(false);
  showLoopSpoils(grid_xhGrid);
}

int UI_Victory::ShowStar(bool b_normalDiff) {
  const Ref<Starpanel> panel = object().getBelow<Starpanel>();
  if (!panel) {
    log::error("找不到victoryPanel.GetComponentInChildren<Starpanel>()，请检查");
    return 0;
  }
  const int level = levelNumber(LevelsState::me->_getLevelID);
  const int stars =
      victoryStars(LevelsState::me->levelMode, b_normalDiff ? 1 : 2, level, Home::_hp, Home::_allhp);
  constexpr int kSingle = 4;
  // Any stars won without b_normalDiff are drawn as picture 4, but the count that is returned
  // stays as victoryStars gave it. Two stars are thus drawn as 2 with b_normalDiff and as 4
  // without it, and 2 is returned both times.
  panel->StarContrl(stars > 0 && !b_normalDiff ? kSingle : stars);
  constexpr Vec2 kMiddle{0, 20};  // between the title and the buttons
  constexpr Vec2 kBelowSign{0, -84};
  if (stars == 0) iconGrid->setAnchoredPosition(kMiddle);
  if (LevelsState::me->levelMode == LevelMode::ChongTu) {
    iconGrid->setActive(false);
    im_clash->setActive(true);
    tx_get->object().setAnchoredPosition(kBelowSign);
    tx_get->text = LG::St("L_jifen") + "+" + std::to_string(clashScore(true));
  }
  if (LevelsState::me->levelMode == LevelMode::XunHuan) {  // how far it went tells more than stars
    panel->StarContrl(0);
    tx_get->text = LG::St("L_jindu") + std::to_string(LevelsState::me->_waveXunHuan);
  }
  return stars;
}

void UI_Victory::CallDeviceIcon() {
  const Ref<Object> pattern = world().assets().objectTemplate("reward_icon");
  for (const std::string& key : LevelsState::me->serverBackLevelItemArr.devices) {
    // The key reads as numbers, the row first and the quality second. Both at() calls below throw
    // if one is missing, so the plain indexing further down stays in range.
    const std::vector<int> rowAndQuality = KeyLists::StringToIntList(key);
    const Ref<Object> cell = world().copy(pattern, iconGrid);
    showDevice(*cell, rowAndQuality.at(0), rowAndQuality.at(1));
    // A device that is not in dic_DevKey_Att gets no level text; its cell keeps what the template
    // has.
    if (const AttributeMap* const device = WeaponsState::me->dic_DevKey_Att.find(key)) {
      const int level = truncated(device->at("level"));
      cell->find("tx_count")->get<Label>()->text = LG::St("L_level") + std::to_string(level);
    }
    cell->get<UI_Description>()->setEnabled(false);  // a press opens the device
    cell->add<Button>();
    const Ref<UI_DeviceHead> head = cell->add<UI_DeviceHead>();
    head->status = DevicePlace::inBattle;
    head->devKey = key;
    head->_devLine = rowAndQuality[0];
    head->_qualityID = rowAndQuality[1];
  }
}

void UI_Victory::CallMe() {
  start(CallMeIE());
}

Routine UI_Victory::CallMeIE() {
  co_await seconds(kLastLook);
  // Real time is counted, so the wait ends after kPatience even when game time is slowed or held.
  // A save that is already done skips the loop.
  for (float left = PlayFabManager::kPatience; PlayFabManager::me->saveLevelDataDoing() && left > 0;
       left -= gameClock().realDelta()) {
    co_await nextFrame();
  }
  // Still unsaved after the wait: the rewards known here are shown instead, without a device or a
  // hit on an invader, as those belong to the finished save.
  if (PlayFabManager::me->saveLevelDataDoing()) {  // it is told again until the service has it
    UIManager::uiManager->CallPrompt(LG::L_tip_networkerbcready, kLongToast);
    AwakeSet(LevelsState::me->getLevelItems);
  } else {
    OrderedMap<std::string, int> rewards;
    // AwakeSet takes text codes as getLevelItems has them, so the numeric items are turned into
    // text first.
    for (const auto& [item, count] : LevelsState::me->serverBackLevelItemArr.items)
      rewards[std::to_string(item)] = count;
    AwakeSet(rewards);
    CallDeviceIcon();
    // The mode is tested first because showHitOnInvader also writes tx_invader, which must stay
    // untouched in other modes. Nothing is left to fight when it returns 0.
    if (LevelsState::me->levelMode == LevelMode::JinJi && showHitOnInvader() <= 0)
      btn_again->setActive(false);
  }
  const DayCounts* const attempts = LevelsState::me->attemptsOf(LevelsState::me->levelMode);
  // Without an attempt count for the mode the button stays as it is; a count of 0 hides it.
  if (attempts && attempts->remainCount < 1) btn_again->setActive(false);
  openUnasked(object());
  // ShowStar has hidden iconGrid in a clash, so the rewards are told another way.
  if (LevelsState::me->levelMode == LevelMode::ChongTu) tellRewards();
  co_await showOneByOne();
}

void UI_Victory::AwakeSet(const OrderedMap<std::string, int>& rewards) {
  const Ref<Object> pattern = world().assets().objectTemplate("reward_icon");
  for (const auto& [code, count] : rewards) {
    if (count < 1) continue;  // half of one, in a battle won before
    // A code may hold several numbers; the first one is the item.
    showItem(*world().copy(pattern, iconGrid), KeyLists::StringToIntList(code).at(0), count);
  }
}

int UI_Victory::showHitOnInvader() {
  const Invasion& own = LevelsState::me->hasInvasionData;
  // With 3 hits before the battle and 3 now, nothing was added and back() would give an old hit.
  // The test also keeps back() from an empty list.
  if (own.hits.size() <= hitsBefore_) {  // it fell or got through during the battle
    tx_invader->text = "L_invasion_gone";
    return 0;
  }
  const InvaderHit& hit = own.hits.back();
  const int left = campaignOf(own, gameClock().utcNow()).healthAt(hit.point);
  const std::string text = LG::St(left > 0 ? "L_invasion_hurt" : "L_invasion_slain");
  const auto number = [](int value) { return groupedDigits(std::to_string(value)); };
  // The text's three places take the invader's point, the damage of this hit and the health left,
  // in that order.
  tx_invader->text = KeyStrings::ReplaceF3(
      KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(text, number(hit.point)), number(hit.damage)),
      number(left));
  return left;
}

Routine UI_Victory::showOneByOne() {
  // Each icon in the grid needs an Animator, devices included, as they are copies of the same
  // template.
  for (int i = 0; i < iconGrid->childCount(); ++i) {
    iconGrid->child(i)->get<Animator>()->setTrigger("Awake");
    co_await realSeconds(kApart);
  }
}

}  // namespace game
