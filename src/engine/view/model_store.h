// The models' triangles in graphics memory, each made at its first use.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/view/gl.h"
#include "engine/view/model_mesh.h"

namespace eng {

struct StoredModel {
  StoredModel(const ModelShape& flatShape, float detail);
  /// Linear colours by their replacements, as Model::colors has them.
  const std::vector<Vec3>& colors(const std::string& replaced);

  ModelMesh mesh;
  gl::VertexArray layout;

 private:
  gl::Buffer vertices_, triangles_;
  std::unordered_map<std::string, std::vector<Vec3>> colors_;
};

class ModelStore {
 public:
  explicit ModelStore(FindModel find) : find_(std::move(find)) {}
  /// nullptr when the description is wrong, which is logged the first time.
  StoredModel* get(const std::shared_ptr<const ModelShape>& shape, float detail);

 private:
  struct Entry {
    std::shared_ptr<const ModelShape> shape;  ///< keeps its address taken
    std::unique_ptr<StoredModel> model;
  };
  FindModel find_;
  std::map<std::pair<const ModelShape*, float>, Entry> entries_;
};

}  // namespace eng
