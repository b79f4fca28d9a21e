/*
 * Keeps a way into a mode locked until a story level is open and, where one is set, a captain
 * level is reached. decide either removes the lock, announcing the mode if it has just opened, or
 * writes the missing condition on the button and notes which level the guides need. An
 * announcement also marks the mode as new, which brings up a red point until the button is
 * pressed.
 */
#include "lobby/ui_new_game_mask.h"

#include "backend/client/questions.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "lobby/lobby_manager.h"
#include "lobby/new_marks.h"
#include "lobby/ui_level.h"
#include "lobby/ui_user_lv_up.h"
#include "rules/levels.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_NewGameMask) {
  FIELD(leveLine);
  FIELD(captainLevel);
  FIELD(modeName).term();
  FIELD(openRedPoint).optional();
  FIELD(_guideID);
  FIELD(_getWayGuideID);
  FIELD(b_needHide);
  FIELD(needHideButton).optional();
  ACTION(CallTip);
}

void UI_NewGameMask::started() {
  // Row 0 means that there is no condition to check, and the object stays as the scene has set it.
  if (leveLine == 0) return;
  if (captainLevel == 0) return decide();
  constexpr float kLevelIsKnown = 0.2f;  // seconds after the lobby has opened
  later(kLevelIsKnown, [this] { decide(); });
}

void UI_NewGameMask::decide() {
  // While the story is shorter, its last battle opens what comes later.
  if (kCampaign.has(leveLine)) leveLine = std::min(leveLine, Tables::me->dataLevelM->Count() - 1);
  // Row 12 gives 1|12. The row has been cut to the story's length by now, and the texts and guides
  // below use the same one.
  const std::string levelKey = "1|" + std::to_string(leveLine);
  const bool isOpen = LevelsState::me->dic_levelOpen.contains(levelKey) && !lacksCaptainLevel();
  // The button is optional, but it has to be bound wherever b_needHide is set.
  if (b_needHide) needHideButton->setLocalScale(Vec3(isOpen ? 1.f : 0.f));
  if (isOpen) {
    if (CanOpen(levelKey) && !modeName.empty()) {
      // The notice bar will show it, and begin its guide
      UIManager::ReadyTipBillborad(LG::St("L_newmodeopen") + LG::St(modeName), _guideID);
      markAsNew(modeName);
      UIManager::uiManager->SetAllPannelClose();
    }
    if (isMarkedAsNew(modeName)) showNew();
    object().setActive(false);
    return;
  }
  showLocked();
  auto& needed = UI_GetWay::me->dic_showID_needLevelLine;
  for (const int guide : {_guideID, _getWayGuideID}) {
    // The first lock to enter a guide decides its level; later ones with the same guide change
    // nothing. Numbers of 0 or less stand for no guide.
    if (guide > 0 && !needed.contains(guide)) needed[guide] = leveLine;
  }
}

bool UI_NewGameMask::CanOpen(const std::string& levelKey) const {
  // Covers a story level that was won earlier, with the captain's level as the last condition to
  // be met: with 10 needed and 9 told so far, this holds while userLvUpAniDoing is set.
  const bool hasRisen = captainLevel > UI_UserLvUp::toldLevel() && LobbyManager::me->userLvUpAniDoing;
  return LevelsState::me->isNews(levelKey) || hasRisen;
}

void UI_NewGameMask::showNew() const {
  const Ref<Object> way = object().parent();
  const Ref<Object> point = openRedPoint ? openRedPoint : way->child("redPoint");
  if (!point) return;
  point->setActive(true);
  way->get<Button>()->onClick.add(point, [point, name = modeName] {
    point->setActive(false);
    noteAsSeen(name);
  });
}

bool UI_NewGameMask::lacksCaptainLevel() const {
  return LevelsState::me->_userLevel < captainLevel;
}

std::string UI_NewGameMask::needText() const {
  // Names one condition at a time: the story level as long as it is missing, even if the captain's
  // level is too low as well.
  if (LevelsState::me->dic_levelOpen.contains("1|" + std::to_string(leveLine)))
    return KeyStrings::ReplaceF1(LG::St("L_needs_captain"), std::to_string(captainLevel));
  return KeyStrings::ReplaceF1(LG::St("L_tonguanf1"), levelName(leveLine));
}

void UI_NewGameMask::showLocked() {
  const Ref<Object> button = object().parent();
  const Ref<Image> look = button->get<Image>();
  const Ref<Object> text = button->child("text");
  // A button of another shape, or one without a text, stays clickable and keeps its look.
  if (!look || !look->shape.starts_with("button") || !text) return;
  button->get<Button>()->clickable = false;
  Label& label = *text->get<Label>();
  // Adds to the text that stands there, so running this twice would write the condition twice.
  label.text = LG::St(label.text) + "<br><size=65%>" + needText();
  if (const Ref<Object> price = button->child("price")) {
    price->setActive(false);
    text->setAnchoredPosition({0, 0});  // the price has left it the whole button
  }
}

void UI_NewGameMask::CallTip() {
  showRefusal(needText());
}

}  // namespace game
