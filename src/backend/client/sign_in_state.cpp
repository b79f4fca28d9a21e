// Accounts, devices, ages and names.
#include "backend/client/sign_in_state.h"

#include "features/not_there_yet.h"

namespace game {

void SignInState::SaveAccount(const std::string&, const std::string&) {
  notThereYet("PlayFabManager::SaveAccount");
}

std::string SignInState::LoadAccount() {
  notThereYet("PlayFabManager::LoadAccount");
  return "";
}

void SignInState::SetLocalDeviceID(const std::string&) {
  notThereYet("PlayFabManager::SetLocalDeviceID");
}

std::string SignInState::GetDeviceID() {
  notThereYet("PlayFabManager::GetDeviceID");
  return "";
}

void SignInState::CheckLocalDeviceID() {
  notThereYet("PlayFabManager::CheckLocalDeviceID");
}

void SignInState::SetUpVersion(const std::string&) {
  notThereYet("PlayFabManager::SetUpVersion");
}

void SignInState::GetUserAge() {
  notThereYet("PlayFabManager::GetUserAge");
}

void SignInState::SetUserAge(int) {
  notThereYet("PlayFabManager::SetUserAge");
}

bool SignInState::IsBetweenAge18Time(const std::string&) {
  notThereYet("PlayFabManager::IsBetweenAge18Time");
  return false;
}

void SignInState::SetUserName(const std::string&, const std::string&) {
  notThereYet("PlayFabManager::SetUserName");
}

}  // namespace game
