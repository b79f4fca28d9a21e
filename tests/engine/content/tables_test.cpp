/*
 * Tests reading CSV tables into records and looking up translated texts. Reading is a TableReader
 * that collects problems as text and knows a single other table, so each test reads a CSV string
 * and then compares the rows, the problems or both. Offer's chat field makes the reader ask
 * asset() for that table. The last tests cover rows that don't exist and Texts, which merges
 * several files into one set of terms.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/content/record.h"
#include "engine/content/table_file.h"
#include "engine/content/texts.h"

namespace {

using namespace eng;

struct Line {
  std::string say;
};
RECORD(Line) {
  FIELD(say);
}

struct Offer {
  std::string name = "none";
  int price = 0;
  float discount = 0;
  // A cell holds the name of another table, which Reading::asset turns into this reference.
  TableRef<Line> chat;
};
RECORD(Offer) {
  FIELD(name);
  FIELD(price);
  FIELD(discount);
  FIELD(chat);
}

/// Knows one other table, "Greetings".
struct Reading : TableReader {
  // The lambda keeps this, so a Reading must stay where it was made: a copy would go on reporting
  // into the first one's list.
  Reading()
      : TableReader("offers.csv", [this](const Problem& problem) { problems.push_back(problem.text()); }) {}
  std::shared_ptr<const void> asset(AssetType, std::string_view name) override {
    if (name == "Greetings") return std::static_pointer_cast<const DataTableObject>(greetings);
    wrong("there is no table \"" + std::string(name) + "\"");
    return nullptr;
  }
  TableRef<Offer> read(std::string_view csv) {
    // The cast gives null if the table was built for another record type.
    return std::dynamic_pointer_cast<TableObject<Offer>>(readTable(TypeInfo::get(typeid(Offer)), csv, *this));
  }
  std::vector<std::string> problems;
  TableRef<Line> greetings = std::make_shared<TableObject<Line>>();
};

TEST(Tables, ReadWhatSpreadsheetsWrite) {
  Reading reading;
  // One text holds many habits of spreadsheets: a byte order mark, a column whose name begins with
  // #, a trailing comma in the header, doubled quotes and a line break inside a cell, an empty row
  // and rows shorter than the header.
  const auto offers = reading.read(
      "\xEF\xBB\xBFname,#why,price,chat,discount,\r\n"
      "\"Sword, \"\"long\"\"\nand sharp\",note,300,Greetings,0.25\r\n"
      ",,,,\r\n"
      "Shield,,7\r\n"
      ",,9");
  EXPECT_EQ(reading.problems, std::vector<std::string>{});
  // Four records follow the header, but the one made of commas alone doesn't count as a row.
  ASSERT_EQ(offers->Count(), 3);
  EXPECT_EQ((*offers)[0].name, "Sword, \"long\"\nand sharp");
  EXPECT_EQ((*offers)[0].chat, reading.greetings);
  EXPECT_FLOAT_EQ((*offers)[0].discount, 0.25f);
  EXPECT_EQ((*offers)[1].price, 7);
  // An empty cell leaves the field's default in place.
  EXPECT_EQ((*offers)[2].name, "none");
}

TEST(Tables, RowsStandWhereTheirNumbersSay) {
  Reading reading;
  // The # column states each row's number. The conflict marker takes the place of row 1, so the
  // real row 1 is then found where row 2 should be, and both are told.
  reading.read("#,name\n0,Sword\n<<<<<<< ours\n1,Shield\n");
  const std::vector<std::string> expected = {"offers.csv:3: #: \"<<<<<<< ours\" stands before row 1",
                                             "offers.csv:4: #: \"1\" stands before row 2"};
  EXPECT_EQ(reading.problems, expected);
}

TEST(Tables, TellEveryMistakeInOneRun) {
  Reading reading;
  reading.read(
      "name,prise,price,price,chat\n"
      "\"two\nlines\",1,2,3,Greetings\n"
      "Sword,1,cheap,3,Greeting,more\n");
  // The surplus cell is told before the bad cells of its row. The second price column is reported
  // once in the header, and its values are left alone.
  const std::vector<std::string> expected = {
      "offers.csv:1: prise: Offer has no such field (did you mean \"price\"?)",
      "offers.csv:1: price: there are two columns of this name",
      "offers.csv:4: \"more\" is beyond the last column",
      "offers.csv:4: price: expected a whole number, found \"cheap\"",
      "offers.csv:4: chat: there is no table \"Greeting\"",
  };
  EXPECT_EQ(reading.problems, expected);
}

TEST(Tables, MissingRowsAreLoggedAndThrown) {
  std::vector<std::string> logged;
  const log::Listener listener([&](log::Level, const std::string& line) { logged.push_back(line); });
  const TableObject<Line> lines;
  EXPECT_THROW(lines[0], std::out_of_range);
  EXPECT_THROW(lines[-1], std::out_of_range);
  // Both lookups throw, but a single line is expected in the log, the one for row 0.
  EXPECT_EQ(logged,
            std::vector<std::string>{"LineTable找不到该行，填写的数是否超出表格上限，找不到的行数:0"});
}

TEST(Texts, AnswerInTheChosenLanguage) {
  Texts texts;
  // Each file names its own columns in its own order, so a language is matched by its heading and
  // not by its position.
  texts.add("a.csv", "term,English,Chinese,Spanish (Mexico)\nL_ok,OK,好的,Vale\nL_bag,Bag,背包,\n");
  texts.add("b.csv", "term,Chinese,English\nL_team,队伍,Team\n");
  EXPECT_EQ(texts.text("L_ok"), "OK");
  EXPECT_TRUE(texts.choose("Chinese"));
  EXPECT_EQ(texts.text("L_team"), "队伍");
  // There is no Spanish for Spain, so the other Spanish is taken.
  EXPECT_TRUE(texts.choose("Spanish (Spain)"));
  EXPECT_EQ(texts.language(), "Spanish (Mexico)");
  // A language that can't be found leaves the chosen one as it was, as the next line shows.
  EXPECT_FALSE(texts.choose("Latin"));
  EXPECT_EQ(texts.text("L_ok"), "Vale");
  // English stands in both for an empty cell, as here, and for a file without the language, as for
  // L_team. An unknown term comes back as itself.
  EXPECT_EQ(texts.text("L_bag"), "Bag");
  EXPECT_EQ(texts.text("L_team"), "Team");
  EXPECT_EQ(texts.text("L_missing"), "L_missing");
}

}  // namespace
