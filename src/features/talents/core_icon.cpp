/*
 * Builds the icons of talent cores and brings them up to date. SetTalentBookDetail copies the
 * template that UI_TeamEdit holds, fills in what the key settles, and leaves the rest to showCore,
 * which can run again on the same icon.
 */
#include "features/talents/core_icon.h"

#include "data/save_manager.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/talent_texts.h"
#include "ui/lg.h"
#include "ui/lookups.h"
#include "ui/ui_description.h"

namespace game {

int GetTalentQuality(const std::string& core) {
  // In "12|3" the bar is at 2, so the text from 3 on gives 3. Without a bar npos + 1 wraps to 0
  // and the whole key is read.
  return std::stoi(core.substr(core.find('|') + 1));
}

UI_TalentBookItem& SetTalentBookDetail(const Ref<Object>& grid, const std::string& key, int count,
                                       const std::string& status) {
  const Ref<Object> made = world().copy(UI_TeamEdit::me->talentHead);
  made->setParent(grid, Keep::Local);
  made->setLocalScale(Vec3(1));
  UI_TalentBookItem& core = *made->get<UI_TalentBookItem>();
  // stoi stops at the bar, so "12|3" gives row 12.
  const int line = std::stoi(key);
  const TalentDataClass& talent = (*Tables::me->dataTalent)[line];
  core._talentLine = line;
  core.qualityID = GetTalentQuality(key);
  core._typeID = talent._typeID;
  core.talentKey = key;
  core.status = status;
  core.tx_Title->text = LG::St(talent.name);
  core.tx_Title->color = Lookups::QualityColor(core.qualityID);
  core.im_quality->sprite = Lookups::GetTalentQualityBG(core.qualityID);
  core.icon->sprite = talent.icon;
  // showCore reads the line, quality and key from the icon, so they must be set before this call.
  showCore(core, count);
  UI_Description& description = *core.button->object().get<UI_Description>();
  if (status == "inBag") {
    description.showLock = [](const Object& lock, const std::string& shown) {
      lock.getBelow<UI_LockManager>()->ResetLockStatus(shown);
    };
  } else {
    // Outside the bag a press can have another use, such as choosing the core in CorePicker.
    description.heldHere = [] { return true; };
  }
  return core;
}

void showCore(UI_TalentBookItem& core, int count) {
  const int line = core._talentLine, level = talentLevel(line);
  core.tx_level->text = LG::St("L_level") + std::to_string(level);
  core.tx_Count->text = "x" + std::to_string(count);
  core.ResetLockStatus();
  core.im_follow->object().setActive(SaveManager::me->FollowDataHaveMe("talent", line));
  core.button->object().get<UI_Description>()->SetTalentDes(line, level, core.qualityID, core.talentKey,
                                                            nullptr);
}

}  // namespace game
