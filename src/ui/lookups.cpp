/*
 * Turns qualities, type numbers and table names into colours, localized names and pictures. Names
 * come from LG::St. Most pictures come from BundleManager::me, which must be set by then, through
 * small helpers that put together bundle and file name. Hero heads are instead built from the
 * model in the hero's template and kept for later calls.
 */
#include "ui/lookups.h"

#include <array>
#include <map>

#include "content/bundle_manager.h"
#include "data/records/content_names.h"
#include "engine/base/palette.h"
#include "engine/base/text.h"
#include "engine/look/look.h"
#include "engine/look/model_shape.h"
#include "ui/lg.h"

namespace game {

namespace {

// Also the index that stands for "no quality": QualityColor and TalentQualityName fall back to 5,
// so kQualityColors needs a sixth entry.
constexpr int kQualities = 5;
// Indexed by quality, so it needs as many entries as kQualities. Rich text takes its colours from
// here, tints from kQualityColors.
constexpr const char* kTextColors[] = {"9DB3C9", "5AED7F", "5AB4ED", "D29BF5", "FAA04B"};

bool isQuality(int quality) {
  return quality >= 0 && quality < kQualities;
}

/// One of the marks, frames and badges that the whole interface shares.
SpriteRef mark(const std::string& name) {
  return BundleManager::me->LoadHeadSpriteAB("icon/icon_markcom", name + ".png");
}
SpriteRef markOf(const std::string& kind, int number, int count) {
  // Numbers start at 0 and `count` itself is already outside: shape 3 of 3 gives nullptr.
  return number >= 0 && number < count ? mark(kind + std::to_string(number)) : nullptr;
}

SpriteRef packed(const std::string& bundle, const std::string& name) {
  // The name is put in lower case here, so tables may write it either way. picture() takes the
  // name of its place as it is.
  return BundleManager::me->LoadHeadSpriteAB_PackingOver(bundle, lowerCase(name) + ".png");
}

SpriteRef picture(const ContentPlace& place) {
  return BundleManager::me->LoadHeadSpriteAB(place.bundle, place.name + ".png");
}

/// The head of the model that stands in the battle, in its colours. Made once for the run.
SpriteRef portraitOf(const std::string& unit) {
  static std::map<std::string, SpriteRef> made;
  // Creates an empty entry for a new unit. The reference stays valid even if the map grows
  // meanwhile, since std::map doesn't move its entries.
  SpriteRef& portrait = made[unit];
  if (portrait) return portrait;
  const Ref<Object> pattern = Lookups::GetRolePrefab(unit);
  const Ref<Model> model = pattern ? pattern->getBelow<Model>() : Ref<Model>();
  // The entry stays empty on this way out, so a later call tries again instead of remembering the
  // failure.
  if (!model || !model->shape) return nullptr;
  const auto sprite = std::make_shared<Sprite>();
  sprite->name = unit;
  // The sprite holds no picture of its own, only the name of the shape and the colours to draw it
  // in.
  sprite->portrait = model->shape->name;
  sprite->colors = model->colors;
  return portrait = sprite;
}

}  // namespace

const Color Lookups::color_white = Color::hex(0xB4E2FF), Lookups::color_red = Color::hex(0xEB7D5F),
            Lookups::color_green = Color::hex(0x7DF596), Lookups::color_gray = Color::hex(0x7D7D7D),
            Lookups::color_yellow = Color::hex(0xFFCF58), Lookups::color_layerBtn = Color::hex(0xC9B99D),
            Lookups::color_lvBtnGray = Color::hex(0x8CD7EB);

Color Lookups::QualityColor(int quality) {
  return Color::hex(kQualityColors[isQuality(quality) ? quality : kQualities]);
}

std::string Lookups::QualityColorString(int quality) {
  return isQuality(quality) ? kTextColors[quality] : "FFFDF0";
}

std::string Lookups::GetColorString(const std::string& colorName) {
  constexpr std::array<std::string_view, kQualities> kNames{"white", "green", "blue", "purple", "red"};
  // The place in the list is the quality: "blue" gives 2. An unknown name gives 5, the entry for
  // no quality.
  const auto quality = std::ranges::find(kNames, colorName) - kNames.begin();
  return colorText(Color::hex(kQualityColors[quality])).substr(1);
}

std::string Lookups::QualityName(int quality, const std::string& name) {
  return "<color=#" + QualityColorString(quality) + ">" + name + "</color>";
}

std::string Lookups::WeaponTypeName(int weaponType) {
  // The place in this list is the weapon type, so the order must not change and a new type goes at
  // the end. Type 4 gives the term "L_name_nu".
  constexpr std::array kTerms{"dunchui", "qingbq",  "zhongbq", "shuangq", "nu",      "juji",      "huopao",
                              "fsta",    "bingpao", "lingn",   "moli",    "banshou", "zhaohuanzs"};
  if (weaponType < 0 || weaponType >= int(kTerms.size())) return "";
  return LG::St(std::string("L_name_") + kTerms[std::size_t(weaponType)]);
}

std::string Lookups::GetTalentTypeName(int type) {
  constexpr std::array kTerms{"ttyongm", "ttgongn", "ttshengc", "ttbaofa"};
  // Types outside the list share the term "L_name_ttyouhu" instead of having no name.
  const bool isKnown = type >= 0 && type < int(kTerms.size());
  return LG::St(std::string("L_name_") + (isKnown ? kTerms[std::size_t(type)] : "ttyouhu"));
}

std::string Lookups::TalentQualityName(int quality) {
  return LG::St("L_name_q" + std::to_string(isQuality(quality) ? quality : kQualities));
}

SpriteRef Lookups::WeaponTypeSprite(int weaponType) {
  // Ordered by weapon type like the terms in WeaponTypeName. Type 12 has a name there but no
  // picture here, so it gives nullptr. Capitals don't matter, because GetWeaponSprite puts the
  // name in lower case.
  constexpr std::array kPictures{"dunchui_1_NoBG",     "FlatDagger_1_NoBG",   "FlatSword_8_NoBG",
                                 "FlatArrow_twoGun_0", "FlatCrossBow_1_NoBG", "FlatArrow_ju_0",
                                 "huopao_1_NoBG",      "fangsheta_3_NoBG",    "bingqiang_1_NoBG",
                                 "FlatHammer_4_NoBG",  "FlatStaff_7_NoBG",    "FlatArrow_banshou_0"};
  if (weaponType < 0 || weaponType >= int(kPictures.size())) return nullptr;
  return GetWeaponSprite(kPictures[std::size_t(weaponType)]);
}

SpriteRef Lookups::GetQualityBg(ItemQuality quality) {
  return GetQualityBgFrID(int(quality));
}
SpriteRef Lookups::GetQualityBgFrID(int quality) {
  // These files count from 1, so quality 0 is "itembg_q1". Those of GetWeaBigQualityBgFrID and
  // GetRoleQualityBGSprite count from 0.
  return isQuality(quality) ? mark("itembg_q" + std::to_string(quality + 1)) : nullptr;
}
SpriteRef Lookups::GetWeaBigQualityBgFrID(int quality) {
  return markOf("weabg_q", quality, kQualities);
}
SpriteRef Lookups::GetTalentQualityBG(int quality) {
  return isQuality(quality) ? mark("talentb_q" + std::to_string(quality + 1)) : nullptr;
}
SpriteRef Lookups::DeviceShapeBG(int shape) {
  return markOf("devbg_", shape, 3);
}
SpriteRef Lookups::GetRoleQualityBGSprite(int quality) {
  // The number goes into the file name unchecked, as in GetJobSprite and GetJinjiMoWuSprite, so
  // the caller has to pass one that has a picture.
  return mark("roleb_q" + std::to_string(quality));
}
SpriteRef Lookups::GetJobSprite(int job) {
  return mark("job_" + std::to_string(job));
}
SpriteRef Lookups::GetCampSprite(int _mettleID) {
  return mark(_mettleID == 1 ? "campa" : "campb");
}
SpriteRef Lookups::GetRankQiZhiSprite(int _rank) {
  // Expects a rank from 0 on; 0 to 2 have a picture.
  return _rank > 2 ? nullptr : mark("rank_qizhi_" + std::to_string(_rank));
}
SpriteRef Lookups::GetJinjiMoWuSprite(int _qID) {
  return mark("jinjimomu_Q" + std::to_string(_qID));
}
SpriteRef Lookups::GetTansferImage(const std::string& tansferID) {
  for (const char* known : {"At1", "At2", "At3", "Bt1", "Bt2"}) {
    // The comparison minds capitals, though the file name is in lower case: "At1" gives
    // "tansfer_at1", while "at1" ends in the fallback below, as "Bt3" does.
    if (tansferID == known) return mark("tansfer_" + lowerCase(tansferID));
  }
  return mark("tansfer_bt3");
}

SpriteRef Lookups::GetWeaponSprite(const std::string& name) {
  return packed("icon/icon_weapon", name);
}
SpriteRef Lookups::GetDeviceSprite(const std::string& name) {
  return packed("icon/icon_dev", name);
}
SpriteRef Lookups::GetGeniusSprite(const std::string& name) {
  return packed("icon/icon_genius", name);
}
SpriteRef Lookups::GetDiamondShowSprite(const std::string& name) {
  return packed("lobby/lobby_ui", name);
}
SpriteRef Lookups::GetHeroSprite(const std::string& name) {
  // The same sprite object as GetHeroSmallSprite gives, shared by everyone who asks. A change to
  // it would show wherever that hero's head appears.
  return portraitOf(name);
}
SpriteRef Lookups::GetHeroSmallSprite(const std::string& name) {
  return portraitOf(name);
}
SpriteRef Lookups::GetMonsterSprite(const std::string& name) {
  return picture(ContentNames::monsterHead(name));
}
SpriteRef Lookups::GetMiniMapSprite(const std::string& name) {
  return picture(ContentNames::miniMap(name));
}
SpriteRef Lookups::GetLordHeadSprite(const std::string& name) {
  return BundleManager::me->LoadHeadSpriteAB("icon/head_lord", lowerCase(name) + ".png");
}

void Lookups::SetImageGray(Image& image, bool goGray) {
  image.material = goGray ? Material::Gray : Material::Normal;
}
void Lookups::SetImageGrayBlue(Image& image, bool goGray) {
  image.material = goGray ? Material::GrayBlue : Material::Normal;
}

Ref<Image> Lookups::SetTalentSABCBG(const Ref<Image>& badge, int quality) {
  struct Grade {
    const char* letter;
    std::uint32_t color;
  };
  constexpr Grade kGrades[kQualities] = {
      {"C", 0x6A6A6A}, {"B", 0x007855}, {"A", 0xC8EAFF}, {"S", 0xF7DFFF}, {"SS", 0xFFF5A0}};
  // Outside the range the letter and its colour stay as they were, and only the tint below
  // changes, to the one for no quality.
  if (isQuality(quality)) {
    const Ref<Label> letter = badge->object().getBelow<Label>();
    letter->text = kGrades[quality].letter;
    letter->color = Color::hex(kGrades[quality].color);
  }
  badge->tint = QualityColor(quality);
  return badge;
}

}  // namespace game
