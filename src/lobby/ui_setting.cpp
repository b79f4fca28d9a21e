/*
 * Lets the player pick a language, puts it in force, and signs him out after a question. A pick
 * passes through BtnPageSetMe, which keeps it in selectLanguage and repaints the buttons, and only
 * BtnGoChangeLanguage applies it and writes it to the save file.
 */
#include "lobby/ui_setting.h"

#include "backend/play_fab_manager.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "lobby/lobby_manager.h"
#include "ui/lg.h"
#include "ui/ui_button_feed_back.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_Setting) {
  // A layout may leave out a language's button; its reference is then empty and BtnPageSetMe skips
  // it.
  FIELD(btn_language_chinese).optional();
  FIELD(btn_language_chineseTW).optional();
  FIELD(btn_language_english).optional();
  FIELD(btn_language_mx).optional();
  FIELD(btn_language_br).optional();
  FIELD(btn_goChangeLanguage);
  FIELD(btn_close);
  ACTION(BtnOpenSet);
  ACTION(BtnPageSetMe);
  ACTION(BtnGoChangeLanguage);
  ACTION(BtnSignOut);
}

std::vector<std::pair<std::string, Ref<Button>>> UI_Setting::languageButtons() const {
  return {{"Chinese", btn_language_chinese},
          {"Chinese (Taiwan)", btn_language_chineseTW},
          {"English", btn_language_english},
          {"Spanish (Mexico)", btn_language_mx},
          {"Portuguese (Brazil)", btn_language_br}};
}

void UI_Setting::started() {
  // Opens with the present language marked and the change button disabled.
  BtnPageSetMe(PlayFabManager::language);
  btn_close->onClick.add(*this, [] { PlayFabManager::me->SaveToServer_LordHeadID(); });
}

void UI_Setting::BtnOpenSet() {
  object().parent()->get<UI_ButtonDisHide>()->DisPlayPannel();
}

// With "English" in force, picking "Chinese" stores it and enables the change button; picking
// "English" again empties selectLanguage and disables the button, so it can't be pressed with
// nothing picked.
void UI_Setting::BtnPageSetMe(std::string inputLanguage) {
  const bool isInForce = inputLanguage == PlayFabManager::language;
  selectLanguage = isInForce ? "" : inputLanguage;
  for (const auto& [language, button] : languageButtons()) {
    if (!button) continue;
    button->object().get<Image>()->shape =
        language == inputLanguage ? "button secondary on" : "button secondary";
  }
  btn_goChangeLanguage->clickable = !isInForce;
}

void UI_Setting::BtnGoChangeLanguage() {
  LG::SetLanguage(selectLanguage);
  world().stores().saveFile.set("Language_MyGame", selectLanguage);
  UI_PopCom& box = *UI_PopCom::me;
  box.CallForcePopCom(LG::St("L_zxchenggong"), LG::St("L_queding"));
  // The box is shared with other callers, so its button gets the handler for this use each time.
  box.buttonOK->onClick.set(*this, [] {
    UI_PopCom::me->BtnCloseSet();
    PlayFabManager::me->ReturnOnceSaved(false);
  });
}

void UI_Setting::BtnSignOut() {
  UI_PopCom& box = *UI_PopCom::me;
  box.Ask(
      LG::St("L_set_sign_out_des"), LG::St("L_set_sign_out"), *this,
      [] { LobbyManager::me->PointerGoLogin(); }, LG::St("L_set_sign_out"));
}

}  // namespace game
