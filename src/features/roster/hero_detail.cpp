// The values and the equipment of the selected hero.
#include "data/state/roster_state.h"
#include "features/roster/ui_left.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_tansfer.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/ui_talent.h"
#include "features/weapons/ui_weapon_head.h"
#include "ui/ui_manager.h"
#include "ui/ui_tank_att_show.h"

namespace game {

// Shows a hero in the left panel. Values, talents and weapon are refreshed for every view, then
// the place of the selected head decides which view opens.
void UI_TeamEdit::SetLeftDetail(const std::string& chKey, bool frmChBag) {
  UIManager::uiManager->CloseDescription();
  selectChKey = chKey;
  leftOpen = true;
  ResetAtt(chKey);
  if (UI_Talent::me) UI_Talent::me->ResetTalentPannle(chKey);
  if (UI_Tansfer::me) UI_Tansfer::me->ResetMe();
  WeaponChange(chKey);

  UI_Left& panel = *left->get<UI_Left>();
  // frmChBag forces the team view wherever the head stands. Only this view also refreshes the
  // experience needed for the next level.
  if (selectHeadType == HeadPlace::inTeam || frmChBag) {
    panel.CallLeftSet(HeroView::Team);
    ResetDropRune();
    ResetDesAndCost(chKey);
  } else if (selectHeadType == HeadPlace::inStore) {
    ResetCost(chKey);
    panel.CallLeftSet(HeroView::Store);
  } else if (selectHeadType == HeadPlace::inCHBag) {
    ResetCost(chKey);
    panel.CallLeftSet(HeroView::Bag);
  }
}

void UI_TeamEdit::ResetAtt(const std::string& chKey) {
  UI_TankAttShow::me->SetShowTankAtt_Lobby(chKey);
  UI_RoleSet& page = *UI_RoleSet::me;
  // The box for raising levels belongs to the team view, so it is hidden when the page was opened
  // from another one.
  if (page.iAmOpen) page.ShowHideLevelUpBox(page.frmId == HeroView::Team);
}

void UI_TeamEdit::WeaponChange(const std::string& chKey) {
  const std::string* const key = RosterState::me->dic_chKey_WeaKey.find(chKey);
  myWeapon->object().setActive(key);
  // A hero without a weapon entry has his icon hidden above, and there is no key to read below.
  if (!key) return;
  UI_WeaponHead& icon = *myWeapon;
  icon.havedChKey = chKey;
  // SetHeadDetail enters only the player's own heroes in chHeadDic, so a hero from the store
  // counts as inStore here.
  icon.status = chHeadDic.contains(chKey) ? WeaponPlace::inTeam : WeaponPlace::inStore;
  icon.ShowWeapon(*key);
}

void UI_TeamEdit::CallEF_WeaponChange() {
  myWeapon->CallEF_Change();
}

}  // namespace game
