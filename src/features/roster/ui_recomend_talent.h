// Talents that suit the selected hero, and where their cores come from.
#pragma once

#include <string>
#include <vector>

#include "data/records/talents.h"
#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_RecomendChild final : public Behaviour {
 public:
  int _haveCount = 0, _haveMaxQuality = 2;  ///< cores of the best quality that the player has

  Ref<Image> im_talentIcon, im_talentQuality;
  Ref<Label> tx_name, tx_des, tx_haveCount;
  Ref<Button> btn_toGetWay;

  void SetMe(int talentLine, const std::string& des);

 private:
  void SetTalentCountAndQuality(int talentLine);  ///< of the cores that the player has
};

class UI_RecomendTalent final : public OnlyOne<UI_RecomendTalent> {
 public:
  TableRef<RecommTalentDataClass> dataRecommend;
  Ref<Label> tx_title;
  std::vector<Ref<UI_RecomendChild>> rows;  ///< four

  /// Shows them for a hero.
  void BtnCallMe(const std::string& hero);
  /// Whether one of the cores in the bag suits a hero.
  static bool HasFor(const std::string& hero);
};

}  // namespace game
