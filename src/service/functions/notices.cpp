// What the service tells every player.
#include <algorithm>

#include "backend/calls/sign_in.h"
#include "engine/content/assets.h"
#include "engine/content/texts.h"
#include "rules/talent_boxes.h"
#include "service/functions.h"

namespace game {

namespace {

constexpr int kWelcome = 1;        ///< for newcomers alone
constexpr int kNotice = kWelcome;  ///< raised with each new text of "L_notice"

/// The chances of all talent boxes.
std::string boxChances(const std::string& language) {
  const Texts& texts = world().assets().texts();
  std::string text;
  for (const TalentBoxKind& box : kTalentBoxes) {
    const bool takesKeys = box.pause == 0;
    const std::string name = takesKeys ? "L_box_keys" : std::string("L_box_") + box.name;
    text += std::string(text.empty() ? "" : "<br><br>") + "<#FFFFFF><b>" + texts.text(name, language) +
            "</b></color>";
    for (std::size_t quality = 0; quality < box.chances.size(); ++quality) {
      if (box.chances[quality] == 0) continue;
      text += "<br>" + texts.text("L_name_q" + std::to_string(quality), language) + ' ' +
              std::to_string(box.chances[quality]) + '%';
    }
    if (takesKeys) break;  // those for keys are all alike
  }
  return text;
}

}  // namespace

CLOUD_FUNCTION(GetPost) {
  int& told = account.uses["notice"];
  if (!account.levelStars.empty()) told = std::max(told, kWelcome);
  calls::Notices notices;
  if (told < kNotice) notices.postContent["English"] = "L_notice";  // a term, so in all languages
  for (const std::string& language : world().assets().texts().languages())
    notices.pub_talentBoxPer[language] = boxChances(language);
  return notices;
}

CLOUD_FUNCTION(NoticeRead) {
  account.uses["notice"] = kNotice;
}

}  // namespace game
