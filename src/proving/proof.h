// The panel of the proving scene: counts hits, changes speed and language, fills a scrolling grid.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class Proof final : public Behaviour {
 public:
  static Ref<Proof> me;

  Ref<Label> tx_hits;
  Ref<Object> grid, cell;

  void countHit();
  void SetSpeed(float speed);
  void SetLanguage(std::string language);

 protected:
  void created() override;
  void started() override;

 private:
  void showTexts();
  int hits_ = 0;
};

}  // namespace game
