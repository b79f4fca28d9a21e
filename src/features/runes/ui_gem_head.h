// The icon of a gem, wherever one is shown.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_GemHead final : public Behaviour {
 public:
  std::string key;  ///< of the gem that is shown
  /// Where it is, which decides what a press does: "inBag", "inTeam" (on the board), "inLevelUp" (can be
  /// fed), "inSyn" (can be merged), "inDiamondSave" (made, but not taken).
  std::string status = "inBag";

  Ref<Image> im_gem;
  Ref<Image> im_mark;   ///< of its set
  Ref<Image> im_exp;    ///< how much of the way to the next level is done
  Ref<Image> im_frame;  ///< takes the gem's colour
  Ref<Label> txLv, title;
  Ref<Object> selecMeOBJ;  ///< lies around a chosen one
  Ref<Label> tx_eatMeExp;  ///< what it brings as food

  void ShowGem(const std::string& gemKey);
  void DownPointer();
  /// The gem in detail, in a panel of its own.
  void OpenGemDes();

  /// Fills a list with icons of these gems.
  static void CreatGemAntSetStatus(const Ref<Object>& grid, const std::vector<std::string>& keys,
                                   const std::string& status);

 protected:
  void started() override;
};

/// What the lists of gems are shown for.
class UI_GemChoice final : public OnlyOne<UI_GemChoice> {
 public:
  /// "InBag": a press opens a gem's details. Elsewhere it has another use, and gems explain themselves when
  /// the pointer rests on them: "InRune" on a rune page, "inLevelUp", "inSyn".
  std::string status;
};

}  // namespace game
