/*
 * Handles a word typed into the gift field. The region word only stores a flag in the save file; a
 * text shaped like a code goes to the cloud, and anything else is refused with a prompt. A good
 * answer passes from redeem to receive, which books the rewards locally and then shows them.
 */
#include "ui/ui_gm_gift_package.h"

#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/items.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_show_item.h"

namespace game {

namespace {

constexpr int kCodeLength = 9;

void tell(const char* term) {
  UIManager::uiManager->CallPrompt(LG::St(term), 0);
}

bool isCode(const std::string& text) {
  // The length counts UTF-16 units, not bytes. Both characters may stand anywhere: "g@" and seven
  // more pass.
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
  const std::string& text = inputField->text();
  // Without the check for an empty word, an empty field would match it.
  if (!regionWord.empty() && text == regionWord) {
    world().stores().saveFile.set("useBeiJingURL", 1);
    return tell("L_queding");
  }
  if (isCode(text))
    redeem(text);
  else
    tell("L_nomingling");
}

void UI_GMGiftPackage::redeem(const std::string& code) {
  UIManager::openWait = true;
  PlayFabManager::me->cloud().call(
      calls::GMGetGiftPackage{code}, *this,
      [this](const Json& answer) {
        UIManager::openWait = false;
        receive(answer);
      },
      [](const std::string&) {
        // Both outcomes must clear openWait, or the busy overlay would stay.
        UIManager::openWait = false;
        tell("L_tip_poserror");
      });
}

void UI_GMGiftPackage::receive(const Json& answer) {
  if (isNothing(answer)) return tell("L_libaoisgeted");
  std::vector<std::string> rewards;
  for (const Json& reward : PlayFabManager::jsonToArrayList(answer)) {
    const int item = wholeIn(reward, "item"), count = wholeIn(reward, "count");
    SaveManager::me->SetItemToLocalNoTip(item, count, true, false);
    // Item 8 with a count of 20 becomes "8|20".
    rewards.push_back(std::to_string(item) + '|' + std::to_string(count));
  }
  UI_PopShowItem::me->CallItemShowCom(rewards, "", LG::St("L_queding"));
}

}  // namespace game
