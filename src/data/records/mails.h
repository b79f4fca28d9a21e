// Letters that the harbour writes to the player.
#pragma once

#include <string>

#include "engine/content/table.h"
#include "game.h"

namespace game {

struct MailDataClass {
  std::string content;     ///< term; the heading ends at the first "|"
  std::string type = "0";  ///< "0": a letter; "1": a parcel
  std::string get;         ///< what is enclosed: "20=100|36=2"
  std::string yearly;      ///< comes every year from this day on: "06-21"
  bool isWelcome = false;  ///< comes to every new player
  std::string afterLevel;  ///< comes once this level is won: "1|4"
};
using MailDataClassTable = DataTable<MailDataClass>;
using MailDataClassObject = TableObject<MailDataClass>;

}  // namespace game
