// Bundles by name, and what the game loads from them.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "data/records/dialogues.h"
#include "data/records/general.h"
#include "data/records/items.h"
#include "data/records/levels.h"
#include "data/records/skills.h"
#include "data/records/talents.h"
#include "data/records/tasks.h"
#include "data/records/units.h"
#include "engine/content/assets.h"
#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// Lives from the login scene to the end of the run. A bundle is taken from the update folder when the last
/// update brought it, else from the game's own folder, and stays open until a release pass; what was loaded
/// from it stays usable.
class BundleManager final : public OnlyOne<BundleManager> {
 public:
  static bool b_loadoing;                             ///< a scene switch is still opening bundles
  static bool b_getlocalDataOver;                     ///< the tables are loaded
  static std::shared_ptr<const SceneLoad> operation;  ///< the scene load under way
  static std::vector<std::string> list_inUpdateDirectoryFiles;
  static bool b_getInUpdateDirectoryFilesOver;

  /// Open bundles by name; an empty entry is one that could not be opened.
  std::map<std::string, std::shared_ptr<Bundle>> dic_bundle;

  // Bundles
  std::shared_ptr<Bundle> LoadOneAB(const std::string& name);
  std::shared_ptr<Bundle> GetCheckAB(const std::string& name) { return LoadOneAB(name); }
  void Load_Batlle_Ani_AB() { LoadOneAB("battle_ani"); }
  /// Lists what the content update has brought.
  void GetPersistentDataPath_HaveFiles(const std::string& folder);
  std::string GetUpDateFilePath(const std::string& name) const { return updateFilePath + "/" + name; }
  static std::string GetOKPath(const std::string& name);  ///< as it came with the game
  /// Deletes it. The game goes on with what it was installed with.
  void ClearAllDwonLoadFiles();
  /// Closes what the running scene doesn't need, a few at a time. One pass at a time.
  void BreakAB();
  void BreakAB_Path(const std::string& name, float _delay);
  void FirstInBattleBreakAB(float _delay);

  // Scenes
  void GoLobby();
  void GoBattle(int sceneID);
  void GoBattle(const std::string& sceneName);

  // Assets; absent with a report when missing
  void GetLocalData();
  Ref<Object> LoadPrefabAB(const std::string& bundle, const std::string& asset, float _unloadDelay);
  SpriteRef LoadHeadSpriteAB(const std::string& bundle, const std::string& asset);
  SpriteRef LoadHeadSpriteAB_PackingOver(const std::string& bundle, const std::string& asset);
  std::shared_ptr<const AnimatorController> LoadAnimator(const std::string& bundle, const std::string& asset);
  TableRef<WaveDataClass> LoadLevelWaveAB(const std::string& bundle, const std::string& asset);
  TableRef<AlterChoiceDataClass> GetAletrChoicesData();
  TableRef<LevelDataClass> GetChongtuRewardData();
  TableRef<RecommTalentDataClass> GetRecommendData();
  TableRef<TansferNeedDataClass> GetTansferNeedData();
  TableRef<AutoIncomeDataClass> GetDataSeasonAtt_Map();
  TableRef<DialogueDataClass> GetDialogueData(const std::string& dataName);
  TableRef<StringStringDataClass> GetStringStringData(const std::string& dataName);
  /// Reports every item without a picture.
  void CheckTest() const;

 protected:
  void created() override;

 private:
  std::shared_ptr<Bundle> OpenFromSource(const std::string& name) const;
  Routine releasePass();
  Routine LoadToLobbyIE();
  Routine LoadToBattleIE(std::string sceneName);
  Routine SwitchTo(std::string sceneName);
  template <class Row>
  void LoadTable(TableRef<Row>& table, const std::string& name);
  template <class Row>
  TableRef<Row> LoadedTable(const std::string& name);

  std::string updateFilePath;
  RoutineHandle co_breakAB, co_breakBattleAB;
};

}  // namespace game
