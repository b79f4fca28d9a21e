/*
 * Tests that reflected structs go from JSON text into memory, into a copy and back to JSON. Hero
 * holds one field for each kind of value tried here and nests Reward; the RECORD blocks make the
 * fields known by name. read() parses a text, fills a Hero through its TypeInfo and returns the
 * reported problems, so a test can compare both the problems and the hero. The last test uses
 * JsonFile alone, without a record.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/content/json_file.h"
#include "engine/content/record.h"

namespace {

using namespace eng;

enum class Place : std::int8_t { Table, Ground, All };

struct Reward {
  int item = 0;
  float share = 1;
};
RECORD(Reward) {
  FIELD(item);
  FIELD(share);
}

struct Hero {
  std::string name;
  bool summoned = false;
  // The width matters: the range -32768 to 32767 in the expected message below comes from this
  // type.
  std::int16_t level = 1;
  Place place = Place::Table;
  Color color;
  Vec3 at{0, 0, 0};
  // A shorter list in the file leaves the remaining places at zero, so [4, 5] becomes 4, 5, 0.
  std::array<int, 3> lines{};
  std::vector<Reward> rewards;
  OrderedMap<int, std::vector<std::string>> words;
};
RECORD(Hero) {
  FIELD(name);
  FIELD(summoned);
  FIELD(level);
  FIELD(place);
  FIELD(color);
  FIELD(at);
  FIELD(lines);
  FIELD(rewards);
  FIELD(words);
}

/// Reads a hero and gives the problems back as lines of text.
std::vector<std::string> read(const std::string& text, Hero& hero) {
  std::vector<std::string> problems;
  // The lambda keeps a reference to problems, so the list has to be declared before the file.
  // Mistakes found while fields are read arrive here too, because the reader works on this file.
  const JsonFile file("hero.json", text, [&](const Problem& problem) { problems.push_back(problem.text()); });
  JsonFileReader reader(file);
  readFields(TypeInfo::get(typeid(Hero)), &hero, file.root(), reader);
  return problems;
}

TEST(Kinds, ReadsWritesAndCopiesEveryKindOfValue) {
  Hero hero;
  EXPECT_EQ(read(R"({
    "name": "Ada", "summoned": "TRUE", "level": "12", "place": "Ground",  // numbers and names may be text
    "color": "gold", "at": [1, "2.5", -3], "lines": [4, 5],
    "rewards": [{"item": 7}, {"share": 0.1}],
    "words": {"9": ["a", "b"], "2": []}
  })",
                 hero),
            std::vector<std::string>{});
  EXPECT_EQ(hero.place, Place::Ground);
  // Keys keep the order of the text: 9 was written before 2 and stays first.
  EXPECT_EQ(hero.words.begin()->first, 9);

  struct NoCopies : CopyMap {
    Ref<Entity> copyOf(const Ref<Entity>& original) const override { return original; }
  };
  Hero copy;
  // Hero holds no object references, so a map that hands back the original is enough.
  copyFields(TypeInfo::get(typeid(Hero)), &hero, &copy, NoCopies());
  Json written;
  writeFields(TypeInfo::get(typeid(Hero)), &copy, written);
  // Written from the copy, so a field lost in copying would show here as well. Values come out in
  // one form whatever form they had: "Ground" as 1, "gold" as its hex colour, "TRUE" as true.
  EXPECT_EQ(written.dump(), R"({"name":"Ada","summoned":true,"level":12,"place":1,"color":"#FFE664",)"
                            R"("at":[1.0,2.5,-3.0],"lines":[4,5,0],)"
                            R"("rewards":[{"item":7,"share":1.0},{"item":0,"share":0.1}],)"
                            R"("words":{"9":["a","b"],"2":[]}})");
}

TEST(Kinds, TellsEveryMistakeWithItsLineAndKeepsTheOldValue) {
  Hero hero;
  const auto problems = read(R"({
    "nmae": "Ada",
    "level": 40000,
    "place": "Gruond",
    "lines": [1, 2,
              3.5],
    "rewards": [
      {"item": 1},
      {"itme": 1}
    ],
    "color": "golden"
  })",
                             hero);
  const std::vector<std::string> expected = {
      "hero.json:2: nmae: Hero has no such field (did you mean \"name\"?)",
      "hero.json:3: level: expected a whole number from -32768 to 32767, found 40000",
      "hero.json:4: place: expected one of Table Ground All, found \"Gruond\"",
      "hero.json:6: lines.2: expected a whole number, found 3.5",
      "hero.json:9: itme: Reward has no such field (did you mean \"item\"?)",
      "hero.json:11: color: expected a colour such as \"#FFE664\" or \"gold\", found \"golden\"",
  };
  EXPECT_EQ(problems, expected);
  EXPECT_EQ(hero.level, 1);
  // Table, Ground and All are 0, 1 and 2, so 3 is the first number without a name.
  EXPECT_EQ(read(R"({"place": 3})", hero),
            std::vector<std::string>{"hero.json:1: place: expected one of Table Ground All, found 3"});
}

TEST(JsonFile, TellsWhereTheTextIsNoJsonOrSaysSomethingTwice) {
  std::vector<std::string> problems;
  const Report collect = [&](const Problem& problem) { problems.push_back(problem.text()); };
  JsonFile("a.json", "{\n  \"x\": 1\n  \"y\": 2\n}", collect);
  JsonFile("b.json", "[{\"x\": 1},\n {\"x\": 1,\n  \"x\": 2}]", collect).reportRepeated();
  ASSERT_EQ(problems.size(), 2u);
  EXPECT_TRUE(problems[0].starts_with("a.json:3: syntax error")) << problems[0];
  EXPECT_EQ(problems[1], "b.json:3: x: is written twice here");
}

}  // namespace
