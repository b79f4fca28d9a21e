// Sends monsters against the opposing base, for ore.
#pragma once

#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// An offer: a monster, or a higher level for all that are bought later.
class UI_MonsterStoreHead final : public Behaviour {
 public:
  enum Type : int { Monster, Level } _type = Monster;
  int _enemyID = 0;   ///< row of the monster
  int _oreCost = 10;  ///< price

  void RefreshMe(int enemyID);
  void Buy();

  Ref<Image> icon;
  Ref<Label> tx_name, tx_cost;
  Ref<Button> btn_buy;

 protected:
  void started() override;
  void frame() override;

 private:
  void showPrice();
  Color co_normal;  ///< of a price that can be paid
};

/// Three monsters by chance. New ones cost gold, a few times in a battle.
class UI_MonsterStore final : public OnlyOne<UI_MonsterStore> {
 public:
  using OnlyOne::me;     ///< absent in battles with one base
  int _storeLevel = 1;   ///< begins at the player's level
  int _refeshCount = 0;  ///< paid draws

  /// `first`: for nothing.
  void RefreshMonter(bool first);
  /// The term that tells why new ones can't be paid for; empty when they can.
  std::string whyNotRefreshed() const;
  static std::vector<int> GetRandomMonsterList();
  /// Of the monsters that are bought here.
  int monsterLevel() const;

  void BtnOpenStore();  ///< or closes it, when it is open
  void BtnCloseStore();

  Ref<Object> gridMonsterHead, storePannel, btnStorePannle;
  Ref<Label> tx_refreshCount, tx_refreshNeedGold, tx_monsterLevel, tx_storeOre, tx_storeGold;
  Ref<Button> btn_refresh;

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  std::vector<Ref<UI_MonsterStoreHead>> monsterHeads;
  std::vector<int> selectIDList;  ///< rows of the monsters on offer
  int firstLevel_ = 1;            ///< of the store
};

}  // namespace game
