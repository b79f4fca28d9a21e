/*
 * Describes the player's units, their groups, the costs of class changes and the upgrades in
 * battle. A unit's class changes are checked twice: mistakeInStep looks at one cell and the rows
 * it names, then mistakeInKeptSkills compares that cell with the unit's own triggers. Four fields
 * of a unit are derived from its model, job and camp by the rule in follows. Columns by path take
 * their names and order from kTransferPaths.
 */
#include "data/records/units.h"

#include "data/records/content_names.h"
#include "data/records/dialogues.h"
#include "data/records/number_checks.h"
#include "data/records/reward_checks.h"
#include "data/records/weapon_types.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/record.h"

namespace game {

/// Each class and each camp has two groups, one row after the other.
static std::string groupsOf(int kind) {
  // Kind 0 gives "0|1", kind 2 gives "4|5", so the group tables must keep their rows in the order
  // of the enum.
  return std::to_string(2 * kind) + '|' + std::to_string(2 * kind + 1);
}

/// The skills of a hero who has taken a step: "37|=1|=2".
static std::string mistakeInStep(const std::string& cell) {
  if (cell == "0") return "";
  for (const std::string& skill : eng::split(cell, '|')) {
    // The sign picks the table: =1 is row 1 of DataSkill_Trigger, a plain 37 is row 37 of
    // DataSkill_TriggerTransfer.
    const bool isOwn = skill.starts_with('=');
    int row = -1;
    if (!eng::parseNumber(skill.substr(isOwn ? 1 : 0), row) || row < 0)
      return '"' + skill +
             "\" is no skill: expected one of class changes, such as 37, or =1 for a hero's own";
    const std::string mistake =
        eng::missingRow(isOwn ? "DataSkill_Trigger" : "DataSkill_TriggerTransfer", row);
    if (!mistake.empty()) return mistake;
  }
  return "";
}

RECORD(TankDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  FIELD(dingwei).term();
  FIELD(prefabCath).checked(names<ContentNames::unit>);
  FIELD(headCath);
  FIELD(iAmSummon);
  FIELD(_idJob);
  FIELD(job);
  FIELD(camp);
  FIELD(inJobLine).row("DataGroup_Job");
  FIELD(inMettleLine).row("DataGroup_Mettle");
  FIELD(place);
  FIELD(cost);
  FIELD(hp);
  FIELD(defenWL);
  FIELD(defenYS);
  FIELD(_dodge);
  FIELD(_block);
  FIELD(atkMeCount);
  FIELD(zhu);
  FIELD(upDmg).checked(numbers<3>);
  FIELD(target);
  FIELD(weaTypeID).checked(mistakeInWeaponTypes);
  FIELD(weaponLine).row("DataWeapon(Cloud)");
  FIELD(bulletCath);
  for (int n = 0; n < 3; ++n) {
    FIELD_AS("trigger" + std::to_string(n + 1) + "_ID", triggers[n]).row("DataSkill_Trigger");
  }
  // The index is the path, so At1 fills transferTriggers[0] and Bt1 fills transferTriggers[3].
  for (std::size_t n = 0; n < kTransferPaths.size(); ++n) {
    FIELD_AS(kTransferPaths[n], transferTriggers[n]).checked(mistakeInStep);
  }
  FIELD(roleChat);
  FIELD(recomLines).row("DataRecommendTalent");
  FIELD(tip);
  FIELD(tip_des);
  FIELD(rating);
  FIELD(_buyNeed);
}

/// Who has taken a step has the skills that it names, and no others.
template <std::size_t path>
static std::string mistakeInKeptSkills(const TankDataClass& hero) {
  const std::string& step = hero.transferTriggers[path];
  // A path without a step has no skills to compare.
  if (step.empty() || step == "0") return "";
  const std::vector<std::string> skills = eng::split(step, '|');
  for (const int own : hero.triggers) {
    const std::string kept = '=' + std::to_string(own);
    // Slots with 0 hold no skill and are skipped. With triggers 12, 0, 0 the step "37|=12" passes,
    // while "37" gives the message to add =12. Whole parts are compared as text, so =1 isn't taken
    // for =12.
    if (own > 0 && !std::ranges::count(skills, kept))
      return "this class change takes a skill of the hero's own away: add " + kept;
  }
  return "";
}
// Each number must be the place of its name in kTransferPaths. The loops over the paths grow with
// that array, but this list doesn't: a new path needs its own entry here.
static const CheckedByRow<TankDataClass> checkedSteps[]{
    {"At1", mistakeInKeptSkills<0>}, {"At2", mistakeInKeptSkills<1>}, {"At3", mistakeInKeptSkills<2>},
    {"Bt1", mistakeInKeptSkills<3>}, {"Bt2", mistakeInKeptSkills<4>}, {"Bt3", mistakeInKeptSkills<5>}};

static const Follows<TankDataClass> follows({"headCath", "_idJob", "inJobLine", "inMettleLine"},
                                            [](TankDataClass& unit) {
                                              unit.headCath = unit.prefabCath;
                                              // Job ids start at 1, since 0 means none in the jobs
                                              // of a group; the group rows use the unshifted
                                              // number. A job of value 2 gets id 3 and groups
                                              // "4|5".
                                              unit._idJob = int(unit.job) + 1;
                                              unit.inJobLine = groupsOf(int(unit.job));
                                              unit.inMettleLine = groupsOf(int(unit.camp));
                                            });

RECORD(JobDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  // Two numbers at least: the group and its level.
  FIELD(type).checked(numbers<2>);
  for (int n = 0; n < 7; ++n) FIELD_AS("idJob" + std::to_string(n + 1), jobs[n]);
  FIELD(groupPavID).row("DataGroup_GrouPavSkill");
  FIELD(tip_des);
}

RECORD(TansferNeedDataClass) {
  FIELD(name);
  FIELD(jobsID).checked(numbers<1>);
  for (std::size_t n = 0; n < kTransferPaths.size(); ++n) {
    // The path names are plain C strings, which + can't join, so one side is made a std::string
    // first. This gives columns such as At1_need.
    FIELD_AS(std::string(kTransferPaths[n]) + "_need", needs[n]).checked(mistakeInItems);
  }
}

RECORD(UpAttributesClass) {
  FIELD(name);
  FIELD(tip);
  FIELD(_cost);
  FIELD(_upDamage);
  FIELD(_upRatetime);
  FIELD(_upRange);
}

RECORD(UpgradDataClass) {
  FIELD(UpLevel);
  FIELD(selectInt1);
  FIELD(selectInt2);
  FIELD(selectInt3);
}

}  // namespace game
