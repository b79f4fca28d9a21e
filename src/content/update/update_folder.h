// The content that updates brought to this computer. It is used as a whole or not at all.
#pragma once

#include <string>
#include <vector>

#include "content/update/version_file.h"

namespace game {

class UpdateFolder {
 public:
  /// `installedFolders` hold what came with the game.
  UpdateFolder(const std::string& dataFolder, std::vector<std::string> installedFolders);

  /// What the game plays, over what came with it.
  const std::string& path() const { return path_; }
  /// Where the files of the next update arrive. What is here is never played.
  const std::string& incoming() const { return incoming_; }

  /// The list of the content to play now: that of the last update when it is made for this version of the
  /// game, newer than what came with it, and no file is broken. Anything else is deleted, and the installed
  /// content counts; its list is empty when the game runs from its sources.
  VersionFileCfg current(const std::string& applicationVersion);
  /// Bytes that the disk lacks for what is still to come of these files. Some room is left for saved games.
  std::uint64_t lackingRoom(const VersionFileCfg& fetched) const;
  /// Deletes what has arrived of the next update.
  void giveRoomBack();
  /// The fetched files, and those that stay from earlier updates, become the content to play. A kill or power
  /// cut leaves the old or the new one. Returns false and keeps the old one when the disk refuses, or when a
  /// file is missing.
  bool install(const VersionFileCfg& published, const VersionFileCfg& fetched);

 private:
  VersionFileCfg installed() const;
  /// Whether each file is in the folder, or the same as the installed one.
  bool holds(const std::string& folder, const VersionFileCfg& list) const;
  bool replace();

  std::string path_, incoming_, old_;
  std::vector<std::string> installedFolders_;
};

}  // namespace game
