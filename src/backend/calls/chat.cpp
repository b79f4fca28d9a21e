/*
 * Describes the chat questions and the line they carry, field by field.
 */
#include "backend/calls/chat.h"

#include "engine/content/record.h"

namespace game::calls {

RECORD(ChatLine) {
  FIELD(typeID);
  FIELD(userName);
  FIELD(_line);
  FIELD(_qualityID);
}
RECORD(ChatAddNew) {
  FIELD(rc_chat);
}
RECORD(ChatGet) {
  FIELD(rc_get);
}

}  // namespace game::calls
