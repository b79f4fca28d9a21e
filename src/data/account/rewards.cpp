#include "data/account/rewards.h"

#include "engine/content/record.h"

namespace game {

RECORD(Rewards) {
  FIELD(items);
  FIELD(devices);
  FIELD(weapons);
  FIELD(cores);
  FIELD(gems);
  FIELD(heroes);
}

namespace {

/// "9|2" of "9|2|7"
std::string rowAndQuality(const std::string& key) {
  return key.substr(0, key.find('|', key.find('|') + 1));
}

}  // namespace

std::vector<std::string> itemCodes(const Rewards& rewards) {
  std::vector<std::string> codes;
  for (const auto& [row, count] : rewards.items) {
    codes.push_back(std::to_string(row) + '|' + std::to_string(count));
  }
  for (const std::string& core : rewards.cores) codes.push_back('t' + core);
  for (const std::string& key : rewards.gems) codes.push_back('g' + key);
  for (const std::string& key : rewards.weapons) codes.push_back('w' + rowAndQuality(key));
  for (const std::string& key : rewards.devices) codes.push_back('d' + rowAndQuality(key));
  return codes;
}

}  // namespace game
