/*
 * Merges the text tables of several files into one list of languages and one map from each term to
 * its texts, which are indexed by the place of their language in that list. choose only moves the
 * current index, so nothing is loaded again. All look-ups end in the private find, which falls
 * back on the first language.
 */
#include "engine/content/texts.h"

#include <algorithm>

#include "engine/content/csv.h"

namespace eng {

void Texts::add(const std::string& file, std::string_view csv, const Report& report) {
  CsvReader rows(csv);
  std::vector<std::string> cells;
  if (!rows.next(cells)) return;

  std::vector<std::size_t> columns;  // by place in the file, the place in languages_
  for (std::size_t i = 1; i < cells.size(); ++i) {
    const auto known = std::find(languages_.begin(), languages_.end(), cells[i]);
    // A new language gets the index that push_back fills next. With languages A and B known, the
    // head "term,B,C" gives the columns 1 and 2.
    columns.push_back(std::size_t(known - languages_.begin()));
    if (known == languages_.end()) languages_.push_back(cells[i]);
  }
  while (rows.next(cells)) {
    const std::string& term = cells[0];
    const auto wrong = [&](const std::string& message) { report({file, rows.line(), term, message}); };
    const auto [entry, added] = texts_.try_emplace(term);
    // The report doesn't stop the line: its texts replace those of the same languages.
    if (!added) wrong("this term has its texts already");
    if (cells.size() > columns.size() + 1) wrong("there are more texts than languages");
    // Terms of earlier files keep their shorter lists when a later file brings a new language, so
    // find has to check the index.
    entry->second.resize(languages_.size());
    for (std::size_t i = 1; i < std::min(cells.size(), columns.size() + 1); ++i) {
      entry->second[columns[i - 1]] = std::move(cells[i]);
    }
  }
}

bool Texts::choose(std::string_view language) {
  // "Spanish (Mexico)" becomes "Spanish". A name without a region stays whole, as find then gives
  // npos.
  const auto withoutRegion = [](std::string_view name) { return name.substr(0, name.find(" (")); };
  auto found = std::find(languages_.begin(), languages_.end(), language);
  if (found == languages_.end()) {
    found = std::find_if(languages_.begin(), languages_.end(),
                         [&](const auto& name) { return withoutRegion(name) == withoutRegion(language); });
  }
  if (found == languages_.end()) return false;
  current_ = std::size_t(found - languages_.begin());
  return true;
}

const std::string* Texts::find(std::string_view term) const {
  return find(term, current_);
}

const std::string* Texts::find(std::string_view term, std::size_t language) const {
  const auto found = texts_.find(term);
  if (found == texts_.end()) return nullptr;
  const std::vector<std::string>& texts = found->second;
  // An index past the end and an empty text both lead to the first language.
  return language < texts.size() && !texts[language].empty() ? &texts[language] : &texts.front();
}

std::string Texts::text(std::string_view term) const {
  const std::string* found = find(term);
  return found ? *found : std::string(term);
}

std::string Texts::text(std::string_view term, std::string_view language) const {
  // An unknown language gives the index after the last one, for which find takes the first
  // language.
  const auto known = std::find(languages_.begin(), languages_.end(), language);
  const std::string* found = find(term, std::size_t(known - languages_.begin()));
  return found ? *found : std::string(term);
}

const std::string& Texts::shown(const std::string& text) const {
  // The result may be the argument itself, so it must not outlive the string passed in.
  const std::string* found = text.starts_with("L_") ? find(text) : nullptr;
  return found ? *found : text;
}

std::vector<std::string> Texts::terms() const {
  std::vector<std::string> terms;
  for (const auto& [term, texts] : texts_) terms.push_back(term);
  return terms;
}

}  // namespace eng
