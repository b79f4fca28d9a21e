// Five devices of level 1 and one quality become one.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_DeviceHead;

class UI_DeviceSynthetic final : public OnlyOne<UI_DeviceSynthetic> {
 public:
  std::vector<Ref<UI_DeviceHead>> slots;
  Ref<Object> synBagGrid;  ///< what can be merged
  Ref<Object> obj_tip;     ///< while there is nothing
  Ref<Label> tx_tip;
  Ref<Object> tx_hold;  ///< how to read about a device
  Ref<Label> tx_becomes;
  Ref<Button> btn_merge;

  void PageToMeSet();
  void BtnReadyDeviceBackBag();
  /// From the list into a free place, or back.
  void UpToSyn(const std::string& devKey);
  void DownToSynBag(const std::string& devKey);
  void BtnDevSysnthetic();

 private:
  void ResetShow();
  void ShowTalentTipsRefresh();
  bool B_SameQuality() const;
  Routine merge();
  void showMerged(const std::string& devKey);

  std::vector<std::string> ready_;  ///< keys in the places
  std::string newest_;              ///< what was merged last
  RoutineHandle merging_;
};

}  // namespace game
