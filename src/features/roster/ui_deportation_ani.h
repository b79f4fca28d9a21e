// Somebody comes or leaves, or something is made: shown large while the game service is asked.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Lies over everything and takes all input. It stays long enough to be seen, however soon HideMe() comes,
/// and goes by itself when that never comes.
class UI_DeportationAni final : public OnlyOne<UI_DeportationAni> {
 public:
  // Kinds
  static constexpr int kDismissed = 0, kDeviceBroken = 2, kCoresFitted = 3, kRecruited = 4;

  bool aniGoing = false;

  Ref<Object> type0, type1;  ///< with a head, and with a row of cores
  Ref<Object> roleChat;      ///< what the hero says
  Ref<Label> tx_chatDes, tx_name;
  Ref<Image> frame, im_roleHead, im_otherHead;
  std::vector<Ref<Object>> books;  ///< the cores, each with an "icon" and a "bg_quality"

  void ShowMe(int typeID, const SpriteRef& head, const std::string& name, int quality);
  /// Talent cores with the frames of their qualities.
  void ShowMeWash(const std::vector<SpriteRef>& heads, const std::vector<SpriteRef>& qualities);
  void HideMe();

 private:
  void open(int typeID);
  void close();

  int _getTypeID = 0;
  double since_ = 0;  ///< when it opened, real time
  RoutineHandle speaks_, ends_;
};

}  // namespace game
