#include "engine/view/view.h"

#include <chrono>

#include "engine/content/assets.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "engine/view/gl.h"
#include "engine/view/portraits.h"
#include "engine/view/scene_view.h"
#include "engine/view/ui_view.h"

namespace eng {

namespace {

/// Without a graphics card smooth edges and fine shadows cost the processor eight times as much.
bool drawsInSoftware() {
  const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
}

/// Looks for the best quality that shows 30 frames in a second.
class Pace {
 public:
  const Quality best = drawsInSoftware() ? Quality::Plain : Quality::Full;
  Quality quality = best;

  void add(float seconds) {
    seconds_.push_back(seconds);
    sum_ += seconds;
    if (seconds_.size() < 3 || sum_ < kPeriod) return;
    // The middle one, so that a hitch now and then doesn't count
    const auto middle = seconds_.begin() + std::ptrdiff_t(seconds_.size() / 2);
    std::nth_element(seconds_.begin(), middle, seconds_.end());
    judge(*middle);
    seconds_.clear();
    sum_ = 0;
  }

 private:
  static constexpr float kPeriod = 0.5f;  ///< seconds

  void judge(float frame) {
    if (frame > 1.f / 30 && quality != Quality::Fast) {
      quality = Quality(int(quality) + 1);
      easyPeriods_ = 0;
      patience_ *= 2;  // so that a slow computer is seldom bothered by another try
    } else if (frame > 1.f / 45) {
      easyPeriods_ = 0;
    } else if (quality != best && ++easyPeriods_ >= patience_) {
      quality = Quality(int(quality) - 1);
      easyPeriods_ = 0;
    }
  }

  std::vector<float> seconds_;
  float sum_ = 0;
  int easyPeriods_ = 0;  ///< in a row
  int patience_ = 3;     ///< so many before a better quality is tried
};

}  // namespace

struct View::Data {
  Data(World& world_, const ViewSettings& settings)
      : world(world_), window(settings.title, settings.width, settings.height), chosen(settings.quality) {
    world.ui().setScreen({window.width(), window.height()});
  }

  std::shared_ptr<const ModelShape> findModel(std::string_view name) { return world.assets().model(name); }
  void paint(Quality quality);
  void paintScene(Quality quality);

  World& world;
  Window window;
  std::optional<Quality> chosen;
  Pace pace;
  bool isHidden = false;  ///< the scene, by the interface
  Painter3d painter{[this](std::string_view name) { return findModel(name); }};
  Portraits portraits{painter, [this](std::string_view name) { return findModel(name); }};
  UiView ui{[this](const Sprite& sprite, int width, int height) {
    return portraits.make(sprite.portrait, sprite.colors, width, height);
  }};
};

View::View(World& world, const ViewSettings& settings) : data_(std::make_unique<Data>(world, settings)) {}
View::~View() = default;

Window& View::window() {
  return data_->window;
}
void View::setIcon(const std::string& model) {
  data_->window.setIcon(data_->portraits.make(model, "", 128, 128));
}
Quality View::quality() const {
  return data_->chosen.value_or(data_->pace.quality);
}

void View::Data::paintScene(Quality quality) {
  Picture picture;
  if (!isHidden && lookAtScene(world, picture)) {
    painter.draw(picture, 0, window.width(), window.height(), quality);
    return;
  }
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glViewport(0, 0, window.width(), window.height());
  glClearColor(0.09f, 0.13f, 0.2f, 1);
  glClear(GL_COLOR_BUFFER_BIT);
}

void View::Data::paint(Quality quality) {
  const int width = window.width(), height = window.height();
  world.ui().setScreen({width, height});
  isHidden = ui.coversAll();  // as a page does for many pictures; when it has just gone, all is drawn again
  paintScene(quality);
  ui.draw(width, height);
  if (isHidden && !ui.coversAll()) {
    isHidden = false;
    paintScene(quality);
    ui.draw(width, height);
  }
  Picture canvases;
  lookAtCanvases(world, canvases);
  painter.drawEffects(canvases);
}

void View::draw() {
  const auto start = std::chrono::steady_clock::now();
  data_->paint(quality());
  data_->window.show();
  if (data_->isHidden) return;  // says nothing about the next scene
  data_->pace.add(std::chrono::duration<float>(std::chrono::steady_clock::now() - start).count());
}

bool View::savePicture(const std::string& file) {
  data_->paint(Quality::Full);
  return writePng(file, readFramebuffer(0, data_->window.width(), data_->window.height()));
}

}  // namespace eng
