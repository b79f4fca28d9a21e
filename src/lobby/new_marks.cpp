/*
 * Keeps each mark as a key of its own in the save file, where its presence alone counts and not
 * the stored 1.
 */
#include "lobby/new_marks.h"

#include "backend/client/sign_in_state.h"
#include "engine/io/stores.h"

namespace game {

namespace {

std::string markOf(const std::string& name) {
  return SignInState::ownKey("new " + name);
}

}  // namespace

void markAsNew(const std::string& name) {
  world().stores().saveFile.set(markOf(name), 1);
}

bool isMarkedAsNew(const std::string& name) {
  return world().stores().saveFile.has(markOf(name));
}

void noteAsSeen(const std::string& name) {
  // Something without a mark leaves the save file untouched.
  if (isMarkedAsNew(name)) world().stores().saveFile.remove(markOf(name));
}

}  // namespace game
