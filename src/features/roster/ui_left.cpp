#include "features/roster/ui_left.h"

#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Left) {
  FIELD(tx_name);
  FIELD(tx_dingwei);
  FIELD(tx_level);
  FIELD(left_base);
  FIELD(leftTeams);
  FIELD(btn_RoleSet);
}

void UI_Left::created() {
  me = *this;
}

void UI_Left::ShowHero(const std::string& chKey) {
  SaveManager& save = *SaveManager::me;
  const TankDataClass& hero = (*save.dataTankM)[UIManager::GetTankLine(chKey)];
  const std::string* const nickname = save.dic_ChKey_NickName.find(chKey);
  tx_name->text = nickname ? *nickname : LG::St(hero.name);
  tx_name->color = UIManager::QualityColor(UIManager::StringToIntList(chKey).at(1));
  tx_dingwei->text = LG::St(hero.dingwei);
  const int* const level = save.dic_ChKey_Level.find(chKey);
  tx_level->text = "Lv. " + std::to_string(level ? *level : 1);
}

void UI_Left::CallLeftSet(HeroView view) {
  const UI_RoleSet& details = *UI_RoleSet::me;
  const UI_TeamEdit& team = *UI_TeamEdit::me;
  UIManager::uiManager->SetChildOpenPannel(object());
  leftTeams->setActive(view == HeroView::Team);
  btn_RoleSet->object().setActive(view != HeroView::Store && !details.iAmOpen);
  if (details.iAmOpen)
    placeOver(details.object());
  else if (view == HeroView::Bag)
    placeOver(UI_ChBag::me->object());
  else
    placeOver(team.b_ChChoiceIsOpen ? team.choicePannel : Ref<Object>(team.object()));
}

void UI_Left::placeOver(const Ref<Object>& panel) {
  object().setParent(panel->parent(), Keep::Local);
  object().setLastSibling();
  object().setSiblingIndex(panel->siblingIndex() + 1);
}

}  // namespace game
