// Sweeps: rewards of a won layer of the tower without another battle.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Two buttons, for one sweep and for five at once. They are paid with tower tickets.
class UI_PataSweep final : public Behaviour {
 public:
  Ref<Button> btn_saodang1, btn_saodang5;

  /// Opens them for a layer that was won.
  void PataCheckShowSaoDang(int layer);
  void BtnSaoDang(int count);

 protected:
  void started() override;

 private:
  void show();
  void show(const Object& button, int count) const;
  Routine WaitBtnSaoDang();

  bool isOpen_ = false;
  int rests_ = -1;  ///< seconds until the next sweep; -1: it may come
};

}  // namespace game
