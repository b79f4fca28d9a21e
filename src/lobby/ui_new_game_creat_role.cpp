/*
 * Leads a new player from the hero through the choice of talent cores into the first battle.
 * AwakeSetMe sets the stage and fills the candidates, and BtnToNext turns from the hero to them. A
 * choice copies a candidate into the first empty slot of selectBox, where the scale alone records
 * whether a slot is taken. GoToWorld gathers the taken slots, writes them into the player's state,
 * sends them off and then presses the lobby's own buttons to begin the battle.
 */
#include "lobby/ui_new_game_creat_role.h"

#include <algorithm>

#include "backend/ask.h"
#include "backend/calls/roster.h"
#include "backend/play_fab_manager.h"
#include "battle/field/new_game_manager.h"
#include "data/state/talents_state.h"
#include "data/tables.h"
#include "engine/anim/tween.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/value_in.h"
#include "features/roster/ui_role_set.h"
#include "features/talents/ui_talent.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_btn_select.h"
#include "lobby/ui_level_pop.h"
#include "rules/first_choices.h"
#include "ui/audio_control.h"
#include "ui/gained_items.h"
#include "ui/lg.h"
#include "ui/skill_cards.h"
#include "ui/sounds.h"
#include "ui/ui_description.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr int kHeroRow = 16, kFirstSkill = 26, kSecondSkill = 30;
constexpr int kRecommended[] = {20, 58};
constexpr float kAside = 2.6f;  ///< how far the hero makes room for the cores

bool isEmpty(const Ref<UI_TalentBookItem>& slot) {
  // A freed slot keeps its old _talentLine, so this has to be asked before the row of a slot is
  // believed.
  return slot->object().localScale().x <= 0;
}

// One child with two uses: while active it shows that the candidate is chosen, and as a button it
// takes the choice back.
Ref<Object> markOf(const UI_TalentBookItem& candidate) {
  return candidate.object().child("btn_select");
}

/// In the first battle, which has begun by now: as soon as Mara has spoken.
Routine tellInBattle(OrderedMap<int, int> coreExperience) {
  // The first test is needed because the routine may start before the battle's manager exists.
  co_await until([] { return NewGameManager::me && NewGameManager::me->isRead(0); });
  showGained({}, coreExperience);
}

void show(const Ref<Image>& icon, int skillRow) {
  const SkillTriggerDataClass& skill = (*Tables::me->dataSkillTriggerM)[skillRow];
  showSkill(*icon->object().parent(), skill, plainSkillText(skill));
}

}  // namespace

Ref<UI_NewGameCreatRole> UI_NewGameCreatRole::me;

BEHAVIOUR(UI_NewGameCreatRole) {
  FIELD(talentItems);
  FIELD(talentLines);
  FIELD(selectBox);
  FIELD(tx_name);
  FIELD(tx_class);
  FIELD(tx_story);
  FIELD(im_skillIcon1);
  FIELD(im_skillIcon2);
  FIELD(creatAnimator);
  FIELD(view_hero);
  FIELD(view_talents);
  ACTION(BtnToNext);
  ACTION(BtnSelectAuto);
  ACTION(BtnToCreat);
}

void UI_NewGameCreatRole::AwakeSetMe() {
  me = *this;
  LobbyManager::me->HideHomeCamera();
  UI_RoleSet::me->Camera3D->setEnabled(true);
  UI_RoleSet::me->Show3DRole(kHeroRow);
  // Comes after Show3DRole, because the Animator is looked for on what stands in roleBox by now.
  UI_RoleSet::me->roleBox->getBelow<Animator>()->controller = creatAnimator;
  AudioControl::me->GoGUIAudioFormChild(sounds::kHeroJoins);
  const TankDataClass& hero = (*Tables::me->dataTankM)[kHeroRow];
  tx_name->text = LG::St(hero.name);
  tx_class->text = LG::St(hero.dingwei);
  tx_story->text = LG::St(hero.description);
  show(im_skillIcon1, kFirstSkill);
  show(im_skillIcon2, kSecondSkill);
  SetTalents();
}

void UI_NewGameCreatRole::SetTalents() {
  // Goes only as far as the shorter list: with 8 candidates and 6 rows, the last two candidates
  // are left untouched.
  for (std::size_t i = 0; i < std::min(talentItems.size(), talentLines.size()); ++i) {
    const int line = talentLines[i];
    const TalentDataClass& talent = (*Tables::me->dataTalent)[line];
    const std::vector<std::string> values = split(talent._att, '|');
    UI_TalentBookItem& item = *talentItems[i];
    item._talentLine = line;
    item.icon->sprite = talent.icon;
    item.tx_Title->text = LG::St(talent.name);
    item.status = "creatRole";
    // Row, a 1 and the second part of _att: row 20 with the parts 5|8|12 gives 20|1|8. With fewer
    // than two parts, the key ends after the second bar.
    item.talentKey = std::to_string(line) + "|1|" + (values.size() > 1 ? values[1] : "");
    UI_Description& description = *item.button->object().get<UI_Description>();
    description.SetTalentDes(line, 1, kChosenCoreQuality, item.talentKey, {});
    // Called after this loop is over, so it holds its own copy of the row. SelectTalent makes the
    // checks, so an offer for a core that is already chosen does nothing but close the
    // description.
    description.offers = [this, line] {
      return std::vector<Offer>{{LG::St("L_xuanze"), [this, line] {
                                   SelectTalent(line);
                                   UIManager::uiManager->CloseDescription();
                                 }}};
    };
    markOf(item)->get<Button>()->onClick.add(
        *this, [core = talentItems[i]] { core->CreatRoleTalentRemoveMe(markOf(*core)); });
  }
}

void UI_NewGameCreatRole::BtnToNext() {
  AudioControl::me->GoGUIAudioFormChild(sounds::kPanel);
  Object& camera = UI_RoleSet::me->Camera3D->object();
  // The camera moves, not the hero, so he seems to step the other way. The distance is added to
  // wherever the camera stands at the moment.
  tweenLocalPosition(camera, camera.localPosition() + Vec3(kAside, 0, 0), 1, Ease::InOut);
  UIManager::uiManager->ActiveFalse(view_hero);
  UIManager::uiManager->ActiveTrue(view_talents);
}

Ref<UI_TalentBookItem> UI_NewGameCreatRole::candidate(int talentLine) const {
  const auto isIt = [talentLine](const auto& item) { return item->_talentLine == talentLine; };
  const auto found = std::ranges::find_if(talentItems, isIt);
  return found == talentItems.end() ? nullptr : *found;
}

void UI_NewGameCreatRole::SelectTalent(int talentLine) {
  const auto slot = std::ranges::find_if(selectBox, isEmpty);
  const Ref<UI_TalentBookItem> chosen = candidate(talentLine);
  // Refuses when all slots are taken, when the row has no candidate, or when its mark shows that
  // it is chosen already. The first two tests also guard the dereferences below.
  if (slot == selectBox.end() || !chosen || markOf(*chosen)->activeSelf()) return;
  markOf(*chosen)->setActive(true);
  UI_TalentBookItem& core = **slot;
  core.object().setLocalScale({1, 1, 1});
  core._talentLine = talentLine;
  core.icon->sprite = chosen->icon->sprite;
  // Takes over the text alone, not the offers, so the slot gets no button for choosing from here.
  core.button->object().get<UI_Description>()->des = chosen->button->object().get<UI_Description>()->des;
  UIEffectManager::me->CallUIEffectFrmChild(18, core.object().parent(), {0, -30, 0}, 1);
  AudioControl::me->GoGUIAudioFormChild(sounds::kBench);
}

void UI_NewGameCreatRole::RemoveSelectTalent(int talentLine) {
  for (const Ref<UI_TalentBookItem>& core : selectBox) {
    // Empty slots are passed over, as they may still hold this row from before. The others don't
    // move up; the next choice fills the gap. The candidate's mark is not touched here.
    if (!isEmpty(core) && core->_talentLine == talentLine) return core->object().setLocalScale({0, 0, 0});
  }
}

void UI_NewGameCreatRole::BtnSelectAuto() {
  // Relies on SelectTalent to refuse what doesn't fit. With two slots and 58 already chosen, 20
  // takes the free one and 58 is turned away; with some other core chosen, only 20 finds room.
  for (const int line : kRecommended) SelectTalent(line);
}

void UI_NewGameCreatRole::BtnToCreat() {
  if (std::ranges::none_of(selectBox, isEmpty)) return GoToWorld();
  UI_PopCom::me->Ask(LG::St("L_creat_engtalent"), LG::St("L_xuanzetj"), *this, [this] {
    // The slots have to be filled first, because GoToWorld reads the choice from them.
    BtnSelectAuto();
    GoToWorld();
  });
}

void UI_NewGameCreatRole::GoToWorld() {
  std::vector<std::string> lines;
  for (const Ref<UI_TalentBookItem>& core : selectBox) {
    if (!isEmpty(core)) lines.push_back(std::to_string(core->_talentLine));
  }
  SetTalentToRole(lines);
  AudioControl::me->GoGUIAudioFormChild(sounds::kStart);
  // Takes the way a player would: a level's button, then the battle button of the panel. The cores
  // are in the player's state by now, and the panel needs its level before the battle is called.
  UI_Level::me->object().getBelow<UI_LevelBtnSelect>()->object().get<Button>()->press();
  UI_Level::me->pannel_PopLevel->getBelow<UI_LevelPop>()->btn_goBattle->press();
}

void UI_NewGameCreatRole::SetTalentToRole(const std::vector<std::string>& lines) {
  TalentsState& save = *TalentsState::me;
  OrderedMap<std::string, int>& talents = save.dic_ChKey_TalentID_QualityID[kFirstHero];
  talents.clear();  // whoever loses the first battle chooses again
  for (const std::string& line : lines) talents[line] = kChosenCoreQuality;
  // A copy, because the answer is compared with the state as it is by then. A core that had 10 and
  // now has 30 is told as a gain of 20; one that has not grown is left out.
  const auto before = save.dic_TalentLine_HaveExp;
  tell(calls::NewGameSelectTalent{CloudList(lines.begin(), lines.end())}, *PlayFabManager::me, [before] {
    log::info("服务器：2个核心指定成功！");
    OrderedMap<int, int> gained;
    for (const auto& [talent, experience] : TalentsState::me->dic_TalentLine_HaveExp) {
      if (experience > valueIn(before, talent)) gained[talent] = experience - valueIn(before, talent);
    }
    // Runs on PlayFabManager and not on this panel, because it has to go on waiting into the
    // battle.
    if (!gained.empty()) PlayFabManager::me->start(tellInBattle(gained));
  });
}

}  // namespace game
