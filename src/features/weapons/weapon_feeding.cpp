// A weapon rises in level by what it eats.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/calls/workshop.h"
#include "data/records/qualities.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_device_head.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "features/weapons/ui_weapon_jing_lian.h"
#include "features/weapons/weapon_texts.h"
#include "lobby/guides/guide_numbers.h"
#include "rules/item_rows.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kRisenEffect = 2;
// Ten steps with a pause of 0.02 after each let the bar run for about 0.2 seconds.
constexpr int kSteps = 10;
constexpr float kStep = 0.02f;  // seconds

/// What a level changes, as "now" and "then". `onlyRisen`: without what stays as it is.
std::vector<WeaponLine> changes(const AttributeMap& now, const AttributeMap& then, bool onlyRisen = false) {
  // `now` must hold all seven names and `then` those that are above zero now, since `at` throws on
  // a missing key. What is zero or less now gets no line.
  std::vector<WeaponLine> lines;
  for (const char* name : {"damageWL", "damageYS", "hp", "defenWL", "defenYS", "critP", "critDamageP"}) {
    if (now.at(name) <= 0) continue;
    const std::string before = WeaponTexts::FloatFix(name, now.at(name));
    const std::string after = WeaponTexts::FloatFix(name, then.at(name));
    // The texts are compared, not the numbers, so a rise that rounding hides is no change: critP
    // from 0.051 to 0.054 reads 5% both times. A visible change sets `compared` to 1, which turns
    // on the row's "better" mark.
    const bool isSeen = before != after;
    if (onlyRisen && !isSeen) continue;
    lines.push_back({.text = WeaponTexts::ReturnAttCNName(name),
                     .value = isSeen ? before + " » <color=confirm>" + after : before,
                     .color = Color::hex(palette::kText),
                     .compared = isSeen});
  }
  return lines;
}

}  // namespace

// Previews the current choice. With nothing chosen the experience is 0, so the line for it stays
// empty and the bar runs to what the weapon already has.
void UI_WeaponJingLian::SetLevelUpDetail() {
  const SaveManager& save = *SaveManager::me;
  const int experience = AllSelectWeaGiveExp();
  const WeaponExperience now = weapon();
  const Feeding feeding = feedWeapon(now, experience);

  tx_needCheck->text = LG::St("L_weapon_food");
  tx_selectCout->text = std::to_string(chosen()) + " / " + std::to_string(kMostFedAtOnce);
  tx_selectCout->color = Lookups::color_white;
  tx_allExp->text =
      experience > 0 ? LG::St("L_zongjingyan") + " <color=confirm>+" + std::to_string(experience) : "";
  tx_weaLevel->text = LG::St("L_level") + std::to_string(now.level);
  tx_newLevel->text = feeding.after.level > now.level ? "» " + std::to_string(feeding.after.level) : "";
  showCost(*tx_needItemGold, kGold, feeding.gold);
  showReady(btn_levelUp, whyNotFed().empty());
  tx_lastLevel->setActive(feeding.after.level == kHighestWeaponLevel);

  const AttributeMap& attributes = save.dic_WeaKey_Att.at(selectWeaKey);
  // A copy, because the preview raises its values in place and the saved attributes must stay as
  // they are until the service has answered.
  AttributeMap then = attributes;
  LevelUpAndToAttData(then, feeding.after.level);
  WeaponTexts::show(*attGrid, changes(attributes, then));

  const int target = NowWeaponHeapAllExp(now) + experience;
  // The running animation has to stop before the next one starts, or two would move the same bar.
  // The new one begins at `_saveHeapExp`, the value drawn last, so a quick second choice goes on
  // from where the bar stands.
  co_ani.stop();
  co_ani = start(ProgressAniIE(_saveHeapExp, target));
}

Routine UI_WeaponJingLian::ProgressAniIE(int from, int to) {
  for (int step = 1; step <= kSteps; ++step) {
    // Multiplied before it is divided, so the last step lands exactly on `to`: from 100 to 125 the
    // first step shows 102, the tenth 125. It runs backwards just as well when a choice is taken
    // back. With nothing to move, one drawing is enough.
    showProgress(from + (to - from) * step / kSteps);
    if (from == to) break;
    co_await seconds(kStep);
  }
}

// Takes the experience of all levels together and lets GetLevel split it into a level and the
// rest. That is how the bar can pass through several levels in one run.
void UI_WeaponJingLian::showProgress(int experience) {
  _saveHeapExp = experience;
  const WeaponExperience at = GetLevel(experience, weapon().quality);
  // Has to come before the need is looked up, as there is no level above the highest. The bar is
  // full then and the text shows what is left over.
  if (at.level >= kHighestWeaponLevel) {
    tx_progressExp->text = LG::St("L_yiyichu") + groupedDigits(at.heapExp);
    return scro_expProgress->set(1);
  }
  const int need = WeaLevelUpNeedExp(at.quality, at.level + 1);
  tx_progressExp->text = groupedDigits(at.heapExp) + " / " + groupedDigits(need);
  // Without the casts the whole numbers would divide to 0 until the level is full; 30 of 120 gives
  // 0.25.
  scro_expProgress->set(float(at.heapExp) / float(need));
}

int UI_WeaponJingLian::preciousFood() const {
  const int own = weapon().quality;
  // The lowest quality that counts as precious. For a weapon of quality 1 it is 2; from 2 up it is
  // the weapon's own quality, but no more than kEpic, so that epic food still counts when a finer
  // weapon eats it. Items don't count at all.
  const int least = own < 2 ? own + 1 : std::min(own, kEpic);
  return int(std::ranges::count_if(food_, [least](const Food& food) {
    return food.isChosen && !food.isItem() && food.worth.quality >= least;
  }));
}

std::string UI_WeaponJingLian::whyNotFed() const {
  // An empty choice is told first, before the gold is looked at. Gold that exactly covers the cost
  // is enough.
  if (chosen() == 0) return "L_countnotmath";
  return owned(kGold) < feedWeapon(weapon(), AllSelectWeaGiveExp()).gold ? "L_tip_nogold" : "";
}

void UI_WeaponJingLian::Btn_Cloud_LevelUp() {
  if (const std::string why = whyNotFed(); !why.empty())
    return UIManager::uiManager->CallPrompt(LG::St(why), kPlainToast);
  const int precious = preciousFood();
  // Without precious food the call goes out at once. Otherwise it waits for the answer in the box,
  // and Cloud_LevelUp reads the chosen keys only then.
  if (precious == 0) return Cloud_LevelUp();
  UI_PopCom::me->Ask(KeyStrings::ReplaceF1(LG::St("L_weapon_precious"), std::to_string(precious)),
                     LG::St("L_gotolevelup"), *this, [this] { Cloud_LevelUp(); });
}

void UI_WeaponJingLian::Cloud_LevelUp() {
  const CloudList keys = chosenKeys();
  // Level and attributes are copied before the request, and the callback holds them by value: when
  // it runs, this method has returned and the save is expected to hold the new values.
  const int oldLevel = weapon().level;
  const AttributeMap old = SaveManager::me->dic_WeaKey_Att.at(selectWeaKey);
  UI_TeamEdit::SendChanges();  // the service has to know them first
  log::info("准备上传的数据：" + textOf(keys));
  ask(calls::WeaponLevelUp{selectWeaKey, keys}, *this,
      [this, oldLevel, old] { LevelUp_OverSet(oldLevel, old); }, {.doing = LG::St("L_jinxing")});
}

void UI_WeaponJingLian::LevelUp_OverSet(int oldLevel, const AttributeMap& old) {
  showGrown();
  AudioControl::me->GoGUIAudioFormChild(sounds::kRisen);
  UIEffectManager::me->CallUIEffectFrmChild(kRisenEffect, im_head->object(), 1);
  // Experience that doesn't complete a level gets the sound and the effect, but no result panel.
  if (weapon().level > oldLevel) ShowAttChange(oldLevel, old);
}

void UI_WeaponJingLian::ShowAttChange(int oldLevel, const AttributeMap& old) {
  const AttributeMap& now = SaveManager::me->dic_WeaKey_Att.at(selectWeaKey);
  const int level = weapon().level, before = weaponSlots(oldLevel);
  tx_resultLevel->text =
      LG::St("L_level") + std::to_string(oldLevel) + "  »  " + LG::St("L_level") + std::to_string(level);
  hasNewSlot_ = weaponSlots(level) > before;
  obj_openDeviceSlot->setActive(hasNewSlot_);
  for (int slot = 0; slot < int(devSlostHeads.size()); ++slot) {
    UI_DeviceHead& icon = *devSlostHeads[std::size_t(slot)];
    // Slots count from 0, so the new ones run from the old count up to the new count less one:
    // from 1 slot to 3, the icons 1 and 2 appear. Only for these is a device key looked up.
    const bool isNew = slot >= before && slot < weaponSlots(level);
    icon.object().setActive(isNew);
    icon._mySlotID = slot;
    if (isNew)
      icon.SetSlotDataAndShow(SaveManager::me->dic_WeaKey_SlotID_DevKey.at(selectWeaKey).at(slot), {});
  }
  WeaponTexts::show(*attGrid_result, changes(old, now, true));
  UIManager::uiManager->SetOpenPannel_LastSibling(ts_showLevelUpOver);  // it darkens the resources, too
}

void UI_WeaponJingLian::BtnCloseResult() {
  UIManager::uiManager->SetClosePannel(ts_showLevelUpOver);
  const auto isMine = [this](const std::string& hero) {
    return valueIn(SaveManager::me->dic_chKey_WeaKey, hero) == selectWeaKey;
  };
  const bool isInTeam = std::ranges::any_of(SaveManager::me->inTeamList, isMine);
  const bool hasDevice = !SaveManager::me->list_HaveDevice.empty();
  // The exchange stands first so that the flag is cleared whatever the other conditions say; one
  // result can lead to the guide once at most. The guide also needs a team member who carries this
  // weapon, and a device to put in.
  if (std::exchange(hasNewSlot_, false) && isInTeam && hasDevice) UI_WeaponHead::ShowGuide(kToDeviceSlots);
}

}  // namespace game
