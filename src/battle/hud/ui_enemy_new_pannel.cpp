/*
 * Fills a panel from one row of the enemy table, shows it for kSeen seconds and closes it again.
 * The close, which the timer and the panel's own action share, turns infoPannel on; its head
 * received the same picture at the opening, so it goes on showing this enemy.
 */
#include "battle/hud/ui_enemy_new_pannel.h"

#include "data/tables.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

namespace {
constexpr float kSeen = 12;  ///< seconds, for it covers a part of the map
}

BEHAVIOUR(UI_EnemyNewPannel) {
  FIELD(thisHeadImage);
  FIELD(enemyName);
  FIELD(enemyText);
  FIELD(infoPannel).optional();
  FIELD(infoPannelHead).optional();
  ACTION(CloseEnemyNewPannel);
}

void UI_EnemyNewPannel::OpenEnemyNewPannel(int i) {
  object().setActive(false);  // its opening begins anew
  object().setActive(true);
  const EnemyDataClass& enemy = (*Tables::me->dataEnemyM)[i];
  thisHeadImage->sprite = infoPannelHead->sprite = Lookups::GetMonsterSprite(enemy.icon);
  enemyText->text = LG::St(enemy.des);
  enemyName->text = LG::St(enemy.name);
  start([this]() -> Routine {
    co_await seconds(kSeen);
    CloseEnemyNewPannel();
  });
}

void UI_EnemyNewPannel::CloseEnemyNewPannel() {
  infoPannel->setActive(true);
  object().setActive(false);
}

}  // namespace game
