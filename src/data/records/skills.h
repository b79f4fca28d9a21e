// Skills: those the commander fires, those of units, and the effects and attributes they are made of.
#pragma once

#include <array>
#include <string>

#include "data/enums.h"
#include "engine/content/assets.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

/// A skill that the player fires from the battle bar.
struct SkillDataClass {
  std::string skillName;  ///< term
  std::string des;        ///< term
  SpriteRef icon;
  int _needLevelOpen = 0;         ///< number of the story level that unlocks it
  std::array<float, 4> floats{};  ///< its numbers; what they mean depends on the skill
  float _lockTime = 0;            ///< seconds until it can be used again
  int _maxCount = 0;              ///< uses in a battle; a skill with 0 can't be used
  std::string skillImage;         ///< shown while aiming
  std::string skillmodel;         ///< object it places; "0" for none
  // Lit while aiming: cells of both kinds, and the road
  bool b_groundLight = false, b_tableLight = false, b_roadLight = false;
  std::string clickAudio;
  std::string attackAudio;

  // Read by no code.
  std::string tip;
  std::string tip_des;
  std::string hint;
};
using SkillDataClassTable = DataTable<SkillDataClass>;
using SkillDataClassObject = TableObject<SkillDataClass>;

/// When a unit's skill fires, at whom, and which effects it has. Row 0 of each table means none.
struct SkillTriggerDataClass {
  /// An effect that the skill gives.
  struct Passive {
    int line = 0;        ///< row of the passive effects, 0 for none
    float duration = 0;  ///< seconds
  };

  std::string name;         ///< term
  std::string description;  ///< term; [f1] to [f3] stand for the skill's numbers
  std::string tip;          ///< the same, on the page of class changes
  std::string icon;
  TriggerIs triggerIs = TriggerIs::attacking;
  float _tiFloat = 0;       ///< chance, number of attacks or seconds, depending on triggerIs
  float CD = 0;             ///< seconds until it can fire again
  bool InBattleGo = false;  ///< fires at once when the unit enters the battle
  Target target = Target::firstEnemy;
  AttackMode atkMode = AttackMode::one;
  std::array<Passive, 3> passives{};

  // Effects to be seen, each with its life in seconds: before the skill, where it hits, and on those who
  // suffer.
  std::string readyEffect;
  float readyEf_life = 0;
  std::string hitEffect;
  float hitEf_life = 0;
  std::string debuffEffect;
  float debuff_life = 0;
  bool noAni = false;       ///< fires without the unit's attack animation
  bool needSlider = false;  ///< a bar on the unit shows when it fires next
  std::string tip_des;      ///< read by no code
};
using SkillTriggerDataClassTable = DataTable<SkillTriggerDataClass>;
using SkillTriggerDataClassObject = TableObject<SkillTriggerDataClass>;

/// One effect, of a unit's skill or of an enemy. Row 0 means none.
struct PassiveSkillDataClass {
  int _typeID = 0;             ///< what it does; units and enemies have their own kinds
  float _float = 0;            ///< its strength
  int _int = 0;                ///< a count or time, depending on the kind
  std::string face;            ///< auras of enemies: "E" when it acts on the player's units
  std::string hitName;         ///< term, floats up when it strikes
  std::string description;     ///< read by no code
  bool levelAdd = false;       ///< grows with the hero's level
  bool b_getSkillDmg = false;  ///< raised by the unit's skill damage
  bool b_getSkillZY = false;   ///< raised by the unit's skill effect
  int _special = 0;            ///< 1: descriptions show _int, in thousandths, as a percentage

  // Read by no code.
  int _index = 0;
  std::string selfName;
};
using PassiveSkillDataClassTable = DataTable<PassiveSkillDataClass>;
using PassiveSkillDataClassObject = TableObject<PassiveSkillDataClass>;

/// What a group of units, or a season, adds to attributes.
struct GroupSkillDataClass {
  std::string description;  ///< term
  GroTarget groTarget = GroTarget::All;
  int _typeID = 0;   ///< attribute
  float _float = 0;  ///< added to it
  int _type2ID = 0;  ///< second attribute, 0 for none
  float _float2 = 0;

  // Read by no code.
  std::string name;
  std::string tip_des;
};
using GroupSkillDataClassTable = DataTable<GroupSkillDataClass>;
using GroupSkillDataClassObject = TableObject<GroupSkillDataClass>;

/// An upgrade offered in battle after the population was raised.
struct AlterChoiceDataClass {
  std::string name;         ///< term
  std::string description;  ///< term
  SpriteRef icon;           ///< read by no code: that of the command is shown
  AlterType alterType = AlterType::Pop;
  int _skillD = 0;   ///< commander skill it improves
  int _typeID = 0;   ///< what it improves
  float _float = 0;  ///< by how much

  // Read by no code.
  std::string tip;
  std::string tip_des;
};
using AlterChoiceDataClassTable = DataTable<AlterChoiceDataClass>;
using AlterChoiceDataClassObject = TableObject<AlterChoiceDataClass>;

/// Read by no code.
struct ChoiceDetailDataClass {
  std::string name;
  std::string tip;
  int _idJob = 0;
  std::string inJobLine;
  std::string inMettleLine;
  ChoiceType type = ChoiceType::ch;
  ShapeOpen shapeOpen = ShapeOpen::Ba_Jin;
  int _wuTankLine = 0;
  int _BaTankLine = 0;
  int _JinTankLine = 0;
  int _MinTankLine = 0;
  SpriteRef Sprite;
};
using ChoiceDetailDataClassTable = DataTable<ChoiceDetailDataClass>;
using ChoiceDetailDataClassObject = TableObject<ChoiceDetailDataClass>;

}  // namespace game
