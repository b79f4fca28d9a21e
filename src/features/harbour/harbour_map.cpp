// The map of the weekly challenge.
#include "data/state/levels_state.h"
#include "engine/base/value_in.h"
#include "features/harbour/ui_auto_income.h"
#include "features/harbour/ui_level_chall_point.h"
#include "lobby/ui_new_game_mask.h"
#include "rules/challenge.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

// Fills the list that SetWeekLineShowIE and BtnGoKaiTuo walk through, so it has to run before
// either of them.
void UI_AutoIncome::findPoints() {
  allPoints = allChap->allBelow<UI_LevelChallPoint>();
  allChap->setActive(false);
}

void UI_AutoIncome::SetWeekLineShowIE() {
  const LevelsState& save = *LevelsState::me;
  // The remainder wraps the last harbour round to the first: if there were 4, number 3 would be
  // followed by 0.
  const int now = valueIn(save.weekPlayModeData, "challengeWeek"), next = (now + 1) % kChallengeHarbours;
  for (const Ref<UI_LevelChallPoint>& point : allPoints) {
    const bool isNow = point->ThisCanOpen(now), isNear = isNow || point->ThisCanOpen(next);
    point->object().setActive(isNear);
    // Locks every point but this week's, also those that are hidden, because BtnGoKaiTuo goes
    // through the whole list.
    point->Lock(!isNow);
    if (!isNear) continue;
    point->object().setParent(isNow ? nowOpenPoint : nextOpenPoint, Keep::Local);
    point->object().setAnchoredPosition({0, 0});
  }
  const bool isOpen = UI_LevelChallPoint::IsOpenToday();
  obj_challONMask->setActive(isOpen);
  obj_challOFFMask->setActive(!isOpen);
  const bool isLocked = bool(btn_goKaiTuo->object().getBelow<UI_NewGameMask>(false));  // until a level is won
  // Ends the pause that GetServer_GetPlayModeData put on the button. The remaining attempts are
  // only shown and don't switch it off.
  btn_goKaiTuo->clickable = isOpen && !isLocked;
  const std::string left =
      std::to_string(save.hasChallData.remainCount) + "/" + std::to_string(kChallengesADay);
  tx_remainCount->text = KeyStrings::ReplaceF1(LG::St("L_chall_left"), left);
}

void UI_AutoIncome::BtnGoKaiTuo() {
  UIManager::uiManager->ActiveTrue(allChap);
  for (const Ref<UI_LevelChallPoint>& point : allPoints) {
    // Skips the locked points, so next week's harbour can be seen on the map but isn't opened from
    // here.
    if (!point->b_lock) point->OpenSet();
  }
}

void UI_AutoIncome::CloseMap() {
  UIManager::uiManager->ActiveFalse(allChap);
}

}  // namespace game
