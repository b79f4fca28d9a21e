/*
 * Chooses the game's language and gives out texts and numbers in it. When an LG is created,
 * AwakeSetLanguge takes the saved choice, or else derives one from the computer's locale. Both
 * ways end in SetLanguage, which switches the texts and then records the result in
 * PlayFabManager::language, where Number reads it.
 */
#include "ui/lg.h"

#include <algorithm>
#include <cstdlib>

#include "backend/play_fab_manager.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/content/description.h"
#include "engine/content/texts.h"
#include "engine/io/stores.h"
#include "engine/text/fonts.h"

namespace game {

namespace {

/// What the settings panel remembers.
constexpr char kChosenLanguage[] = "Language_MyGame";

/// The language that the game speaks on a computer of this one.
std::string languageFor(const std::string& systemLanguage) {
  if (systemLanguage == "ChineseSimplified") return "Chinese";
  if (systemLanguage == "ChineseTraditional") return "Chinese (Taiwan)";
  if (systemLanguage == "Spanish") return "Spanish (Mexico)";
  if (systemLanguage == "Portuguese") return "Portuguese (Brazil)";
  return "English";
}

}  // namespace

bool LG::b_setLanguageOver = false;

BEHAVIOUR(LG) {}

LocalizedString::operator std::string() const {
  // Looked up at each conversion, so the same constant follows a change of language. Unlike
  // LG::St, a missing text is neither logged nor replaced by the term.
  const std::string* const text = world().assets().texts().find(mTerm);
  return text ? *text : "";
}

void LG::AwakeSetLanguge() {
  const auto chosen = world().stores().saveFile.get<std::string>(kChosenLanguage);
  if (chosen.empty()) {
    SetToSystemLanguage();
  } else {
    SetLanguage(chosen);
  }
  b_setLanguageOver = true;
}

void LG::SetToSystemLanguage() {
  const std::string system = GetLanguage();
  log::info("本地设备语言是：" + system);
  SetLanguage(languageFor(system));
}

std::string LG::St(const std::string& term) {
  const Texts& texts = world().assets().texts();
  // Only names with the prefix "L_" count as terms that must have a text. Others come back
  // unchanged without a message.
  if (term.starts_with("L_") && !texts.has(term)) log::error("there is no text for " + term);
  return texts.text(term);
}

std::string LG::Number(float value) {
  return Number(numberText(value));
}

std::string LG::Number(std::string text) {
  if (PlayFabManager::language == "Portuguese (Brazil)") std::ranges::replace(text, '.', ',');
  return text;
}

void LG::SetLanguage(const std::string& languageName) {
  // When the content can't provide the language, the recorded name and the letters stay as they
  // were.
  if (!world().assets().texts().choose(languageName)) return;
  // "Chinese (Taiwan)" may have found "Chinese": that is what everything else has to know.
  PlayFabManager::language = world().assets().texts().language();
  useTaiwanLetters(PlayFabManager::language == "Chinese (Taiwan)");
}

std::string LG::GetLanguage() {
  std::string locale;  // such as "zh_TW.UTF-8"
  // The first variable that is set and not empty decides, in the order of precedence that POSIX
  // gives them.
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* const value = std::getenv(variable);
    if (locale.empty() && value) locale = value;
  }
  const std::string language = locale.substr(0, 2);
  if (language == "zh") {
    // A bare "zh" or another region, such as "zh_SG", counts as simplified.
    const std::string region = locale.substr(0, 5);
    const bool isTraditional = region == "zh_TW" || region == "zh_HK" || region == "zh_MO";
    return isTraditional ? "ChineseTraditional" : "ChineseSimplified";
  }
  if (language == "en") return "English";
  if (language == "es") return "Spanish";
  if (language == "pt") return "Portuguese";
  return "Unknown";
}

}  // namespace game
