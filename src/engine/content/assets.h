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
class Texts;
struct AnimatorController;
struct EffectShape;
struct ModelShape;
struct SoundShape;
struct WorldSettings;

/// What bundles hold besides objects.
enum class AssetType : int { Sprite, Animator, Model, Sound, Effect, Table };

/// A picture: a glyph on a tinted tile, a portrait of a model, a shape of the theme, or a file of pixels.
/// Drawn by the view.
struct Sprite {
  std::string name;
  std::string glyph;     ///< name in the icon font
  std::string tint;      ///< colour of the tile, a name of the palette or "#RRGGBB"; empty: glyph only
  std::string portrait;  ///< name of the model to show
  std::string colors;    ///< of the portrait, as Model::colors
  std::string shape;     ///< like Image::shape, for frames that are chosen by code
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

/// All lookups answer nothing when the asset is missing. Names may be in any case and with or without an
/// ending.
class Assets {
 public:
  /// All bundles of the world's settings.
  static std::unique_ptr<Assets> make(const WorldSettings& settings);
  virtual ~Assets() = default;

  /// Opens a bundle file, which may begin at an offset inside a larger one, or a folder of sources. nullptr
  /// when it is no bundle.
  virtual std::shared_ptr<Bundle> open(const std::string& file, std::uint64_t offset = 0) = 0;
  /// The same, a few frames later.
  virtual void openLater(const std::string& file, std::uint64_t offset, const Ref<Entity>& owner,
                         std::function<void(std::shared_ptr<Bundle>)> opened) = 0;
  /// The bundle of this name from the first folder of the settings that has it.
  virtual std::shared_ptr<Bundle> openByName(const std::string& name) = 0;
  /// The bundle that is always open. Lookups without a bundle mean this one.
  virtual Bundle& resources() = 0;

  /// A template: a pattern outside the scene, made once and shared. Copy it with World::copy.
  virtual Ref<Object> objectTemplate(Bundle& bundle, std::string_view name) = 0;
  Ref<Object> objectTemplate(std::string_view name) { return objectTemplate(resources(), name); }
  /// Makes the objects of a scene outside the scene, as ObjectMaker does, and adds them to `roots`. Returns
  /// false when no open bundle has such a scene.
  virtual bool makeScene(std::string_view name, std::vector<Ref<Object>>& roots) = 0;

  SpriteRef sprite(Bundle& bundle, std::string_view name) {
    return get<Sprite>(bundle, AssetType::Sprite, name);
  }
  SpriteRef sprite(std::string_view name) { return sprite(resources(), name); }
  std::shared_ptr<const AnimatorController> controller(Bundle& bundle, std::string_view name) {
    return get<AnimatorController>(bundle, AssetType::Animator, name);
  }
  std::shared_ptr<const AnimatorController> controller(std::string_view name) {
    return controller(resources(), name);
  }
  std::shared_ptr<const ModelShape> model(std::string_view name) {
    return get<ModelShape>(resources(), AssetType::Model, name);
  }
  std::shared_ptr<const EffectShape> effect(std::string_view name) {
    return get<EffectShape>(resources(), AssetType::Effect, name);
  }
  std::shared_ptr<const SoundShape> soundShape(Bundle& bundle, std::string_view name) {
    return get<SoundShape>(bundle, AssetType::Sound, name);
  }
  std::shared_ptr<const SoundShape> soundShape(std::string_view name) {
    return soundShape(resources(), name);
  }
  /// Nothing either when the table has rows of another type.
  template <class Row>
  TableRef<Row> table(Bundle& bundle, std::string_view name) {
    return std::dynamic_pointer_cast<TableObject<Row>>(
        std::const_pointer_cast<DataTableObject>(get<DataTableObject>(bundle, AssetType::Table, name)));
  }

  virtual Texts& texts() = 0;

  /// Opens what is due. Called by the world.
  virtual void frame() = 0;

 protected:
  virtual std::shared_ptr<const void> asset(Bundle& bundle, AssetType type, std::string_view name) = 0;

 private:
  template <class T>
  std::shared_ptr<const T> get(Bundle& bundle, AssetType type, std::string_view name) {
    return std::static_pointer_cast<const T>(asset(bundle, type, name));
  }
};

}  // namespace eng
