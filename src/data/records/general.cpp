#include "data/records/general.h"

#include "engine/content/record.h"

namespace game {

RECORD(MyDataClass) {
  FIELD(_count);
  FIELD(type);
  FIELD(rankItem1);
  FIELD(rankItem2);
}

RECORD(StringStringDataClass) {
  FIELD(name);
  FIELD(string0);
  FIELD(string1);
}

}  // namespace game
