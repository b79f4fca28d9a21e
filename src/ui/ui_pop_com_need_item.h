// Asks the player to pay with items.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Like the message box it leaves the button's action to the caller, who closes it there.
class UI_PopComNeedItem final : public Behaviour {
 public:
  static Ref<UI_PopComNeedItem> me;

  Ref<Button> buttonOK, btn_close, btn_BG;
  Ref<Label> tx_title, tx_des;
  Ref<Object> iconGrid;          ///< five cells
  std::vector<int> needItemIDs;  ///< rows of the items that were asked for last

  /// Items and counts, "12|5"; an empty one leaves its place free. The resource bar shows what the player
  /// holds of the first three.
  void CallNeedItemCom(const std::string& item1, const std::string& item2, const std::string& item3,
                       const std::string& item4, const std::string& item5, const std::string& des,
                       const std::string& btnName, const std::string& title);
  void BtnCloseSet();

 protected:
  void started() override;

 private:
  void ResetIconSprite();
  void SetIconSprite(int _child, int _itemID, int _count);

  std::vector<Ref<Object>> barBefore_;  ///< what the resource bar showed before this was opened
};

}  // namespace game
