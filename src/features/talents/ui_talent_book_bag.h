// The player's talent cores, of which one can be chosen.
#pragma once

#include <string>
#include <vector>

#include "data/records/talents.h"
#include "engine/base/event.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_TalentBookBag final : public Behaviour {
 public:
  /// Pages besides the kinds of talents, 0 to 4
  static constexpr int kAll = -1, kFinestFirst = 98, kPlainestFirst = 99, kRecommended = 101;

  std::string hero;              ///< whom they are for: what suits him comes first
  std::string selectTalentBook;  ///< the chosen one, "row|quality"; empty: none
  Event<> changed;               ///< another one is chosen now, or none

  TableRef<RecommTalentDataClass> dataRecommend;
  Ref<Object> grid;
  Ref<DropDown> pages;
  Ref<Object> ts_selectLight;   ///< around the chosen one
  Ref<Object> obj_goGetTalent;  ///< shown instead of an empty list

  /// Lists those that suit the hero; all when there is none. None is chosen.
  void OpenMeAndActiveAllBooks();
  /// The same page again. None is chosen.
  void Refresh();
  /// The chosen one stays so only if the page lists it.
  void SelectChoicePannelPage(int id);
  /// Turns to the cores of its kind when the player has that talent but the page doesn't list it.
  void ShowPageOf(int talentLine);
  void Choose(const std::string& talentKey);

 protected:
  void created() override;

 private:
  bool isRecommended(int talentLine) const;
  void fillPages();
  /// Rings the chosen one.
  void SelectLightIn();

  std::vector<int> pageIDs_;  ///< in the order of the options
  std::vector<int> recommended_;
};

}  // namespace game
