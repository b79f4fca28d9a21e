// Behaviours declare their scene fields once. Those that a file leaves open are bound here.
#pragma once

#include "engine/content/object_file.h"

namespace eng {

/// Holds the plain widgets below. Names in files never mean what is in it.
constexpr std::string_view kUnplaced = "unplaced";

/// Each unset reference takes the first object below that has the field's name and the right kind. A list
/// takes "name_0", "name_1"..., or the children of the object with its name. In the interface, where there is
/// none, a plain widget of that name is made and noted, so that a panel works before its layout is finished.
/// Optional fields stay unset.
void bindFields(Component& component, Library& library, const BundleFile& bundle, ObjectReader& reader);

}  // namespace eng
