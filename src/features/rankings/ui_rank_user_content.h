// Another player's team.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/clash.h"
#include "engine/base/json.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// A hero of it, with weapon, devices and talent cores.
class UI_ChildRankRole final : public Behaviour {
 public:
  Ref<Label> tx_roleLv, tx_weaLevel;
  Ref<Image> im_roleIcon, im_weaIcon, im_weaQ, im_tansfer;
  std::vector<Ref<Object>> talentHeads, devHeads;

  /// One of the team. Without its weapon there that only has its name.
  void SetOneRole(const std::string& key, const calls::FieldedHero& hero, const calls::PlayerTeam& team);
  /// Talent cores, "row|quality|level", as far as there are places for them.
  static void ShowTalents(const std::vector<Ref<Object>>& heads, const std::vector<std::string>& talents);

 private:
  void showWeapon(const std::string& key, const calls::PlayerTeam& team);
  void SetDevIcon(const OrderedMap<int, std::string>& slots);
};

class UI_RankUserContent final : public OnlyOne<UI_RankUserContent> {
 public:
  Ref<Object> panel;
  Ref<Label> tx_userName, tx_count;
  Ref<Image> im_lordHead;
  std::vector<Ref<UI_ChildRankRole>> uI_ChildRankRoles;

  /// Asks for the team of a player on a leaderboard.
  void CallMe(const std::string& playerID, const std::string& userName);
  void CallMe(const calls::PlayerTeam& team, const std::string& userName);
  void BtnCloseMe();

  /// Keys of a team's heroes.
  static std::vector<std::string> HighestFirst(const OrderedMap<std::string, calls::FieldedHero>& heroes);
  static SpriteRef AvatarSprite(int avatar);
  /// A name without tags, that of another player in the language of this one. Only the player can have none
  /// yet.
  static std::string ShownName(const std::string& userName);

 private:
  void open(const std::string& userName);
  void ShowRole(const calls::PlayerTeam& team);

  std::string asked_;  ///< the player whose team is awaited; others come too late
};

}  // namespace game
