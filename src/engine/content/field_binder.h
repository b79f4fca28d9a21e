// Behaviours declare their scene fields once. Those that a file leaves open are bound here.
#pragma once

#include "engine/content/object_file.h"

namespace eng {

/// Each unset reference takes the first object below that has the field's name and the right kind. A list
/// takes "name_0", "name_1"..., or the children of the object with its name. Where there is none, it is
/// reported, and stays unset; optional fields just stay unset.
void bindFields(Component& component, ObjectReader& reader);

}  // namespace eng
