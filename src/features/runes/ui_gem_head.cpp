/*
 * Draws a gem from its key alone and passes presses on to the panel it lies in. Two values named
 * status work together: the icon's own tells where it lies, and that of UI_GemChoice tells what
 * the lists are open for. They differ in case, "inBag" for an icon and "InBag" for the lists.
 * CreatGemAntSetStatus() fills whole lists, using the template that UI_Rune holds.
 */
#include "features/runes/ui_gem_head.h"

#include "data/tables.h"
#include "engine/base/palette.h"
#include "engine/content/description.h"
#include "features/runes/ui_diamond_synthetic.h"
#include "features/runes/ui_rune.h"
#include "features/runes/ui_rune_gem_des.h"
#include "features/runes/ui_rune_level_up.h"
#include "features/runes/ui_rune_t_part.h"
#include "rules/gems.h"
#include "ui/filled_list.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// The one that its model has: "gem=FF8F7A".
Color colorOf(const Sprite& gem) {
  // Without a "=", find gives npos, and npos + 1 is 0, so the whole text is parsed. Text that is
  // no colour gives the default one.
  return parseColor(gem.colors.substr(gem.colors.find('=') + 1)).value_or(Color());
}

}  // namespace

BEHAVIOUR(UI_GemHead) {
  FIELD(im_gem);
  FIELD(im_mark);
  FIELD(im_exp);
  FIELD(im_frame).optional();
  FIELD(txLv);
  FIELD(title).optional();
  FIELD(selecMeOBJ);
  FIELD(tx_eatMeExp).optional();
}

BEHAVIOUR(UI_GemChoice) {}

void UI_GemHead::started() {
  object().get<Button>()->onClick.add(*this, [this] { DownPointer(); });
  // Asked through a function, as the status changes while the icon lives.
  if (const Ref<UI_Description> description = object().get<UI_Description>())
    description->heldHere = [] { return UI_GemChoice::me->status != "InBag"; };
}

void UI_GemHead::ShowGem(const std::string& gemKey) {
  const GemKey gem = gemKeyOf(gemKey);
  const Rune_GemDataClass& row = (*Tables::me->dataGemM)[gem.row];
  key = gemKey;
  im_gem->sprite = row.icon;
  im_mark->sprite = (*Tables::me->dataSetM)[gem.sets[0]].icon;
  // Set 0 means a gem without a set, so its mark is hidden.
  im_mark->object().setActive(gem.sets[0] > 0);
  im_exp->fill = UI_Rune::GetShowGemHeadExp(gemKey, row._level);
  if (im_frame) im_frame->tint = colorOf(*row.icon);
  txLv->text = LG::St("L_level") + std::to_string(row._level);
  if (title) title->text = LG::St((*Tables::me->dataGemAddSetM)[gem.kind].name);
  if (const Ref<UI_Description> description = object().get<UI_Description>())
    description->des = UI_Rune_GemDes::Describe(gemKey);
}

void UI_GemHead::DownPointer() {
  if (status == "inTeam") {
    // The object that holds the icon is named after its position on the board.
    UI_Rune::me->SelectPosition(object().getAbove<UI_Rune_GemFather>()->object().name());
  } else if (status == "inLevelUp") {
    UI_Rune_LevelUp::me->ClickMeToLevelUp(*this);
  } else if (status == "inSyn") {
    // Icons with "inDiamondSave" match no branch, so a press on them does nothing.
    UI_DiamondSynthetic::me->ClickGem(key);
  } else if (status == "inBag" && UI_GemChoice::me->status == "InRune") {
    UI_Rune::me->ReplaceHead(key);
  }
}

void UI_GemHead::OpenGemDes() {
  const Ref<Object> panel = UI_Rune::me->gemDesBagPannel;
  UIManager::uiManager->SetOpenPannel_LastSibling(panel);
  panel->get<UI_Rune_GemDes>()->SetAndOpenGemDesPannel(*this);
}

void UI_GemHead::CreatGemAntSetStatus(const Ref<Object>& grid, const std::vector<std::string>& keys,
                                      const std::string& status) {
  fillList(grid, UI_Rune::me->gemHeadPrefab->object(), keys.size(), [&](const Object& cell, std::size_t i) {
    UI_GemHead& head = *cell.get<UI_GemHead>();
    head.status = status;
    // ShowGem() doesn't touch the ring, so it is put out here; the panels light it afterwards.
    head.selecMeOBJ->setActive(false);
    head.ShowGem(keys[i]);
  });
}

}  // namespace game
