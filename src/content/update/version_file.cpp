/*
 * Reads and writes the JSON list of content files, and adds up their sizes. json2Cfg checks each
 * entry with staysInFolder, and the first one that fails refuses the whole list. An empty text
 * goes out as null through orNull and comes back as empty through textOf, so text and json2Cfg fit
 * together.
 */
#include "content/update/version_file.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/io/files.h"

namespace game {

using eng::Json;

namespace {

std::string textOf(const Json& object, const char* member) {
  const auto found = object.find(member);
  return found == object.end() || found->is_null() ? "" : found->get<std::string>();
}

Json orNull(const std::string& text) {
  return text.empty() ? Json() : Json(text);
}

// pathOf joins folder and name into a path, so each must be plain by itself. The names of the two
// records are refused in subfolders, too.
bool staysInFolder(const std::string& name, const FileInFoForUpdate& file) {
  return eng::isPlainName(name) && (file.fatherFolder.empty() || eng::isPlainName(file.fatherFolder)) &&
         name != kFileCfg && name != kUpdateRecordCfg;
}

}  // namespace

std::uint64_t VersionFileCfg::Cal_updateSize_Bytes() const {
  std::uint64_t sum = 0;
  for (const auto& [name, file] : files) sum += std::uint64_t(file.size);
  return sum;
}

std::optional<VersionFileCfg> VersionFileCfg::json2Cfg(const std::string& text) {
  try {
    const Json json = Json::parse(text);
    VersionFileCfg cfg{textOf(json, "app_version"), textOf(json, "files_version"), {}};
    // Without this member the list is empty, not refused. The copy has a name because items() only
    // refers to it during the loop.
    const Json files = json.value("files", Json::object());
    for (const auto& [name, value] : files.items()) {
      FileInFoForUpdate file{value.value("size", std::int64_t(0)), textOf(value, "md5"),
                             textOf(value, "fatherFolder")};
      // Left as it is, pathOf would give "null/a.png" for a.png.
      if (file.fatherFolder == "null") file.fatherFolder.clear();
      if (file.size < 0 || !staysInFolder(name, file)) throw std::runtime_error("refused file " + name);
      cfg.files[name] = file;
    }
    return cfg;
  } catch (const std::exception& error) {
    eng::log::error(std::string("version file: ") + error.what());
    return std::nullopt;
  }
}

std::string VersionFileCfg::text() const {
  Json json{{"app_version", orNull(app_version)},
            {"files_version", orNull(files_version)},
            {"files", Json::object()}};
  for (const auto& [name, file] : files) {
    json["files"][name] = {
        {"size", file.size}, {"md5", file.md5}, {"fatherFolder", orNull(file.fatherFolder)}};
  }
  return json.dump();
}

}  // namespace game
