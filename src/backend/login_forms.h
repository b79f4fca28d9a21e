// What the player sees of the sign-in.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Set by the scene.
struct LoginForms {
  Ref<Object> loginPannel;        ///< all that follows, but for the terms and the bar
  Ref<Slider> checkBarSlider;     ///< moves while the content is checked
  Ref<Object> loadNetWorkPannel;  ///< "waiting for the network"
  Ref<Object> mp_tiaokuan;        ///< the terms, which hide when the player accepts

  // One of these is shown
  Ref<Object> btnBox;                ///< the ways to sign in
  Ref<Object> loginWithEmailPannle;  ///< e-mail address and password
  Ref<Object> registerPannel;        ///< the same for a new account
  Ref<Object> canEmptyLoginPannel;   ///< one button, for the account that this computer remembers

  // Only where the age counts
  Ref<Object> idCardCheckP;     ///< name and identity number
  Ref<Object> less18AgePannel;  ///< until when minors may play

  Ref<TextInput> InputName, inputID;
  Ref<TextInput> email_id, email_password, email_regId, email_regPassword;
  Ref<Button> btn_anonymous;                      ///< plays without an address
  Ref<Button> btn_clear, btn_fix;                 ///< signs out, and repairs; not for who has just come
  Ref<Button> btn_reback;                         ///< asks for a new password
  Ref<Button> btn_canEmptyLogin;                  ///< signs in again
  Ref<Label> tx_clientVersion, tx_serverVersion;  ///< of the program and of its content
};

/// The term for what is missing or wrong in a form; nullptr when nothing is. `isNew`: the address will open
/// an account.
const char* faultInForm(const std::string& email, const std::string& password, bool isNew);

}  // namespace game
