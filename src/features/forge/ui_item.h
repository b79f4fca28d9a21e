// The cell of an item that does something when it is pressed.
#pragma once

#include "engine/base/event.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Item final : public Behaviour {
 public:
  int _itemLine = 0;
  Ref<Object> redPoint;  ///< marks what is new
  Ref<Object> chosen;    ///< rings it
  Event<int> onPress;    ///< with the item's row

  void ShowItem(int itemLine, int count);
  void ShowRedPoint();
  void DownPointer();

 protected:
  void started() override;
};

}  // namespace game
