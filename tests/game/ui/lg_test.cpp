/*
 * Checks which language the game starts in and how terms and numbers follow it. A small table of
 * texts is loaded, LG is added to an object to go through its start, and the language is read back
 * from the texts. A saved choice goes before the system's locale, which in turn falls back to
 * English.
 */
#include "ui/lg.h"

#include <cstdlib>

#include "backend/play_fab_manager.h"
#include "engine/content/assets.h"
#include "engine/content/texts.h"
#include "engine/io/stores.h"
#include "support/world_test.h"

namespace game {
namespace {

class LanguageTest : public WorldTest {
 protected:
  LanguageTest() {
    world.assets().texts().add("texts",
                               "term,English,Chinese,Chinese (Taiwan),Spanish\n"
                               "L_lingqu,Claim,领取,領取,Reclamar\n");
  }
  ~LanguageTest() override {
    // The environment belongs to the whole process, so a locale left here would reach later tests.
    unsetenv("LC_ALL");
    LG::SetLanguage("English");  // it outlives the world
  }

  std::string languageAfterStart() {
    world.create("LG")->add<LG>();
    return world.assets().texts().language();
  }
};

TEST_F(LanguageTest, ComesFromTheSystemAtFirst) {
  for (const auto& [locale, language] : {std::pair{"zh_CN.UTF-8", "Chinese"},
                                         {"zh_TW.UTF-8", "Chinese (Taiwan)"},
                                         {"zh_MO.UTF-8", "Chinese (Taiwan)"},
                                         {"es_MX.UTF-8", "Spanish"},
                                         {"de_DE.UTF-8", "English"},
                                         {"C", "English"}}) {
    setenv("LC_ALL", locale, 1);
    EXPECT_EQ(languageAfterStart(), language) << locale;
    EXPECT_EQ(PlayFabManager::language, language) << "as the content calls it";
  }
}

TEST_F(LanguageTest, IsWhatThePlayerChose) {
  setenv("LC_ALL", "es_MX.UTF-8", 1);
  world.stores().saveFile.set("Language_MyGame", "Chinese");
  EXPECT_EQ(languageAfterStart(), "Chinese");
}

TEST_F(LanguageTest, TermsFollowIt) {
  EXPECT_EQ(std::string(LG::L_lingqu), "Claim");
  LG::SetLanguage("Chinese");
  EXPECT_EQ(std::string(LG::L_lingqu), "领取");
  // No column has this name, so the language stays Chinese.
  LG::SetLanguage("Klingon");
  EXPECT_EQ(LG::St("L_lingqu"), "领取");
  expectError("no text for L_ no such");
  EXPECT_EQ(LG::St("L_ no such"), "L_ no such");
  // A constant without a text gives an empty string, while St gives back the term.
  EXPECT_EQ(std::string(LG::L_tuichu), "");
}

TEST_F(LanguageTest, NumbersFollowIt) {
  // The heading alone makes the language known; otherwise the switch would be ignored.
  world.assets().texts().add("texts", "term,Portuguese (Brazil)\n");
  EXPECT_EQ(LG::Number(2.5f), "2.5");
  LG::SetLanguage("Portuguese (Brazil)");
  EXPECT_EQ(LG::Number(2.5f), "2,5");
}

}  // namespace
}  // namespace game
