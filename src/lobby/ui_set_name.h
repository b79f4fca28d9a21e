// Where the player chooses names: his own, and those of teams and heroes.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Opens by itself after the second level when the player has no name, and then can't be left without one.
/// The first name is free, and those of teams and heroes always are.
class UI_SetName final : public OnlyOne<UI_SetName> {
 public:
  // What is named
  static constexpr int kPlayer = 1, kTeam = 2, kHero = 3;

  Ref<TextInput> inputUserName;
  Ref<Label> title, des;
  Ref<Button> btn_close;
  bool isAsked = false;  ///< a dialogue waits until this has been open

  void BtnOpenSet() { CallSetName(kPlayer); }
  /// The team that is shown, or the hero who is selected.
  void CallSetName(int typeID);
  void BtnCloseSet();
  /// Takes the name, unless a toast tells what is wrong with it.
  void BtnSetOver();

 protected:
  void created() override;
  void started() override;

 private:
  /// Empty when the name can be used.
  std::string faultOf(const std::string& name) const;
  /// Needs the service's consent, which closes this.
  void BtnSetUserName(const std::string& name);
  /// Of the hero.
  void BtnSetNickName(const std::string& name);

  int _typeID = kPlayer;
  std::string hero_;  ///< who was selected when it opened
};

}  // namespace game
