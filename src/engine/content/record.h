// For the source files of plain records: RECORD finds members that its block forgot, cells can name content
// and rows, and members can follow from others.
#pragma once

#include <concepts>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "engine/content/description.h"

namespace eng {

// ---- Forgotten members

struct MemberSize {
  std::size_t size, alignment;
};

/// Stands for a value of any type but the record's own, and tells which one was asked for.
template <class Record>
struct MemberProbe {
  std::vector<MemberSize>* asked;
  template <class Member>
  requires(!std::same_as<Member, Record>) operator Member() const {
    asked->push_back({sizeof(Member), alignof(Member)});
    return Member{};
  }
};

template <class Record, std::size_t... I>
constexpr bool hasMembers(std::index_sequence<I...>) {
  return requires(MemberProbe<Record> any) {
    Record{(void(I), any)...};
  };
}
template <class Record, std::size_t Known = 0>
constexpr std::size_t memberCount() {
  if constexpr (hasMembers<Record>(std::make_index_sequence<Known + 1>{}))
    return memberCount<Record, Known + 1>();
  else
    return Known;
}

/// Ends the program at its start, with a message, when no field lies in one of the members. A base counts as
/// one member, and so does what a record or array inside holds.
void checkMembers(const TypeInfo& type, const std::vector<MemberSize>& members);

template <class Record>
const TypeInfo* describeRecord(const char* name, void (*describe)(Description<Record>& it)) {
  Description<Record> it(name);
  describe(it);
  TypeInfo info = it.finish();
  std::vector<MemberSize> members;
  [&]<std::size_t... I>(std::index_sequence<I...>) {
    const MemberProbe<Record> any{&members};
    [[maybe_unused]] const Record probed{(void(I), any)...};
  }
  (std::make_index_sequence<memberCount<Record>()>{});
  checkMembers(info, members);
  return TypeInfo::add(std::move(info));
}

// ---- Content that cells name

/// A file, or an entry of one, in a bundle's folder: "hero_nell" in "templates" of "role/hero_nell".
struct ContentPlace {
  std::string bundle;  ///< empty when a cell names nothing
  std::string folder, name;
};

/// Tells how to mend it when there is no such content. Only the packer looks; the game finds nothing wrong.
std::string missingContent(const ContentPlace& place);
/// Who looks, for the time of a check.
extern std::function<std::string(const ContentPlace& place)> contentLookup;

/// FIELD(prefabCath).checked(names<ContentNames::unit>): look-ups find the content with the same function.
template <ContentPlace (*... placeOf)(const std::string& cell)>
std::string names(const std::string& cell) {
  std::string mistake;
  ((mistake = mistake.empty() ? missingContent(placeOf(cell)) : mistake), ...);
  return mistake;
}

/// Tells when a table has no such row; for checks of cells that say more than a list of rows.
std::string missingRow(const std::string& table, int row);
/// Likewise.
extern std::function<std::string(const std::string& table, int row)> rowLookup;

// ---- Members that depend on others

/// What is done with a table's row once its cells are read.
struct RowRule {
  std::vector<std::string> follow;  ///< fields that `fill` sets
  std::function<void(void* row)> fill;
  struct Check {
    std::string field;
    std::function<std::string(const void* row)> mistake;
  };
  std::vector<Check> checks;

  static const RowRule* of(std::type_index record);
  static RowRule& made(std::type_index record);
};

/// Fills members. Tables have no columns of these names; what the fields demand is checked on the result.
/// Stands beside the RECORD block:
///
///   static const Follows<TankDataClass> follows({"_idJob"}, [](TankDataClass& unit) {...});
template <class Record>
struct Follows {
  Follows(std::vector<std::string> fields, void (*fill)(Record& row)) {
    RowRule& rule = RowRule::made(typeid(Record));
    rule.follow = std::move(fields);
    rule.fill = [fill](void* row) { fill(*static_cast<Record*>(row)); };
  }
};

/// Like Field::checked, for a cell whose meaning others of its row tell. Stands there, too:
///
///   static const CheckedByRow<ItemDataClass> checkedID("id", mistakeInContents);
template <class Record>
struct CheckedByRow {
  CheckedByRow(std::string field, std::string (*mistakeIn)(const Record& row)) {
    RowRule::made(typeid(Record)).checks.push_back({std::move(field), [mistakeIn](const void* row) {
                                                      return mistakeIn(*static_cast<const Record*>(row));
                                                    }});
  }
};

}  // namespace eng

#define RECORD(Type_)                                                    \
  static void describe_##Type_(eng::Description<Type_>& it);             \
  [[maybe_unused]] static const eng::TypeInfo* const described_##Type_ = \
      eng::describeRecord<Type_>(#Type_, describe_##Type_);              \
  static void describe_##Type_([[maybe_unused]] eng::Description<Type_>& it)
