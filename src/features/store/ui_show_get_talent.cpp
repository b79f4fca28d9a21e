/*
 * Plays the opening of a box: the chest appears, cards are dealt face down, and each turns when
 * pressed or when all are opened. Cards can be dealt before the service has told what they hold,
 * so turning waits for a flag that the box sets with the reply. Each finished turn is counted, and
 * the last one brings the buttons that close the show. While it is open, the home camera and the
 * usual canvas are off; closing brings them back and stops whatever still runs.
 */
#include "features/store/ui_show_get_talent.h"

#include "backend/play_fab_manager.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "engine/ui/canvas.h"
#include "features/store/talent_boxes.h"
#include "features/talents/talent_texts.h"
#include "lobby/lobby_manager.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kFirstEffect = 6;  ///< the others follow by quality

// Gives places among five cards, chosen around the middle: three cores take 1, 2 and 3, and one
// core takes 2. Counts other than 3 and 5 get a single card.
std::vector<int> cardsFor(int cores) {
  if (cores == 3) return {1, 2, 3};
  if (cores == 5) return {0, 1, 2, 3, 4};
  return {2};
}

/// Until the service has told what is in the box.
Routine untilKnown() {
  // With the answer already there, the waiting sign isn't touched.
  if (PlayFabManager::me->talentBoxIsGetOver) co_return;
  UIManager::openWait = true;
  co_await until([] { return PlayFabManager::me->talentBoxIsGetOver; });
  UIManager::openWait = false;
}

}  // namespace

BEHAVIOUR(ui_ShowGetTalentChild) {
  FIELD(back);
  FIELD(front);
  FIELD(frontCard);
  FIELD(im_icon);
  FIELD(im_cell);
  FIELD(tx_quality);
  FIELD(tx_coreName);
  FIELD(tx_coreDes);
  FIELD(shards);
  FIELD(tx_shards);
}

BEHAVIOUR(UI_ShowGetTalent) {
  FIELD(ui_showChilds);
  FIELD(tx_boxName);
  FIELD(btn_openAll);
  FIELD(btn_close);
  FIELD(btn_bigClose);
  FIELD(stage).optional();
  FIELD(chest).optional();
  ACTION(BtnOpenAll);
  ACTION(BtnCloseSet);
}

void ui_ShowGetTalentChild::started() {
  object().get<Button>()->onClick.add(*this, [this] { OpenMe(); });
}

void ui_ShowGetTalentChild::ResetButtonEnabled() {
  // A turn left from the last show would go on and flip the card that is being reset.
  turning_.stop();
  _qualityID = -1;
  isTurned_ = false;
  back->setActive(true);
  front->setActive(false);
}

void ui_ShowGetTalentChild::SetToMe(const std::string& core) {
  // The first number is the talent's row, the second the quality: 12 and 3 mean row 12 at quality
  // 3. Fewer than two numbers throw.
  const std::vector<int> numbers = KeyLists::StringToIntList(core);
  const int row = numbers.at(0);
  _qualityID = numbers.at(1);
  const TalentDataClass& talent = (*Tables::me->dataTalent)[row];
  // Qualities below the plainest core aren't kept as cores; the card tells that they become shards
  // and how many.
  const bool isCore = _qualityID >= kPlainestCore;
  frontCard->shape = "card quality " + std::to_string(_qualityID);
  im_cell->shape = "cell quality " + std::to_string(_qualityID);
  im_icon->sprite = talent.icon;
  tx_quality->text = Lookups::TalentQualityName(_qualityID);
  tx_quality->color = parseColor(Lookups::QualityColorString(_qualityID)).value();
  tx_coreName->text = LG::St(talent.name);
  const std::string value =
      "<#FFFFFF><b>" + talentValueText(row, _qualityID, talentLevel(row)) + "</b></color>";
  // The first place in the text gets the value with a plus, the second the bare value: "+5" and
  // "5".
  tx_coreDes->text =
      isCore ? KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(LG::St(talent.des), "+" + value), value)
             : LG::St("L_box_becomes");
  shards->setActive(!isCore);
  tx_shards->text = "+" + std::to_string(BreakTalentGetEXP(_qualityID));
}

void ui_ShowGetTalentChild::OpenMe() {
  // isTurned_ is set before the wait, so pressing again can't start a second turn or count the
  // card twice.
  if (!object().active() || isTurned_) return;
  isTurned_ = true;
  UI_ShowGetTalent::me->btn_openAll->object().setActive(false);
  turning_ = start(ShowItem());
}

void ui_ShowGetTalentChild::CallEffect() const {
  // The effect's number is counted up from the first, so quality 2 plays 8. A quality of -1 must
  // not get here, which ShowItem sees to.
  UIEffectManager::me->CallUIEffectFrmChild(kFirstEffect + _qualityID, object().position());
  AudioControl::me->GoGUIAudioFormChild(_qualityID < kPlainestCore ? sounds::kPlainCore : sounds::kFineCore);
}

Routine ui_ShowGetTalentChild::ShowItem() {
  constexpr float kHalfTurn = 0.3f;
  co_await untilKnown();
  object().get<Animator>()->setTrigger("Break");
  if (_qualityID >= 0) CallEffect();
  co_await realSeconds(kHalfTurn);
  back->setActive(false);
  // When fewer cores came than cards were dealt, a card still has -1. It shows no front but is
  // counted below, so the show can still be closed.
  front->setActive(_qualityID >= 0);
  co_await realSeconds(kHalfTurn);
  UI_ShowGetTalent::me->ShowCloseButton();
}

void UI_ShowGetTalent::created() {
  OnlyOne::created();
  object().get<Canvas>()->drawn = false;
  if (stage) stage->setActive(false);
}

/// Messages stand on the canvas that the show covers.
void UI_ShowGetTalent::frame() {
  // Closing here doesn't stop the request. If the reply comes later, the box opens the show again.
  if (iAmOpen && UI_PopCom::me && UI_PopCom::me->b_iAmOpen) BtnCloseSet();
}

void UI_ShowGetTalent::CallShowMe(int count, const std::string& myTypeID) {
  iAmOpen = true;
  _openCount = 0;
  dealt_ = cardsFor(count);
  object().get<Canvas>()->drawn = true;
  UIManager::uiManager->trendCanvas->drawn = false;
  UIManager::uiManager->CloseDescription();
  LobbyManager::me->HideHomeCamera();
  for (const Ref<UI_TalentBox>& box : UI_TalentBoxes::me->boxes) {
    // The chest on the stage takes its colors from the picture of the box that is being opened.
    if (chest && box->myTypeID == myTypeID) chest->colors = box->im_chest->sprite->colors;
  }
  if (stage) stage->setActive(true);
  tx_boxName->text = LG::St("L_box_" + myTypeID);
  btn_openAll->object().setActive(false);
  btn_close->object().setActive(false);
  btn_bigClose->object().setLocalScale(Vec3(0));
  // All cards are reset, also those that aren't dealt this time, since the last show may have used
  // more.
  for (const Ref<ui_ShowGetTalentChild>& card : ui_showChilds) {
    card->ResetButtonEnabled();
    card->object().setActive(false);
  }
  AudioControl::me->GoGUIAudioFormChild(sounds::kCoreComes);
  // The routine gets its own copy of the places, and its handle is kept so that closing can stop
  // it halfway.
  dealing_ = start(dealCards(dealt_));
}

/// The lid springs open, and they fly out.
Routine UI_ShowGetTalent::dealCards(std::vector<int> cards) {
  co_await realSeconds(0.55f);
  for (const int card : cards) {
    ui_showChilds[std::size_t(card)]->object().setActive(true);
    co_await realSeconds(0.07f);
  }
  btn_openAll->object().setActive(true);
}

void UI_ShowGetTalent::ShowGetTalentBooksPop(const std::vector<std::string>& cores) {
  // Cores go to the dealt places in order: with 1, 2 and 3 dealt, the second core lands on card 2.
  // The smaller size bounds the loop, so surplus cores get no card.
  for (std::size_t i = 0; i < std::min(cores.size(), dealt_.size()); ++i) {
    ui_showChilds[std::size_t(dealt_[i])]->SetToMe(cores[i]);
  }
}

void UI_ShowGetTalent::BtnOpenAll() {
  if (!openingAll_.running()) openingAll_ = start(OpenAllIE());
}

Routine UI_ShowGetTalent::OpenAllIE() {
  constexpr float kBetween = 0.75f;
  btn_openAll->object().setActive(false);
  co_await untilKnown();
  // Loops over a copy, because dealt_ is a member that can be replaced while the routine is
  // paused.
  for (const int card : std::vector<int>(dealt_)) {
    ui_showChilds[std::size_t(card)]->OpenMe();
    // Longer than the two half turns of 0.3 seconds, so one card is done before the next begins. A
    // single card needs no pause.
    if (dealt_.size() > 1) co_await realSeconds(kBetween);
  }
}

void UI_ShowGetTalent::ShowCloseButton() {
  // Counts finished turns, not presses: with three cards the buttons come when the third has
  // turned.
  if (++_openCount < int(dealt_.size())) return;
  btn_openAll->object().setActive(false);
  btn_close->object().setActive(true);
  btn_bigClose->object().setLocalScale(Vec3(1));
}

void UI_ShowGetTalent::BtnCloseSet() {
  // Box, frame and button can all ask to close, so a second call must change nothing.
  if (!iAmOpen) return;
  iAmOpen = false;
  // Otherwise cards and the button for all would still appear after the show has closed.
  dealing_.stop();
  openingAll_.stop();
  for (const Ref<ui_ShowGetTalentChild>& card : ui_showChilds) {
    card->stop();
    card->object().setActive(false);
  }
  // A stopped routine doesn't get to the line in untilKnown that takes the waiting sign away, so
  // it is done here.
  UIManager::openWait = false;
  UIEffectManager::me->DestroyAllUIEffect();
  if (stage) stage->setActive(false);
  LobbyManager::me->ShowHomeCamera();
  object().get<Canvas>()->drawn = false;
  UIManager::uiManager->trendCanvas->drawn = true;
}

}  // namespace game
