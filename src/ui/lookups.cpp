// Colours, names and pictures of the game's small codes.
#include "ui/lookups.h"

#include <array>

#include "content/bundle_manager.h"
#include "ui/lg.h"

namespace game {

namespace {

// By quality
constexpr std::array kTints{Color::bytes(212, 224, 233), Color::bytes(120, 237, 140),
                            Color::bytes(90, 180, 255), Color::bytes(170, 115, 207),
                            Color::bytes(240, 174, 56)};
constexpr std::array kTextColors{"9DB3C9", "5AED7F", "5AB4ED", "D29BF5", "FAA04B"};
constexpr Color kOtherTint = Color::bytes(255, 253, 240);
constexpr char kOtherTextColor[] = "FFFDF0";

struct WeaponType {
  const char* term;
  const char* picture;  ///< empty: none
};
constexpr std::array kWeaponTypes{WeaponType{"L_name_dunchui", "dunchui_1_NoBG"},
                                  WeaponType{"L_name_qingbq", "FlatDagger_1_NoBG"},
                                  WeaponType{"L_name_zhongbq", "FlatSword_8_NoBG"},
                                  WeaponType{"L_name_shuangq", "FlatArrow_twoGun_0"},
                                  WeaponType{"L_name_nu", "FlatCrossBow_1_NoBG"},
                                  WeaponType{"L_name_juji", "FlatArrow_ju_0"},
                                  WeaponType{"L_name_huopao", "huopao_1_NoBG"},
                                  WeaponType{"L_name_fsta", "fangsheta_3_NoBG"},
                                  WeaponType{"L_name_bingpao", "bingqiang_1_NoBG"},
                                  WeaponType{"L_name_lingn", "FlatHammer_4_NoBG"},
                                  WeaponType{"L_name_moli", "FlatStaff_7_NoBG"},
                                  WeaponType{"L_name_banshou", "FlatArrow_banshou_0"},
                                  WeaponType{"L_name_zhaohuanzs", ""}};

template <class List>
bool has(const List& list, int index) {
  return index >= 0 && index < int(std::size(list));
}

SpriteRef picture(const char* bundle, const std::string& name) {
  return BundleManager::me->LoadHeadSpriteAB_PackingOver(bundle, name);
}

/// A frame, badge or mark.
SpriteRef mark(const std::string& name) {
  return BundleManager::me->LoadHeadSpriteAB("icon/icon_markcom", name);
}
/// One of those numbered up to `last`.
SpriteRef mark(const std::string& name, int number, int last) {
  return number >= 0 && number <= last ? mark(name + std::to_string(number)) : nullptr;
}

/// Table cells name heads with the folder in which they once lay.
SpriteRef head(const char* bundle, std::string name, std::string_view folder, const char* prefix = "") {
  if (const std::size_t at = name.find(folder); at != std::string::npos) name.erase(at, folder.size());
  return BundleManager::me->LoadHeadSpriteAB(bundle, prefix + name);
}

}  // namespace

const Color Lookups::color_white = Color::bytes(180, 226, 255);
const Color Lookups::color_red = Color::bytes(235, 125, 95);
const Color Lookups::color_green = Color::bytes(125, 245, 150);
const Color Lookups::color_gray = Color::bytes(125, 125, 125);
const Color Lookups::color_yellow = Color::bytes(255, 207, 88);
const Color Lookups::color_layerBtn = Color::bytes(201, 185, 157);
const Color Lookups::color_lvBtnGray = Color::bytes(140, 215, 235);

Color Lookups::QualityColor(int quality) {
  return has(kTints, quality) ? kTints[std::size_t(quality)] : kOtherTint;
}

std::string Lookups::QualityColorString(int quality) {
  return has(kTextColors, quality) ? kTextColors[std::size_t(quality)] : kOtherTextColor;
}

std::string Lookups::GetColorString(const std::string& colorName) {
  if (colorName == "white") return "D4E0E9";
  if (colorName == "green") return "78ED8C";
  if (colorName == "blue") return "5AB4FF";
  if (colorName == "purple") return "AA73CF";
  if (colorName == "red") return "F0AE38";
  return kOtherTextColor;
}

std::string Lookups::QualityName(int quality, const std::string& name) {
  return "<color=#" + QualityColorString(quality) + ">" + name + "</color>";
}

std::string Lookups::WeaponTypeName(int weaponType) {
  return has(kWeaponTypes, weaponType) ? LG::St(kWeaponTypes[std::size_t(weaponType)].term) : "";
}

std::string Lookups::GetTalentTypeName(int type) {
  constexpr std::array kTerms{"L_name_ttyongm", "L_name_ttgongn", "L_name_ttshengc", "L_name_ttbaofa"};
  return LG::St(has(kTerms, type) ? kTerms[std::size_t(type)] : "L_name_ttyouhu");
}

std::string Lookups::TalentQualityName(int quality) {
  return LG::St("L_name_q" + std::to_string(quality >= 0 && quality <= 4 ? quality : 5));
}

SpriteRef Lookups::WeaponTypeSprite(int weaponType) {
  const std::string name = has(kWeaponTypes, weaponType) ? kWeaponTypes[std::size_t(weaponType)].picture : "";
  return name.empty() ? nullptr : picture("icon/icon_weapon", name);
}

SpriteRef Lookups::GetQualityBg(ItemQuality quality) {
  return GetQualityBgFrID(int(quality));
}
SpriteRef Lookups::GetQualityBgFrID(int quality) {
  return quality < 0 ? nullptr : mark("itemBg_Q", quality + 1, 5);
}
SpriteRef Lookups::GetWeaBigQualityBgFrID(int quality) {
  return mark("weaBg_Q", quality, 4);
}
SpriteRef Lookups::GetTalentQualityBG(int quality) {
  return quality < 0 ? nullptr : mark("talentB_Q", quality + 1, 5);
}
SpriteRef Lookups::DeviceShapeBG(int shape) {
  return mark("devBg_", shape, 2);
}
SpriteRef Lookups::GetRoleQualityBGSprite(int quality) {
  return mark("roleb_q" + std::to_string(quality));
}
SpriteRef Lookups::GetJobSprite(int job) {
  return mark("job_" + std::to_string(job));
}
SpriteRef Lookups::GetCampSprite(int mettle) {
  return mark(mettle == 1 ? "campa" : "campb");
}
SpriteRef Lookups::GetRankQiZhiSprite(int rank) {
  return rank > 2 ? nullptr : mark("rank_qizhi_" + std::to_string(rank));
}
SpriteRef Lookups::GetJinjiMoWuSprite(int quality) {
  return mark("jinjimomu_Q" + std::to_string(quality));
}
SpriteRef Lookups::GetTansferImage(const std::string& tansferID) {
  for (const char* known : {"At1", "At2", "At3", "Bt1", "Bt2"}) {
    if (tansferID == known) return mark("tansfer_" + tansferID);
  }
  return mark("tansfer_bt3");
}

SpriteRef Lookups::GetWeaponSprite(const std::string& name) {
  return picture("icon/icon_weapon", name);
}
SpriteRef Lookups::GetDeviceSprite(const std::string& name) {
  return picture("icon/icon_dev", name);
}
SpriteRef Lookups::GetGeniusSprite(const std::string& name) {
  return picture("icon/icon_genius", name);
}
SpriteRef Lookups::GetDiamondShowSprite(const std::string& name) {
  return picture("lobby/lobby_ui", name);
}
SpriteRef Lookups::GetHeroSprite(const std::string& name) {
  return head("icon/head_hero", name, "UIImage/");
}
SpriteRef Lookups::GetHeroSmallSprite(const std::string& name) {
  return head("icon/head_hero", name, "UIImage/", "s_");
}
SpriteRef Lookups::GetMonsterSprite(const std::string& name) {
  return head("icon/head_monster", name, "UIImage/monsterHead/");
}
SpriteRef Lookups::GetMiniMapSprite(const std::string& name) {
  return head("icon/icon_minimap", name, "UIImage/miniMap/");
}
SpriteRef Lookups::GetLordHeadSprite(const std::string& name) {
  return head("icon/head_lord", name, "");
}

}  // namespace game
