/*
 * Moves the highlight to the pressed tab and puts texts and images back to the base colour before
 * the pressed one is coloured, so the tab chosen before needn't be remembered.
 */
#include "ui/ui_toggles.h"

#include "engine/content/description.h"

namespace game {

BEHAVIOUR(UI_Toggles) {
  FIELD(btnSwitchLight).optional();
  FIELD(localV2);
  FIELD(toggleTexts);
  FIELD(toggleImages).optional();
  FIELD(baseColor);
  FIELD(toColor);
  FIELD(grid).optional();
  FIELD(gridResetV2);
}

void UI_Toggles::BtnSwitchChange(const Ref<Button>& button) {
  // Without a button nothing changes, not even the place of the grid.
  if (!button) return;
  if (grid) grid->setLocalPosition({gridResetV2, 0});
  if (btnSwitchLight) {
    btnSwitchLight->setParent(button->object(), Keep::Local);
    btnSwitchLight->setFirstSibling();
    btnSwitchLight->setLocalPosition({localV2, 0});
  }
  for (const Ref<Label>& text : toggleTexts) text->color = baseColor;
  for (const Ref<Image>& image : toggleImages) image->tint = baseColor;
  if (const Ref<Label> text = button->object().getBelow<Label>()) text->color = toColor;
  if (!toggleImages.empty()) button->object().child(0)->get<Image>()->tint = toColor;
}

}  // namespace game
