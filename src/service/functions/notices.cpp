// What the service tells every player.
#include <array>
#include <utility>

#include "backend/calls/sign_in.h"
#include "rules/talent_boxes.h"
#include "service/functions.h"

namespace game {

namespace {

constexpr int kNotice = 1;  ///< raised with each new text of "L_notice"

/// The chances of all talent boxes: their names and those of the qualities.
std::string boxChances(const std::array<const char*, 3>& boxes, const std::array<const char*, 5>& qualities) {
  std::string text;
  for (std::size_t box = 0; box < boxes.size(); ++box) {  // those for keys are all alike
    text += std::string(box > 0 ? "<br><br>" : "") + "<#FFFFFF><b>" + boxes[box] + "</b></color>";
    for (std::size_t i = 0; i < qualities.size(); ++i) {
      const int chance = kTalentBoxes[box].chances[i];
      if (chance > 0) text += std::string("<br>") + qualities[i] + ' ' + std::to_string(chance) + '%';
    }
  }
  return text;
}

}  // namespace

CLOUD_FUNCTION(GetPost) {
  const bool isNews = std::exchange(account.uses["notice"], kNotice) < kNotice;
  OrderedMap<std::string, std::string> notice;
  if (isNews) notice["English"] = "L_notice";  // a term, so in all languages
  return {
      .postContent = notice,
      .pub_talentBoxPer =
          {{"English", boxChances({"Found core", "Fine found core", "Cores for keys"},
                                  {"Common", "Fine", "Rare", "Epic", "Legendary"})},
           {"Chinese",
            boxChances({"捡来的核心", "精良核心", "钥匙核心"}, {"普通", "精良", "稀有", "史诗", "传说"})},
           {"Chinese (Taiwan)",
            boxChances({"撿來的核心", "精良核心", "鑰匙核心"}, {"普通", "精良", "稀有", "史詩", "傳說"})},
           {"Spanish (Mexico)", boxChances({"Núcleo hallado", "Buen hallazgo", "Núcleos con llave"},
                                           {"Común", "Fino", "Raro", "Épico", "Legendario"})},
           {"Portuguese (Brazil)", boxChances({"Núcleo achado", "Belo achado", "Núcleos com chave"},
                                              {"Comum", "Fino", "Raro", "Épico", "Lendário"})}},
  };
}

}  // namespace game
