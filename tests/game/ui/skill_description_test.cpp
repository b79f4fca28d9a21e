// The numbers that players read in descriptions of skills.
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "support/world_test.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// Sets up only the table of passive effects, which the descriptions are read from. The manager of
// saved data stays on an inactive object, so it is there to be asked but does not start working,
// and its static pointer is set by hand.
class SkillDescriptionTest : public WorldTest {
 protected:
  SkillDescriptionTest() {
    const Ref<Object> object = world.create("SaveManager");
    object->setActive(false);
    object->add<SaveManager>();
    SaveManager::me = object->get<SaveManager>();
    SaveManager::me->dataPassiveSkillM = std::make_shared<PassiveSkillDataClassObject>();
    SaveManager::me->dataPassiveSkillM->Table.Rows.resize(1);
  }

  /// Adds an effect to the table. Returns its row.
  SkillTriggerDataClass::Passive effect(PassiveSkillDataClass row) {
    auto& rows = SaveManager::me->dataPassiveSkillM->Table.Rows;
    rows.push_back(row);
    return {.line = int(rows.size()) - 1};
  }
};

TEST_F(SkillDescriptionTest, TellsWhenItFires) {
  const SkillTriggerDataClass timed{.triggerIs = TriggerIs::timeEvery, ._tiFloat = 10};
  const SkillTriggerDataClass chance{.triggerIs = TriggerIs::attacking, ._tiFloat = 0.2f};
  const SkillTriggerDataClass always{.triggerIs = TriggerIs::always};
  const Ref<TankAI> unit = world.create("unit")->add<TankAI>();
  // The three values add up to a quarter, so a timer of 10 s becomes 7.5 s on this unit.
  unit->_upSkillEFP = 0.1f, unit->_upSkillEFPXiaoLv = 0.1f, unit->_upSkillEFPJianHua = 0.05f;
  // Raises a chance by half: 20 % becomes 30 %. The 0.1 passed as last argument counts only where
  // no unit is given, and makes it 22 %.
  unit->_upTriSkillPer = 0.5f;
  // Half the time off would give 5, but the reduction ends at 40 %, which gives 6.
  const OrderedMap<int, float> none, fast{{28, 0.5f}};
  const auto text = [&](const auto& trigger, const OrderedMap<int, float>* talents, Ref<TankAI> placed) {
    return UIManager::GetFixedSkillDes("every [f3]", trigger, 1, talents, 0, 0, placed, 0.1f);
  };
  EXPECT_EQ(text(timed, &none, {}), "every 10");
  EXPECT_EQ(text(timed, &fast, {}), "every 6") << "at most 40 % shorter";
  EXPECT_EQ(text(timed, nullptr, unit), "every 7.5");
  EXPECT_EQ(text(chance, &none, {}), "every 22%");
  EXPECT_EQ(text(chance, nullptr, unit), "every 30%");
  // A trigger that is always on has no number, so the mark stays in the text as it was.
  EXPECT_EQ(text(always, &none, {}), "every [f3]");
}

TEST_F(SkillDescriptionTest, TellsHowStrongItIsAtLevel11) {
  struct Case {
    std::vector<PassiveSkillDataClass> effects;
    const char* text;
  };
  // Decimal values fill [f1] as per cent, whole numbers fill [f2]. Ten levels above the first add
  // a tenth to 0.05, giving 5.5 %, and lift -0.05 to -4.5 %; with the bonus of 0.5 for skill
  // damage it is 0.05 × 1.6, or 8 %. A whole 20 doubles to 40, but the special one reads as 2 %
  // and grows to 2.2 %. Of two decimal values the growing one is told, and a whole number ahead of
  // a decimal one leaves [f1] unfilled.
  for (const Case& example : std::vector<Case>{
           {{{._float = 0.05f, .levelAdd = true}}, "5.5% [f2]"},
           {{{._float = -0.05f, .levelAdd = true}}, "-4.5% [f2]"},
           {{{._float = 0.05f, .levelAdd = true, .b_getSkillDmg = true}}, "8% [f2]"},
           {{{._int = 20, .levelAdd = true}}, "[f1] 40"},
           {{{._int = 20, .levelAdd = true, ._special = 1}}, "[f1] 2.2%"},
           {{{._float = 0.1f}, {._float = 0.2f, .levelAdd = true}}, "22% [f2]"},
           {{{._int = 20, .levelAdd = true}, {._float = 0.2f, .levelAdd = true}}, "[f1] 40"},
       }) {
    SkillTriggerDataClass trigger{.triggerIs = TriggerIs::always};
    for (std::size_t i = 0; i < example.effects.size(); ++i) trigger.passives[i] = effect(example.effects[i]);
    EXPECT_EQ(UIManager::GetFixedSkillDes("[f1] [f2]", trigger, 11, nullptr, 0.5f, 0, {}, 0), example.text);
  }
}

}  // namespace
}  // namespace game
