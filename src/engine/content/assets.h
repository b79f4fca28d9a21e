// Bundles of content, and what can be loaded from them.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/content/table.h"
#include "engine/scene/ref.h"

namespace eng {

class Object;
struct WorldSettings;
struct AnimatorController;
struct ModelShape;
struct SoundShape;

/// A picture: a glyph on a tinted tile, a portrait of a model, or a file of pixels. Drawn by the view.
struct Sprite {
  std::string name;
  std::string glyph;     ///< name in the icon font
  std::string tint;      ///< colour of the tile, a name of the palette or "#RRGGBB"; empty: glyph only
  std::string portrait;  ///< name of the model to show
  std::string png;       ///< the bytes of a picture file
};
using SpriteRef = std::shared_ptr<const Sprite>;

/// One opened file of content. What was loaded from it stays usable after it is closed.
class Bundle {
 public:
  virtual ~Bundle() = default;
  /// Names are lower case, with their ending.
  virtual bool has(std::string_view asset) const = 0;
  virtual std::vector<std::string> names() const = 0;
  /// The bytes of an asset; empty when it is missing.
  virtual std::string bytes(std::string_view asset) const = 0;
};

/// All lookups answer nothing when the asset is missing.
class Assets {
 public:
  /// All bundles of the world's settings.
  static std::unique_ptr<Assets> make(const WorldSettings& settings);
  virtual ~Assets() = default;

  /// Opens a bundle file, which may begin at an offset inside a larger one. nullptr when it is no bundle.
  virtual std::shared_ptr<Bundle> open(const std::string& file, std::uint64_t offset = 0) = 0;
  /// The same, a few frames later.
  virtual void openLater(const std::string& file, std::uint64_t offset, const Ref<Entity>& owner,
                         std::function<void(std::shared_ptr<Bundle>)> opened) = 0;
  /// The bundle of this name from the first folder of the settings that has it.
  virtual std::shared_ptr<Bundle> openByName(const std::string& name) = 0;

  /// A template: an inactive pattern outside the scene, made once and shared. Copy it with World::copy.
  virtual Ref<Object> objectTemplate(Bundle& bundle, std::string_view name) = 0;
  virtual SpriteRef sprite(Bundle& bundle, std::string_view name) = 0;
  /// A table asset by the name of its file, of whatever record type it is.
  virtual std::shared_ptr<DataTableObject> anyTable(Bundle& bundle, std::string_view name) = 0;
  /// Nothing either when the table has rows of another type, which is logged.
  template <class Row>
  TableRef<Row> table(Bundle& bundle, std::string_view name) {
    return std::dynamic_pointer_cast<TableObject<Row>>(anyTable(bundle, name));
  }

  /// Makes the objects of a scene outside the scene, as ObjectMaker does, and adds them to `roots`. Returns false
  /// when no bundle has such a scene.
  virtual bool makeScene(std::string_view name, std::vector<Ref<Object>>& roots) = 0;

  // Built-in resources, from the bundle "resources" that is always open.
  virtual Ref<Object> objectTemplate(std::string_view name) = 0;
  virtual SpriteRef sprite(std::string_view name) = 0;
  virtual std::shared_ptr<const AnimatorController> controller(std::string_view name) = 0;
  virtual std::shared_ptr<const ModelShape> model(std::string_view name) = 0;
  virtual std::shared_ptr<const SoundShape> soundShape(std::string_view name) = 0;
};

}  // namespace eng
