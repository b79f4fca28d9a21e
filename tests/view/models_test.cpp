/*
 * Builds a mesh from the models that the game's files describe and expects each to have triangles.
 * The files are told apart by their JSON: an object is a single model, found by its file name, and
 * anything else is a list whose entries bring their own names. Both kinds go through the same
 * builder, but just the single ones, the heroes' among them, have to stay below a limit of
 * vertices.
 */
#include <nlohmann/json.hpp>

#include "engine/base/json.h"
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
  std::vector<std::string> names, ofPictures;
  for (const std::string& file : listFolder("assets/bundles/resources/models")) {
    const std::string text = readFile("assets/bundles/resources/models/" + file).value();
    // The last argument allows comments in the files; the one before it makes broken JSON throw.
    const Json content = Json::parse(text, nullptr, true, true);
    if (content.is_object()) {
      names.push_back(file);
    } else {
      for (const Json& model : content) ofPictures.push_back(model.at("name"));
    }
  }
  // Counted before the heroes' files join, so a folder that lists nothing can't let the test pass.
  EXPECT_GT(names.size(), 30u);
  const std::string heroes = "assets/bundles/role/";  // bring their own
  for (const std::string& hero : listFolder(heroes)) {
    for (const std::string& file : listFolder(heroes + hero + "/models")) names.push_back(file);
  }
  const auto build = [&](const std::string& name) {
    const auto shape = find(name);
    EXPECT_TRUE(shape) << name;
    ModelMesh mesh(flattened(*shape, find), 1);
    EXPECT_FALSE(mesh.triangles.empty()) << name;
    return mesh;
  };
  for (const std::string& name : ofPictures) build(name);
  for (const std::string& name : names) {
    const ModelMesh mesh = build(name);
    EXPECT_LT(mesh.vertices.size(), 6000u) << name << ": too much for a battle with sixty of them";
  }
}

}  // namespace
}  // namespace eng
