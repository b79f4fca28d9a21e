// Small behaviours that panels share.
#include "engine/anim/tween.h"
#include "support/ui_test.h"
#include "ui/scroll_manager.h"
#include "ui/ui_button_feed_back.h"
#include "ui/ui_effect_manager.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// Gives the widgets a manager with just a canvas and an overlay. It is filled while inactive, as
// the manager should not run without them, and a frame is run before any test begins.
class SmallBehavioursTest : public UiTest {
 protected:
  SmallBehavioursTest() {
    const Ref<Object> root = world.create("UIManager");
    root->setActive(false);
    ui = root->add<UIManager>();
    ui->staticCanvas = canvas->get<Canvas>();
    ui->waitPannle = rectangle("wait", {10, 10});
    root->setActive(true);
    world.frame();
  }
  Ref<UIManager> ui;
};

TEST_F(SmallBehavioursTest, ListsGrowWithTheirRowsAndNeverShrink) {
  // Twelve rows need 360, or 30 each. A list of 300 grows to that, while one of 400 is tall enough
  // and keeps its height.
  for (const auto& [height, grown] : {std::pair{300.f, 360.f}, {400.f, 400.f}}) {
    const Ref<Object> content = rectangle("content", {200, height}, {50, 50});
    for (int row = 0; row < 12; ++row) world.create("row", content);
    const Ref<ScrollManager> list = content->add<ScrollManager>();
    list->b_gridPosSetOver = true;
    // With the flag set, the first call leaves the size alone. Only the second measures the rows
    // and moves the content from (50, 50) to the origin.
    list->SetThisScoll();
    EXPECT_EQ(content->rectSize().y, height) << "the caller has placed it";
    list->SetThisScoll();
    EXPECT_EQ(content->rectSize().y, grown);
    EXPECT_EQ(content->localPosition(), Vec3(0, 0, 0));
  }
}

TEST_F(SmallBehavioursTest, ButtonsStandOutUnderThePointer) {
  const Ref<Object> button = rectangle("button", {100, 60}, {200, 0});
  button->add<Button>();
  const Ref<Image> image = button->add<Image>();
  const Ref<UI_ButtonFeedBack> feedback = button->add<UI_ButtonFeedBack>();
  feedback->mouseInOut = true;
  feedback->buttonLightType = ButtonLightType::color;
  feedback->selectColor = Color::hex(0xFF0000);
  feedback->selectLightAniON = true;
  // Made outside the button on purpose: the feedback has to move it there when the pointer
  // arrives.
  feedback->obj_selectLight = rectangle("light", {10, 10});
  world.frame();
  click(button);
  EXPECT_EQ(image->tint, Color::hex(0xFF0000));
  EXPECT_EQ(feedback->obj_selectLight->parent(), button);
  // Away from the button, so the tint must return to the default colour.
  movePointer({10, 10});
  EXPECT_EQ(image->tint, Color());
}

TEST_F(SmallBehavioursTest, EffectsStayForTheirTimeOrUntilTheyAreCleared) {
  const Ref<UIEffectManager> effects = world.create("effects")->add<UIEffectManager>();
  effects->uiEffects = {world.create("sparks")};
  const Ref<Object> slot = rectangle("slot", {96, 96});
  // Three effects on one slot: one for 1 s, one for 99 s, and one that starts after 0.5 s and
  // lasts 4 s. Only two are there at once; after 1.1 s the first has gone and the late one has
  // come, which makes two again.
  effects->CallUIEffectFrmChild(0, slot, 1);
  effects->CallUIEffectFrmChild(0, slot, 99);
  effects->CallUIEffectFrmChildDelay(0, slot, {10, 0, 0}, 4, 0.5f);
  effects->CallUIEffectFrmChild(1, slot, 1);  // there is no such effect
  EXPECT_EQ(slot->childCount(), 2);
  world.run(1.1);
  ASSERT_EQ(slot->childCount(), 2);
  // The late one is now the second child. It stands at the offset it was given, with 500 added in
  // depth.
  EXPECT_EQ(slot->child(1)->localPosition(), Vec3(10, 0, 500));
  effects->DestroyAllUIEffect();
  // Runs past 4.5 s, when the time of the late effect would have ended, so its countdown also
  // meets an effect that has already been cleared.
  world.run(3.5);
  EXPECT_EQ(slot->childCount(), 0);
}

}  // namespace
}  // namespace game
