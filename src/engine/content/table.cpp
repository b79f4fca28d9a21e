/*
 * Ends the access to a row that a table lacks: an index past the end is logged and thrown, a
 * negative one only thrown.
 */
#include "engine/content/table.h"

#include "engine/base/log.h"
#include "engine/base/type_name.h"

namespace eng {

void throwMissingRow(std::type_index row, int index, int count) {
  if (index >= count) {
    log::error(typeName(row) +
               "Table找不到该行，填写的数是否超出表格上限，找不到的行数:" + std::to_string(index));
  }
  throw std::out_of_range("a table of " + std::to_string(count) + " rows has no row " +
                          std::to_string(index));
}

}  // namespace eng
