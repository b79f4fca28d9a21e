// Tables as designers write them: the first row names fields of the record, each further one is a row.
#pragma once

#include <memory>
#include <string>

#include "engine/content/description.h"
#include "engine/content/problem.h"

namespace eng {

/// Tells what is wrong with a cell, and finds the assets that cells name.
class TableReader : public Reader {
 public:
  TableReader(std::string file, Report report) : file_(std::move(file)), report_(std::move(report)) {}

  void wrong(const std::string& message) override { report_({file_, line, column, message}); }
  void inside(std::string_view, const std::function<void()>& read) override { read(); }

  int line = 0;
  std::string column;

 private:
  std::string file_;
  Report report_;
};

/// An empty cell keeps the field's default. Columns whose name begins with "#" are notes for designers.
/// Columns such as "groups.count" are the fields of a table inside the row: further lines that fill only
/// these add rows to it.
std::shared_ptr<DataTableObject> readTable(const TypeInfo& record, std::string_view csv, TableReader& reader);

}  // namespace eng
