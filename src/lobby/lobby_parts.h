// What panels reach through the lobby's controller.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_GoldExpPannel;
class UI_Loading;
class UI_WeaponEdit;
class UI_WeaponHead;

/// Set by the lobby's scene.
struct LobbyParts {
  Ref<UI_GoldExpPannel> goldExpCom;  ///< the bar of resources
  Ref<UI_Loading> ui_loading;
  Ref<Object> camera_home;
  Ref<Button> btn_TeamEdit;      ///< opens the team editor
  Ref<Object> callWeaponPannel;  ///< "a weapon arrives"
  Ref<Label> tx_havePTTicket;    ///< tower tickets

  // Level pop-ups of the modes that have their own
  Ref<Object> lv_chongTuPannel, lv_paTaPannel, lv_xunHuanPannel, lv_seasonPannel, lv_jinjiMoWuPannel;

  Ref<UI_WeaponEdit> ui_WeaponEdit;          ///< a weapon in detail
  Ref<UI_WeaponEdit> ui_WeaponEditContrast;  ///< the one that a hero carries, beside it
  Ref<UI_WeaponHead> secInTeamWeapon;        ///< the icon of that one

  Ref<Object> selectLight;  ///< lies on the hero's head or the position that is selected
  Ref<Object> m_tipsImage;  ///< template of the ring around what to press next
};

}  // namespace game
