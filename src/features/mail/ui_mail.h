// The mailbox.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/days.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Letters that were new when it opened come first, the latest on top. What the player reads and removes is
/// told to the service when it closes.
class UI_Mail final : public OnlyOne<UI_Mail> {
 public:
  bool iAmOpen = false;
  std::string selectNewsKey;  ///< the letter that is read; empty: none

  Ref<Object> pageCach;   ///< template of a letter in the list
  Ref<Object> titleGrid;  ///< the list
  Ref<Label> tx_title, tx_des;
  Ref<Object> items;  ///< cells for what is enclosed
  Ref<Button> btn_take, btn_removeMail;
  Ref<Object> btn_isTakeOver;   ///< "taken", instead of the button
  Ref<Object> obj_outRedPoint;  ///< on the way in: something is new

  void BtnOpenSet();
  void BtnCloseSet();
  void BtnTakeItems();
  void BtnRemoveMail();

 protected:
  void created() override;
  void started() override;

 private:
  void AwakeGetNews();
  void OverSetIE(std::vector<calls::TitleNews> newsList);
  void showList();
  void showPage(const Object& page, const calls::TitleNews& letter);
  void PageBtnOnClick(const std::string& newsKey);
  void SetShowDefualt();
  void showLetter();
  void CheckRedPoint();
  void Cloud_SaveStatsu();
  /// Notes what the service has to hear.
  void setStatus(const std::string& newsKey, int status);
  const calls::TitleNews* selected() const;

  std::vector<calls::TitleNews> letters_;  ///< as they are listed
  OrderedMap<std::string, int> dicSaveReady_newsKey_status;
  bool isListed_ = false;  ///< the service has told them
  bool wasOpen_ = false, isTaking_ = false;
};

}  // namespace game
