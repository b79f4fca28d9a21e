/*
 * Lets players read what others wrote about a hero, vote on it and write something themselves.
 * Opening the panel fixes the hero's row, empties the votes and asks the service for reviews; the
 * reply fills the rows. A vote is kept by author and shown at once, but goes to the service when
 * the panel is closed, together with the others. A review that was accepted makes the list load
 * again. The roster panel must have a hero selected, since its key picks the hero and his talents.
 */
#include "features/social/ui_score_role.h"

#include <nlohmann/json.hpp>

#include "backend/ask.h"
#include "backend/play_fab_manager.h"
#include "data/state/roster_state.h"
#include "data/state/talents_state.h"
#include "data/state/tasks_state.h"
#include "data/tables.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "engine/text/text_layout.h"
#include "features/rankings/ui_rank_user_content.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/talent_texts.h"
#include "rules/reviews.h"
#include "ui/audio_control.h"
#include "ui/box_parts.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// The heads are the children of places in their order, so the row's template decides how many
// there are to fill.
void ShowTalent(const Object& places, const std::vector<std::string>& talents) {
  std::vector<Ref<Object>> heads;
  for (int i = 0; i < places.childCount(); ++i) heads.push_back(places.child(i));
  UI_ChildRankRole::ShowTalents(heads, talents);
}

}  // namespace

BEHAVIOUR(UI_ScoreRole) {
  FIELD(im_head);
  FIELD(tx_name);
  FIELD(grid);
  FIELD(im_No);
  FIELD(input_content);
  FIELD(btn_Go);
  FIELD(im_FreezInput);
  ACTION(BtnCallMe);
  ACTION(BtnCloseMe);
  ACTION(BtnGoScore);
}

void UI_ScoreRole::BtnCallMe() {
  // Keys of the map name the author but not the hero, so it has to be empty before _selectTank
  // changes. Otherwise old votes would be sent for the new hero.
  dic_userID_type.clear();
  _selectTank = KeyStrings::GetTankLine(UI_TeamEdit::me->selectChKey);
  const TankDataClass& hero = (*Tables::me->dataTankM)[_selectTank];
  im_head->sprite = Lookups::GetHeroSmallSprite(hero.headCath);
  tx_name->text = LG::St(hero.name);
  im_FreezInput->setActive(!CheckCanInput());
  input_content->object().setActive(CheckCanInput());
  btn_Go->object().setActive(CheckCanInput());
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  im_No->setActive(false);
  // Rows of the last hero are hidden until the reply comes, not destroyed: the first one is the
  // template that CreatChild copies.
  for (int i = 0; i < grid->childCount(); ++i) grid->child(i)->setActive(false);
  LoadData();
}

// Both the team's level and the hero's talents must be high enough. Keys of the inner map are
// talent rows as text, and their levels are added up whatever the quality: talents at levels 2, 3
// and 4 count as 9. A hero without an entry counts as 0.
bool UI_ScoreRole::CheckCanInput() const {
  const auto* const talents =
      TalentsState::me->dic_ChKey_TalentID_QualityID.find(UI_TeamEdit::me->selectChKey);
  int levels = 0;
  if (talents) {
    for (const auto& [talent, quality] : *talents) levels += talentLevel(std::stoi(talent));
  }
  return RosterState::me->_teamLevel >= kReviewTeamLevel && levels >= kReviewTalentLevels;
}

void UI_ScoreRole::LoadData() {
  // The hero is copied into the handler because the panel may show another one by the time the
  // reply comes; a late reply is then dropped.
  ask(calls::GetScoreData{std::to_string(_selectTank)}, *this,
      [this, hero = _selectTank](const calls::HeroReviews& reviews) {
        if (hero == _selectTank) CreatChild(reviews);
      });
}

void UI_ScoreRole::CreatChild(const calls::HeroReviews& reviews) {
  // Set by replies and not by a press, so several reviews can be voted on before the panel is
  // closed.
  isVoted_ = reviews.isVoted;
  im_No->setActive(reviews.reviews.empty());
  grid->setAnchoredPosition({0, 0});
  fillList(grid, grid->child(0), reviews.reviews.size(),
           [&](const Object& row, std::size_t i) { showReview(row, reviews.reviews[i]); });
}

void UI_ScoreRole::showReview(const Object& row, const calls::HeroReview& review) {
  const std::string name = UI_RankUserContent::ShownName(review.userName);
  row.find("im_lordHead")->get<Image>()->sprite = UI_RankUserContent::AvatarSprite(review.role.lordHead);
  row.find("tx_userName")->get<Label>()->text = name;
  row.find("tx_content")->get<Label>()->text =
      review.term.empty() ? plainText(review.content) : LG::St(review.term);
  const auto& author = review.role.teamData;  // with this hero alone, or without one that has left
  ShowTalent(*row.find("talentHeads"),
             author.empty() ? std::vector<std::string>() : author.begin()->second.talent);
  row.find("btn_look")->setActive(!author.empty());
  // Role and name are copied, as the press comes long after the reference to the review has ended.
  row.find("btn_look")->get<Button>()->onClick.set(*this, [role = review.role, name] {
    UI_RankUserContent::me->CallMe({.teamData = role.teamData, .lordHead = role.lordHead}, name);
  });

  const char* const buttons[] = {"btn_up", "btn_down", "btn_wraning"};
  const int counts[] = {review.up, review.down};
  const bool isOwn = review.term.empty();
  std::vector<Ref<Button>> votes;
  for (const char* const button : buttons) votes.push_back(row.find(button)->get<Button>());
  // Asks whyNotVoted again at each call, so the same function draws the buttons at first and dims
  // all three after a press.
  const auto showWhetherOpen = [this, review, votes] {
    for (const Ref<Button>& vote : votes) showReady(vote, whyNotVoted(review).empty(), "button secondary");
  };
  showWhetherOpen();
  for (int type = 0; type < 3; ++type) {
    const Ref<Object> button = votes[std::size_t(type)]->object();
    button->setActive(!isOwn);
    const Ref<Label> count = button->getBelow<Label>();
    // There are numbers for the first two types alone, so the third button must have no label
    // below it. BtnFeedBack takes the missing label as the sign of a report.
    if (count) {
      count->text = std::to_string(counts[type]);
      count->color = review.vote == type ? Lookups::color_yellow : Lookups::color_white;
    }
    votes[std::size_t(type)]->onClick.set(*this, [this, review, type, count, showWhetherOpen] {
      BtnFeedBack(review, type, count);
      showWhetherOpen();
    });
  }
}

std::string UI_ScoreRole::whyNotVoted(const calls::HeroReview& review) const {
  // The row keeps the review as it came, where vote stays negative after a press. The map of
  // unsent votes is what stops a second one on the same author.
  if (review.vote >= 0 || dic_userID_type.contains(review.userName)) return "L_wufacfdp";
  return isVoted_ ? "L_jintiandpwb" : "";
}

void UI_ScoreRole::BtnFeedBack(const calls::HeroReview& review, int type, const Ref<Label>& count) {
  if (const std::string why = whyNotVoted(review); !why.empty())
    return UIManager::uiManager->CallPrompt(LG::St(why), isVoted_ ? kStrongToast : kPlainToast);
  dic_userID_type[review.userName] = type;
  TasksState::me->AddTaskMainAndSave(TaskType::scroreRole, "0");
  // A report has no number to raise, so a message confirms it instead.
  if (!count) return UIManager::uiManager->CallPrompt(LG::St("L_jubaochenggong"), kDoneToast);
  // Counts on from the number on the label, which must therefore stay plain digits: "7" becomes
  // "8" without asking the service.
  count->text = std::to_string(std::stoi(count->text) + 1);
  count->color = Lookups::color_yellow;
}

void UI_ScoreRole::BtnCloseMe() {
  UIManager::uiManager->SetClosePannel(object());
  UI_RankUserContent::me->BtnCloseMe();
  ToServer_ScoreFeedBack();
}

/// Sends the votes.
void UI_ScoreRole::ToServer_ScoreFeedBack() {
  if (dic_userID_type.empty()) return;
  calls::SaveScoreFeedBack call;
  // The exchange empties the map while its old content is sent, so closing again sends nothing
  // twice. A vote against the author "abc" on hero row 4 goes out as "4|abc|1".
  for (const auto& [author, type] : std::exchange(dic_userID_type, {})) {
    call.rc_Arr.push_back(std::to_string(_selectTank) + '|' + author + '|' + std::to_string(type));
  }
  tell(call, *PlayFabManager::me);
}

void UI_ScoreRole::BtnGoScore() {
  const std::string& text = input_content->text();
  // The length is in UTF-16 units, so a character outside the basic plane, such as most emoji,
  // counts as two.
  if (utf16Length(text) < kShortestReview) {
    return UIManager::uiManager->CallPrompt(LG::St("L_zishutais"), kPlainToast);
  }
  ask(calls::SaveScoreTalk{std::to_string(_selectTank) + '|' + text, UI_TeamEdit::me->selectChKey}, *this,
      [this] {
        // The input is cleared after the service has accepted the text; a refusal leaves it there
        // to be changed.
        input_content->set("");
        UIManager::uiManager->CallPrompt(LG::St("L_pinglunover"), kLongDoneToast);
        TasksState::me->AddTaskMainAndSave(TaskType::scroreRole, "0");
        LoadData();
      },
      {.refused = [](const std::string& term) {
        UIManager::uiManager->CallPrompt(LG::St(term), kLongToast);
      }});
}

}  // namespace game
