/*
 * Turns the words of the command line into Options, starting from the defaults of that struct.
 * Words come in pairs of name and value; each name is looked up in three maps, for numbers,
 * switches and texts, whose pointers lead straight to the fields to fill. The number of words is
 * checked first, so that every name has a value after it. The content folder is checked last, when
 * all pairs are read. Whatever is wrong is thrown, and main prints it above kUsage.
 */
#include "options.h"

#include <map>
#include <stdexcept>

#include "../balance/command_line.h"

namespace game::weeks {

const char* const kUsage = R"(weeks [OPTION VALUE]...

  days 60           so many, an evening each
  minutes 45        that an evening lasts
  players sc        steady, clever; both when not said
  seed 1            another one gives other luck
  content FOLDER    assets/bundles when not said
  limits yes        also tells with how much health of the enemies each level of the story would have been won when
                    it was met first: 1.2 when they could have a fifth more
  refusals yes      also tells what the service refused them. Much of that is only asked on the off chance
  write FILE        puts what came of it into this document, between "<!-- weeks -->" and "<!-- end -->"
)";

Options readOptions(std::span<char*> words) {
  Options options;
  const std::map<std::string, int*> numbers{
      {"days", &options.days}, {"minutes", &options.minutes}, {"seed", &options.seed}};
  // A new option needs an entry in one of these maps, a field in Options and a line in kUsage.
  const std::map<std::string, std::string*> texts{
      {"players", &options.players}, {"content", &options.content}, {"write", &options.document}};
  // Any value but "yes" switches these off.
  const std::map<std::string, bool*> switches{{"limits", &options.seeksLimits},
                                              {"refusals", &options.tellsRefusals}};
  // Without words the size is 0, which is even, so back() is never called on an empty span and the
  // defaults stand.
  if (words.size() % 2 != 0) throw std::invalid_argument('"' + std::string(words.back()) + "\" has no value");
  for (std::size_t i = 0; i < words.size(); i += 2) {
    const std::string name = words[i], value = words[i + 1];
    if (const auto number = numbers.find(name); number != numbers.end()) {
      *number->second = balance::numberIn(value);
    } else if (const auto chosen = switches.find(name); chosen != switches.end()) {
      *chosen->second = value == "yes";
    } else if (const auto text = texts.find(name); text != texts.end()) {
      *text->second = value;
    } else {
      throw std::invalid_argument("there is no option \"" + name + '"');
    }
  }
  balance::requireContent(options.content);
  return options;
}

}  // namespace game::weeks
