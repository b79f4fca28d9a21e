// Raising a gem by one level at once, with rune essence and luck.
#pragma once

#include <optional>
#include <string>

#include "backend/calls/gems.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_GemHead;

class UI_DiamondSynthetic final : public OnlyOne<UI_DiamondSynthetic> {
 public:
  std::string selectKey;  ///< the gem in the slot; empty: none

  Ref<UI_GemHead> gemSlot;
  Ref<Object> obj_emptySlot;
  Ref<Label> tx_gemName;  ///< asks for one
  Ref<Label> tx_successPer, tx_needExpCount;
  Ref<Button> btn_merge;
  Ref<Object> grid;  ///< all gems of the player
  Ref<Object> obj_noGems;

  // After a merge of any kind
  Ref<Object> maskPannel;        ///< over everything
  Ref<Object> SysntheticEffect;  ///< on it
  Ref<Label> tx_maskCount;

  void BtnOpenSet();
  void BtnCloseSet();
  /// Into the slot, or out of it.
  void ClickGem(const std::string& gemKey);
  void BtnSysnthetic();

  /// For all panels that merge: a burst of light, and three seconds, counted down, in which nothing can be
  /// pressed.
  void CallSysntheticEffect();

 protected:
  void created() override;

 private:
  void showGems();
  /// Chance and price.
  void ShowNeedItem();
  /// The term that tells why it can't begin; empty when it can.
  std::string whyNot() const;
  Routine Cloud_Sysnthetic();
  void ShowSyntheticOverTips(const calls::MergedGem& merged);
  Routine MaskCountint();

  std::optional<calls::MergedGem> merged_;  ///< the answer, until it is shown
  RoutineHandle merging_, counting_;
};

}  // namespace game
