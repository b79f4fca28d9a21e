// Entering items, talents, levels and tasks.
#include <utility>

#include "backend/client/enter_lock.h"
#include "backend/client/entered_parts.h"
#include "backend/client/unsaved_costs.h"
#include "backend/play_fab_manager.h"
#include "engine/base/text.h"
#include "rules/tasks.h"

namespace game {

namespace {

void enterItem(SaveManager& player, const int& row, const int& count) {
  // The service doesn't know of costs that wait to be saved, so they come off its count here: 100
  // told with 30 unsaved gives 70.
  player.dic_HaveItems[row] = count - unsavedCost(row);
}
void removeItem(SaveManager& player, const int& row) {
  // The row stays, with a count of 0, instead of being erased as in the other parts.
  player.dic_HaveItems[row] = 0;
}
const EnteredPart items(&Account::items, enterItem, removeItem);

void enterUse(SaveManager& player, const std::string& kind, const int& times) {
  player.dic_SaveUse_Count[kind] = times;
}
void removeUse(SaveManager& player, const std::string& kind) {
  player.dic_SaveUse_Count.erase(kind);
}
const EnteredPart uses(&Account::uses, enterUse, removeUse);

void removeTalentBook(SaveManager& player, const std::string& key) {
  player.dic_HaveTalentBook.erase(key);
  player.dic_talentID_LockStatus.erase(key);
}
void enterTalentBook(SaveManager& player, const std::string& key, const TalentCores& cores) {
  // A count of 0 is handled as a removal, so that neither an empty entry nor a lock stays behind.
  if (cores.count == 0) return removeTalentBook(player, key);
  player.dic_HaveTalentBook[key] = cores.count;
  enterLock(calls::LockType::Talent, key, cores.isLocked, player.dic_talentID_LockStatus);
}
const EnteredPart talentBooks(&Account::talentBooks, enterTalentBook, removeTalentBook);

void enterTalent(SaveManager& player, const int& row, const TalentGrowth& talent) {
  // A reference into the player's map: the exchange below stores the new number there and hands
  // back the old one. A talent that is entered for the first time starts from 0.
  int& fragments = player.dic_TalentLine_HaveExp[row];
  // With 40 shown, 60 told and 5 unsaved, the number becomes 55 and talentExpChanged gets a
  // difference of 15. An answer that changes nothing tells nothing.
  const int before = std::exchange(fragments, talent.experience - unsavedFragments(row));
  // A level that was raised but not stored yet wins over the one the service tells.
  const int* changed = PlayFabManager::me->readyDic_talentLine_newLevel.find(row);
  player.dic_TalentLine_Level[row] = changed ? *changed : talent.level;
  if (fragments != before) TalentsState::talentExpChanged(row, fragments - before, false);
}
void removeTalent(SaveManager& player, const int& row) {
  player.dic_TalentLine_HaveExp.erase(row);
  player.dic_TalentLine_Level.erase(row);
}
const EnteredPart talents(&Account::talents, enterTalent, removeTalent);

void Genius_OverSet(SaveManager& player, const std::vector<int>& rows) {
  // The tree is one list, so an unsaved change anywhere in it keeps the whole list from being
  // replaced.
  if (!PlayFabManager::me->geniusIsChge) player.list_AddedGeniusLine = rows;
}
const EnteredPart geniuses(&Account::geniuses, Genius_OverSet);

void enterHandbookRows(SaveManager& player, const std::string& kind, const HandbookRows& rows) {
  // This replaces the rows with what the service knows, so places awakened but not stored yet must
  // be awakened again below, or they would vanish from view.
  HandbookRows& shown = player.dicHandBook_Type_Line_QIDOrStatus[kind] = rows;
  if (const auto* awakened = PlayFabManager::me->readyDic_handBookType_LineOrqID.find(kind)) {
    for (const std::string& place : *awakened) {
      // "20|1" gives row 20 and place 1. Text without both numbers throws here, and attempt() in
      // entered_parts.cpp logs it.
      const std::vector<std::string> rowAndPlace = split(place, '|');
      awakenHandbook(shown, std::stoi(rowAndPlace.at(0)), std::stoi(rowAndPlace.at(1)));
    }
  }
  // The bonuses are worked out from the rows of all kinds, after the waiting places are back in,
  // and before handbookChanged tells of them.
  player.dic_handBookAtt_Float = handbookBonuses(player.dicHandBook_Type_Line_QIDOrStatus);
  TalentsState::handbookChanged();
}
void removeHandbookRows(SaveManager& player, const std::string& kind) {
  player.dicHandBook_Type_Line_QIDOrStatus.erase(kind);
}
const EnteredPart handbook(&Account::handbook, enterHandbookRows, removeHandbookRows);

void LoadServer_LevelOpenInfo_OverSet(SaveManager& player, const std::string& level, const int& stars) {
  player.dic_levelOpen[level] = stars;
}
void removeLevel(SaveManager& player, const std::string& level) {
  player.dic_levelOpen.erase(level);
}
const EnteredPart levels(&Account::levelStars, LoadServer_LevelOpenInfo_OverSet, removeLevel);

void enterNews(SaveManager& player, const std::vector<std::string>& untold) {
  player.news = untold;
  // The service may still list levels that are being told at this moment; taking them out keeps
  // them from being told again.
  std::erase_if(player.news, [&player](const std::string& level) {
    return std::ranges::count(player.newsBeingTold, level) > 0;
  });
}
const EnteredPart news(&Account::news, enterNews);

void removeTask(SaveManager&, const std::string& task) {
  const auto [list, row] = taskPlace(task);
  // The local is const, yet erasing works: its members refer to the player's own maps.
  const TaskKind kind = taskKind(list.kind);
  kind.done.erase(row);
  kind.counts.erase(row);
}
void LoadServer_GetTaskData_Overset(SaveManager&, const std::string& task, const TaskSteps& steps) {
  const auto [list, row] = taskPlace(task);
  const TaskKind kind = taskKind(list.kind);
  kind.counts[row] = steps.count;
  // Must be worked out before done changes below. A task is news if it is done, unrewarded and has
  // no row in done yet, so entering the same steps again isn't news.
  const bool isNews = steps.isDone && !steps.isRewarded && !kind.done.contains(row);
  // Until loadingServerOver is set nothing is told, so old tasks don't pop up while the account
  // loads. Rewarded tasks are passed on too, with isNews false.
  if (PlayFabManager::me->loadingServerOver && (isNews || steps.isRewarded))
    PlayFabManager::me->tellTask(task, isNews);
  // In done, true means that the reward still waits and false that it was taken; an unfinished
  // task has no row.
  if (steps.isDone) {
    kind.done[row] = !steps.isRewarded;
  } else {
    kind.done.erase(row);
  }
}
const EnteredPart tasks(&Account::tasks, LoadServer_GetTaskData_Overset, removeTask);

}  // namespace

}  // namespace game
