// The player's talent cores, from which a panel chooses some.
#pragma once

#include <string>
#include <vector>

#include "data/records/talents.h"
#include "engine/base/event.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_TalentBookItem;

/// Part of the panel that it chooses for:
///
///   bag->most = 3;
///   bag->changed.set(*this, [this] { showPrice(bag->chosen()); });
///   bag->OpenMeAndActiveAllBooks();
///
/// Chosen cores lie in the panel's `readyGrid` until a press takes them back. They are the player's all the
/// while, so the panel can close at any time. Without a `readyGrid` a ring marks the chosen one.
class UI_TalentBookBag final : public Behaviour {
 public:
  /// Pages besides the kinds of talents, 0 to 4
  static constexpr int kAll = -1, kFinestFirst = 98, kPlainestFirst = 99, kRecommended = 101;

  TableRef<RecommTalentDataClass> dataRecommend;
  Ref<Object> grid, readyGrid;
  Ref<DropDown> pages;
  Ref<Object> ts_selectLight;   ///< the ring
  Ref<Object> obj_goGetTalent;  ///< shown when there is no core at all

  int most = 1;         ///< that can be chosen
  bool usesUp = false;  ///< locked cores are refused
  int plainest = 2;     ///< quality; below it cores are only fragments
  std::string
      hero;  ///< whom they are for: his talents come first, and have a page of their own. Empty: nobody
  Event<> changed;  ///< others are chosen now

  /// Lists the cores anew. Nothing is chosen.
  void OpenMeAndActiveAllBooks();
  void SelectChoicePannelPage(int id);
  /// Keys, "row|quality", one for each core.
  const std::vector<std::string>& chosen() const { return chosen_; }
  void UpBook(const std::string& talentKey);
  void DownBook(const std::string& talentKey);

 protected:
  void created() override;

 private:
  bool isRecommended(int talentLine) const;
  void fillPages();
  void showCounts();
  Ref<UI_TalentBookItem> addTo(const Ref<Object>& place, const std::string& talentKey);

  std::vector<std::string> chosen_;
  std::vector<int> pageIDs_;  ///< in the order of the options
  std::vector<int> recommended_;
};

}  // namespace game
