// Models together with those that they use.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/look/model_shape.h"

namespace eng {

/// Finds the models that others use by name; nullptr when there is none.
using FindModel = std::function<std::shared_ptr<const ModelShape>(std::string_view name)>;

/// The shape with everything that it uses, directly or not, put before its own. Throws when something is
/// missing, or a model uses itself.
ModelShape flattened(const ModelShape& shape, const FindModel& find);

/// Of a piece. A name may stand for another one, as when a belt has the camp's colour. Absent when nobody
/// knows it.
std::optional<Color> colorOf(std::string name, const OrderedMap<std::string, std::string>& named);

/// What is wrong with colours that replace those of a model, "hair=3A2A2A;camp=campA"; empty when nothing is.
std::string mistakeInColors(const std::string& colors);

/// Tells which parts and colours the shape's own pieces name, but nobody has, and whether it uses itself.
/// `wrong` gets the place, "/pieces/3/color". Missing models are no matter of this.
void checkModel(const ModelShape& shape, const FindModel& find,
                const std::function<void(const std::string& place, const std::string& message)>& wrong);

}  // namespace eng
