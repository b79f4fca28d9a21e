#include "backend/saved_game_help.h"

#include "backend/play_fab_manager.h"
#include "engine/io/stores.h"
#include "service/saved_game.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_pop_com.h"

namespace game {

bool helpWithSavedGame(const std::string& reason, const Ref<Entity>& owner, std::function<void()> again) {
  if (!SavedGameError::isReason(reason) || !UI_PopCom::me) return false;
  UI_PopCom& box = *UI_PopCom::me;
  const auto onPress = [&](const Ref<Button>& button, std::function<void()> act) {
    button->onClick.clear();
    button->onClick.add(owner, [act = std::move(act), again, owner] {
      UI_PopCom::me->BtnCloseSet();
      world().stores().takeOver();
      try {
        if (act) act();
        again();
      } catch (const SavedGameError& error) {
        helpWithSavedGame(error.what(), owner, again);
      }
    });
  };
  const SavedCopies copies(savedGameFile());
  const auto restore = [copies](const std::string& day) { return [copies, day] { copies.restore(day); }; };
  const auto beginAnew = [copies] {
    copies.restore({});
    PlayFabManager::ForgetAccount();
  };

  if (reason != SavedGameError::kDamaged) {
    onPress(box.buttonOK, {});
    box.CallForcePopCom(KeyStrings::ReplaceF1(LG::St(reason), world().stores().folder()),
                        LG::St("L_up_retry"));
  } else if (const std::optional<std::string> day = copies.newest()) {
    onPress(box.buttonOK, restore(*day));
    onPress(box.buttonOther, beginAnew);
    box.CallPopComTwoButton(KeyStrings::ReplaceF1(LG::St(reason), *day), LG::St("L_save_usecopy"),
                            LG::St("L_save_anew"));
  } else {
    onPress(box.buttonOK, beginAnew);
    box.CallPopCom(LG::St("L_save_nocopy"), LG::St("L_save_anew"));
  }
  return true;
}

}  // namespace game
