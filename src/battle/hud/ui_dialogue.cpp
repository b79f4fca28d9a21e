/*
 * Plays a story turn by turn, in a battle or in the lobby. Action() is the loop: it waits until a
 * row is due, lets present() prepare its pages and CallDialogue() show the first, and goes on once
 * dialoging is false. BtnNext() turns the pages, and CallDialogue() clears that flag after the
 * last. In battle, tellTheEnd() releases the rows that are left and waits for dialoOver, which
 * StopAction() sets.
 */
#include "battle/hud/ui_dialogue.h"

#include "backend/client/sign_in_state.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/standstill.h"
#include "battle/hud/unasked_panel.h"
#include "data/state/levels_state.h"
#include "engine/base/palette.h"
#include "engine/io/stores.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_set_name.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Dialogue) {
  FIELD(inLobbyCanOpen);
  FIELD(ch);
  FIELD(chBefore);
  FIELD(chName);
  FIELD(des);
  FIELD(dots);
  FIELD(btn_next);
  ACTION(BtnNext);
}

namespace {

std::string unreadKey() {
  return SignInState::ownKey("unreadStory");
}

SpriteRef portrait(const std::string& name) {
  return name.starts_with("enemy_") ? Lookups::GetMonsterSprite(name) : Lookups::GetHeroSprite(name);
}

}  // namespace

void UI_Dialogue::started() {
  // In the lobby nothing starts by itself: it takes a story in dialogueDataObj and a call of
  // StartAction().
  if (inLobbyCanOpen) return;
  dialogueDataObj = LevelsState::me->_getLevelData.dialogueData;
  if (dialogueDataObj) StartAction();
}

void UI_Dialogue::frame() {
  // StopAction() clears dialogueDataObj, so this happens once and not in each frame after the
  // fall.
  if (!inLobbyCanOpen && dialogueDataObj && Home::hasFallen()) StopAction();
}

void UI_Dialogue::StartAction() {
  // Two routines at once would share the page, the speaker and the flags. The stopped one may have
  // left its panel open, hence hide().
  playing_.stop();
  hide();
  playing_ = start(Action());
}

void UI_Dialogue::StopAction() {
  playing_.stop();
  dialogueDataObj = nullptr;
  dialoOver = true;
  hide();
}

Routine UI_Dialogue::Action() {
  // Keeps the table alive across the waits, as `turn` refers into it.
  const TableRef<DialogueDataClass> story = dialogueDataObj;
  if (!story) co_return;
  _dialogueWave = -1;
  dialoOver = false;
  speaker_.clear();
  const auto isRead = [this] { return !dialoging; };
  const auto isNamed = [this] { return !IsSetingUserName(); };
  co_await nextFrame();  // until the rest of the interface is there
  for (int row = 0; row < story->Count(); ++row) {
    const DialogueDataClass& turn = (*story)[row];
    const auto isItsTurn = [this, &turn] { return isDue(turn); };
    // Turns that follow each other directly keep the panel open; it closes only when there is a
    // wait.
    if (!isDue(turn)) hide();
    co_await until(isItsTurn);
    present(turn);
    CallDialogue();
    co_await until(isRead);
    _dialogueWave = row;
    // The panel makes way for the guide or for entering a name. The next row waits until a name is
    // no longer asked for.
    if (IsSetingUserName() || turn._guideShowID > 0) hide();
    ShowGuide(turn._guideShowID);
    NewGameSetUserName();
    co_await until(isNamed);
  }
  StopAction();
}

bool UI_Dialogue::isDue(const DialogueDataClass& row) const {
  if (inLobbyCanOpen || dia999Active) return true;  // also what the battle never came to
  const EnemyOpen& waves = *EnemyOpen::me;
  // Rows from kStoryAtVictory on aren't due by wave at all, only through dia999Active. A wave
  // already passed still counts, but the timer has to be reached as well; a trigger time of 7.5 is
  // due from 7.
  return row._wave < kStoryAtVictory && waves._waveOver >= row._wave &&
         waves._nowtimer >= int(row._triggerWvTime);
}

Routine UI_Dialogue::tellTheEnd() {
  if (!dialogueDataObj) co_return;
  dia999Active = true;
  // Noted before the wait and removed after it, so a player who leaves in between still has the
  // story as unread.
  setUnread(LevelsState::me->_getLevelID);
  const auto isTold = [this] { return dialoOver; };
  co_await until(isTold);
  setUnread("");
}

std::string UI_Dialogue::unread() {
  return world().stores().saveFile.get(unreadKey(), "");
}

void UI_Dialogue::setUnread(const std::string& levelOrTask) {
  // An empty name removes the entry, and unread() then returns an empty text.
  if (levelOrTask.empty())
    world().stores().saveFile.remove(unreadKey());
  else
    world().stores().saveFile.set(unreadKey(), levelOrTask);
}

void UI_Dialogue::present(const DialogueDataClass& row) {
  desList.clear();
  for (const std::string& page : row.des) {
    // Unused pages are empty or "0". A row with no others has nothing to show: CallDialogue() ends
    // it at once, without opening the panel.
    if (!page.empty() && page != "0") desList.push_back(LG::St(page));
  }
  _num = 0;
  chName->text = LG::St(row.name);
  if (row.headPath.empty() || row.headPath == speaker_) return;
  // The first speaker of a story has no one before, as Action() clears speaker_. The old picture
  // has to move over before the new one replaces it.
  chBefore->object().setActive(!speaker_.empty());
  chBefore->sprite = ch->sprite;
  ch->sprite = portrait(row.headPath);
  speaker_ = row.headPath;
}

void UI_Dialogue::CallDialogue() {
  if (const Ref<GameManager>& battle = GameManager::gameManager; battle && battle->enmeyInfo)
    battle->enmeyInfo->setActive(false);
  AudioControl::me->GoGUIAudio("click");
  if (_num >= int(desList.size())) {
    // The panel stays open here; Action() decides whether the next turn needs it closed.
    dialoging = false;
    return;
  }
  dialoging = true;
  des->text = desList[std::size_t(_num)];
  ch->object().get<Animator>()->setTrigger("Awake");
  for (int i = 0; i < dots->childCount(); ++i) {
    dots->child(i)->setActive(i < int(desList.size()));
    dots->child(i)->get<Image>()->tint = Color::hex(i == _num ? palette::kGold : 0x5F7186);
  }
  // The battle stands still while there is text to read, and goes on when hide() closes the panel.
  Standstill::battle.hold(object());
  // Only the first page opens the panel; later ones find it open.
  if (!isHidden(object())) return;
  if (!inLobbyCanOpen) return openUnasked(object());
  UIManager::uiManager->CloseDescription();
  UIManager::uiManager->SetChildOpenPannel(object());
}

void UI_Dialogue::BtnNext() {
  // A press after the last page, while the panel is still closing or waiting, must not turn
  // further.
  if (!dialoging) return;
  ++_num;
  CallDialogue();
}

void UI_Dialogue::hide() {
  dialoging = false;
  if (!isHidden(object()))
    UIManager::uiManager->SetChildClosePannel(object());  // which lets the battle go on
}

void UI_Dialogue::ShowGuide(int _guideShowID) {
  if (inLobbyCanOpen && _guideShowID > 0 && LobbyGuidePoint::me) LobbyGuidePoint::me->ShowGuide(_guideShowID);
}

void UI_Dialogue::NewGameSetUserName() {
  if (IsSetingUserName()) UI_SetName::me->BtnOpenSet();
}

bool UI_Dialogue::IsSetingUserName() const {
  // False in a battle, so Action() never stops for a name there.
  return inLobbyCanOpen && UI_SetName::me && UI_SetName::me->isAsked;
}

}  // namespace game
