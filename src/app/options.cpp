/*
 * Holds the help text and turns the words of the command line into Options in one walk from left
 * to right. Options with a value go through a table that maps each name to the string it fills;
 * the two flags are handled apart, and any other word ends in an error. Seed and size are first
 * kept as text and converted after the walk, so when one is repeated only the last is checked and
 * counts.
 */
#include "app/options.h"

#include <charconv>
#include <stdexcept>

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace game {

const char* const kUsage = R"(Saltwind, a strategy battle game.

  ./play                     opens the game in a window
  ./play --headless --script FILE
                             plays a script without a window, as fast as it can

  --script FILE              plays a script; see src/app/script/script_player.h
  --script -                 plays each line as it is typed, or comes through a pipe
  --shots FOLDER             keeps the pictures that the script makes
  --size 1024x768            that of the window and the pictures
  --data FOLDER              where settings and save files are kept
  --seed NUMBER              the same seed and script give the same game
  --date 2024-01-03          the day on which a headless game begins, at noon
  --scene NAME               begins there
  --level "1|5"              begins with a battle of that level
  --level ChongTu            or with a clash, or the endless loop: "XunHuan 12" from its layer 12 on
  --level "1|5 LvID7 Normal/Level_9"
                             on another map, with the waves of another table
)";

Options readOptions(std::span<const char* const> words) {
  Options options;
  std::string seed, size;
  // The pointers lead into locals of this call, so the table must not outlive it.
  const std::map<std::string, std::string*> texts{{"--script", &options.script},
                                                  {"--data", &options.data},
                                                  {"--shots", &options.shots},
                                                  {"--scene", &options.scene},
                                                  {"--date", &options.date},
                                                  {"--level", &options.level},
                                                  {"--seed", &seed},
                                                  {"--size", &size}};
  for (std::size_t i = 0; i < words.size(); ++i) {
    const std::string word = words[i];
    const auto text = texts.find(word);
    if (text != texts.end()) {
      // Steps on to the value, which is taken as it stands; that is how "-" gets through after
      // --script.
      if (++i == words.size()) throw std::runtime_error(word + " needs a value");
      *text->second = words[i];
    } else if (word == "--headless") {
      options.headless = true;
    } else if (word == "--help") {
      options.help = true;
    } else {
      throw std::runtime_error("unknown option " + word + "; see ./play --help");
    }
  }
  if (options.headless && options.script.empty()) throw std::runtime_error("--headless needs a --script");
  if (!seed.empty()) {
    const char* end = seed.data() + seed.size();
    // The number has to reach to the very end of the text: "12a" stops at the "a" and is refused,
    // and "-3" stops at once because the seed is unsigned.
    if (std::from_chars(seed.data(), end, options.seed.emplace()).ptr != end) {
      throw std::runtime_error("--seed needs a whole number");
    }
  }
  options.hasSize = !size.empty();
  if (options.hasSize) {
    const std::vector<std::string> sides = eng::split(size, 'x');
    // "1024x768" splits into two sides. "1024" gives one and "1x2x3" three, so both are refused,
    // as is "0x768" for its empty width. The sides are written straight into the options, which
    // are thrown away when the check fails.
    const bool isSize = sides.size() == 2 && eng::parseNumber(sides[0], options.width) &&
                        eng::parseNumber(sides[1], options.height) && options.width > 0 && options.height > 0;
    if (!isSize) throw std::runtime_error("--size needs two whole numbers, such as 1024x768");
  }
  return options;
}

}  // namespace game
