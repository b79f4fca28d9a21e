// The bar of resources at the upper edge of the lobby.
#pragma once

#include <array>
#include <initializer_list>
#include <vector>

#include "engine/anim/tween.h"
#include "engine/base/json.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One box for each resource, of which every panel shows those that matter to it, and three for items of any
/// kind. A box is the object above its label; its first picture shows the item.
class UI_GoldExpPannel final : public Behaviour {
 public:
  Ref<Label> tx_gold, tx_diamond, tx_exp, tx_yuntie, tx_yuntieCHJ, tx_pijiu50, tx_pijiu51, tx_pijiu52,
      tx_cTuTicks, tx_pTaTicks, tx_refreshJ, tx_refreshT, tx_diy1, tx_diy2, tx_diy3, tx_runeExp, tx_talenKeyG,
      tx_tili, tx_refreshHero, tx_timeReel;
  Ref<Label> tx_tiliOut;  ///< stamina beside the bar, always shown
  Ref<Tween> dotAni;      ///< plays when other boxes are shown

  /// Shows the counts of the player's state.
  void LocalResetGoldExpShow();

  // What the bar shows; all other boxes are hidden
  void Show_Gold_Diamond() { showOnly({tx_gold, tx_diamond}); }
  void Show_Exp() { showOnly({tx_exp}); }
  void Show_Gold() { showOnly({tx_gold}); }
  void Show_Exp_Gold() { showOnly({tx_exp, tx_gold}); }
  void Show_YunTie_CHJ() { showOnly({tx_yuntie, tx_yuntieCHJ, tx_diamond, tx_timeReel}); }
  void Show_YunTie() { showOnly({tx_yuntie}); }
  void Show_HeroStoreNeed() { showOnly({tx_pijiu50, tx_pijiu51, tx_pijiu52, tx_gold, tx_refreshHero}); }
  void Show_PTaTicks() { showOnly({tx_pTaTicks}); }
  void Show_RuneEXP() { showOnly({tx_runeExp}); }
  void Show_StoreNeed() { showOnly({tx_refreshJ, tx_gold, tx_diamond}); }
  void Show_TalentBoxKeys();  ///< with core shards and diamonds
  void Show_TiLi() { showOnly({tx_tili}); }
  void Show_CSeasonStore() { Show_SetDIY(4, 0, 0); }
  /// Up to three items by their rows; 0: none in the second or third box.
  void Show_SetDIY(int itemLine1, int itemLine2, int itemLine3);
  void Show_SetDIYNoneANI(int itemLine1, int itemLine2, int itemLine3);

  // For boxes that show something of their own for a while
  std::vector<Ref<Object>> shownBoxes() const;
  void showBoxes(const std::vector<Ref<Object>>& boxes);

 protected:
  void started() override;

 private:
  void showOnly(std::initializer_list<Ref<Label>> labels);
  void hideAll();

  std::array<int, 3> chosenItems_{};  ///< in tx_diy1 to tx_diy3; 0: none
};

}  // namespace game
