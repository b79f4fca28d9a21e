/*
 * Stops the program when a plain record has a member without a field, and keeps the look-ups and
 * row rules that checks of table cells use. The look-ups are hooks: while none is set, they report
 * no mistake.
 */
#include "engine/content/record.h"

#include <cstdio>
#include <cstdlib>

namespace eng {

void checkMembers(const TypeInfo& type, const std::vector<MemberSize>& members) {
  const std::shared_ptr<void> record = type.makeRecord();
  std::map<std::size_t, std::string> fields;  // by their places in the record
  for (const Field& field : type.fields) {
    const auto* at = static_cast<const char*>(field.at(record.get()));
    fields[std::size_t(at - static_cast<const char*>(record.get()))] = field.name;
  }
  std::size_t end = 0;
  for (const MemberSize& member : members) {
    // Rounds up to the member's alignment, as the compiler lays members out: after a char, end is
    // 1, so an int begins at (1 + 3) / 4 * 4 = 4.
    const std::size_t start = (end + member.alignment - 1) / member.alignment * member.alignment;
    end = start + member.size;
    const auto next = fields.lower_bound(start);
    // A field anywhere inside the member will do, so the fields of a base or inner record count
    // for it.
    if (next != fields.end() && next->first < end) continue;
    const std::string place =
        next == fields.begin() ? "the first member" : "the member after " + std::prev(next)->second;
    std::fprintf(stderr, "%s: %s has no FIELD line in the RECORD block, so it would be lost\n",
                 type.name.c_str(), place.c_str());
    std::abort();
  }
}

std::function<std::string(const ContentPlace& place)> contentLookup;

std::string missingContent(const ContentPlace& place) {
  return contentLookup && !place.bundle.empty() ? contentLookup(place) : "";
}

std::function<std::string(const std::string& table, int row)> rowLookup;

std::string missingRow(const std::string& table, int row) {
  return rowLookup ? rowLookup(table, row) : "";
}

namespace {
/// Made at its first use, as rules are added while the program starts.
std::map<std::type_index, RowRule>& rules() {
  // A static of the function exists before its first caller goes on, in whatever order the source
  // files initialize theirs.
  static std::map<std::type_index, RowRule> all;
  return all;
}
}  // namespace

const RowRule* RowRule::of(std::type_index record) {
  const auto found = rules().find(record);
  return found == rules().end() ? nullptr : &found->second;
}

RowRule& RowRule::made(std::type_index record) {
  // Creates an empty rule at first, so Follows and CheckedByRow can add to the same one in either
  // order.
  return rules()[record];
}

}  // namespace eng
