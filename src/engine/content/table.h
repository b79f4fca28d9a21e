// Data tables: rows of one record type, made from a spreadsheet and never changed afterwards.
#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace eng {

/// What all table assets have in common, for the code that fills them.
class DataTableObject {
 public:
  std::string name;  ///< of the asset; empty for a table built in memory

  virtual ~DataTableObject() = default;
  virtual int Count() const = 0;
  virtual void* addRow() = 0;
};

/// Logs the missing row under the table's type and throws std::out_of_range.
[[noreturn]] void throwMissingRow(std::type_index row, int index, int count);

template <class Row>
class DataTable {
 public:
  std::vector<Row> Rows;

  int Count() const { return int(Rows.size()); }
  /// Throws std::out_of_range when there is no such row; an index past the last row is logged too.
  const Row& operator[](int index) const {
    if (index < 0 || index >= Count()) throwMissingRow(typeid(Row), index, Count());
    return Rows[std::size_t(index)];
  }
};

/// A table as it is loaded from a bundle, or built from what the game service sends. Shared by all that read
/// it.
template <class Row>
class TableObject final : public DataTableObject {
 public:
  DataTable<Row> Table;

  int Count() const override { return Table.Count(); }
  const Row& operator[](int index) const { return Table[index]; }

  void* addRow() override { return &Table.Rows.emplace_back(); }
};

template <class Row>
using TableRef = std::shared_ptr<TableObject<Row>>;

}  // namespace eng
