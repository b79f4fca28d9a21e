// The interface of a scene: opening and closing panels, prompts, waits and masks.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"
#include "rules/key_lists.h"
#include "ui/key_strings.h"
#include "ui/lookups.h"

namespace game {

class InfoImageTip;
class UI_Description;
struct SkillTriggerDataClass;
class TankAI;

/// Kinds of toasts. The plain one refuses in up to four words, for 1 s, the long one in more, for 4 s. The
/// stacked ones list what was gained, the strong one informs, the last two tell that something is done.
inline constexpr int kPlainToast = 0, kStackedToast = 1, kStrongToast = 2, kLongToast = 3, kDoneToast = 4,
                     kLongDoneToast = 5;

/// What the scene gives to the panel manager. In the battle's interface some of these are absent.
struct InterfaceParts {
  Ref<Canvas> staticCanvas;     ///< the main one
  Ref<Canvas> battleTopCanvas;  ///< only in a battle: takes all opened panels there
  Ref<Canvas> trendCanvas;      ///< takes opened panels in the lobby
  Ref<Canvas> falseCanvas;      ///< holds closed panels: active, not drawn
  Ref<Canvas> bgCanvas;         ///< full-screen backgrounds

  Ref<Object> promptPanel, promptGridPanel, forcePrompt;
  /// Where toasts cover nothing that can be pressed, on panels and on the lobby's home. Only in the lobby.
  Ref<Object> pageToasts, homeToasts;
  Ref<Object> waitPannle, waitBuyPannle;  ///< busy; waiting for a purchase
  Ref<Object> maskCanvas, black;          ///< takes all input; fades the picture
  Ref<Object> descriptionPannel, jobMettleDesPannel, dialoguePannel;
  Ref<Button> btn_closeDescrip;
  Ref<InfoImageTip> infoImageTip;
  Ref<Object> bigBg_role, bigBg_teamEidt;
  Ref<Object> main;                           ///< the lobby's home panel
  std::vector<Ref<Object>> mainClosePannels;  ///< parked by close-all
};

/// One in the lobby and one in the battle; `uiManager` is that of the running scene. A closed panel is parked
/// beside the screen and stays active, so that its behaviours go on.
/// What it inherits from the last three is called by their names: Lookups::QualityColor.
class UIManager final : public Behaviour,
                        public InterfaceParts,
                        public KeyLists,
                        public KeyStrings,
                        public Lookups {
 public:
  static Ref<UIManager> uiManager;
  static Ref<Canvas> canvas;   ///< takes toasts and timed panels
  static bool openWait;        ///< busy: the overlay shows while it is set
  static int waitsUnderWay;    ///< the same, counted, for waits that don't know of each other
  static bool toServing;       ///< a save of weapons or devices is on its way
  static bool b_descpriOpen;   ///< a description pop-up is open
  static bool b_canSaveDic;    ///< opened panels are remembered for close-all
  static bool canClosBuyWait;  ///< the purchase wait has been shown long enough

  // Panels
  void SetOpenPannel(const Ref<Object>& panel) { SetOpenPannelSetSibling(panel, 1); }
  void SetOpenPannel_LastSibling(const Ref<Object>& panel) { SetOpenPannelSetSibling(panel, 99); }
  /// 99: over all others.
  void SetOpenPannelSetSibling(const Ref<Object>& panel, int _siblingIndex);
  void SetClosePannel(const Ref<Object>& panel);
  /// In place, without being remembered.
  void SetChildOpenPannel(const Ref<Object>& panel);
  void SetChildClosePannel(const Ref<Object>& panel);
  void ActiveTrue(const Ref<Object>& panel);
  void ActiveFalse(const Ref<Object>& panel);
  void AutoActive(const Ref<Object>& panel) { panel->setActive(!panel->activeSelf()); }
  /// Shows a panel for some seconds; 99: until it is closed.
  void SetActiveGoodTrue(const Ref<Object>& panel, float duration);
  void HideMainPannel();
  /// Closes all remembered panels, newest first, and shows the home panel.
  void SetAllPannelClose();
  void ResetBGImage();
  void ClickDotweenAni(const Ref<Object>& parent) { DotWeenActive(parent); }
  static void DotWeenActive(const Ref<Object>& object);
  /// Puts the content of a list back to its beginning, the second one lower by its height.
  void RestGrid(const Ref<Object>& panel);
  void RestGridForceY(const Ref<Object>& panel);

  // Prompts, waits and masks
  /// A toast, of one of the kinds above.
  void CallPrompt(const std::string& content, int aniID);
  /// Nothing lies over the lobby's home panel, but for a mask that soon goes.
  bool isHome() const;
  /// A toast that tells of items the player got.
  void CallGetItemTip(int itemLine, int count);
  void CallForcePrompt(const std::string& content);
  void CallWaitPannle(bool wait);
  /// Shown at least 1.9 s; waiting for the end of it is `canClosBuyWait`.
  void CallWaitBuyPannle(bool wait, const std::string& des = "");
  void ForceCloseWaitBuy();
  void WaitBuyCanFalse() { canClosBuyWait = true; }
  void ShowCanvasFreezeMask();
  void HideCanvasFreezeMask();
  void ShowCanvasBlackMask();
  void HideCanvasBlackMask();
  /// The shared message box with nothing but an OK button.
  static void CallOverPop(const std::string& des, const std::string& btnName);
  void CloseDescription();
  static void HeroHeadScriptsCanClickDes(const Ref<Image>& head, int _tankLine, int _qualityID);
  static void CallTipInUpBillborad(const std::vector<std::string>& contentList);
  static void CallTipInUpBillborad(const std::string& content);
  static void ReadyTipBillborad(const std::string& content, int _guideID);
  /// Flashes an amount of battle gold and books it.
  void GoldChange(bool minus, int _cost);
  void CallInfoImageTip(const std::string& name, int id, const std::string& clickActionName);

  /// A skill's description with its numbers for one unit, in the lobby (with its talents) or in a battle.
  static std::string GetFixedSkillDes(const std::string& skillDes, const SkillTriggerDataClass& skillTrData,
                                      int _chLevel, const OrderedMap<int, float>* talentDic, float _upDmg,
                                      float _upZY, const Ref<TankAI>& tankAI, float _lobby_upTriSkillPer);

  std::vector<Ref<Object>> list_setOpen;  ///< back buttons of the remembered panels, oldest first
  Ref<UI_Description> selectDescription;  ///< the trigger shown last
  Ref<Object> gainedToast;                ///< the last one that tells what was gained, as long as it is there
  bool prGridRuning = false, waitIsNull = false, b_blacking = false;

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  Routine idleAtStart();
  void remember(const Ref<Object>& panel);
  void park(const Ref<Object>& panel);
  void placeToasts();
  void openPromptGrid();
  Routine promptGridAnimation();

  std::vector<Ref<Object>> lobbyToasts_;  ///< the newest is the last
  RoutineHandle cor_promptGridAni, buyWaitEnds;
  int buyWaits_ = 0;    ///< purchase waits that haven't ended
  int blackMasks_ = 0;  ///< raised so far
};

}  // namespace game
