#include "engine/content/check.h"

#include "engine/content/description.h"
#include "support/sources.h"
#include "support/world_test.h"

namespace eng {
namespace {

struct Good {
  std::string name;
  int needs = 0;
  std::string likes;
};
RECORD(Good) {
  FIELD(name).term();
  FIELD(needs).row("Goods");
  FIELD(likes).row("Goods");
}

class UI_Till final : public Behaviour {
 public:
  Ref<Object> drawer;
  void Ring(int) {}
  void Close() {}
};
BEHAVIOUR(UI_Till) {
  FIELD(drawer);
  ACTION(Ring);
  ACTION(Close);
}

class CheckTest : public WorldTest {
 protected:
  /// Without the sources' folder at the beginning.
  static std::vector<std::string> check(const SourceFiles& files) {
    const Sources sources(files);
    std::vector<std::string> lines;
    for (const Problem& problem : checkBundles(sources.folder())) {
      lines.push_back(problem.text().substr(sources.folder().size() + 1));
    }
    return lines;
  }
};

TEST_F(CheckTest, FindsNothingInGoodContent) {
  EXPECT_EQ(check({{"resources/texts.csv", "term,English\ngood_sword,Sword\n"},
                   {"resources/templates/till.json", R"json({ "UI_Till": {"drawer": "till"},
                      "Button": {"click": "UI_Till.Ring(3)"}, "Label": {"text": "Ring it!"} })json"},
                   {"com/data/tables/Good/Goods.csv", "name,needs,likes\ngood_sword,,0|1\ngood_sword,1,\n"}}),
            std::vector<std::string>{});
}

TEST_F(CheckTest, TellsAllMistakesWithTheirPlaces) {
  const auto found = check({
      {"resources/texts.csv", "term,English\ngood_sword,Sword\ngood_sword,Blade\nL_sword,Sword\n"},
      {"com/data/tables/Good/Goods.csv", "name,needs,likes\ngood_sord,2,\ngood_sword,1,0|7\n"},
      {"com/data/tables/Food/Foods.csv", "name\n"},
      {"shop/templates/bad.json", "{ \"name\": \"x\",\n  \"size\": [1, 2] \"at\": [0, 0] }"},
      {"shop/templates/till.json", R"json({
        "sise": [800, 500], "at": [0, 0],
        "Imaje": {},
        "Image": {"sprite": "sword", "tint": "#12"},
        "UI_Till": {},
        "children": [
          { "Button": {"click": "UI_Till.Rign"} },
          { "Button": {"click": "UI_Till.Ring"} },
          { "Button": {"click": "UI_Till.Ring(x)"},
            "Button": {"click": "UI_Til.Close"} },
          { "use": "til", "Label": {"text": "L_swrd"} } ] })json"},
      {"shop/templates/more/Till.json", "{}"},
      {"shop/tempaltes/other.json", "{}"},
  });
  const std::vector<std::string> expected = {
      R"(com/data/tables/Food/Foods.csv: there is no record "Food")",
      R"(com/data/tables/Good/Goods.csv:2: name: there is no text for the term "good_sord" (did you mean "good_sword"?))",
      R"(com/data/tables/Good/Goods.csv:2: needs: the table "Goods" has no row 2, only 2 rows)",
      R"(com/data/tables/Good/Goods.csv:3: likes: the table "Goods" has no row 7, only 2 rows)",
      R"(resources/texts.csv:3: good_sword: this term has its texts already)",
      R"(shop/tempaltes: bundles have no folder of this name (did you mean "templates"?))",
      R"(shop/templates/bad.json:2: syntax error while parsing object - unexpected string literal; expected '}')",
      R"(shop/templates/till.json: has the name of templates/more/Till.json)",
      R"(shop/templates/till.json:2: sise: objects have no such member (did you mean "size"?))",
      R"(shop/templates/till.json:3: Imaje: there is no component of this type (did you mean "Image"?))",
      R"(shop/templates/till.json:4: Image.sprite: there is no sprite "sword")",
      R"(shop/templates/till.json:4: Image.tint: expected a colour such as "#FFE664" or "gold", found "#12")",
      R"(shop/templates/till.json:5: UI_Till: note: nothing below is called "drawer", so it gets something plain)",
      R"(shop/templates/till.json:7: Button.click: UI_Till has no action "Rign" (did you mean "Ring"?))",
      R"(shop/templates/till.json:8: Button.click: UI_Till.Ring needs an argument: a whole number)",
      R"(shop/templates/till.json:10: Button: is written twice here)",
      R"(shop/templates/till.json:10: Button.click: there is no behaviour "UI_Til" (did you mean "UI_Till"?))",
      R"(shop/templates/till.json:11: Label.text: there is no text for the term "L_swrd" (did you mean "L_sword"?))",
      R"(shop/templates/till.json:11: use: there is no template "til" (did you mean "Till"?))",
  };
  EXPECT_EQ(found, expected);
}

}  // namespace
}  // namespace eng
