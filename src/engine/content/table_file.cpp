/*
 * Turns CSV text into a table of records. The head line settles which field each column fills;
 * each further line then either begins a row or, when it fills only inner columns, adds to the
 * inner table of the current row. A row is finished when the next one begins, and the last by
 * readTable, since rules need all its cells. The reader's line and column are set before each
 * step, as its messages take their place from them.
 */
#include "engine/content/table_file.h"

#include <nlohmann/json.hpp>

#include "engine/content/csv.h"
#include "engine/content/record.h"

namespace eng {

namespace {

struct Column {
  std::string name;
  const Field* field = nullptr;  ///< none for notes
  const Field* inner = nullptr;  ///< the field of the inner table's rows
};

/// Puts a table into a field that otherwise names one.
void setTable(const Field& field, void* row, const std::shared_ptr<DataTableObject>& table) {
  // Answers any request for an asset with the given table, so the name passed to read below
  // doesn't matter.
  struct Given final : Reader {
    explicit Given(std::shared_ptr<const void> asset) : table(std::move(asset)) {}
    void wrong(const std::string&) override {}
    void inside(std::string_view, const std::function<void()>&) override {}
    std::shared_ptr<const void> asset(AssetType, std::string_view) override { return table; }
    std::shared_ptr<const void> table;
  } reader(std::static_pointer_cast<const DataTableObject>(table));
  field.kind->read("inner", field.at(row), reader);
}

class TableFile {
 public:
  TableFile(const TypeInfo& record, TableReader& reader)
      : record_(record), reader_(reader), table_(record.makeTable()) {}

  void readHead(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
      reader_.column = name;
      Column column{name};
      if (!name.empty() && !name.starts_with('#')) {
        const std::size_t dot = name.find('.');
        // Without a dot, substr(0, npos) is the whole name. "groups.count" gives the field
        // "groups" here and "count" as the inner one below.
        column.field = find(record_, name.substr(0, dot));
        const TypeInfo* const innerType = column.field ? column.field->kind->target() : nullptr;
        if (dot != std::string::npos && column.field) {
          if (innerType)
            column.inner = find(*innerType, name.substr(dot + 1));
          else
            reader_.wrong(column.field->name + " is no table");
          if (column.inner && inner_ && inner_ != column.field) {
            reader_.wrong("a table can have the rows of only one other table inside");
            column.inner = nullptr;
          }
          // A column with a bad inner part is dropped whole, or its cells would be read into the
          // outer field.
          if (!column.inner) column.field = nullptr;
          if (column.inner) inner_ = column.field;
        }
        if (column.field && follows(*column.field)) {
          reader_.wrong("follows from the other columns: remove this one");
          column.field = nullptr;
        }
        // Columns without a field are exempt, so notes may share a name.
        const auto isSame = [&](const Column& other) { return column.field && other.name == name; };
        if (std::ranges::any_of(columns_, isSame)) reader_.wrong("there are two columns of this name");
      }
      // Notes and dropped columns are kept too, as cells find their column by index.
      columns_.push_back(column);
    }
  }

  void readRow(std::vector<std::string>& cells) {
    // Only longer lines are cut. Shorter ones are fine, as the loops below end with the cells.
    if (cells.size() > columns_.size()) {
      reader_.column = "";
      reader_.wrong("\"" + cells.back() + "\" is beyond the last column");
      cells.resize(columns_.size());
    }
    // Tells whether the line fills a column of the inner table, or one of the row itself.
    const auto fills = [&](bool inner) {
      for (std::size_t i = 0; i < cells.size(); ++i) {
        if (columns_[i].field && bool(columns_[i].inner) == inner && !cells[i].empty()) return true;
      }
      return false;
    };
    const bool fillsInner = fills(true);
    // With "id" and "groups.count", the line "7,2" begins a row and its first inner row, and ",3"
    // after it adds a second inner row. A line that fills nothing begins a row of defaults.
    if (!row_ || !fillsInner || fills(false)) {
      // Must come before addRow, which makes row_ point to the new row and may move the older ones
      // in memory.
      finishRow();
      addRow();
      checkNumber(cells);
    }
    // A filled inner column means that readHead has set inner_, so addRow has made innerTable_ for
    // this row.
    void* const innerRow = fillsInner ? innerTable_->addRow() : nullptr;
    for (std::size_t i = 0; i < cells.size(); ++i) {
      const Column& column = columns_[i];
      if (!column.field || cells[i].empty()) continue;
      reader_.column = column.name;
      const Field& field = column.inner ? *column.inner : *column.field;
      value_ = std::move(cells[i]);
      readField(field, column.inner ? innerRow : row_, value_, reader_);
    }
  }

  /// Fills in what follows from the last row's cells, which is checked like a cell, and checks what only the
  /// whole row can tell.
  void finishRow() {
    if (!row_ || !rule_) return;
    const int nextLine = std::exchange(reader_.line, rowLine_);
    // There is no fill when the record has only checks.
    if (rule_->fill) rule_->fill(row_);
    for (const Field& field : record_.fields) {
      if (!follows(field)) continue;
      reader_.column = field.name;
      // The filled value goes out to value_ and back into the same field, as readField takes its
      // input from there.
      field.kind->write(field.at(row_), value_);
      readField(field, row_, value_, reader_);
    }
    // Checks run after the fill, so they see the members it has set.
    for (const RowRule::Check& check : rule_->checks) {
      reader_.column = check.field;
      const std::string mistake = check.mistake(row_);
      if (!mistake.empty()) reader_.wrong(mistake);
    }
    reader_.line = nextLine;
  }

  std::shared_ptr<DataTableObject> table() const { return table_; }

 private:
  const Field* find(const TypeInfo& type, const std::string& name) {
    const Field* const field = type.field(name);
    if (!field) reader_.wrong(type.name + " has no such field" + didYouMean(name, type.fields));
    return field;
  }

  void addRow() {
    row_ = table_->addRow();
    rowLine_ = reader_.line;
    if (!inner_) return;
    // Every row gets an inner table of its own, which stays empty if no line fills it.
    innerTable_ = inner_->kind->target()->makeTable();
    setTable(*inner_, row_, innerTable_);
  }

  /// Rows go by their places, so one that came in between or was lost moves all others.
  void checkNumber(const std::vector<std::string>& cells) {
    // The new row is counted already, so the third one expects "2". The comparison is by text:
    // "02" would be reported.
    const std::string number = std::to_string(table_->Count() - 1);
    if (cells.empty() || columns_[0].name != "#" || cells[0].empty() || cells[0] == number) return;
    reader_.column = "#";
    reader_.wrong('"' + cells[0] + "\" stands before row " + number);
  }

  bool follows(const Field& field) const {
    return rule_ && std::ranges::find(rule_->follow, field.name) != rule_->follow.end();
  }

  const TypeInfo& record_;
  // Initialized from record_, so it has to be declared after it.
  const RowRule* const rule_ = RowRule::of(record_.type);
  TableReader& reader_;
  std::shared_ptr<DataTableObject> table_;
  std::vector<Column> columns_;
  // Points into table_ and holds only until the next row is added there.
  void* row_ = nullptr;
  int rowLine_ = 0;
  const Field* inner_ = nullptr;  ///< holds a table inside each row
  std::shared_ptr<DataTableObject> innerTable_;
  Json value_;  ///< of the cell being read; kept for its memory
};

}  // namespace

std::shared_ptr<DataTableObject> readTable(const TypeInfo& record, std::string_view csv,
                                           TableReader& reader) {
  TableFile file(record, reader);
  CsvReader rows(csv);
  std::vector<std::string> cells;
  for (bool isHead = true; rows.next(cells); isHead = false) {
    reader.line = rows.line();
    if (isHead)
      file.readHead(cells);
    else
      file.readRow(cells);
  }
  // No further row comes to finish the last one. Without any row this does nothing.
  file.finishRow();
  return file.table();
}

}  // namespace eng
