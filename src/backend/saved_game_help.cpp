/*
 * Turns a failure of the saved game into a box whose buttons repair something and then repeat the
 * call that failed. A damaged game offers its newest copy or a new beginning, which needs a second
 * confirmation; other reasons only offer another try. If the repair or the repeated call throws a
 * SavedGameError, the box comes back with the new reason.
 */
#include "backend/saved_game_help.h"

#include "backend/play_fab_manager.h"
#include "engine/io/stores.h"
#include "service/saved_game.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

/// Whatever waits for the service would wait for ever if the box could be left in another way.
void onlyButtonsLeave(UI_PopCom& box) {
  for (const Ref<Button>& button : {box.btn_close, box.btn_closeSmall}) button->object().setActive(false);
  box.btn_BG->setEnabled(false);
}

}  // namespace

bool helpWithSavedGame(const std::string& reason, const Ref<Entity>& owner, std::function<void()> again) {
  if (!SavedGameError::isReason(reason) || !UI_PopCom::me) return false;
  UI_PopCom& box = *UI_PopCom::me;
  /// What a button does.
  const auto help = [owner, again](std::function<void()> act) {
    // Everything is captured by value, because the button is pressed long after
    // helpWithSavedGame() has returned.
    return [owner, again, act = std::move(act)] {
      UI_PopCom::me->BtnCloseSet();
      world().stores().takeOver();
      try {
        // Empty for a plain retry, which leaves the saved game and the service's calls as they
        // are.
        if (act) {
          PlayFabManager::me->cloud().letGo();
          act();
        }
        again();
      } catch (const SavedGameError& error) {
        helpWithSavedGame(error.what(), owner, again);
      }
    };
  };
  if (reason != SavedGameError::kDamaged) {
    box.buttonOK->onClick.set(owner, help({}));
    box.CallForcePopCom(KeyStrings::ReplaceF1(LG::St(reason), world().stores().folder()),
                        LG::St("L_up_retry"));
    return true;
  }

  const SavedCopies copies(savedGameFile());
  const std::optional<SavedCopy> copy = copies.newest();
  // An empty copy stands for a new game. The account is forgotten only after that: if restore()
  // throws, the remembered one stays.
  const auto beginAnew = help([copies] {
    copies.restore({});
    SignInState::ForgetAccount();
  });
  const auto askBefore = [=] {
    // Without a copy the question names today, cut to the first ten characters of the local time.
    const std::string day = copy ? copy->day : gameClock().localNow().text().substr(0, 10);
    UI_PopCom& question = *UI_PopCom::me;
    // A second press on the same place leads back
    question.buttonOther->onClick.set(owner, [=] { helpWithSavedGame(reason, owner, again); });
    question.buttonOK->onClick.set(owner, beginAnew);
    question.CallPopComTwoButton(KeyStrings::ReplaceF1(LG::St("L_save_anewsure"), day), LG::St("L_save_anew"),
                                 LG::St("L_save_notanew"));
    onlyButtonsLeave(question);
  };
  if (copy) {
    box.buttonOK->onClick.set(owner, help([copies, copy] { copies.restore(copy); }));
    box.buttonOther->onClick.set(owner, askBefore);
    box.CallPopComTwoButton(KeyStrings::ReplaceF1(LG::St(reason), copy->day), LG::St("L_save_usecopy"),
                            LG::St("L_save_anew"));
  } else {
    box.buttonOK->onClick.set(owner, askBefore);
    box.CallPopCom(LG::St("L_save_nocopy"), LG::St("L_save_anew"));
  }
  onlyButtonsLeave(box);
  // Tells the caller that the box now has the matter in hand, so it shows no message of its own.
  return true;
}

}  // namespace game
