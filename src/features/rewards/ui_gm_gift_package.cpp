/*
 * Decides what a typed text is: the region word, which stores a setting, a gift code, which is
 * sent to the service, or neither, which only brings a prompt. The form of a code is checked here
 * before the service is asked.
 */
#include "features/rewards/ui_gm_gift_package.h"

#include "backend/ask.h"
#include "backend/calls/items.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "features/bag/ui_bag.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kCodeLength = 9;

// Needs an '@', a small 'g' and a length of exactly nine UTF-16 units, in which a character such
// as an emoji counts as two.
bool isCode(const std::string& text) {
  return text.find('@') != std::string::npos && text.find('g') != std::string::npos &&
         utf16Length(text) == kCodeLength;
}

}  // namespace

BEHAVIOUR(UI_GMGiftPackage) {
  FIELD(inputField);
  FIELD(regionWord);
  ACTION(BtnGetGMGiftPackge);
}

void UI_GMGiftPackage::BtnGetGMGiftPackge() {
  UIManager& ui = *UIManager::uiManager;
  const std::string& text = inputField->text();
  // The first test matters: with the word left empty, an empty field would equal it and switch the
  // setting.
  if (!regionWord.empty() && text == regionWord) {
    world().stores().saveFile.set("useBeiJingURL", 1);
    return ui.CallPrompt(LG::St("L_queding"), kDoneToast);
  }
  if (isCode(text))
    redeem(text);
  else
    ui.CallPrompt(LG::St("L_nomingling"), kPlainToast);
}

void UI_GMGiftPackage::redeem(const std::string& code) {
  ask(calls::GMGetGiftPackage{code}, *this,
      [](const Rewards& gift) { UI_Bag::CreatLocalAndShowMoreTypeItems(gift); });
}

}  // namespace game
