/*
 * Runs one shared message box in three forms that differ in how it can be left. The public calls
 * go through CallGetOpenSet(), which resets texts, buttons and rewards, so nothing of the earlier
 * message remains; they add their own parts afterwards. Ask() and CallItemShow() also set what the
 * main button does, while the other calls leave that to their caller.
 */
#include "ui/ui_pop_com.h"

#include "engine/content/description.h"
#include "ui/box_parts.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

/// A text that says nothing takes no room.
void say(Label& label, const std::string& text) {
  label.text = text;
  label.object().setActive(!text.empty());
}

}  // namespace

Ref<UI_PopCom> UI_PopCom::me;

BEHAVIOUR(UI_PopCom) {
  FIELD(buttonOK);
  FIELD(buttonOther);
  FIELD(btn_close);
  FIELD(btn_closeSmall);
  FIELD(btn_BG);
  FIELD(tx_title);
  FIELD(tx_des);
  FIELD(tx_desTop);
  FIELD(destroysGrid);
  ACTION(BtnCloseSet);
}

void UI_PopCom::started() {
  me = *this;
}

void UI_PopCom::Ask(const std::string& question, const std::string& btnName, const Ref<Entity>& owner,
                    std::function<void()> agreed, const std::string& title) {
  CallPopCom(question, btnName, title);
  buttonOK->onClick.set(owner, [this, agreed = std::move(agreed)] {
    // Closes first, so that `agreed` may open this same box with a further question; closing
    // afterwards would take that one away.
    BtnCloseSet();
    agreed();
  });
}

void UI_PopCom::CallPopCom(const std::string& des, const std::string& btnName, const std::string& title) {
  CallGetOpenSet(Ways::Plain, des, btnName, title);
}

void UI_PopCom::CallPopComTwoButton(const std::string& des, const std::string& btnNameA,
                                    const std::string& btnNameB, const std::string& title) {
  CallGetOpenSet(Ways::TwoButtons, des, btnNameA, title);
  setCaption(buttonOther, btnNameB);
}

void UI_PopCom::CallForcePopCom(const std::string& des, const std::string& btnName,
                                const std::string& title) {
  CallGetOpenSet(Ways::Forced, des, btnName, title);
}

void UI_PopCom::CallItemShow(const std::vector<Reward>& itemList, const std::string& des,
                             const std::string& btnName, const std::string& title) {
  CallGetOpenSet(Ways::Forced, "", btnName, title);
  // Comes after the opening, which empties this label and the grid below it.
  say(*tx_desTop, des);
  destroysGrid->setActive(true);
  // The icons are made by the reward box, which must have started, and then move from its grid
  // into this one.
  for (const Ref<Object>& icon : UI_PopShowItem::me->CreatIcons(itemList)) {
    icon->setParent(destroysGrid, Keep::Local);
    UI_PopShowItem::ShowAniAndAudio(*icon);
  }
  buttonOK->onClick.set(*this, [this] { BtnCloseSet(); });
}

void UI_PopCom::CallGetOpenSet(Ways ways, const std::string& des, const std::string& btnName,
                               const std::string& title) {
  b_iAmOpen = true;
  // Plain shows the large close button, TwoButtons the small one and the second choice, Forced
  // none of them.
  btn_close->object().setActive(ways == Ways::Plain);
  btn_closeSmall->object().setActive(ways == Ways::TwoButtons);
  buttonOther->object().setActive(ways == Ways::TwoButtons);
  btn_BG->setEnabled(ways != Ways::Forced);
  ClearDesGrid(destroysGrid);
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  tx_title->text = title;
  say(*tx_des, des);
  say(*tx_desTop, "");
  setCaption(buttonOK, btnName);
  showReady(buttonOK, true);  // whoever asked before may have lacked something
  showReady(buttonOther, true, "button secondary");
  showAnew(buttonOK->object());
}

void UI_PopCom::BtnCloseSet() {
  b_iAmOpen = false;
  UIManager::uiManager->SetClosePannel(object());
  ClearDesGrid(destroysGrid);
  btn_close->object().setActive(true);
}

void UI_PopCom::Leave() {
  // The background button is disabled for Forced messages alone, so its state tells whether the
  // box may be left.
  if (btn_BG->enabled()) BtnCloseSet();
}

}  // namespace game
