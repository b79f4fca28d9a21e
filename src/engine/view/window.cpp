/*
 * Opens a window with an OpenGL context through SDL and turns its events into input on the canvas.
 * The constructor starts video, sets the context's attributes and only then makes window and
 * context; show brings each drawn frame to the screen. readEvents empties SDL's queue, keeps the
 * keys for full screen to itself and passes the rest to Data::read, which updates the window's
 * state or calls Input. Size, focus and the place to return to are shared through Data, and place
 * and setPlace carry that place over as text.
 */
#include "engine/view/window.h"

#include <SDL2/SDL.h>

#include <optional>
#include <sstream>
#include <stdexcept>

#include "engine/base/text.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"

namespace eng {

struct Window::Data {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  // In pixels of the framebuffer, not in the window's units; read anew at each change of size.
  int width = 0, height = 0;
  bool visible = true;
  bool closeWanted = false;
  bool inBackground = false;
  std::optional<Uint32> leftAt;  ///< when another window got the keys, in milliseconds
  // As it was before it filled the screen
  SDL_Rect place{};  ///< while it isn't maximised; by its frame, with the size of the picture
  bool isMaximized = false;

  bool has(Uint32 flags) const { return (SDL_GetWindowFlags(window) & flags) != 0; }
  // Does nothing in full screen, so that the values from before stay. A maximised window changes
  // only the flag, and place keeps the last smaller rectangle.
  void rememberPlace() {
    if (has(SDL_WINDOW_FULLSCREEN_DESKTOP)) return;
    SDL_Rect now{}, desktop{};
    SDL_GetWindowPosition(window, &now.x, &now.y);
    SDL_GetWindowSize(window, &now.w, &now.h);
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    // SDL forgets that a window is maximised when it is minimised
    const bool fillsDesktop = SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &desktop) == 0 &&
                              now.w + left + right >= desktop.w && now.h + top + bottom >= desktop.h;
    isMaximized = fillsDesktop || has(SDL_WINDOW_MAXIMIZED);
    // SDL gives the corner of the picture, so the borders are taken off: at 100, 80 with borders
    // of 4 on the left and 30 on top, 96, 50 is kept.
    if (!isMaximized) place = {now.x - left, now.y - top, now.w, now.h};
  }

  // Runs also when the window's constructor throws halfway, hence the checks. The context goes
  // before the window it was made for.
  ~Data() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  /// A place in the window's own units, which differ from pixels on dense screens, in canvas units.
  Vec2 canvasPoint(int x, int y) const {
    int windowWidth = 1, windowHeight = 1;
    SDL_GetWindowSize(window, &windowWidth, &windowHeight);
    // SDL counts y from the top, the canvas from the bottom. In a window of 800 by 600 units with
    // 1600 by 1200 pixels, the point 200, 150 is pixel 400, 900, which is then divided by the
    // pixels per unit.
    const Vec2 pixel(float(x) * float(width) / float(windowWidth),
                     float(windowHeight - y) * float(height) / float(windowHeight));
    return pixel / pixelsPerUnit(width, height);
  }
  void read(const SDL_Event& event, Input& input);
};

namespace {

[[noreturn]] void throwSdlError(const std::string& what) {
  throw std::runtime_error(what + ": " + SDL_GetError());
}

/// Without a display, or when it can't be opened, SDL still draws, with its offscreen driver. Returns whether
/// there is something to see.
bool startVideo() {
  const char* driver = SDL_getenv("SDL_VIDEODRIVER");
  const bool hasDisplay = SDL_getenv("DISPLAY") || SDL_getenv("WAYLAND_DISPLAY");
  // The first start is tried only with a display and without a chosen driver. When it fails, the
  // offscreen driver gets the second try. A driver set from outside is kept, and its failure
  // throws.
  if (driver || !hasDisplay || SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
    if (!driver) SDL_setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throwSdlError("No video");
  }
  return std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

}  // namespace

Window::Window(const std::string& title, int width, int height) : data_(std::make_unique<Data>()) {
  data_->visible = startVideo();
  // SDL keeps the screen on by default; here that is left to keepScreenOn.
  SDL_EnableScreenSaver();
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // a press that brings the window back counts, too
  // These attributes have to be set before the window is made, since SDL picks its pixel format by
  // them.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  data_->window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                       SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!data_->window) throwSdlError("No window");
  data_->context = SDL_GL_CreateContext(data_->window);
  if (!data_->context) throwSdlError("No OpenGL 3.3; a newer driver for the graphics card may help");
  SDL_GL_SetSwapInterval(1);
  // On dense screens this is more than the width and height asked for.
  SDL_GL_GetDrawableSize(data_->window, &data_->width, &data_->height);
  // Gives a first place to go back to, in case the window is maximised before anything else asks
  // for it.
  data_->rememberPlace();
}

Window::~Window() = default;

int Window::width() const {
  return data_->width;
}
int Window::height() const {
  return data_->height;
}
bool Window::isVisible() const {
  return data_->visible;
}
bool Window::closeWanted() const {
  return data_->closeWanted;
}
bool Window::inBackground() const {
  return data_->inBackground;
}
// Losing the keys for up to half a second doesn't count. The difference of unsigned numbers stays
// right even when SDL's 32-bit clock starts again from 0.
bool Window::isLeft() const {
  constexpr Uint32 kInstant = 500;  // milliseconds
  return data_->leftAt && SDL_GetTicks() - *data_->leftAt > kInstant;
}

void Window::setIcon(Pixels picture) {
  // The surface only borrows the pixels, so the picture has to live until it is freed. SDL copies
  // them for the icon, and freeing a null surface does nothing.
  SDL_Surface* const icon = SDL_CreateRGBSurfaceWithFormatFrom(
      picture.rgba.data(), picture.width, picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32);
  if (icon) SDL_SetWindowIcon(data_->window, icon);
  SDL_FreeSurface(icon);
}

void Window::keepScreenOn(bool on) {
  if (on)
    SDL_DisableScreenSaver();
  else
    SDL_EnableScreenSaver();
}

void Window::setFullScreen(bool full) {
  // Has to come before the switch, as nothing is remembered in full screen. On the way back it
  // leaves the old values alone, and the next lines use them to maximise the window again.
  data_->rememberPlace();
  SDL_SetWindowFullscreen(data_->window, full ? Uint32(SDL_WINDOW_FULLSCREEN_DESKTOP) : 0);
  if (!full && data_->isMaximized) SDL_MaximizeWindow(data_->window);
}

std::string Window::place() const {
  data_->rememberPlace();
  const SDL_Rect& place = data_->place;
  std::ostringstream text;
  // Six numbers in the order that setPlace reads: "96 50 1280 720 0 1" is a maximised window that
  // isn't in full screen.
  text << place.x << ' ' << place.y << ' ' << place.w << ' ' << place.h << ' '
       << data_->has(SDL_WINDOW_FULLSCREEN_DESKTOP) << ' ' << data_->isMaximized;
  return text.str();
}

void Window::setPlace(const std::string& place) {
  std::istringstream text(place);
  SDL_Rect wanted{};
  bool full = false;
  // The first five numbers are needed. With fewer, or a size below 320 by 200, the window stays as
  // it is.
  if (!(text >> wanted.x >> wanted.y >> wanted.w >> wanted.h >> full) || wanted.w < 320 || wanted.h < 200)
    return;
  SDL_SetWindowSize(data_->window, wanted.w, wanted.h);
  // The screen it stood on may be gone.
  bool isOnScreen = false;
  for (int i = 0; i < SDL_GetNumVideoDisplays(); ++i) {
    SDL_Rect screen{};
    // Any overlap with the usable part of one screen is enough.
    isOnScreen =
        isOnScreen || (SDL_GetDisplayUsableBounds(i, &screen) == 0 && SDL_HasIntersection(&screen, &wanted));
  }
  if (isOnScreen)
    SDL_SetWindowPosition(data_->window, wanted.x, wanted.y);
  else
    SDL_SetWindowPosition(data_->window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
  bool isMaximized = false;
  // The sixth number may be missing, which means not maximised.
  if (text >> isMaximized && isMaximized) SDL_MaximizeWindow(data_->window);
  if (full) setFullScreen(true);
  // Set last, over what setFullScreen has just remembered, so that leaving full screen goes back
  // to the place that was read.
  data_->place = wanted;
  data_->isMaximized = isMaximized;
}

void Window::readEvents(Input& input) {
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    const SDL_Keysym& key = event.key.keysym;
    const bool isAltEnter = key.sym == SDLK_RETURN && (key.mod & KMOD_ALT) != 0;
    if (event.type == SDL_KEYDOWN && (key.sym == SDLK_F11 || isAltEnter)) {
      // A key held down repeats; without this check the window would flip back and forth. The
      // repeats are dropped, not passed on as input.
      if (event.key.repeat == 0) setFullScreen(!data_->has(SDL_WINDOW_FULLSCREEN_DESKTOP));
    } else {
      data_->read(event, input);
    }
  }
}

void Window::Data::read(const SDL_Event& event, Input& input) {
  switch (event.type) {
    case SDL_QUIT:
      closeWanted = true;
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) SDL_GL_GetDrawableSize(window, &width, &height);
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) inBackground = true;
      if (event.window.event == SDL_WINDOWEVENT_RESTORED) inBackground = false;
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) leftAt = SDL_GetTicks();
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) leftAt.reset();
      break;
    case SDL_MOUSEMOTION:
      input.movePointer(canvasPoint(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      // Without this isLeft could still be true while the press that brings the window back is
      // handled.
      if (event.type == SDL_MOUSEBUTTONDOWN) leftAt.reset();  // the keys follow a moment later
      if (event.button.button != SDL_BUTTON_LEFT && event.button.button != SDL_BUTTON_RIGHT) break;
      // The pointer moves first, so that the press counts where it happened.
      input.movePointer(canvasPoint(event.button.x, event.button.y));
      input.pressButton(event.button.button == SDL_BUTTON_LEFT ? 0 : 1, event.type == SDL_MOUSEBUTTONDOWN);
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
      const SDL_TouchFingerEvent& finger = event.tfinger;
      int windowWidth = 0, windowHeight = 0;
      SDL_GetWindowSize(window, &windowWidth, &windowHeight);
      const Input::Phase phase = event.type == SDL_FINGERDOWN ? Input::Phase::Began
                                 : event.type == SDL_FINGERUP ? Input::Phase::Ended
                                                              : Input::Phase::Moved;
      // SDL gives fingers as shares of the window: 0.5 of a width of 800 is 400, which canvasPoint
      // then takes like a place of the mouse.
      input.touch(int(finger.fingerId), phase,
                  canvasPoint(int(finger.x * float(windowWidth)), int(finger.y * float(windowHeight))));
      break;
    }
    case SDL_MOUSEWHEEL:
      input.turnWheel(event.wheel.preciseY);
      break;
    case SDL_TEXTINPUT:
      input.typeText(event.text.text);
      break;
    case SDL_KEYDOWN:
      if (event.key.keysym.sym == SDLK_v && (event.key.keysym.mod & KMOD_CTRL) != 0) {
        // SDL allocates the copied text, so it has to be freed with SDL_free.
        const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), &SDL_free);
        input.typeText(oneLine(copied.get()));
      }
      // Ctrl+V arrives here too, after its text. Repeats of a held key are passed on, releases
      // aren't.
      input.pressKey(SDL_GetKeyName(event.key.keysym.sym));
      break;
  }
}

void Window::show() {
  SDL_GL_SwapWindow(data_->window);
}

// Waits until the message is closed.
void Window::tell(const std::string& text) const {
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, SDL_GetWindowTitle(data_->window), text.c_str(),
                           data_->window);
}

// The smaller ratio counts, so that the whole canvas fits: with 0.8 across and 0.5 upwards a unit
// is 0.5 pixels, and there is room left at the sides.
float pixelsPerUnit(int width, int height) {
  return std::min(float(width) / Canvas::kSize.x, float(height) / Canvas::kSize.y);
}

}  // namespace eng
