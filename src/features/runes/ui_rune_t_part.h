// The board of a rune page as the player sees it.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/rune_board.h"

namespace game {

class UI_GemHead;

/// A position of the board. Its object has the name that pages keep, "father1" to "father9".
class UI_Rune_GemFather final : public Behaviour {
 public:
  Ref<Button> slot;     ///< while it is free
  Ref<UI_GemHead> gem;  ///< while there is one
  Ref<Image> im_badge;  ///< holds the mark of the set that counts
  Ref<Object> light;    ///< while the position is selected

  int _awakedSetID = 0;  ///< the set that the gem here has awakened; 0: none

  void Show(const std::string* gemKey, const AwakenedSet* awakened);

 protected:
  void started() override;
};

class UI_Rune_TPart final : public Behaviour {
 public:
  std::vector<Ref<UI_Rune_GemFather>> gemPartList;  ///< positions 1 to 9
  std::vector<Ref<Object>> gemLineList;             ///< what is lit of the lines, as in kBoardLines

  void Show(const BoardGems& gems);
  /// On the selected position.
  void ShowLight(const std::string& position);
  Ref<UI_Rune_GemFather> GetFatherTransform(const std::string& position) const;

 private:
  /// Lines that are new light up slowly.
  void SetLineLight(const std::vector<AwakenedSet>& awakened);
};

}  // namespace game
