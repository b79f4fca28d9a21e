// The store's page with boxes of talent cores, and the sure core to which they lead.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

struct TalentBoxKind;

/// A box. Free ones tell when they can be opened again.
class UI_TalentBox final : public Behaviour {
 public:
  std::string myTypeID;  ///< see rules/talent_boxes.h

  Ref<Label> tx_detail, tx_btn;
  Ref<Button> btn_buy;
  Ref<Image> im_chest;
  Ref<Object> im_key;  ///< beside the price
  Ref<Object> redpoint;

  enum class Status { Normal, CountTime, Free, Lock };  ///< normal: for keys
  /// From the player's state and the service's clock.
  Status status() const;
  /// Shows what it is now.
  void SetStatus();
  void BuyBox();

 protected:
  void started() override;

 private:
  const TalentBoxKind& kind() const;
  int secondsLeft() const;
};

class UI_TalentBoxPage final : public OnlyOne<UI_TalentBoxPage> {
 public:
  std::vector<Ref<UI_TalentBox>> gridTalent;

  // The way to the sure core
  Ref<Image> im_baodiGetItem;  ///< the chosen talent, in a frame that is hidden when there is none
  Ref<Label> tx_baodiCount, tx_baodiGetName;
  Ref<Slider> slider_baodi;

  std::vector<Ref<Object>> redPoin_Parent;  ///< on the ways into this page

  void BtnOpenSet();
  void BtnCloseSet();
  /// Chooses the sure core.
  void BtnSetBaoDi();
  void ResetBaoDiShow();
  /// Whether a free box waits.
  void CheckRedPoint();

 protected:
  void frame() override;

 private:
  float sinceShown_ = 0;                     ///< seconds
  std::vector<Ref<Object>> otherResources_;  ///< that the bar showed before
  bool iAmOpen_ = false;
};

}  // namespace game
