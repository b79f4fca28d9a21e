/*
 * Fills the grid with numbered copies of one cell at the start, and composes the hit text anew
 * after each hit and each change of language, so that its words and its number stay in step.
 */
#include "proving/proof.h"

#include "engine/content/texts.h"

namespace game {

namespace {
constexpr int kCells = 40;
}

BEHAVIOUR(Proof) {
  FIELD(tx_hits);
  FIELD(grid);
  FIELD(cell);
  ACTION(SetSpeed);
  ACTION(SetLanguage);
}

void Proof::started() {
  for (int i = 0; i < kCells; ++i) {
    const Ref<Object> made = world().copy(cell, grid);
    made->getBelow<Label>()->text = std::to_string(i + 1);
  }
  showTexts();
}

void Proof::countHit() {
  ++hits_;
  showTexts();
}

void Proof::SetSpeed(float speed) {
  // Sentries and walkers move by this same clock.
  gameClock().setTimeScale(speed);
}

void Proof::SetLanguage(std::string language) {
  world().assets().texts().choose(language);
  showTexts();
}

void Proof::showTexts() {
  tx_hits->text =
      world().assets().texts().text("L_proof_hits") + " <#FFE664>" + std::to_string(hits_) + "</color>";
}

}  // namespace game
