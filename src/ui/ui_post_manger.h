// The game's announcement.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_PostManger final : public OnlyOne<UI_PostManger> {
 public:
  Ref<Label> tx_title, tx_content;
  Ref<Image> im_postTitle;                     ///< the picture above the text
  std::string url_image;                       ///< where it comes from; empty: it stays as it is
  Color color_loading = Color::hex(0x805876);  ///< its tint meanwhile
  SpriteRef saveSprite;                        ///< once it was downloaded

  /// "postContent": the notice that the game service has sent.
  void CallMe(const std::string& type);
  void BtnCloseSet();

 private:
  void download();
};

}  // namespace game
