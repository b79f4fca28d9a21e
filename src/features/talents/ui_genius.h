// The tree of leadership: three branches of layers, and one genius from each layer.
#pragma once

#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/geniuses.h"

namespace game {

/// A genius in the tree. A press on its icon explains it, with the button that learns it.
class UI_GeniusHead final : public Behaviour {
 public:
  int _myDataLine = 0;

  Ref<Image> icon;
  Ref<Label> tx_name;
  Ref<Object> activeLight;  ///< around it while it is learnt
  Ref<Object> openLight;    ///< while it can be

  void SetStatus(GeniusState state, bool hasPoint);
};

/// What the player learns is in SaveManager at once, and sent to the game service when this closes.
class UI_Genius final : public OnlyOne<UI_Genius> {
 public:
  std::vector<Ref<Object>> branches;
  std::vector<Ref<Label>> tx_taken;  ///< how many of each branch
  Ref<UI_GeniusHead> geniusHead;     ///< the template
  Ref<Object> way;                   ///< the template of what joins two layers
  Ref<Object> ef_check;              ///< around the one that is explained; its "Image" when it can be learnt
  Ref<Label> tx_havePoint;
  Ref<Object> redPoint;
  Ref<Button> btn_Reset;

  void BtnOpenSet();
  void BtnCloseSet();
  /// Learns a row. A toast tells when that isn't possible.
  void PointToUp(int line);
  /// Gives all points back.
  void ResetPoint();

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  struct Way {
    int from, to;  ///< rows
    Ref<Image> line;
  };
  void makeHeads();
  void makeWays();
  void ResetShow();

  GeniusTree tree_;
  OrderedMap<int, Ref<UI_GeniusHead>> heads_;
  Ref<UI_GeniusHead> selectGenius;  ///< the one that is explained
  std::vector<Way> ways_;
};

}  // namespace game
