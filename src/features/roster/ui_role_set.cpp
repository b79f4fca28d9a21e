/*
 * Runs the detail view of the selected hero: his figure on a stage with its own camera, the level
 * box and the lock. BtnOpenSet() remembers in frmId and fromPannel where the player came from,
 * covers that panel and brings in UI_Left, whose ShowPage() calls back into MakeRoom() for the
 * camera and the level box. BtnCloseSet() undoes this in turn and returns the borrowed heads. The
 * hero is always UI_TeamEdit's selectChKey, and iAmOpen tells the other panels which layout to
 * use.
 */
#include "features/roster/ui_role_set.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "battle/units/unit_owner.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "engine/ui/ui.h"
#include "features/roster/hero_figure.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_talent_deportation.h"
#include "features/roster/ui_team_edit.h"
#include "features/tavern/ui_hero_store.h"
#include "lobby/lobby_manager.h"
#include "lobby/lobby_role_set.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/shown_attributes.h"
#include "ui/ui_button_feed_back.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kHighestLevel = 50;

bool isOnTeam(const std::string& hero) {
  return std::ranges::count(RosterState::me->inTeamList, hero) > 0;
}

}  // namespace

BEHAVIOUR(UI_RoleSet) {
  FIELD(Camera3D).optional();
  FIELD(roleBox).optional();
  FIELD(light_island).optional();
  FIELD(gridRole);
  FIELD(besideHero);
  FIELD(myLock);
  FIELD(btn_depor);
  FIELD(box_LvUpAndReset);
  FIELD(obj_levelIsMax);
  FIELD(tx_levelNow);
  FIELD(tx_levelNext);
  FIELD(tx_levelGain);
  FIELD(mask_btnLvUp);
  FIELD(mask_roleRune).optional();
  ACTION(BtnOpenSet);
  ACTION(BtnCloseSet);
  ACTION(BtnMeToLobby);
}

namespace {

/// What reaching a level brings: damage of the kind that the hero deals, and health.
std::string gainOfLevel(const std::string& hero, int level) {
  // Index 0 is the level before, index 1 the level reached: for level 8 the values of 7 and 8 are
  // compared.
  const HeroWorth worth[] = {heroWorth(hero, level - 1), heroWorth(hero, level)};
  const auto shown = [&worth](int which, const std::string& name) {
    // The result is used without a check, so both lists have to contain each name asked for here.
    return *std::ranges::find(worth[which].attributes, name, &ShownAttribute::name);
  };
  // Decided once, at the lower level, so that both numbers of the line are of the same kind. Equal
  // values count as damageWL.
  const bool isElemental = shown(0, "damageYS").value > shown(0, "damageWL").value;
  std::string text;
  for (const auto& [name, term] :
       {std::pair(isElemental ? "damageYS" : "damageWL", "L_shanghai"), std::pair("hp", "L_att_hp")}) {
    text += (text.empty() ? "" : "   ") + LG::St(term) + " " + shown(0, name).text + " <color=confirm>→ " +
            shown(1, name).text + "</color>";
  }
  return text;
}

}  // namespace

void UI_RoleSet::started() {
  // The place set in the scene is the base for each later camera move, so moves do not add up.
  cameraPlace_ = Camera3D->object().localPosition();
  front_ = roleBox->localAngles();
}

void UI_RoleSet::frame() {
  if (!PlayFabManager::me) return;
  levels_.isUnderWay(PlayFabManager::me->ch_LevelIsEditChge) ? ShowMask_BtnLvUp() : HideMask_BtnLvUp();
  runePages_.isUnderWay(PlayFabManager::me->runeDetailIsChge) ? ShowMask_BtnInRune() : HideMask_BtnInRune();
}

void UI_RoleSet::BtnOpenSet(bool frmChHead) {
  const std::string hero = UI_TeamEdit::me->selectChKey;
  // A call from a head, or while the view is open, just changes the hero; covering the panels
  // again would overwrite where the player came from.
  const bool opens = !frmChHead && !iAmOpen;
  if (opens) coverOthers();
  // Has to be set before CallLeftSet(), which chooses the layout with tabs by it.
  iAmOpen = true;
  myLock->ResetLockStatus(hero);
  btn_depor->object().setActive(frmId != HeroView::Team && !isOnTeam(hero));
  ShowWhetherHeStays();
  UI_Left::me->CallLeftSet(frmId);
  ShowHideLevelUpBox(frmId == HeroView::Team);
  showHero();
  // Comes after CallLeftSet(), because that also moves the camera, by way of MakeRoom().
  if (opens) stepBack();
}

void UI_RoleSet::ShowWhetherHeStays() {
  const UI_TalentDeportation& farewell = *btn_depor->object().get<UI_TalentDeportation>();
  showReady(btn_depor, !farewell.B_RoleIsLock(false) && !farewell.B_RoleInTeam(false), "button danger");
}

/// The view opens close to the hero.
void UI_RoleSet::stepBack() {
  constexpr float kCloser = 3;
  Object& camera = Camera3D->object();
  camera.setLocalPosition(cameraPlace_ + Vec3(0, 0, kCloser));
  tweenLocalPosition(camera, cameraPlace_, 1, Ease::Out);
}

void UI_RoleSet::coverOthers() {
  UI_TeamEdit& team = *UI_TeamEdit::me;
  UIManager& ui = *UIManager::uiManager;
  const bool isFromStore = UI_HeroStore::me->Opening;
  // The team panel goes first, then the store; the bag is what remains when neither is open.
  frmId = team.iAmOpen ? HeroView::Team : isFromStore ? HeroView::Store : HeroView::Bag;
  fromPannel = frmId == HeroView::Team  ? Ref<Object>(team.object())
               : frmId == HeroView::Bag ? team.choicePannel
                                        : Ref<Object>(UI_HeroStore::me->object());
  if (isFromStore) team.closeDisHide->HidePannel();
  if (frmId == HeroView::Team && isOnTeam(team.selectChKey)) takeHeads();
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(false);
  if (ui.bigBg_role) ui.bigBg_role->setActive(true);
  ui.SetChildClosePannel(fromPannel);
  ui.SetChildOpenPannel(object());
  Camera3D->setEnabled(true);
  LobbyManager::me->goldExpCom->Show_Exp_Gold();
}

void UI_RoleSet::takeHeads() {
  // The team's heads themselves move into this view, not copies of them. BtnCloseSet() hands them
  // back to UI_ChBag.
  for (const Ref<UI_ChHead>& head : UI_TeamEdit::me->team->allBelow<UI_ChHead>()) {
    head->object().setParent(gridRole, Keep::Local);
    head->HideDownBtn();
    head->ShowFoot(false);
  }
  fitRing();
}

/// Heads change their size when they come here and when they go back.
void UI_RoleSet::fitRing() {
  const Ref<Object> selected = LobbyManager::me->selectHead;
  if (selected && frmId == HeroView::Team) selected->get<UI_ChHead>()->SetSelectLight(false);
}

void UI_RoleSet::BtnCloseSet() {
  if (!iAmOpen) return;
  UIManager& ui = *UIManager::uiManager;
  UI_TeamEdit& team = *UI_TeamEdit::me;
  // Has to come while iAmOpen is still true, since ShowPage() otherwise returns before it resets
  // the tabs, the camera and the talent and class pages.
  UI_Left::me->ShowPage(UI_Left::Attributes);
  iAmOpen = false;
  Camera3D->setEnabled(false);
  // Two different questions: where the view was opened from, and whether the store is open now.
  // They differ when the store was closed or opened in the meantime.
  const bool isFromStore = frmId == HeroView::Store, leadsToStore = UI_HeroStore::me->Opening;
  if (isFromStore) team.closeDisHide->DisPlayPannel();
  if (leadsToStore)
    LobbyManager::me->goldExpCom->Show_HeroStoreNeed();
  else
    LobbyManager::me->goldExpCom->Show_Gold_Diamond();
  ui.SetChildClosePannel(object());
  ui.SetChildClosePannel(UI_Left::me->object());
  if (!isFromStore || leadsToStore) ui.SetChildOpenPannel(fromPannel);  // unless it was closed meanwhile
  if (ui.bigBg_role) ui.bigBg_role->setActive(false);
  if (ui.bigBg_teamEidt) ui.bigBg_teamEidt->setActive(!isFromStore);
  UI_ChBag::me->HeadRebackToTeam(gridRole->allBelow<UI_ChHead>());
  team.ResetAllCostShow();
  team.MarkWhoCanGrow();
  if (team.b_ChChoiceIsOpen)
    UI_Left::me->CallLeftSet(frmId);  // the ring is around whom the player looked at
  else
    fitRing();
  LobbyRoleSet::me->RoleToLobby();
  if (leadsToStore) UI_HeroStore::me->ChooseFirst();
}

void UI_RoleSet::BtnMeToLobby() {
  RunState::lobbyRoleKey = UI_TeamEdit::me->selectChKey;
  world().stores().preferences.set("lobbyRoleKey", RunState::lobbyRoleKey);
  UIManager::uiManager->CallPrompt(LG::St("L_hero_tolobby"), kLongDoneToast);
}

void UI_RoleSet::Show3DRole(int tankLine) {
  // Forgets who stood there, so that the next showHero() places its figure anew even for the same
  // hero and weapon.
  onStage_.clear();
  showFigure(tankLine, (*Tables::me->dataTankM)[tankLine].weaponLine, roleBox);
}

void UI_RoleSet::showHero() {
  roleBox->setLocalAngles(front_);  // the player may have turned who stood there
  const std::string& hero = UI_TeamEdit::me->selectChKey;
  const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(hero);
  // Hero and weapon together identify the figure: a changed weapon builds it again, while a mere
  // refresh leaves it standing and does not repeat the jump. A hero without a weapon gives his key
  // and a bare "=".
  const std::string shown = hero + '=' + (weapon ? *weapon : "");
  if (shown == onStage_) return;
  onStage_ = shown;
  const Ref<Object> figure = poseFigure(hero, roleBox);
  if (const Ref<Animator> animator = figure ? figure->get<Animator>() : Ref<Animator>())
    animator->play("JumpIn");
}

void UI_RoleSet::ShowHideLevelUpBox(bool show) {
  const std::string& hero = UI_TeamEdit::me->selectChKey;
  // Without a position the level counts as 0 and both boxes are hidden. With one, level 49 shows
  // the box for levelling up and level 50 the note that it is the highest.
  const bool hasPosition = show && isOnTeam(hero) && UI_Left::me->page == UI_Left::Attributes;
  const int level = hasPosition ? RosterState::me->dic_ChKey_Level.at(hero) : 0;
  obj_levelIsMax->setActive(level >= kHighestLevel);
  box_LvUpAndReset->setActive(hasPosition && level < kHighestLevel);
  tx_levelNow->text = std::to_string(level);
  tx_levelNext->text = std::to_string(level + 1);
  if (box_LvUpAndReset->active()) tx_levelGain->text = gainOfLevel(hero, level + 1);
}

void UI_RoleSet::MakeRoom(bool isPageWide) {
  besideHero->setActive(!isPageWide);
  light_island->setActive(isPageWide);
  // Reads the page from UI_Left, which ShowPage() has stored before it calls this.
  ShowHideLevelUpBox(frmId == HeroView::Team);
  Vec3 place = cameraPlace_;
  if (isPageWide) {
    // The hero comes over the right column, and a little farther away: his values lie below him
    constexpr float kColumn = 300, kHigher = 0.3f, kFarther = 2;  // canvas units from the right, world units
    place += Vec3(0, kHigher, -kFarther);
    Object& camera = Camera3D->object();
    const Vec3 hero = roleBox->position(), now = camera.localPosition();
    camera.setLocalPosition(place);
    // Measured with the camera briefly at its new distance, because the width of a world unit on
    // the screen depends on it.
    const float perUnit = Camera3D->worldToScreen(hero + Vec3(1, 0, 0)).x - Camera3D->worldToScreen(hero).x;
    // Back to where it was, so that the tween starts from what the player sees.
    camera.setLocalPosition(now);
    // Moving the camera left shifts the hero right. With a visible width of 1920 he has to go 960
    // - 300 = 660 from the middle; at 110 per world unit that is 6 units.
    place.x -= (world().ui().visibleSize().x / 2 - kColumn) / perUnit;
  }
  tweenLocalPosition(Camera3D->object(), place, 0.25f, Ease::InOut);
}

}  // namespace game
