/*
 * Adds an e-mail address and a password to the player's account. The form is checked before the
 * service is asked. Success stores the session, closes the panel and, after two seconds under a
 * freeze mask, leads back to the sign-in; a refusal is handled by its reason.
 */
#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/login_forms.h"
#include "backend/play_fab_manager.h"
#include "engine/content/description.h"
#include "lobby/ui_link_account.h"
#include "lobby/ui_setting.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(UI_BlindEmail) {
  FIELD(email_regId);
  FIELD(email_regPassword);
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(Btn_BlindEmail);
}

void UI_BlindEmail::BtnOpenSet() {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

void UI_BlindEmail::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

void UI_BlindEmail::Btn_BlindEmail() {
  const std::string &email = email_regId->text(), &password = email_regPassword->text();
  if (const char* const fault = faultInForm(email, password, true)) return showRefusal(fault);
  // The handler keeps its own copy of the address, as the field may have changed by the time the
  // answer comes.
  ask(calls::AddEmailAddress{email, password}, *this,
      [this, email](const std::string& session) { OnAddSuccess(email, session); },
      {.refused = [this](const std::string& reason) { OnAddFailure(reason); }});
}

void UI_BlindEmail::OnAddSuccess(const std::string& email, const std::string& session) {
  // Stored ahead of the delayed sign-in below, which is to use this address.
  SignInState::SaveAccount({email, session});
  PlayFabManager::me->anonymousMode = false;
  // The link button is refreshed after anonymousMode has changed, and only if its panel exists.
  if (UI_LinkAccount::me) UI_LinkAccount::me->SetLinkButtonShow();
  BtnCloseSet();
  constexpr float kReading = 2;  // seconds
  UIManager::uiManager->ShowCanvasFreezeMask();
  UIManager::uiManager->CallPrompt(LG::St("L_lgn_linkok"), kLongDoneToast);
  later(kReading, [] { PlayFabManager::me->ErrorToRetrun(false); });  // which signs in with the address
}

void UI_BlindEmail::OnAddFailure(const std::string& reason) {
  if (reason == calls::kAddressTaken) {
    // The panel stays open with the address still in it, so that the player can correct it.
    email_regPassword->set("");
    UIManager::CallOverPop(LG::St("L_lgn_linksame"), LG::St("L_queding"));
  } else if (reason == calls::kHasAddress) {
    // The account has an address already, so the mode is put right and the panel closed as after a
    // success, but no session is stored and no new sign-in follows.
    PlayFabManager::me->anonymousMode = false;
    if (UI_LinkAccount::me) UI_LinkAccount::me->SetLinkButtonShow();
    BtnCloseSet();
    UIManager::CallOverPop(LG::St("L_youkeyiblindmail"), LG::St("L_queding"));
  } else {
    UIManager::uiManager->CallPrompt(LG::St("L_er_network"), kLongToast);
  }
}

}  // namespace game
