/*
 * Answers how far the player is with a talent and words its effect. Level and fragments come from
 * TalentsState, while the texts take the level as an argument, so they can also describe one the
 * player hasn't reached. talentText builds its range from two calls of talentValueText, for the
 * plainest and the finest core.
 */
#include "features/talents/talent_texts.h"

#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/base/value_in.h"
#include "rules/talent_growth.h"
#include "rules/talents.h"
#include "rules/unit_sources.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

int talentLevel(int talentLine) {
  return valueIn(TalentsState::me->dic_TalentLine_Level, talentLine, 1);
}

int talentFragments(int talentLine) {
  return valueIn(TalentsState::me->dic_TalentLine_HaveExp, talentLine);
}

int LevelUpTalentNeedEXP(int level) {
  return LevelUpTalentNeedEXP(level, *Tables::me->dataLevelUpNeed);
}

std::string talentValueText(int talentLine, int quality, int level) {
  // The battle rule is asked about a single core of this talent, so the text can't drift from what
  // it adds.
  const OrderedMap<std::string, int> core{{std::to_string(talentLine), quality}};
  const OrderedMap<int, int> levels{{talentLine, level}};
  const float percent = AWGetTalentDic(core, levels, *Tables::me->dataTalent).at(talentLine) * 100;
  return LG::Number(KeyStrings::FloatFixLast(percent, percent >= 10 ? 1 : 2)) + "%";
}

std::string talentText(int talentLine, int level) {
  std::string value = talentValueText(talentLine, kPlainestCore, level);
  if (const std::string highest = talentValueText(talentLine, kFinestCore, level); highest != value) {
    // "4.5%" and "7.8%" become "4.5–7.8%", with one sign at the end.
    value.pop_back();  // the "%"
    value += "–" + highest;
  }
  const std::string text = LG::St((*Tables::me->dataTalent)[talentLine].des);
  const std::string begin = "<color=#FFEC4A>", end = "</color>";
  // The first placeholder gets the value with a plus sign, the second without.
  return KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(text, begin + "+" + value + end), begin + value + end);
}

}  // namespace game
