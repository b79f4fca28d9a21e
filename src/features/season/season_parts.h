// What the season's panel is made of: a record for each of its pages.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Over all pages.
struct SeasonHead {
  Ref<Label> tx_pearls, tx_reaminSeasonTime, tx_remainCount;
  Ref<Label> tx_floor;             ///< the one that was chosen
  std::vector<Ref<Object>> steps;  ///< of a try
  Ref<Object> btn_giveUp;
};

/// Before a try: its floor.
struct SeasonReadyPage {
  Ref<Object> mp_ready;
  Ref<Object> btn_seasonBtnCach;  ///< template of a floor
  Ref<Object> btnGrid, layerSelectLight;
  Ref<Label> tx_seasonName, tx_rules, tx_diff;
  Ref<Object> readyRewards;
  Ref<Button> btn_start;
};

struct SeasonMonstersPage {
  Ref<Object> mp_selecEnemy;
  Ref<Label> tx_theme, tx_themeDes;
  Ref<Object> figures;  ///< large pictures of them
  Ref<Object> gridEnemyHeads, enemyHeadCach;
  std::vector<Ref<Object>> im_enemyAtts;  ///< what they gain
  Ref<Button> btn_regetEnemy;             ///< others, once in each try
};

/// Two of four are chosen.
struct SeasonStrengthsPage {
  Ref<Object> mp_selecAtt;
  std::vector<Ref<Button>> btn_selecAtts;
  std::vector<Ref<Label>> tx_talentAttDess;
  std::vector<Ref<Object>> ts_heads;  ///< whom they help: a mark for everybody, then heads
  Ref<Label> tx_attDes;               ///< until both are chosen
  Ref<Button> btn_nextGoSelecMap;
};

struct SeasonMapPage {
  Ref<Object> mp_selecMap;
  std::vector<Ref<Button>> btn_selecMaps;
  Ref<Label> tx_monsterGains, tx_heroGains;  ///< what was drawn and chosen before
  Ref<Object> mapRewards;
  Ref<Label> tx_mapDes;  ///< until one is chosen
  Ref<Button> btn_goBattle;
};

}  // namespace game
