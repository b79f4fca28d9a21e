/*
 * Lists the season's effects in a panel, one copy of the pattern line for each. The panel starts
 * hidden and is filled once, shortly after the start and only in season battles: first the
 * enemies' effects in red, then the heroes' in white. Each frame it is placed anew under its
 * neighbour, and dragging a hero strips it down to icons.
 */
#include "battle/hud/season_effects.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"

namespace game {

BEHAVIOUR(SeasonEffects) {
  FIELD(seasonAttShowPannel);
  FIELD(line);
  FIELD(above);
}

namespace {

constexpr std::size_t kForHeroes = 2;  ///< effects at most
constexpr float kGap = 12;             ///< canvas units

}  // namespace

void SeasonEffects::started() {
  seasonAttShowPannel->setActive(false);
  if (LevelsState::me->levelMode == LevelMode::Season) later(0.2f, [this] { ShowHideSeasonObjs(); });
}

void SeasonEffects::frame() {
  const float taken = above->rectSize().y;
  // A neighbour 80 high puts the panel at -92; one without height leaves it at the top, without
  // the gap.
  seasonAttShowPannel->setAnchoredPosition({0, taken > 0 ? -taken - kGap : 0});
  if (GameManager::_receviedStarDrag == GameManager::Dragging) leaveIcons();
}

/// The texts lie over cells of some maps.
void SeasonEffects::leaveIcons() {
  // Only objects with a label are switched off, so icons on objects of their own stay.
  for (const Ref<Label>& text : seasonAttShowPannel->allBelow<Label>()) text->object().setActive(false);
}

void SeasonEffects::ShowHideSeasonObjs() {
  seasonAttShowPannel->setActive(true);
  for (const int effect : LevelsState::me->seasonEnemyAttIDs) {
    add(LG::St((*Tables::me->dataSeasonAtt_Enemy)[effect].description), LG::St("L_b_mowuzy"), "wave",
        Lookups::color_red);
  }
  const auto count = std::min(LevelsState::me->seasonRoleAttIDDes.size(), kForHeroes);
  for (std::size_t i = 0; i < count; ++i) {
    add(LG::St(LevelsState::me->seasonRoleAttIDDes[i]), "", "population", Lookups::color_white);
  }
}

/// The line has room for the first one of the text; its description tells all.
void SeasonEffects::add(const std::string& text, const std::string& title, const char* icon,
                        const Color& color) {
  const Ref<Object> made = world().copy(line, seasonAttShowPannel);
  // Without a "<br>" find returns npos, and substr then keeps the whole text; "A<br>B" shows "A".
  made->getBelow<Label>()->text = text.substr(0, text.find("<br>"));
  made->getBelow<Label>()->color = color;
  made->find("icon")->get<Image>()->sprite = world().assets().sprite(icon);
  made->getBelow<UI_Description>()->des = titled(title, text);
}

}  // namespace game
