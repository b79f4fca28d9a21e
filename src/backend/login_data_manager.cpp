/*
 * Offers a button for each sign-in provider and passes on the proof that a provider returns. The
 * proof is stored in LoginDataManager::loginResult: an open login scene uses it at once, and from
 * elsewhere the player is sent back with it waiting.
 */
#include "backend/login_data_manager.h"

#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "engine/content/description.h"
#include "engine/ui/widgets.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

void signInWith(const std::string& name) {
  if (LoginCheck::me) LoginCheck::me->ShowWaitAni(true);
  LoginDataManager::providers.at(name).signIn([name](const std::optional<std::string>& proof) {
    // No value is a failure and gets a message; an empty proof means that the player left, which
    // passes silently.
    if (!proof) UIManager::CallOverPop(LG::St("L_tip_googlelogin_error"), LG::St("L_queding"));
    const bool isKnown = proof && !proof->empty();
    if (isKnown) LoginDataManager::loginResult = {name, *proof};
    // Asked again, as the scene may have changed while the player was with the provider.
    if (LoginCheck::me) {
      LoginCheck::me->ShowWaitAni(false);
      LoginCheck::me->UseLoginResult();
    } else if (isKnown) {
      PlayFabManager::me->ErrorToRetrun(false);
    }
  });
}

}  // namespace

BEHAVIOUR(ProviderButtons) {}

void ProviderButtons::started() {
  const Ref<Object> first = object().child("btn_provider");
  for (const auto& [name, provider] : LoginDataManager::providers) {
    const Ref<Object> button = world().copy(first, object());
    button->setActive(true);
    button->child("text")->get<Label>()->text = LG::St(provider.button);
    button->get<Button>()->onClick.set(*this, [name] { signInWith(name); });
  }
}

}  // namespace game
