// From the game's small codes to what the player sees: colours, names, pictures and templates.
#pragma once

#include <string>

#include "data/enums.h"
#include "engine/content/table.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

struct WaveDataClass;

/// Qualities run from 0 to 4. Pictures and templates are absent when the content has none.
struct Lookups {
  // Colours
  static const Color color_white, color_red, color_green, color_gray, color_yellow, color_layerBtn,
      color_lvBtnGray;
  static Color QualityColor(int quality);              ///< tints pictures and labels
  static std::string QualityColorString(int quality);  ///< "RRGGBB" of the second palette, for rich text
  static std::string GetColorString(const std::string& colorName);

  // Names
  static std::string QualityName(int quality, const std::string& name);
  static std::string WeaponTypeName(int weaponType);
  static std::string GetTalentTypeName(int type);
  static std::string TalentQualityName(int quality);

  // Pictures
  static SpriteRef WeaponTypeSprite(int weaponType);
  static SpriteRef GetQualityBg(ItemQuality quality);
  static SpriteRef GetQualityBgFrID(int quality);
  static SpriteRef GetWeaBigQualityBgFrID(int quality);
  static SpriteRef GetTalentQualityBG(int quality);
  static SpriteRef DeviceShapeBG(int shape);
  static SpriteRef GetRoleQualityBGSprite(int quality);
  static SpriteRef GetJobSprite(int job);
  static SpriteRef GetCampSprite(int _mettleID);
  static SpriteRef GetRankQiZhiSprite(int _rank);
  static SpriteRef GetJinjiMoWuSprite(int _qID);
  static SpriteRef GetTansferImage(const std::string& tansferID);
  static SpriteRef GetWeaponSprite(const std::string& name);
  static SpriteRef GetDeviceSprite(const std::string& name);
  static SpriteRef GetGeniusSprite(const std::string& name);
  static SpriteRef GetHeroSprite(const std::string& name);
  static SpriteRef GetHeroSmallSprite(const std::string& name);
  static SpriteRef GetMonsterSprite(const std::string& name);
  static SpriteRef GetMiniMapSprite(const std::string& name);
  static SpriteRef GetLordHeadSprite(const std::string& name);
  static SpriteRef GetDiamondShowSprite(const std::string& name);

  // Templates. Those of monsters, effects and projectiles are kept for the run and only found in a battle.
  static Ref<Object> GetRolePrefab(const std::string& roleName);
  static Ref<Object> GetMonsterPrefab(const std::string& roleName);
  static Ref<Object> GetBattleEffectPrefab(const std::string& abName);
  static Ref<Object> GetBulletPrefab(const std::string& abName);
  static Ref<Object> GetWeaPrefab(const std::string& weaName);
  /// The waves of a level, by the row's path "Folder/Table".
  static TableRef<WaveDataClass> GetLevelWaveData(const std::string& pathAssetName);

  // Looks
  static void SetImageGray(Image& image, bool goGray);
  static void SetImageGrayBlue(Image& image, bool goGray);
  /// Grade letter and colour of a talent core's badge.
  static Ref<Image> SetTalentSABCBG(const Ref<Image>& badge, int quality);
};

}  // namespace game
