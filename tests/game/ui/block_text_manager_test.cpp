/*
 * Types text into a field that carries a BlockTextManager and reads back what is left of it, with
 * banned words turned into one star per character.
 */
#include "ui/block_text_manager.h"

#include "backend/play_fab_manager.h"
#include "support/ui_test.h"

namespace game {
namespace {

class BannedWordsTest : public UiTest {
 protected:
  ~BannedWordsTest() override { PlayFabManager::language = ""; }

  std::string typed(const std::string& text) {
    // Emptying the field first makes a repeated text a change again.
    input->set("");
    input->set(text);
    return input->text();
  }

  Ref<TextInput> input = [this] {
    const Ref<Object> field = rectangle("name", {300, 60});
    TextInput& made = field->add<TextInput>();
    field->add<BlockTextManager>();
    world.frame();
    return Ref<TextInput>(made);
  }();
};

TEST_F(BannedWordsTest, AreMaskedInTheLanguageOfTheFirstText) {
  EXPECT_EQ(typed("我是白痴吗"), "我是白痴吗");
  PlayFabManager::language = "English";
  EXPECT_EQ(typed("我是白痴吗"), "我是白痴吗");

  PlayFabManager::language = "Chinese";
  for (const auto& [text, shown] : {std::pair{"我是白痴吗", "我是**吗"},
                                    {"白痴和白痴", "**和**"},
                                    {"出售金币", "****"},
                                    {"admin Adm", "***** Adm"},
                                    {"<b>", "*b*"},
                                    {"海风", "海风"}}) {
    EXPECT_EQ(typed(text), shown);
  }
  // The words in force since the Chinese texts still apply after the switch to English.
  PlayFabManager::language = "English";
  EXPECT_EQ(typed("白痴"), "**");
}

TEST_F(BannedWordsTest, OfBothWaysToWriteChinese) {
  PlayFabManager::language = "Chinese (Taiwan)";
  // Both terms are masked apart: four characters, the kept separator, then five for 加LINE.
  EXPECT_EQ(typed("出售帳號、加LINE"), "****、*****");
}

}  // namespace
}  // namespace game
