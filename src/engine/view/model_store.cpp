/*
 * Uploads a model once per shape and detail and keeps it for later calls. ModelStore::get()
 * flattens the shape and builds a StoredModel, which makes its mesh first and then copies it into
 * buffers. Colours are worked out once per replacement text.
 */
#include "engine/view/model_store.h"

#include <cstddef>
#include <exception>

#include "engine/base/log.h"

namespace eng {

StoredModel::StoredModel(const ModelShape& flatShape, float detail) : mesh(flatShape, detail) {
  // Bound first, because it records the element buffer and attribute pointers set after it.
  glBindVertexArray(layout);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(mesh.vertices.size() * sizeof(ModelVertex)), mesh.vertices.data(),
               GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles_);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mesh.triangles.size() * sizeof(std::uint32_t)),
               mesh.triangles.data(), GL_STATIC_DRAW);
  for (GLuint attribute = 0; attribute < 3; ++attribute) glEnableVertexAttribArray(attribute);
  const auto offset = [](std::size_t bytes) { return reinterpret_cast<void*>(bytes); };
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(ModelVertex), offset(offsetof(ModelVertex, at)));
  // Reads part, color, shade and glow as four whole numbers in a row, so their order in
  // ModelVertex matters.
  glVertexAttribIPointer(1, 4, GL_UNSIGNED_BYTE, sizeof(ModelVertex), offset(offsetof(ModelVertex, part)));
  glVertexAttribPointer(2, 3, GL_SHORT, GL_TRUE, sizeof(ModelVertex), offset(offsetof(ModelVertex, normal)));
}

const std::vector<Vec3>& StoredModel::colors(const std::string& replaced) {
  const auto [entry, isNew] = colors_.try_emplace(replaced);
  if (isNew) entry->second = mesh.colorsWith(replaced);
  return entry->second;
}

StoredModel* ModelStore::get(const std::shared_ptr<const ModelShape>& shape, float detail) {
  const auto [place, isNew] = entries_.try_emplace({shape.get(), detail});
  Entry& entry = place->second;
  if (isNew) {
    // Set before building, so that even a failed shape keeps its address. Its empty model stays
    // and is not tried again.
    entry.shape = shape;
    try {
      entry.model = std::make_unique<StoredModel>(flattened(*shape, find_), detail);
    } catch (const std::exception& problem) {
      log::error(problem.what());
    }
  }
  return entry.model.get();
}

}  // namespace eng
