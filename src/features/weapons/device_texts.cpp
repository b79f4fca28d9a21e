/*
 * Puts the attributes of a device into translated sentences. The first number in the device's key
 * picks its table row, which supplies the sentence and tells whether a value is a plain number or
 * a percentage. The values are formatted by valueText and then set into the sentence by ReplaceF1.
 * Nothing is kept between calls.
 */
#include "features/weapons/device_texts.h"

#include <cmath>

#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "rules/device_levels.h"
#include "rules/key_lists.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_description.h"

namespace game {

namespace {

constexpr char kValueColor[] = "<color=#BDFFF8>", kWaiting[] = "<#7A868C>";

const DeviceDataClass& rowOf(const std::string& devKey) {
  return (*Tables::me->dataDeviceM)[KeyLists::StringToIntList(devKey).at(0)];
}

/// Small steps need two decimals to be seen.
std::string valueText(float value, bool isNumber, float step) {
  // Values that aren't plain numbers are fractions: 0.125 is shown as 12.5%.
  const float unit = isNumber ? 1 : 100;
  // The step is judged in the unit that is shown: 0.0005 is 0.05% and asks for two decimals, 0.002
  // is 0.2% and needs one. A step of 0 gives one.
  const int decimals = step != 0 && std::abs(step) * unit < 0.1f ? 2 : 1;
  return LG::Number(roundTo(value * unit, decimals)) + (isNumber ? "" : "%");
}

float stepOf(const AttributeMap& device) {
  return valueIn(device, "_oneFloat1Att");
}

std::string firstValue(float value, const DeviceDataClass& row, float step) {
  return valueText(deviceValue(row._type1, value), row.b_isInt, step);
}

// Empty when the row has no second effect or the device has no value for it. The value also serves
// as its own step, so 0.0008 reads 0.08% and not 0.1%.
std::string secondEffect(const AttributeMap& device, const DeviceDataClass& row) {
  const float* const value = device.find("_float2");
  if (row._type2 <= 0 || !value) return "";
  return KeyStrings::ReplaceF1(LG::St(row.des2), valueText(*value, row.b_isInt2, *value));
}

}  // namespace

std::string DeviceTexts::GetShapeName(int shape) {
  return LG::St(shape == 0 ? "L_slot_yx" : shape == 1 ? "L_slot_fx" : "L_slot_sj");
}

std::string DeviceTexts::DevDes(const AttributeMap& device, const std::string& devKey) {
  const DeviceDataClass& row = rowOf(devKey);
  const std::string first =
      KeyStrings::ReplaceF1(LG::St(row.des), firstValue(device.at("_float1"), row, stepOf(device)));
  const std::string second = secondEffect(device, row);
  // The second effect is named only once the highest level is reached.
  return device.at("level") < kHighestDeviceLevel || second.empty() ? first : first + "; " + second;
}

std::string DeviceTexts::DevDesBR(const AttributeMap& device, const std::string& devKey, bool showNext) {
  const DeviceDataClass& row = rowOf(devKey);
  const float value = device.at("_float1"), step = stepOf(device);
  const bool isHighest = device.at("level") >= kHighestDeviceLevel;
  const std::string now = firstValue(value, row, step), next = firstValue(value + step, row, step);
  // Compares the texts and not the numbers, so a step that changes nothing visible gets no arrow.
  const bool rises = showNext && !isHighest && next != now;  // of some only whole ones count
  const std::string values = kValueColor + now + (rises ? " → " + next : "") + "</color>";
  const std::string first = KeyStrings::ReplaceF1(LG::St(row.des), values);
  const std::string second = secondEffect(device, row);
  if (second.empty()) return first;
  // Below the highest level the second effect is shown too, but as one that waits. The colour tag
  // of kWaiting is not closed, so it covers the effect as well.
  return first + "<br><br>" + (isHighest ? LG::St("L_yijihuok") : kWaiting + LG::St("L_15jihuok")) + second;
}

std::string DeviceTexts::Describe(const AttributeMap& device, const std::string& devKey) {
  return titled(LG::St(rowOf(devKey).name), DevDesBR(device, devKey, false));
}

}  // namespace game
