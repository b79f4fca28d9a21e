/*
 * Binds the harbour's income columns, with item as a row of DataItem(Cloud).
 */
#include "data/records/harbour.h"

#include "engine/content/record.h"

namespace game {

RECORD(HarbourIncomeDataClass) {
  FIELD(item).row("DataItem(Cloud)");
  FIELD(_upPer);
  FIELD(name);
}

}  // namespace game
