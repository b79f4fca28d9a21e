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
  // Comes with the sign-in by hand: asks "GetLocalDeviceID", which also tells the service's time and state
}

void SignInState::watchDevice() {
  constexpr float kMinute = 60;
  _serch18AgeGameTime += gameClock().delta();
  if (_serch18AgeGameTime <= kMinute) return;
  _serch18AgeGameTime = 0;
  CheckLocalDeviceID();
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
