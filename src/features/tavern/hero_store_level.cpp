// The tavern's level: what it brings, and what the next one costs.
#include "backend/ask.h"
#include "backend/calls/hero_store.h"
#include "data/save_manager.h"
#include "features/tavern/ui_hero_store.h"
#include "rules/hero_store.h"
#include "rules/item_rows.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kHouseEffect = 14, kLineEffect = 15;

// Names a single gain, the first that applies: a shorter or longer wait, then the number of
// heroes, then the qualities. It compares with the level below, so the lowest level to ask for is
// 2.
std::string whatComesWith(int level) {
  const auto text = [](const char* term, const std::string& value) {
    return KeyStrings::ReplaceF1(LG::St(term), value);
  };
  const int minutes = heroStoreMinutes(level), offers = GetHeroCount(level);
  if (minutes != heroStoreMinutes(level - 1)) return text("L_herst_every", std::to_string(minutes));
  if (offers != GetHeroCount(level - 1)) return text("L_herst_atonce", std::to_string(offers));
  const auto now = heroStoreQualities(level), before = heroStoreQualities(level - 1);
  // Searches from the best quality down for one whose value has risen. If before is {70, 25, 5}
  // and now is {60, 33, 7}, it stops at 2, although 1 has risen too. Without any rise it ends at
  // 0.
  std::size_t quality = now.size() - 1;
  while (quality > 0 && now[quality] <= before[quality]) --quality;
  return text("L_herst_oftener", Lookups::TalentQualityName(int(quality)));
}

// With level 3 reached, the lines of 2 and 3 are lit, 4 is gray and marked as next, and 5 is just
// gray.
void showLine(const Object& line, int level, int reached) {
  const bool isNext = level == reached + 1;
  const Ref<Label> text = line.child("text")->get<Label>();
  text->text = whatComesWith(level);
  text->color = level <= reached ? HeroStoreParts::color_light : HeroStoreParts::color_gray;
  line.child("badge")->getBelow<Label>()->text = LG::St("L_level") + std::to_string(level);
  line.child("next")->setActive(isNext);
}

// The price of the next level, and which of its two conditions the player meets. The display and
// the button both work from it, so they agree.
struct NextLevel {
  HeroStorePrice price;
  bool hasPlayerLevel, hasGold;
};
NextLevel nextLevel() {
  const SaveManager& save = *SaveManager::me;
  // A stored level of 0 counts as 1, so the first price asked for is that of level 2.
  const HeroStorePrice price = SetNewLevelAndGold(std::max(1, save._heroStoreLevel) + 1);
  const int* const gold = save.dic_HaveItems.find(kGold);
  // Without an entry for gold the player has none, and the pointer must not be followed.
  return {price, save._userLevel >= price._needUserLv, gold && *gold >= price._needGold};
}

}  // namespace

void UI_HeroStore::ReSetLevelShow() {
  const SaveManager& save = *SaveManager::me;
  const int level = std::max(1, save._heroStoreLevel);
  tx_storeLevel->text = LG::St("L_level") + std::to_string(level);
  tx_tip->text = LG::St("L_herst_cancount") + std::to_string(GetHeroCount(level));
  // Level 1 has no line: index 0 tells of level 2, index 1 of level 3.
  for (int i = 0; i < int(ts_levelDetailLines.size()); ++i) {
    showLine(*ts_levelDetailLines[std::size_t(i)], i + 2, level);
  }
  levelUpGroup->setActive(level < kHighestStoreLevel);
  // Leaves before nextLevel would ask for the price of a level above the highest.
  if (level >= kHighestStoreLevel) return;
  const NextLevel next = nextLevel();
  tx_levelUpNeedUserLv->text =
      std::to_string(save._userLevel) + " / " + std::to_string(next.price._needUserLv);
  tx_levelUpNeedGold->text = groupedDigits(std::to_string(next.price._needGold));
  tx_levelUp->text = KeyStrings::ReplaceF1(LG::St("L_herst_raise"), std::to_string(level + 1));
  SetShow_StoreLevelColorAndRedpoint(next.hasPlayerLevel, next.hasGold);
}

// Each condition colours its own label, but the red point and the button need both.
void UI_HeroStore::SetShow_StoreLevelColorAndRedpoint(bool hasPlayerLevel, bool hasGold) {
  tx_levelUpNeedUserLv->color = hasPlayerLevel ? color_normal : color_red;
  tx_levelUpNeedGold->color = hasGold ? color_normal : color_red;
  red_canLevelUp->setActive(hasPlayerLevel && hasGold);
  showReady(tx_levelUp->object().getAbove<Button>(), hasPlayerLevel && hasGold, "button secondary");
}

void UI_HeroStore::BtnLevelUp() {
  if (im_maskLevelUp->activeSelf()) return;  // a second press would pay for another level
  const NextLevel next = nextLevel();
  if (!next.hasPlayerLevel || !next.hasGold) {
    // If both are missing, the player level is named, as more gold alone would not help.
    const char* const missing = next.hasPlayerLevel ? "L_needitemno" : "L_herst_userlvnot";
    return showRefusal(missing);
  }
  constexpr float kWork = 1.2f;  // seconds
  // Stays on during the delay and the request, and both answers take it off. An exit added in
  // between must do so too, or the button stays blocked.
  im_maskLevelUp->setActive(true);
  later(kWork, [this] {
    ask(calls::HeroStoreLevelUp{}, *this,
        [this](const calls::HeroStoreLevel& now) { HeroStoreLevelUp_OverSet(now.level); },
        {.refused = [this](const std::string& reason) {
          im_maskLevelUp->setActive(false);
          showRefusal(reason);
        }});
  });
}

// The argument serves the effects and the prompt, while ReSetLevelShow and showPlaces read the
// level from SaveManager. The save must therefore hold the new level before this runs.
void UI_HeroStore::HeroStoreLevelUp_OverSet(int level) {
  im_maskLevelUp->setActive(false);
  ReSetLevelShow();
  showPlaces();
  GoCountTimeUp();
  AudioControl::me->GoGUIAudioFormChild(sounds::kLevelUp);
  UIEffectManager::me->CallUIEffectFrmChildDelay(kHouseEffect, im_storeIcon, {0, 0, 0}, 4, 0.5f);
  // Lines begin with level 2, so level 4 is at index 2. at() throws for a level without a line.
  UIEffectManager::me->CallUIEffectFrmChild(kLineEffect, ts_levelDetailLines.at(std::size_t(level - 2)), 2);
  if (GetHeroCount(level) > GetHeroCount(level - 1))
    UIManager::uiManager->CallPrompt(LG::St("L_herst_onemore"), kLongDoneToast);
}

}  // namespace game
