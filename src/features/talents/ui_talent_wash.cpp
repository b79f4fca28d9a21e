#include "features/talents/ui_talent_wash.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/talents.h"
#include "data/save_manager.h"
#include "engine/content/description.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/talent_texts.h"
#include "features/talents/ui_talent.h"
#include "rules/item_rows.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kOpenSound = 7, kFitSound = 8, kFitEffect = 2;
constexpr int kPlainestCore = 2;          ///< those of lower qualities are only fragments
constexpr char kTakesOutAfter[] = "1|6";  ///< level

struct Core {
  std::string key;
  int count;
  bool suits;
  int quality;
};

}  // namespace

BEHAVIOUR(UI_TalentWash) {
  FIELD(im_targtRole);
  FIELD(tx_des);
  FIELD(tx_nullTip);
  FIELD(bookGrid);
  FIELD(obj_goGetTalent);
  FIELD(ts_selectLight);
  FIELD(btn_goWash);
  ACTION(BtnReadyTalentBackBag);
  ACTION(BtnGoWash);
}

void UI_TalentWash::OpenSetHead() {
  const SaveManager& save = *SaveManager::me;
  const int row = save.dic_ChKey_TankLine.at(UI_Talent::me->chKey);
  im_targtRole->sprite = UIManager::GetHeroSmallSprite((*save.dataTankM)[row].headCath);
  b_Opening = true;
  readyWashTalent.clear();
  tx_des->text.clear();
  tx_nullTip->object().setActive(true);
  btn_goWash->clickable = false;
  UIManager::uiManager->CloseDescription();
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(kOpenSound);
  listCores();
}

void UI_TalentWash::BtnReadyTalentBackBag() {
  b_Opening = false;
  readyWashTalent.clear();
  UIManager::uiManager->SetClosePannel(object());
}

void UI_TalentWash::listCores() {
  const SaveManager& save = *SaveManager::me;
  const int hero = save.dic_ChKey_TankLine.at(UI_Talent::me->chKey);
  std::vector<Core> cores;
  for (const auto& [key, count] : save.dic_HaveTalentBook) {
    const int quality = std::stoi(UIManager::StringToStringList(key).at(1));
    if (quality < kPlainestCore) continue;
    const auto heroes = UIManager::StringToIntList((*save.dataTalent)[std::stoi(key)].recomLines);
    cores.push_back({key, count, std::ranges::count(heroes, hero) > 0, quality});
  }
  std::ranges::stable_sort(cores, [](const Core& a, const Core& b) {
    return a.suits != b.suits ? a.suits : a.quality > b.quality;
  });

  ts_selectLight->setParent(object(), Keep::Local);
  ts_selectLight->setActive(false);
  while (bookGrid->childCount() > 0) {
    const Ref<Object> old = bookGrid->child(0);
    old->setParent(nullptr);
    old->destroy();
  }
  bookGrid->setAnchoredPosition({0, 0});
  for (const Core& core : cores) addCore(core.key, core.count);
  obj_goGetTalent->setActive(cores.empty());
}

void UI_TalentWash::addCore(const std::string& talentKey, int count) {
  const Ref<Object> made = UI_TeamEdit::me->SetTalentBookDetail(talentKey, count, false);
  made->setParent(bookGrid, Keep::Local);
  made->setLocalScale(Vec3(1));
  UI_TalentBookItem& core = *made->get<UI_TalentBookItem>();
  core.status = "inWash";
  core.button->object().get<UI_Description>()->SetTalentDes(core._talentLine, talentLevel(core._talentLine),
                                                            core.qualityID, talentKey, nullptr);
  core.button->onClick.add(*this, [this, talentKey] { SelectOneTalentBook(talentKey); });
}

void UI_TalentWash::SelectOneTalentBook(const std::string& talentKey) {
  for (const Ref<UI_TalentBookItem>& core : bookGrid->allBelow<UI_TalentBookItem>()) {
    if (core->talentKey != talentKey) continue;
    readyWashTalent = talentKey;
    tx_nullTip->object().setActive(false);
    tx_des->text = core->button->object().get<UI_Description>()->des;
    btn_goWash->clickable = true;
    ts_selectLight->setParent(core->button->object(), Keep::Local);
    ts_selectLight->setAnchoredPosition({0, 0});
    ts_selectLight->setActive(true);
  }
}

void UI_TalentWash::BtnGoWash() {
  if (readyWashTalent.empty()) return;
  const auto* const carried = SaveManager::me->dic_ChKey_TalentID_QualityID.find(UI_Talent::me->chKey);
  const int row = std::stoi(readyWashTalent);
  if (carried && carriesTalent(*carried, row)) {
    return UIManager::uiManager->CallPrompt(LG::St("L_thome_notinsamet"), kLongToast);
  }
  wash(calls::kNoCore, readyWashTalent);
}

void UI_TalentWash::BtnDown() {
  UIManager::uiManager->CloseDescription();
  if (!SaveManager::me->dic_levelOpen.contains(kTakesOutAfter)) {
    return UIManager::uiManager->CallPrompt(LG::St("L_needTG22"), kPlainToast);
  }
  const UI_TalentPoint& slot = *UI_Talent::me->selectTalent;
  const std::string core = slot.talentID + "|" + std::to_string(slot._qualityID);
  const std::string question =
      UIManager::ReplaceF1(LG::St("L_thome_huafeigold"), std::to_string(kTakeOutGold));
  UI_PopCom::me->Ask(question, LG::St("L_zaichu"), *this, [this, core] {
    if (SaveManager::me->dic_HaveItems[kGold] < kTakeOutGold) {
      return UIManager::uiManager->CallPrompt(LG::L_tip_nogold, kPlainToast);
    }
    wash(core, calls::kNoCore);
  });
}

void UI_TalentWash::wash(const std::string& comesOut, const std::string& goesIn) {
  const std::string hero = UI_Talent::me->chKey;
  ask(calls::TalentWash{hero, comesOut, goesIn}, *this, [this, hero] {
    if (b_Opening) BtnReadyTalentBackBag();
    UI_Talent& slots = *UI_Talent::me;
    slots.ResetTalentPannle(hero);
    UI_TeamEdit::me->ResetAtt(hero);
    UI_TeamEdit::me->RefeshHeadTalentMark(hero);
    UIEffectManager::me->CallUIEffectFrmChild(kFitEffect, slots.selectTalent->object(), 2);
    AudioControl::me->GoGUIAudioFormChild(kFitSound);
    SaveManager::me->AddTaskMainAndSave(TaskType::changeTalent, "0");
  });
}

}  // namespace game
