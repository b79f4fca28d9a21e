/*
 * Shows the talents of one kind per page, either to look at them or to choose the one for the sure
 * core. Opening picks the mode and the page, a page builds its cores anew, and a press on a core
 * selects it. The choice goes to the service, and the store shows it once that has accepted. A
 * negative row means no talent throughout.
 */
#include "features/store/talent_boxes_choice.h"

#include "backend/ask.h"
#include "backend/calls/talent_boxes.h"
#include "data/tables.h"
#include "engine/content/description.h"
#include "features/store/ui_store.h"
#include "features/talents/core_icon.h"
#include "features/talents/ui_recomend_scroll.h"
#include "rules/talents.h"
#include "ui/audio_control.h"
#include "ui/filled_list.h"
#include "ui/sounds.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr int kChosenEffect = 3;
}  // namespace

BEHAVIOUR(UI_SetBaoDiTalentBag) {
  FIELD(page_btns);
  FIELD(grid);
  FIELD(im_selectLight);
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(obj_tips);
  FIELD(ui_RecomendScroll);
  FIELD(btn_select);
  FIELD(btn_clear);
  ACTION(CallBag);
  ACTION(BtnCloseSet);
  ACTION(PageSet);
  ACTION(BtnSelect);
  ACTION(BtnClearSelect);
}

void UI_SetBaoDiTalentBag::CallBag(int kind) {
  const bool isChoice = kind == kToChoose;
  tx_title->text = isChoice ? "L_baodi_set" : "L_yuLan";
  obj_tips->get<Label>()->text = isChoice ? "L_baodi_tip" : "L_yuLan_tip";
  btn_select->object().setActive(isChoice);
  btn_clear->object().setActive(isChoice);
  // Without a choice there is nothing to clear, so that button stays off.
  const int chosen = UI_Store::me->_baodiTalentLine;
  btn_clear->clickable = chosen >= 0;
  if (isChoice) {
    // PageSet must come before SelectMe: it drops the selection and builds the very cores among
    // which SelectMe looks for the chosen one.
    PageSet(chosen < 0 ? _selectTalentBoxPage : (*Tables::me->dataTalent)[chosen]._typeID);
    if (chosen >= 0) SelectMe(chosen);
  } else {
    // PageSet also remembers this page, so a later choice without a chosen talent opens on it.
    PageSet(kind);
  }
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
}

void UI_SetBaoDiTalentBag::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_SetBaoDiTalentBag::PageSet(int kind) {
  _selectTalentBoxPage = kind;
  selected_ = -1;
  btn_select->clickable = false;
  tx_des->text.clear();
  obj_tips->setActive(true);
  ui_RecomendScroll->CallRecomendScroll("");
  // The light may sit on a core's button. It has to move back to the panel before emptyList, or it
  // would go away with that core.
  im_selectLight->setParent(object(), Keep::Local);
  im_selectLight->setActive(false);
  for (std::size_t i = 0; i < page_btns.size(); ++i) {
    // A page's place among the buttons is its talents' kind, so the buttons must be in the order
    // of _typeID.
    page_btns[i]->object().get<Image>()->shape = int(i) == kind ? "tab on" : "tab";
  }
  emptyList(grid);
  grid->setAnchoredPosition({0, 0});
  for (int row = 0; row < Tables::me->dataTalent->Count(); ++row) {
    if ((*Tables::me->dataTalent)[row]._typeID == kind) CreatHead(row);
  }
}

void UI_SetBaoDiTalentBag::CreatHead(int talentLine) {
  // Row first, then quality, as SetTalentBookDetail reads it. Talents are shown here at the finest
  // quality, whatever the player owns.
  const std::string key = std::to_string(talentLine) + '|' + std::to_string(kFinestCore);
  UI_TalentBookItem& core = SetTalentBookDetail(grid, key, 1, "inBaoDiBag");
  core.tx_Count->text.clear();
  core.tx_level->text.clear();
  core.button->onClick.add(*this, [this, talentLine] { SelectMe(talentLine); });
}

void UI_SetBaoDiTalentBag::SelectMe(int talentLine) {
  // The loop just moves the light. Selection and description below come from the row itself, so
  // they hold even when no core on the page matches.
  for (const Ref<UI_TalentBookItem>& core : grid->allBelow<UI_TalentBookItem>()) {
    if (core->_talentLine != talentLine) continue;
    im_selectLight->setParent(core->button->object(), Keep::Local);
    im_selectLight->setAnchoredPosition({0, 0});
    im_selectLight->setActive(true);
  }
  selected_ = talentLine;
  const TalentDataClass& talent = (*Tables::me->dataTalent)[talentLine];
  tx_des->text = UI_DescriptionManager::GetTalentDes(talent, talentLine, 1, kFinestCore);
  obj_tips->setActive(false);
  ui_RecomendScroll->CallRecomendScroll(talent.recomLines);
  btn_select->clickable = true;
  AudioControl::me->GoGUIAudioFormChild(sounds::kSelect);
}

void UI_SetBaoDiTalentBag::BtnSelect() {
  // The button is off while nothing is selected; the test also keeps -1 from going out, which
  // would clear the choice.
  if (selected_ >= 0) Cloud_SetBaoDiTalent(selected_);
}

void UI_SetBaoDiTalentBag::BtnClearSelect() {
  Cloud_SetBaoDiTalent(-1);
}

void UI_SetBaoDiTalentBag::Cloud_SetBaoDiTalent(int talentLine) {
  // Panel and store change after the service has agreed. The store is refreshed before the effect,
  // so the effect plays over the new icon.
  ask(calls::SetBaoDiTalent{std::to_string(talentLine)}, *this, [this] {
    BtnCloseSet();
    UI_Store::me->ResetBaoDiShow();
    AudioControl::me->GoGUIAudioFormChild(sounds::kFinished);
    UIEffectManager::me->CallUIEffectFrmChild(kChosenEffect, UI_Store::me->im_baodiGetItem->object(), 3);
  });
}

}  // namespace game
