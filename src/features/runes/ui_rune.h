// A rune page: its board, what it gives, and the gems that are free.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_GemHead;
class UI_Rune_AttShow;
class UI_Rune_MettleHead;
class UI_Rune_TPart;

class UI_Rune final : public OnlyOne<UI_Rune> {
 public:
  bool b_iAmOpen = false;
  int _runeID = 0;        ///< the page that is shown
  std::string selecSlot;  ///< the selected position of its board; empty: none

  Ref<UI_Rune_TPart> tPart1;
  Ref<UI_Rune_AttShow> rune_AttShowCom;
  Ref<TextInput> inputPannel;  ///< the page's name
  Ref<Button> btn_previous, btn_next;
  Ref<Label> tx_wearers;
  Ref<Object> gemChoicePannel, choiceGrid;  ///< the free gems; the panel makes room for the detail
  std::vector<Ref<Button>> btn_sorts;
  Ref<Object> setMarks;  ///< one of each set: finds its gems
  Ref<Label> tx_set;     ///< names the set whose gems are shown
  Ref<Object> obj_noGems;
  Ref<UI_GemHead> gemHeadPrefab;  ///< the template of all icons of gems in lists
  Ref<Object> gemDesPannel;       ///< the selected gem in detail; both carry a UI_Rune_GemDes
  Ref<Object> gemDesBagPannel;    ///< the same as a panel, for gems in lists
  std::vector<Ref<UI_Rune_MettleHead>> mettleHeads;  ///< the camps of the page's wearers
  Ref<Object> mettleDesPannel;                       ///< the selected one in detail, with a UI_Rune_MettleDes
  Ref<Object> selectMettleLight;

  void BtnOpenRuneSet(int runeID);
  /// The page of the hero who is selected on the team screen.
  void BtnOpenOfHero();
  void BtnCloseRuneSet();
  /// The page after this one, or the one before.
  void BtnNextRunePannel(bool up);
  void SetInputName();
  /// 98: lowest level first, 99: highest.
  void ChangeGridPage(int order);

  void SelectPosition(const std::string& position);
  /// Instead of a position. The selected one is put away again.
  void SelectMettle(const Ref<UI_Rune_MettleHead>& head);
  /// Puts a free gem on the selected position. What was there is free again.
  void ReplaceHead(const std::string& gemKey);
  void TakeDownGem();
  void ResetRunePannel(int runeID);
  /// Shows the page as it is now, after gems have changed elsewhere.
  void Refresh();

  /// Keys of the player's gems, sorted by level. `onlyFree`: without those on boards.
  static std::vector<std::string> gems(bool onlyFree, bool highestFirst = true);
  /// A page's name; some words for one that has none.
  static std::string GetInPutName(int runeID);
  static int GetGemLevel(const std::string& gemKey);
  /// The share of the way to the next level that a gem has gone.
  static float GetShowGemHeadExp(const std::string& gemKey, int level);

 private:
  /// The one that BtnNextRunePannel turns to.
  std::optional<int> pageBeside(bool up) const;

  // Onto the selected position, and off it
  void GemToTeam(const std::string& gemKey);
  void GemToBag();
  /// Works out what the board gives now, and has it sent.
  void SaveRuneData();

  void showWearers();
  void showSelected();
  void showSets();

  Ref<UI_Rune_MettleHead> selectedMettle_;
  int order_ = 99;
  int set_ = 0;                           ///< whose gems are shown; 0: all
  std::vector<Ref<Object>> shownBefore_;  ///< resources
};

}  // namespace game
