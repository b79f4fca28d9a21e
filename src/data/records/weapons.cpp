#include "data/records/weapons.h"

#include "data/records/content_names.h"
#include "data/records/weapon_types.h"
#include "engine/content/record.h"

namespace game {

RECORD(WeaponDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  FIELD(headCath).checked(names<ContentNames::weaponIcon>);
  FIELD(typeID).checked(mistakeInWeaponTypes);
  FIELD(qualityID);
  FIELD(cost);
  FIELD(target);
  FIELD(atkMode);
  FIELD(damageWL);
  FIELD(damageYS);
  FIELD(range);
  FIELD(ratetime);
  FIELD(hitRate);
  FIELD(hp);
  FIELD(defenWL);
  FIELD(defenYS);
  FIELD(critP);
  FIELD(critDamageP);
  FIELD(dodgeP);
  FIELD(blockP);
  FIELD(hitRateP);
  FIELD(penetWLP);
  FIELD(penetYSP);
  FIELD(bulletCath).checked(names<ContentNames::projectile>);
  FIELD(maHandCath).checked(names<ContentNames::weapon>);
  FIELD(offHandCath).checked(names<ContentNames::weapon>);
  for (int n = 0; n < 3; ++n) {
    FIELD_AS("trigger" + std::to_string(n + 1) + "_ID", triggers[n]).row("DataSkill_TriggerWeapon");
  }
  FIELD(entrys);
  FIELD(entrysHigh);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(WeaponEntryDataClass) {
  FIELD(type);
  for (int n = 0; n < 5; ++n) FIELD_AS("quality" + std::to_string(n) + "_area", areas[n]);
  FIELD(name);
  FIELD(tip);
}

RECORD(DeviceDataClass) {
  FIELD(name).term();
  FIELD(icon).checked(names<ContentNames::deviceIcon>);
  FIELD(shapeID);
  FIELD(weaTypeID).checked(mistakeInWeaponTypes);
  FIELD(b_onlyEquipOne);
  FIELD(_type1).row("DataDevice_Passvie(Cloud)");
  FIELD(des).term();
  FIELD(b_isInt);
  FIELD(_type2).row("DataDevice_Passvie(Cloud)");
  FIELD(des2).term();
  FIELD(b_isInt2);
  FIELD(_float1);
  FIELD(_float2);
  FIELD(tip);
  FIELD(tip_des1);
  FIELD(tip_des2);
  FIELD(lowQualityID);
}

}  // namespace game
