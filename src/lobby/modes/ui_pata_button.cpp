/*
 * Dresses one layer button by its state, and keeps the layer number and the lock that
 * UI_PataLayers reads when the button is pressed.
 */
#include "lobby/modes/ui_pata_button.h"

#include "engine/base/palette.h"
#include "engine/content/description.h"

namespace game {

BEHAVIOUR(UI_PataButton) {
  FIELD(tx_layer);
  FIELD(tx_state);
  FIELD(im_state);
}

void UI_PataButton::SetPaTaButton(int layer, const std::string& name, State state) {
  struct Look {
    const char *text, *sprite, *shape;
    Color color;
  };
  // Indexed by State, so the rows have to keep the order Won, Next, Locked. The second text names
  // the child of im_state that is switched on.
  static const Look kLooks[] = {{"L_layer_won", "yes", "tile C9962B", Color::hex(0xB9AE96)},
                                {"L_layer_next", "fight", "tile 5FA63C", Color::hex(0xA9E070)},
                                {"L_layer_locked", "locked", "tile 3A4D66", Color::hex(0x8094AA)}};
  const Look& look = kLooks[int(state)];
  _myLayer = layer;
  lockMe = state == State::Locked;
  const Color color_Orig = Color::hex(palette::kText), color_Lock = Color::hex(0xA5A5A2);
  tx_layer->text = name;
  tx_layer->color = lockMe ? color_Lock : color_Orig;
  if (lockMe) object().get<Image>()->shape = "button off";
  tx_state->text = look.text;
  tx_state->color = look.color;
  im_state->shape = look.shape;
  // Other icons aren't switched off, so this suits a fresh copy of the template, as UI_PataLayers
  // uses it.
  const Ref<Object> icon = im_state->object().child(look.sprite);
  icon->setActive(true);
}

}  // namespace game
