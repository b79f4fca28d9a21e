// The head of a hero: one for each that the player owns, and for each that the hero store offers.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Where a head is. inBag: among the heroes to choose from for the team; inCHBag: in the hero bag.
enum class HeadPlace { None, inTeam, inBag, inCHBag, inStore };

class UI_ChHead final : public Behaviour {
 public:
  std::string chkey;
  HeadPlace status = HeadPlace::None;  ///< decides what a press does
  int _myDataLine = 0;                 ///< row of the hero table
  int _level = 1;
  int _idJob = 0;     ///< class
  int _idMettle = 1;  ///< camp, 1 or 2
  int _pointID = -1;  ///< position on the team
  int _cost = 0;      ///< as it is shown, with the weapon

  Ref<Label> tx_level, tx_cost, tx_name;
  Color color_cost;
  Ref<Object> markBox;  ///< its children are the marks of class and camp
  Ref<Image> im_head, im_qualityBG, im_tansfer;
  Ref<Image> im_inTeam;            ///< "on the team", while it is in the hero bag
  Ref<Object> redPoint;            ///< new; until the first press
  Ref<Object> maskLoad;            ///< the hero store waits for an answer
  Ref<Object> talentQualityMarks;  ///< its children are the marks of the hero's talent cores
  Ref<Object> selectTalentBox;  ///< the core that the talent library asks for, with "icon" and "bg_quality"
  Ref<Button> btn_downMe;       ///< takes the hero off the team
  Ref<Object> foot;             ///< with name and population

  /// What a hero takes up in battle, with the weapon.
  static int PopulationOf(const std::string& hero);

  /// What a press on the head does.
  void DownPointer();
  /// On the selected position, in place of the selected hero if there is one.
  void UpMeToTeam();
  void DownMe();

  // How it looks
  void SetSelectLight(bool notSaveMe);
  void SetMarkBox();
  void SetQuality(int qulity);
  /// One mark for each good core that the hero carries, coloured by quality. Heroes of the store carry none.
  void MarkTalentQuality(bool fromHeroStore);
  void SetLoadMask(bool show) { maskLoad->setActive(show); }
  /// Without it the head takes less room.
  void ShowFoot(bool show);
  void MarkInTeam(bool open) { im_inTeam->object().setActive(open); }
  void ShowDownBtn() { btn_downMe->object().setLocalScale(Vec3(1)); }
  void HideDownBtn() { btn_downMe->object().setLocalScale(Vec3(0)); }
  void ClickAni();
  /// Some levels change what a hero costs.
  void CostToDown(int addCost);
  void CostReback();
  /// Marks the hero if it carries the core that the talent library asks for. Returns whether it does.
  bool ShowSelectTalentIcon();
  void CloseSelectTalentIcon();

 protected:
  void started() override;

 private:
  void showCost(int added);
};

}  // namespace game
