// The panel of the proving scene: counts hits, changes speed and language, fills a scrolling grid.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class Proof final : public OnlyOne<Proof> {
 public:
  Ref<Label> tx_hits;
  Ref<Object> grid, cell;

  void countHit();
  void SetSpeed(float speed);
  void SetLanguage(std::string language);

 protected:
  void started() override;

 private:
  void showTexts();
  int hits_ = 0;
};

}  // namespace game
