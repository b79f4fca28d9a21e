#include "features/talents/ui_talent.h"

#include "data/save_manager.h"
#include "engine/content/description.h"
#include "lobby/ui_new_game_creat_role.h"
#include "rules/talents.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_Talent) {
  FIELD(allPoints);
}

BEHAVIOUR(UI_TalentPoint) {
  FIELD(im_icon);
  FIELD(im_qualityBG);
}

BEHAVIOUR(UI_TalentBookItem) {
  FIELD(tx_level);
  FIELD(tx_Count);
  FIELD(tx_Title);
  FIELD(button);
  FIELD(icon);
  FIELD(im_quality);
  FIELD(im_follow).optional();
  ACTION(CreatRoleTalentRemoveMe);
}

void UI_Talent::created() {
  me = *this;
}

void UI_Talent::ResetTalentPannle(const std::string& hero) {
  chKey = hero;
  const std::vector<int> parts = UIManager::StringToIntList(hero);
  const auto* const talents = SaveManager::me->dic_ChKey_TalentID_QualityID.find(hero);
  const std::size_t slots = talents ? std::size_t(talentSlots(parts.at(1), parts.at(0))) : 0;
  for (std::size_t i = 0; i < allPoints.size(); ++i) {
    allPoints[i]->object().setActive(i < slots);
    if (i >= slots) continue;
    if (i < talents->size()) {
      const auto& [talent, quality] = talents->begin()[std::ptrdiff_t(i)];
      allPoints[i]->SetMe(talent, quality);
    } else {
      allPoints[i]->SetMeToEmpty();
    }
  }
}

void UI_TalentPoint::SetMe(const std::string& talent, int quality) {
  const int line = std::stoi(talent);
  const TalentDataClass& row = (*SaveManager::me->dataTalent)[line];
  const int* const level = SaveManager::me->dic_TalentLine_Level.find(line);
  talentID = talent;
  _qualityID = quality;
  _nowPoint = 1;
  im_icon->sprite = row.icon;
  im_qualityBG->sprite = UIManager::GetTalentQualityBG(quality);
  UI_Description& description = *object().get<UI_Description>();
  description.des = UI_DescriptionManager::GetTalentDes(row, line, level ? *level : 1, quality);
  description.b_lock = false;
}

void UI_TalentPoint::SetMeToEmpty() {
  talentID.clear();
  _nowPoint = 0;
  im_icon->sprite = im_qualityBG->sprite = nullptr;
  object().get<UI_Description>()->b_lock = true;  // what fills it is still to come
}

void UI_TalentBookItem::CreatRoleTalentRemoveMe(const Ref<Object>& mark) {
  if (UI_NewGameCreatRole::me) UI_NewGameCreatRole::me->RemoveSelectTalent(_talentLine);
  mark->setActive(false);
}

}  // namespace game
