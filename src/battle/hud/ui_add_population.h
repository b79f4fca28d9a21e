// Room for more heroes, for gold.
#pragma once

#include "engine/anim/animator.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The population as the player sees it, and the button that buys more. Every purchase is dearer than the
/// last and earns an upgrade of the commander's skills.
class UI_AddPopulation final : public OnlyOne<UI_AddPopulation> {
 public:
  Ref<Label> tx_nowAmount, tx_maxAmount, tx_needGold;
  Ref<Label> tx_gain;      ///< what the button gives
  Ref<Image> im_fill;      ///< share of the price that the player has
  Ref<Button> btn_addPop;  ///< moves while the player could buy
  Ref<Object> tipPopUp;    ///< the cap has risen ...
  Ref<Label> tipPopUp_tx_old, tipPopUp_tx_new;
  Ref<Object> tipsPopulationPannel;  ///< there is no room

  void AddPopulation();
  int price() const;
  /// The player could have had more room in this battle, and never bought any.
  bool neverBought() const;
  void SetImageFill(int gold);
  /// The cap has risen.
  void MaxPopAni();
  /// There is no room for a hero who takes that much.
  void PopNotEnoughTips(int cost);

 protected:
  void started() override;
  void frame() override;

 private:
  /// The player wants that, or has no choice to make.
  bool buysByItself() const;
  bool sells() const;
  void showPrice();
  void checkReady();
  void AddPop();

  int _level = 0;                       ///< purchases in this battle
  float _timr = 0;                      ///< seconds since the last look at the gold
  RoutineHandle risen_, co_ShowObject;  ///< show these two tips
  bool b_aniDoing = false;              ///< the player was told that there is enough
};

}  // namespace game
