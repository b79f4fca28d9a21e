// The gifts for signing in: one a day, seven in a line.
#pragma once

#include <string>
#include <vector>

#include "data/records/items.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/sign_in_days.h"

namespace game {

class UI_Out7Day;

/// One day.
class UI_DailyPackageHead final : public Behaviour {
 public:
  Ref<Label> tx_title, tx_des;
  Ref<Image> im_icon, im_qualityBG;
  Ref<Button> btn_buy;                       ///< claims it
  Ref<Object> maskGetOver, obj_songdadoing;  ///< it is taken; its day is still to come

  void Show(int day, const ItemDataClass& pack, GiftDay status);
};

class UI_DailyPackage final : public OnlyOne<UI_DailyPackage> {
 public:
  TableRef<DailyPackageDataClass> lines;
  Ref<Label> tx_title;                          ///< names the line
  std::vector<Ref<UI_DailyPackageHead>> heads;  ///< seven
  Ref<Object> redPoint;                         ///< on the way in: today's gift waits
  Ref<UI_Out7Day> uI_Out7Day;                   ///< the same, over the lobby after a sign-in

  void BtnOpenSet();
  void BtnCloseSet();
  /// Takes today's gift.
  void GetItem();
  /// It will open by itself, and has still to wait.
  bool isComing() const { return coming_.running(); }

  static SpriteRef pictureOf(const ItemDataClass& pack);

 protected:
  void created() override;
  void started() override;

 private:
  void showDays();
  bool B_CanShowOut7() const;
  Routine CreatOut7DailyMp();

  bool isClaiming_ = false;
  RoutineHandle coming_;
};

}  // namespace game
