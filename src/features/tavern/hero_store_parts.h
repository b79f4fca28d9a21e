// What the tavern's panel is made of.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

struct HeroStoreParts {
  static constexpr Color color_gray = Color::hex(0x8F8E8D), color_light = Color::hex(0x578FC8),
                         color_red = Color::hex(0xDF6C3A), color_normal = Color::hex(0x9DB4C8);

  // The heroes at the bar
  std::vector<Ref<Object>> heroPoints;  ///< their places; each tells which level opens it
  Ref<Object> headTemplate;
  Ref<Label> tx_tip;         ///< how many come at once
  Ref<Label> tx_updateTime;  ///< when others come
  Ref<Object> nullTips;      ///< nobody is left
  Ref<Button> btn_referesh;  ///< others come at once, for a bell
  Ref<Object> aniReferesh;   ///< seen until they come
  Ref<Label> needTicket;     ///< its price
  Ref<Label> tx_countDown;   ///< its name; after a press the seconds until the next one
  Ref<Object> redPoint;      ///< on the way in: new heroes have come

  // The chosen hero
  Ref<Object> tipsBox;  ///< in place of the hero's sheet while there is none
  Ref<Label> tx_price_talent;
  Ref<Object> talentMarks;  ///< one below it for each talent slot
  Ref<Button> btn_BuyHero;
  Ref<Label> tx_buyHero;
  Ref<Image> im_needIcon;
  Ref<Label> tx_buyGold;
  Ref<Object> btn_buyOverToTeam;  ///< on the details of a hero who has just been recruited

  // The level
  Ref<Object> im_storeIcon;
  Ref<Label> tx_storeLevel;
  std::vector<Ref<Object>> ts_levelDetailLines;  ///< what the levels from 2 on bring
  Ref<Object> levelUpGroup;
  Ref<Label> tx_levelUpNeedGold, tx_levelUpNeedUserLv, tx_levelUp;
  Ref<Object> red_canLevelUp;
  Ref<Object> im_maskLevelUp;  ///< over the button while the tavern is being raised
};

}  // namespace game
