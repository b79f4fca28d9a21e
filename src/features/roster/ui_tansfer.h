// Class changes of the selected hero: two paths of three steps.
#pragma once

#include <string>
#include <vector>

#include "data/records/units.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One step of a path.
class UI_TansferPoint final : public Behaviour {
 public:
  std::string myType;      ///< "At1" to "Bt3"
  bool b_showBtn = false;  ///< it can be taken next

  Ref<Image> im_icon, im_sign;
  Ref<Label> tx_name, tx_des;
  Ref<Object> canAcMe;    ///< marks what can be taken next
  Ref<Object> tx_active;  ///< in place of the price once it is taken
  Ref<Object> needs;      ///< the price: five cells, each with an "icon" and a "count"
  Ref<Button> btn_active;
  Ref<Object> way;  ///< to the step before it; absent at the first

  /// Hides a step that the hero doesn't have.
  void SetMe(const std::string& hero, const std::string& type);
  /// Whether the player can pay for it now.
  bool isPayable() const;

 private:
  void showNeeds();
};

/// A path: the name of its steps and how far the hero is.
class UI_TansferPath final : public Behaviour {
 public:
  Ref<Image> im_icon;
  Ref<Label> tx_name, tx_des, tx_state;
  Ref<Object> im_lock;  ///< the hero is on the other one
  std::vector<Ref<UI_TansferPoint>> points;
};

class UI_Tansfer final : public OnlyOne<UI_Tansfer> {
 public:
  bool iAmOpen = false;
  std::string selectChKey;

  TableRef<TansferNeedDataClass> dataTanferNeedM;  ///< what steps cost
  Ref<Button> btn_reset;
  std::vector<Ref<UI_TansferPath>> paths;

  // The way here, beside the hero's attributes
  Ref<Image> im_nowStep;
  Ref<Label> tx_nowStep, tx_nextStep;

  /// Shows the steps of the selected hero.
  void ResetMe();
  void IAmOpenBoolSet(bool open);
  /// Whether the hero can take a step that the player can pay.
  bool CanChange() const;
  /// What a step takes.
  OrderedMap<int, int> GetNeedItem(const std::string& type) const;
  /// Asks the player to pay for a step.
  void CheckToUp(const std::string& description, const Ref<UI_TansferPoint>& point);
  /// Asks whether to begin anew.
  void TranferRest();

 protected:
  void created() override;

 private:
  /// Pays for a step, unless something is missing.
  void ToServerAwake(const Ref<UI_TansferPoint>& point);
  void UpOverSet(const Ref<UI_TansferPoint>& point);
  void Server_TansferRest();
  void showWayHere();
  /// The hero's class has changed.
  void ResetShow();
};

}  // namespace game
