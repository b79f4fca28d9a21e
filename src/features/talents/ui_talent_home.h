// The library of talent cores.
#pragma once

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_TalentHomeHead final : public Behaviour {
 public:
  /// Shows the core's level and fragments anew.
  void ResetExpShow() { notThereYet("UI_TalentHomeHead::ResetExpShow"); }
};

class UI_TalentHome final : public Behaviour {
 public:
  inline static Ref<UI_TalentHome> me;

  OrderedMap<int, Ref<UI_TalentHomeHead>> dic_talentLine_headCom;

  /// Back from the heroes among whom one was looked for.
  void ReturnToMe() { notThereYet("UI_TalentHome::ReturnToMe"); }
  /// Goes to one core, with the way back to the hero.
  void OpenMeFrmRoleSet(int /*talentLine*/, bool /*open*/) { notThereYet("UI_TalentHome::OpenMeFrmRoleSet"); }

 protected:
  void created() override;
};

}  // namespace game
