// What the player sees and hears of a unit besides its attacks.
#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/hud/ui_hp_slider.h"
#include "battle/hud/ui_role_chat.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/look/look.h"
#include "engine/ui/ui.h"
#include "ui/audio_control.h"
#include "ui/lg.h"

namespace game {

namespace {

constexpr float kLow = 0.45f;     ///< share of hit points
constexpr int kComplaints = 3;    ///< until it recovers
constexpr float kMarked = 0.09f;  ///< width of an outline
const Color kInRange = Color::hex(0x5CFF6E);
const Color kLastStand = Color::hex(0xFFD24A);
const Color kBond = Color::hex(0x6FB6FF);

}  // namespace

// Colours the bar at 45 percent or less and lets the unit complain. After three complaints further
// hits only colour the bar, until HPColorToBack() resets the count.
void TankAI::HPColorToRed() {
  if (!alive() || hpShare() > kLow || !hpSlider) return;
  hpSlider->object().get<UI_HpSlider>()->BloodChangeToRed();
  if (_roleChatMinHpCount >= kComplaints) return;
  ++_roleChatMinHpCount;
  CallRoleChat(RoleChatTrigger::HPMin);
}

// Speaks only if the point above the unit lies strictly inside the visible screen.
void TankAI::CallRoleChat(RoleChatTrigger chatTrigger) const {
  if (b_iAmBackTank || !UI_RoleChat::me || !hpPosition) return;
  const auto& lines = (*Tables::me->dataTankM)[_myLine].roleChat;
  const Vec3 at = GameManager::gameManager->mainCamera->worldToScreen(hpPosition->position());
  const Vec2 room = world().ui().visibleSize();
  // A point behind the camera can still project to coordinates within the screen, hence the test
  // of z.
  const bool isSeen = at.z > 0 && at.x > 0 && at.y > 0 && at.x < room.x && at.y < room.y;
  if (lines && isSeen) UI_RoleChat::me->CallRoleChat(*lines, chatTrigger, Vec2(at));
}

// The counterpart of HPColorToRed(), called after healing. Below 45 percent it leaves both the
// colour and the count of complaints alone, so small heals do not bring the complaints back.
void TankAI::HPColorToBack() {
  if (hpShare() < kLow || !hpSlider) return;
  hpSlider->object().get<UI_HpSlider>()->BloodChangeToReset();
  _roleChatMinHpCount = 0;
}

void TankAI::ChangeOutLineColor() {
  ChangeOutLineColorMethod(kInRange, kMarked);
}

// Same colour as ChangeOutLineColor() but half the width, 0.045, so that pointing at a unit looks
// weaker than marking it.
void TankAI::showPointedAt() {
  ChangeOutLineColorMethod(kInRange, kMarked / 2);
}

// Returns to the outline that the current state asks for: the one for wuDi takes precedence over
// the saved colour and width.
void TankAI::ResetOutLineColor() {
  wuDi ? ChangeOutLineColorMethod(kLastStand, kMarked)
       : ChangeOutLineColorMethod(saveOutLineColor, _toonWidth);
}

void TankAI::setInvulnerable(bool now) {
  // Must be set before the reset, which reads it to choose the outline.
  wuDi = now;
  ResetOutLineColor();
}

void TankAI::ShowDXRangeMesh(bool show) {
  const Ref<Object> pattern = GameManager::gameManager->rangeDuxingMesh;
  if (!duxingTrue || !pattern) return;
  // The mesh is copied on the first call and kept as a child of the unit; later calls only switch
  // it on or off.
  if (!rangeMesh_duxing) {
    rangeMesh_duxing = world().copy(pattern, object());
    rangeMesh_duxing->setLocalPosition({0, 1.5f, 0});
    rangeMesh_duxing->setLocalScale(Vec3(0.5f));
  }
  rangeMesh_duxing->setActive(show);
}

void TankAI::TextAniTalent(const std::string& text) {
  floatText(text, GameManager::colorTalent);
}

void TankAI::TextAniDevice(const std::string& text) {
  floatText(text, GameManager::colorDevice);
}

// Shows a given text once and remembers it in TextAniOneceList; a repeat is dropped without a
// sign.
void TankAI::TextAniOnece(const std::string& text) {
  if (std::ranges::count(TextAniOneceList, text)) return;
  TextAniOneceList.push_back(text);
  TextAniTalent(text);
}

void TankAI::TextAniGroup(const std::string& text) {
  floatText(text, kBond);
}

void TankAI::sayTalent(int row, const std::string& count) {
  // The name goes through LG::St before the count is joined to it, since the joined text is no
  // longer the name alone.
  TextAniTalent(LG::St((*Tables::me->dataTalent)[row].name) + count);
}

void TankAI::sayDevice(int row) {
  TextAniTalent((*Tables::me->dataDeviceM)[row].name);
}

// The common end of the floating texts here. Without a TextBloodManager nothing is shown, and
// callers need not check for it.
void TankAI::floatText(const std::string& text, const Color& color) {
  if (TextBloodManager::me)
    TextBloodManager::me->TextAni(LG::St(text), model->position(), color, "TalentAction", 2);
}

void TankAI::SetStarUp() {
  // rises_ acts as a lock for one second: two calls within that time raise _myStar by one, not
  // two.
  if (rises_.running()) return;
  ++_myStar;
  CreatEffect("EF_buff_tiSheng", 1, model->position());
  // The task itself does nothing; it exists so that rises_.running() stays true for the second.
  rises_ = later(1, [] {});
}

void TankAI::PlayJunmIn() {
  // Played before the audio is checked, so the jump is seen even without sound.
  animator->play("JumpIn");
  if (!AudioControl::me) return;
  AudioControl::me->GoGUIAudio("placeTank");
  if (!tankTalkAudio) return;
  AudioControl::me->GoAuodio(tankTalkAudio);
  CreatEffect("EF_ready_JumpInBattle", 1, model->position());
}

}  // namespace game
