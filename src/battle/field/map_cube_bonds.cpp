// What a unit adds to the bonds between classes and between mettles.
#include "battle/field/map_cube.h"

namespace game {

void MapCube::SetJobAndMettleCombine(const JobDataClassObject&, const std::string&) {}
void MapCube::RemoveJobAndMettleCombine(const JobDataClassObject&, const std::string&) {}
void MapCube::SetJobAndMettleMarkImage(bool) {}

}  // namespace game
