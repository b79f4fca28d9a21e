// The show of what a box of talent cores held: the box opens, and the player turns the cards.
#pragma once

#include <string>
#include <vector>

#include "engine/anim/animator.h"
#include "engine/look/look.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// A card, face down until it is pressed.
class ui_ShowGetTalentChild final : public Behaviour {
 public:
  Ref<Object> back, front;
  Ref<Image> frontCard, im_icon, im_cell;
  Ref<Label> tx_quality, tx_coreName, tx_coreDes;
  Ref<Object> shards;  ///< what a plain core becomes
  Ref<Label> tx_shards;

  void ResetButtonEnabled();
  /// A core, "row|quality".
  void SetToMe(const std::string& core);
  /// Turns the card, once the core is known.
  void OpenMe();
  void stop() { turning_.stop(); }

 protected:
  void started() override;

 private:
  void CallEffect() const;
  Routine ShowItem();

  int _qualityID = -1;  ///< -1: none is known yet
  bool isTurned_ = false;
  RoutineHandle turning_;
};

/// On a canvas of its own, which is drawn in place of all other panels.
class UI_ShowGetTalent final : public OnlyOne<UI_ShowGetTalent> {
 public:
  bool iAmOpen = false;

  std::vector<Ref<ui_ShowGetTalentChild>> ui_showChilds;  ///< five cards
  Ref<Label> tx_boxName;
  Ref<Button> btn_openAll, btn_close;
  Ref<Button> btn_bigClose;  ///< the whole screen
  Ref<Object> stage;         ///< with the box and the camera before it
  Ref<Model> chest;

  /// Before the service has answered.
  void CallShowMe(int count, const std::string& myTypeID);
  /// The answer: cores as they were drawn.
  void ShowGetTalentBooksPop(const std::vector<std::string>& cores);
  void BtnOpenAll();
  /// A card has been turned.
  void ShowCloseButton();
  void BtnCloseSet();

 protected:
  void created() override;
  void frame() override;

 private:
  Routine dealCards(std::vector<int> cards);
  Routine OpenAllIE();

  std::vector<int> dealt_;  ///< cards that take part
  int _openCount = 0;       ///< turned so far
  RoutineHandle dealing_, openingAll_;
};

}  // namespace game
