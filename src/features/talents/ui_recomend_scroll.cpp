/*
 * Shows whom a talent suits: a list of hero rows fills the ready-made heads from the front, while
 * kEveryHero switches them all off and shows one label instead.
 */
#include "features/talents/ui_recomend_scroll.h"

#include "data/tables.h"
#include "engine/content/description.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_RecomendScroll) {
  FIELD(heads);
  FIELD(tx_All);
}

void UI_RecomendScroll::CallRecomendScroll(const std::string& recomLines) {
  const bool suitsAll = recomLines == kEveryHero;
  tx_All->object().setActive(suitsAll);
  // kEveryHero is a mark and not a list of rows, so it must not reach the parser.
  const std::vector<int> heroes =
      recomLines.empty() || suitsAll ? std::vector<int>() : KeyLists::StringToIntList(recomLines);
  for (std::size_t i = 0; i < heads.size(); ++i) {
    // With 2 rows, heads 0 and 1 are filled and the rest hidden. Rows beyond the last head are not
    // shown.
    heads[i]->setActive(i < heroes.size());
    if (i >= heroes.size()) continue;
    const TankDataClass& hero = (*Tables::me->dataTankM)[heroes[i]];
    const Ref<Image> head = heads[i]->find("im_head")->get<Image>();
    head->sprite = Lookups::GetHeroSmallSprite(hero.headCath);
    UIManager::HeroHeadScriptsCanClickDes(head, heroes[i], 0);
    heads[i]->find("tx_hero")->get<Label>()->text = LG::St(hero.name);
  }
}

}  // namespace game
