/*
 * Prepares an enemy for the field. created() measures the model and remembers its controller and
 * outline; ResetMe() then starts each life from these. It first clears what the last life left
 * behind, next works out strength and hit points from the table row, the input and the current
 * game mode, and finally sets up the bar, skills and looks. The order matters, since the bar and
 * the skills read values that are set before them.
 */
#include "battle/enemies/enemy_ai.h"

#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/new_game_manager.h"
#include "battle/hud/ui_hp_slider.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/look/look.h"
#include "rules/enemy_scaling.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

// The optional parts may be absent from a template, which is why ResetMe() tests atkEffect before
// using it.
BEHAVIOUR(EnemyAI) {
  FIELD(model);
  FIELD(hpPosition);
  FIELD(hitPosition);
  FIELD(bulletStartPositon);
  FIELD(atkEffect).optional();
  FIELD(awakeAudio).optional();
  FIELD(atkAudio).optional();
  FIELD(deadAudio).optional();
  FIELD(_skillPercent);
  FIELD(markScale);
  ACTION(Fire);
  ACTION(TriggerSkill);
  ACTION(SkillAniEnd);
}

namespace {

constexpr Vec2 kBar{45, 9}, kBossBar{138, 9};  ///< canvas units
const Color buyerColor = Color::hex(0xF0A05F), deadColor = Color::hex(0xF04D69);

/// What the season changes about this kind of enemy.
EnemyGains SetSeasonEnemyAttDic(const EnemyDataClass& row) {
  const LevelsState& save = *LevelsState::me;
  if (save.levelMode != LevelMode::Season) return {};
  return seasonGains(save.seasonEnemyAttIDs, *Tables::me->dataSeasonAtt_Enemy, row);
}

/// What an invaded place changes about all enemies.
EnemyGains SetJinJiMaPaAttDic() {
  EnemyGains gains;
  if (LevelsState::me->levelMode != LevelMode::JinJi) return gains;
  const int place = LevelsState::me->_jinji_sceneType;
  // The place serves twice, as the table row and as the gain to fill: place 3 reads string0 of row
  // 3 into gains[3].
  parseNumber((*Tables::me->dataJinJiAtt_Map)[place].string0, gains[place]);
  return gains;
}

}  // namespace

// The scaling of markScale and hpPosition multiplies what is there, so it must not be repeated for
// each life: a size of 1.2 would grow to 1.44 the second time. The height alone stands for the
// whole size, as ResetMe() applies it to all three axes.
void EnemyAI::created() {
  animator = model->get<Animator>();
  walk_ = animator->controller;
  const float size = size_ = model->localScale().y;
  markScale *= size;
  hpPosition->setLocalPosition(hpPosition->localPosition() * size);
  const Model& look = *model->get<Model>();
  saveOutLineColor = look.outlineColor;
  _toonWidth = look.outlineWidth;
}

void EnemyAI::SetStartSlider() {
  showHpSlider(GameManager::gameManager->hpSlider, iAmEbase);
  // Without a bar there is nothing to set up, and the enemy lives on without one.
  if (!hpSlider) return;
  Object& bar = hpSlider->object();
  bar.setFirstSibling();
  bar.get<UI_HpSlider>()->BloodChangeToReset();
  bar.setRectSize(thisIsBoss ? kBossBar : kBar);
  // The skull, signs and mark are set explicitly whether shown or hidden, so the bar doesn't
  // depend on its earlier state.
  bar.child("skull")->setActive(thisIsBoss);
  for (const char* const sign : {"silent", "blind"}) bar.child(sign)->setActive(false);
  Label& label = *bar.child("mark")->get<Label>();
  label.object().setActive(_nameMark != Mark::None);
  const bool isBought = _nameMark == Mark::Bought;
  // Bought has its own text and colour; other marks that are shown share the second pair.
  label.text = isBought ? LG::L_b_dsgoumai : LG::L_b_dsjibai;
  label.color = isBought ? buyerColor : deadColor;
}

void EnemyAI::ResetMe(int dataLine, const EnemyInput& input) {
  const EnemyDataClass& row = (*Tables::me->dataEnemyM)[dataLine];
  // Assigning whole records resets fields added to them later as well. The input must be in place
  // before the bar and the skills are set up below.
  static_cast<EnemyInput&>(*this) = input;
  static_cast<EnemyEngagement&>(*this) = {};
  static_cast<EnemySkills&>(*this) = {};
  static_cast<EnemyStatus&>(*this) = {};
  deBuffList = {};

  const EnemyCircumstances now{.hpFactor = NewGameManager::enemyHpShare(),
                               .season = SetSeasonEnemyAttDic(row),
                               .invasion = SetJinJiMaPaAttDic()};
  const ScaledEnemy scaled = scaledEnemy(row, input, now);
  static_cast<EnemyStrength&>(*this) = scaled.strength;
  _dataLine = dataLine;
  _hp = _allhp = scaled.hp;
  skills = row.skills;
  const EnemyOpen& waves = *EnemyOpen::me;
  // A result other than 0 replaces the third skill. This has to happen before the loop below makes
  // the skills ready.
  if (const int more = seasonSkill(now.season, row, waves._waveNow, waves._waveMax)) skills[2] = more;

  // Looked up once and then kept: later lives of this object go on using the same prefab.
  if (!bullet) bullet = Lookups::GetBulletPrefab(row.bulletPrefab);
  object().get<BoxCollider>()->setEnabled(true);
  onField = true;
  SetStartSlider();
  // In the table "0" stands for no effect.
  if (row.buffEffect != "0") CreatHaloEffect(row.buffEffect, object());
  if (_waveGold > 0) SetGoldMonsterEffect();
  for (const int skill : skills) GetSkill(skill);
  Play_Audio(awakeAudio);

  if (atkEffect) atkEffect->setActive(false);
  RestColor();
  ResetOutLineColor();
  model->setLocalPosition({0, 0, 0});
  // Restores the size and, below, the controller measured in created(), as rage may have changed
  // both. The clip is started last, so that it plays in the restored controller at normal speed
  // and without old triggers.
  model->setLocalScale(Vec3(size_));
  turnToWay();
  animator->controller = walk_;
  animator->speed = 1;
  animator->resetAllTriggers();
  animator->play("Run");
}

}  // namespace game
