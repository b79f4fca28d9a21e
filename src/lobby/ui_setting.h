// The player's language, and an e-mail address for an account that only this computer knows.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// On the settings panel. The languages are those that the content offers.
class UI_Setting final : public Behaviour {
 public:
  Ref<Button> btn_language_chinese, btn_language_chineseTW, btn_language_english, btn_language_mx,
      btn_language_br;
  Ref<Button> btn_goChangeLanguage;
  Ref<Button> btn_close;       ///< also tells the service what was changed
  std::string selectLanguage;  ///< picked and not yet in force; else empty

  void BtnOpenSet();
  void BtnPageSetMe(std::string inputLanguage);
  /// Puts the picked language in force, which begins with a new sign-in.
  void BtnGoChangeLanguage();
  /// Asks first.
  void BtnSignOut();

 protected:
  void started() override;

 private:
  /// With the names by which the content knows the languages.
  std::vector<std::pair<std::string, Ref<Button>>> languageButtons() const;
};

class UI_BlindEmail final : public Behaviour {
 public:
  Ref<TextInput> email_regId, email_regPassword;

  void BtnOpenSet();
  void BtnCloseSet();
  /// From the next sign-in on the account can be opened with the address and the password.
  void Btn_BlindEmail();

 private:
  void OnAddSuccess(const std::string& email, const std::string& session);
  void OnAddFailure(const std::string& reason);
};

}  // namespace game
