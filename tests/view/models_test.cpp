#include "engine/content/assets.h"
#include "engine/io/files.h"
#include "engine/view/model_mesh.h"
#include "support/world_test.h"

namespace eng {
namespace {

struct ModelsTest : WorldTest {
  ModelsTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {}
};

/// Wrong names of parts, colours and used models throw.
TEST_F(ModelsTest, AllModelsOfTheGameCanBeBuilt) {
  const FindModel find = [&](std::string_view name) { return world.assets().model(name); };
  const std::vector<std::string> files = listFolder("assets/bundles/resources/models");
  EXPECT_GT(files.size(), 30u);
  for (const std::string& file : files) {
    SCOPED_TRACE(file);
    const auto shape = find(file);
    ASSERT_TRUE(shape);
    const ModelMesh mesh(flattened(*shape, find), 1);
    EXPECT_FALSE(mesh.triangles.empty());
    EXPECT_LT(mesh.vertices.size(), 6000u) << "too much for a battle with sixty of them";
  }
}

}  // namespace
}  // namespace eng
