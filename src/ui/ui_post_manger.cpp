/*
 * Opens the announcement panel and, for "postContent", fills in the notice and its picture. A
 * picture that was downloaded stays in saveSprite and is used again at later openings.
 */
#include "ui/ui_post_manger.h"

#include "backend/play_fab_manager.h"
#include "engine/content/description.h"
#include "engine/io/web.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_PostManger) {
  FIELD(tx_title);
  FIELD(tx_content);
  FIELD(im_postTitle);
  FIELD(url_image);
  FIELD(color_loading);
  ACTION(CallMe);
  ACTION(BtnCloseSet);
}

void UI_PostManger::CallMe(const std::string& type) {
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
  if (type != "postContent") return;
  tx_title->text = LG::St("L_gonggao");
  if (const std::string* const notice = PlayFabManager::me->dic_postType_content.find(type))
    tx_content->text = *notice;
  if (saveSprite)
    im_postTitle->sprite = saveSprite;
  else if (!url_image.empty())
    download();
}

void UI_PostManger::download() {
  im_postTitle->tint = color_loading;
  world().web().send({.address = url_image}, *this, [this](WebReply& reply) {
    im_postTitle->tint = Color();
    // Checks the first four bytes of the PNG signature. Anything else leaves saveSprite empty, so
    // the next opening tries again.
    const bool isPicture = reply.succeeded() && reply.body().starts_with("\x89PNG");
    if (!isPicture) return;
    saveSprite = std::make_shared<Sprite>(Sprite{.name = url_image, .png = reply.body()});
    im_postTitle->sprite = saveSprite;
  });
}

void UI_PostManger::BtnCloseSet() {
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
