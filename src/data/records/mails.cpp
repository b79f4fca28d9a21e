#include "data/records/mails.h"

#include "engine/content/record.h"

namespace game {

RECORD(MailDataClass) {
  FIELD(content).term();
  FIELD(type);
  FIELD(get);
  FIELD(yearly);
  FIELD(isWelcome);
}

}  // namespace game
