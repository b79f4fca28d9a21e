#include "data/records/weapons.h"

#include "engine/content/description.h"

namespace game {

RECORD(WeaponDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  FIELD(headCath);
  FIELD(typeID);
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
  FIELD(bulletCath);
  FIELD(maHandCath);
  FIELD(offHandCath);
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
  FIELD(icon);
  FIELD(shapeID);
  FIELD(weaTypeID);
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
