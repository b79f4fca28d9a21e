// The values and the equipment of the selected hero.
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "features/roster/ui_left.h"
#include "features/roster/ui_tansfer.h"
#include "features/roster/ui_team_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

void UI_TeamEdit::SetLeftDetail(const std::string& chKey, bool frmChBag) {
  UIManager::uiManager->CloseDescription();
  selectChKey = chKey;
  leftOpen = true;
  ResetAtt(chKey);
  if (UI_Talent::me) UI_Talent::me->ResetTalentPannle(chKey);
  if (UI_Tansfer::me) UI_Tansfer::me->ResetMe();
  WeaponChange(chKey);

  UI_Left& panel = *left->get<UI_Left>();
  if (selectHeadType == HeadPlace::Team || frmChBag) {
    panel.CallLeftSet(HeroView::Team);
    ResetDropRune();
    ResetDesAndCost(chKey);
  } else if (selectHeadType == HeadPlace::Store) {
    ResetCost(chKey);
    panel.CallLeftSet(HeroView::Store);
  } else if (selectHeadType == HeadPlace::HeroBag) {
    ResetCost(chKey);
    panel.CallLeftSet(HeroView::Bag);
  }
}

void UI_TeamEdit::ResetAtt(const std::string& chKey) {
  left->get<UI_Left>()->ShowHero(chKey);
  // The sheet of all values is still to come.
}

void UI_TeamEdit::WeaponChange(const std::string& chKey) {
  SaveManager& save = *SaveManager::me;
  const std::string* const key = save.dic_chKey_WeaKey.find(chKey);
  myWeapon->object().setActive(key);
  if (!key) return;
  const std::vector<int> parts = UIManager::StringToIntList(*key);
  const WeaponDataClass& weapon = (*save.dataWeaponM)[parts.at(0)];
  const int quality = parts.at(1);

  UI_WeaponHead& icon = *myWeapon;
  icon.weaKey = *key;
  icon.havedChKey = chKey;
  icon.status = chHeadDic.contains(chKey) ? "inTeam" : "inStore";
  icon._qualityID = quality;
  icon._typeID = weapon.typeID;
  icon._level = truncated(save.dic_WeaKey_Att.at(*key).at("level"));
  icon.weaponIcon->sprite = UIManager::GetWeaponSprite(weapon.headCath);
  icon.qualityBG->sprite = UIManager::GetQualityBgFrID(quality);
  icon.tx_cost->text = std::to_string(weapon.cost);
  icon.tx_level->text = "Lv." + std::to_string(icon._level);
  icon.tx_title->text = LG::St(weapon.name);
  icon.tx_title->color = UIManager::QualityColor(quality);
  icon.ResetShowJingLianLevelImage();
  icon.SetDeviceSlot();
}

void UI_TeamEdit::CallEF_WeaponChange() {
  myWeapon->CallEF_Change();
}

void UI_TeamEdit::RemoveWeapon(const std::string& weaKey, const Ref<UI_WeaponHead>& icon) {
  SaveManager& save = *SaveManager::me;
  if (!save.dic_WeaKey_Att.erase(weaKey)) log::error("要删除的武器Key不存在,key:" + weaKey);
  std::erase(save.list_BagHaveWeapons, weaKey);
  // The bags of weapons, where the icon is looked for when none is given, are still to come.
  if (icon) icon->object().destroy();
}

}  // namespace game
