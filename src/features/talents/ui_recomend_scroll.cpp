#include "features/talents/ui_recomend_scroll.h"

#include "data/tables.h"
#include "engine/content/description.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_RecomendScroll) {}

void UI_RecomendScroll::CallRecomendScroll(const std::string& recomLines) {
  const std::vector<int> heroes =
      recomLines.empty() ? std::vector<int>() : KeyLists::StringToIntList(recomLines);
  for (int i = 0; i < object().childCount(); ++i) {
    const Ref<Object> cell = object().child(i);
    cell->setActive(i < int(heroes.size()));
    if (!cell->activeSelf()) continue;
    const TankDataClass& hero = (*Tables::me->dataTankM)[heroes[std::size_t(i)]];
    const Ref<Image> head = cell->find("im_head")->get<Image>();
    head->sprite = Lookups::GetHeroSmallSprite(hero.headCath);
    UIManager::HeroHeadScriptsCanClickDes(head, heroes[std::size_t(i)], 0);
    cell->find("tx_hero")->get<Label>()->text = LG::St(hero.name);
  }
}

}  // namespace game
