/*
 * Runs checkBundles over small sets of files and compares the problems it tells with full lists.
 * The records and the behaviour registered here are what tables and templates in those files refer
 * to: a table's folder names its record, and a click names a behaviour with its action. The
 * fixture's `check` turns the problems into lines without the path of the folder, so the expected
 * texts don't depend on where the sources lie.
 */
#include "engine/content/check.h"

#include "engine/content/record.h"
#include "support/sources.h"
#include "support/world_test.h"

namespace eng {
namespace {

struct Good {
  std::string name;
  int needs = 0;
  std::string likes;
};
// `name` must be a term of the texts. The other two hold rows of the record's own table, so rows
// can point to each other; `likes` may list several, as "0|1".
RECORD(Good) {
  FIELD(name).term();
  FIELD(needs).row("Goods");
  FIELD(likes).row("Goods");
}

struct Smith {
  std::string sword;
  int level = 0;
  std::string icon;
};
// Bundle, folder and name of the content that a cell stands for: "axe" must be in shop/templates.
ContentPlace swordTemplate(const std::string& name) {
  return {"shop", "templates", name};
}
ContentPlace swordIcon(const std::string& name) {
  return {"icon", "sprites", name};
}
RECORD(Smith) {
  FIELD(sword).checked(names<swordTemplate>);
  FIELD(level);
  FIELD(icon).checked(names<swordIcon>);
}
// The icon is worked out from the row: "sword" with level 1 gives "sword1". A table may therefore
// have no such column, and the check of `icon` looks at the result.
const Follows<Smith> follows({"icon"},
                             [](Smith& smith) { smith.icon = smith.sword + std::to_string(smith.level); });

// One action with an argument and one without, so that clicks can be wrong in both their name and
// their argument. `drawer` isn't optional, so a layout must provide it.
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
      // One more than the folder's length, to drop the slash behind it.
      lines.push_back(problem.text().substr(sources.folder().size() + 1));
    }
    return lines;
  }
};

TEST_F(CheckTest, FindsNothingInGoodContent) {
  // An empty `needs` names no row and is fine. Rows count from 0, so "0|1" are the two that exist.
  // "Ring it!" is no term, but plain text is allowed in a label.
  EXPECT_EQ(check({{"resources/texts.csv", "term,English\ngood_sword,Sword\n"},
                   {"resources/templates/till.json", R"json({ "UI_Till": {"drawer": "till"},
                      "Button": {"click": "UI_Till.Ring(3)"}, "Label": {"text": "Ring it!"} })json"},
                   {"com/data/tables/Good/Goods.csv", "name,needs,likes\ngood_sword,,0|1\ngood_sword,1,\n"}}),
            std::vector<std::string>{});
}

TEST_F(CheckTest, TellsAllMistakesWithTheirPlaces) {
  // Near misses that must pass stand among the mistakes. Welsh may put "[f1]" at another place, as
  // in "L_price", but may not use it twice instead of "[f2]". In "0 | 7|" the spaces and the last
  // bar are accepted, and just row 7 is missing. The broken bad.json doesn't keep the other files
  // from being checked.
  const auto found = check({
      {"resources/texts.csv",
       "term,English,Welsh\ngood_sword,Sword,Cleddyf\ngood_sword,Blade,Llafn\nL_sword,Sword\n"
       "L_price,<b>[f1] gold</b>,<b>aur [f1]</b>\nL_change,[f1] to [f2],[f1] i [f1]\n"},
      {"com/data/tables/Good/Goods.csv",
       "name,needs,likes\ngood_sord,3,\ngood_sword,-1,0 | 7|\ngood_sword,x,0;1\n"},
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
      R"(com/data/tables/Food/Foods.csv: there is no record "Food" (did you mean "Good"?))",
      R"(com/data/tables/Good/Goods.csv:2: name: there is no text for the term "good_sord" (did you mean "good_sword"?))",
      R"(com/data/tables/Good/Goods.csv:2: needs: the table "Goods" has no row 3, only 3 rows)",
      R"(com/data/tables/Good/Goods.csv:3: likes: the table "Goods" has no row 7, only 3 rows)",
      R"(com/data/tables/Good/Goods.csv:3: needs: expected a row of the table "Goods", found "-1")",
      R"(com/data/tables/Good/Goods.csv:4: likes: expected a row of the table "Goods", found "0;1")",
      R"(com/data/tables/Good/Goods.csv:4: needs: expected a whole number, found "x")",
      R"(resources/texts.csv:3: good_sword: this term has its texts already)",
      R"(resources/texts.csv:4: L_sword: there is no text in Welsh)",
      R"(resources/texts.csv:6: L_change: other placeholders, tags or "|" than in English are in Welsh)",
      R"(shop/tempaltes: bundles have no folder of this name (did you mean "templates"?))",
      R"(shop/templates/bad.json:2: syntax error while parsing object - unexpected string literal; expected '}')",
      R"(shop/templates/till.json: has the name of templates/more/Till.json)",
      R"(shop/templates/till.json:2: sise: objects have no such member (did you mean "size"?))",
      R"(shop/templates/till.json:3: Imaje: there is no component of this type (did you mean "Image"?))",
      R"(shop/templates/till.json:4: Image.sprite: there is no sprite "sword")",
      R"(shop/templates/till.json:4: Image.tint: expected a colour such as "#FFE664" or "gold", found "#12")",
      R"(shop/templates/till.json:5: UI_Till: no object below is called "drawer": add it to the layout, name another one here, or make the field .optional())",
      R"(shop/templates/till.json:7: Button.click: UI_Till has no action "Rign" (did you mean "Ring"?))",
      R"(shop/templates/till.json:8: Button.click: UI_Till.Ring needs an argument: a whole number)",
      R"(shop/templates/till.json:10: Button: is written twice here)",
      R"(shop/templates/till.json:10: Button.click: there is no behaviour "UI_Til" (did you mean "UI_Till"?))",
      R"(shop/templates/till.json:11: Label.text: there is no text for the term "L_swrd" (did you mean "L_sword"?))",
      R"(shop/templates/till.json:11: use: there is no template "til" (did you mean "Till"?))",
  };
  // The whole lists are compared: a problem too many, one too few or another order fails.
  EXPECT_EQ(found, expected);
}

TEST_F(CheckTest, TemplatesCantUseEachOther) {
  const std::vector<std::string> expected = {
      R"(shop/templates/till.json:1: use: the template "shelf" is made of this one itself: leave one of them out)",
      R"(shop/templates/twin.json:1: use: the template "Twin" is made of this one itself: leave one of them out)",
  };
  // The circle of "till" and "shelf" is told once, at the first file, and not again at the other.
  // "twin" finds itself although its capital differs.
  EXPECT_EQ(check({{"shop/templates/till.json", R"json({"children": [{"use": "shelf"}]})json"},
                   {"shop/templates/shelf.json", R"json({"use": "till"})json"},
                   {"shop/templates/twin.json", R"json({"use": "Twin"})json"}}),
            expected);
}

TEST_F(CheckTest, PiecesNamePartsAndColoursOfTheWholeModel) {
  const std::vector<std::string> expected = {
      R"(hero/models/smith.json:3: part: the model has no part "haed" (did you mean "head"?))",
      R"(hero/models/smith.json:4: color: the model has no colour "clotj" (did you mean "cloth"?))",
      R"(resources/models/rings.json:1: uses: one of these uses this model itself)",
  };
  // "head" and "cloth" come from the body that the smith uses, so pieces are checked against the
  // parts and colours of the used models too. "gold" is accepted though no model lists it. "two"
  // isn't blamed for using "ring", whose own circle is told already.
  EXPECT_EQ(check({{"resources/models/body.json",
                    R"json({"colors": {"cloth": "FFFFFF"}, "parts": [{"name": "head"}]})json"},
                   {"resources/models/rings.json",
                    R"json([{"name": "ring", "uses": ["ring"]}, {"name": "two", "uses": ["ring"]}])json"},
                   {"hero/models/smith.json", R"json({"uses": ["body"], "pieces": [
                      {"part": "head", "color": "cloth"},
                      {"part": "haed", "color": "gold"},
                      {"color": "clotj"}]})json"}}),
            expected);
}

TEST_F(CheckTest, TransitionsLeadToStatesOfTheirController) {
  const std::vector<std::string> expected = {
      R"(shop/animators/door.json:2: to: there is no state "Opne" here (did you mean "Open"?))",
      R"(shop/animators/door.json:3: to: there is no state "Shut" here)",
  };
  // Transitions of a state and of the whole controller are checked alike. "Opne" is close enough
  // to "Open" for a suggestion; "Shut" resembles neither state and gets none.
  EXPECT_EQ(check({{"shop/animators/door.json", R"json([{"name": "door", "states": [
                      {"name": "Closed", "transitions": [{"trigger": "ring", "to": "Opne"}]}, {"name": "Open"}],
                      "transitions": [{"trigger": "leave", "to": "Shut"}, {"trigger": "come", "to": "Open"}]}])json"}}),
            expected);
}

TEST_F(CheckTest, CellsNameContentThatMustExist) {
  const SourceFiles content = {{"shop/templates/sword.json", "{}"},
                               {"icon/sprites/swords.json", R"json([{"name": "sword1"}])json"}};
  // Works on a copy of `content`, so that each call has the same template and picture and just its
  // own table.
  const auto with = [&](const char* table) {
    SourceFiles files = content;
    files["com/data/tables/Smith/Smiths.csv"] = table;
    return check(files);
  };
  // Without the icon column the row leads to "sword1", which exists.
  EXPECT_EQ(with("sword,level\nsword,1\n"), std::vector<std::string>{});
  const std::vector<std::string> expected = {
      R"(com/data/tables/Smith/Smiths.csv:1: icon: follows from the other columns: remove this one)",
      R"(com/data/tables/Smith/Smiths.csv:2: icon: there is no picture "sword2" in icon/sprites: add it there, or name another)",
      R"(com/data/tables/Smith/Smiths.csv:3: icon: there is no picture "axe1" in icon/sprites: add it there, or name another)",
      R"(com/data/tables/Smith/Smiths.csv:3: sword: there is no "axe" in shop/templates: add its file, or name another)",
  };
  // The column is refused at the heading even though its cells are empty. The icons are still
  // worked out and checked: "sword2" and "axe1" have no picture, and "axe" has no template either.
  EXPECT_EQ(with("sword,level,icon\nsword,2,\naxe,1,\n"), expected);
}

struct Sale {
  bool isSword = false;
  int row = 0;
};
RECORD(Sale) {
  FIELD(row);
  FIELD(isSword);
}
// Which table `row` points into depends on another cell, so this check gets the whole record and
// not the single value.
const CheckedByRow<Sale> checkedRow("row", [](const Sale& sale) {
  return missingRow(sale.isSword ? "Swords" : "Sales", sale.row);
});

TEST_F(CheckTest, CellsCanNameRowsOfATableThatOthersTell) {
  const std::vector<std::string> expected = {
      R"(com/data/tables/Sale/Sales.csv:3: row: the table "Swords" has no row 1, only 1 rows)",
      R"(com/data/tables/Sale/Sales.csv:4: row: the table "Sales" has no row 3, only 3 rows)",
  };
  EXPECT_EQ(check({{"com/data/tables/Sale/Sales.csv", "row,isSword\n2,\n1,1\n3,\n"},
                   {"com/data/tables/Sale/Swords.csv", "row,isSword\n0,1\n"}}),
            expected);
}

struct Inner {
  int line = 0;
};
// An array, a bool, a nested record and a text, of which the last is left out of the description
// below.
struct Forgetful {
  std::array<int, 2> counts{};
  bool isGood = false;
  Inner inner;
  std::string forgotten;
};

TEST(MembersTest, ForgottenOnesEndTheProgramAtItsStart) {
  const auto describe = [](Description<Forgetful>& it) {
    // The elements of the array get names of their own, "count0" and "count1", and together they
    // cover the member.
    for (int n = 0; n < 2; ++n) FIELD_AS("count" + std::to_string(n), counts[n]);
    FIELD(isGood);
    FIELD(inner.line);
  };
  // EXPECT_DEATH runs this in a process of its own, so the tests go on after it. The message must
  // name `inner.line`: the gap that usually follows a bool doesn't count as a forgotten member.
  EXPECT_DEATH(describeRecord<Forgetful>("Forgetful", describe),
               "Forgetful: the member after inner.line has no FIELD line");
}

}  // namespace
}  // namespace eng
