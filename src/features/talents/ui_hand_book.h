// The handbook of all that was collected and met.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"
#include "rules/handbook.h"

namespace game {

class UI_HandBookDetail;

/// A row of the game's tables on its page.
class UI_HandBookHead final : public Behaviour {
 public:
  std::string status;  ///< its kind, see handbook_entries.h
  int _line = 0;

  Ref<Image> im_frame, headRoleIcon, headOtherIcon;
  Ref<Object> markBox;  ///< class and population of heroes
  Ref<Label> tx_name, tx_cost, tx_nowAwkCount;
  Ref<Object> awakened;  ///< around tx_nowAwkCount
  Ref<Object> lockOBJ, redPoint, im_follow, selectLight;

  void SetMe(const std::string& kind, int row);
  /// Shows whether it was met, how far it is awake, and whether the player follows it.
  void Refresh();

 protected:
  void started() override;

 private:
  void OpenMe();
  void GrayMe();
  void LockMe();
  void setGray(bool gray);
  /// Long names take two lines.
  void showName(const std::string& name);
};

class UI_HandBook final : public OnlyOne<UI_HandBook> {
 public:
  std::string selectType;  ///< the page that is shown
  Ref<UI_HandBookHead> selectHead;

  std::vector<Ref<Button>> pageButtons;  ///< in the order of the kinds
  Ref<Object> pages;                     ///< for each a grid, made when it is first shown
  Ref<UI_HandBookHead> headCach;         ///< the template
  Ref<Object> side;                      ///< around the detail
  Ref<UI_HandBookDetail> detail;
  Ref<Label> leftNullTip;  ///< in place of the detail: nothing is selected, or it is still a secret

  // What awakening has brought so far
  Ref<Object> bonuses;
  Ref<Label> tx_awkShow;
  Ref<Slider> slider, milestoneLine;
  std::vector<Ref<Object>> milestones;  ///< ten, each with "im_needCounts", "tx_needCounts" and "tx_atts"

  Ref<Object> redPoint_Out;  ///< on the way into this panel

  void BtnOpenSet();
  /// Sends to the game service what was awakened.
  void BtnCloseSet();
  void BtnPageSet(const std::string& kind);
  void ResetLeft(const Ref<UI_HandBookHead>& head);
  /// Explains the attributes.
  void BtnOpenHelp();
  /// Awakens a place (0 to 2) of the selected row, at once and for nothing.
  void BtnAwakeQuality(int place);

  /// Places that are awake, and all there are; of kinds without places the rows that were met, and all.
  static int GetAwkCount(const std::string& kind);
  static int GetMAXCount(const std::string& kind);
  /// It is new, or can be awakened, and the player hasn't looked since.
  bool isNews(const std::string& kind, int row) const;

 protected:
  void created() override;
  void started() override;

 private:
  Ref<Object> grid(const std::string& kind);
  void findNews();
  void showRedPoints();
  /// How much of the page is awake, and what that brings.
  void ResetShowAwakeCount_2();

  Handbook known_;  ///< as it was when news were last looked for
  OrderedMap<std::string, std::set<int>> news_;
};

}  // namespace game
