// The boxes of talent cores in the store.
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

  enum class Status { Normal, CountTime, Free, Lock };  ///< normal: for keys
  /// From the player's state and the service's clock.
  Status status() const;
  /// Shows what it is now.
  void SetStatus();
  void BuyBox();

 protected:
  void started() override;

 private:
  void Cloud_BuyTalentBox();
  void Cloud_BuyTalentBox_OverSet(const std::vector<std::string>& cores);
  const TalentBoxKind& kind() const;
  int secondsLeft() const;
};

/// On the row of boxes.
class UI_TalentBoxes final : public OnlyOne<UI_TalentBoxes> {
 public:
  std::vector<Ref<UI_TalentBox>> boxes;

  /// Opens their page of the store.
  void BtnOpenSet();
  /// Shows the countdowns, and whether a free box waits.
  void ResetShow();

 protected:
  void frame() override;

 private:
  float sinceShown_ = 0;  ///< seconds
};

}  // namespace game
