/*
 * Carries SDL's events to the game's input and draws the game into a window or a PNG file. A frame
 * begins in ReadEvents, which turns places in the window into points, feeds the input and settles
 * the screen's size; Draw paints with that size later. Draw and SavePicture share Paint, which
 * lays the world or a plain background down first and the interface last. Without a window no
 * events are read, but cameras' own pictures and SavePicture still work.
 */
#include "engine/view/view.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include <SDL.h>
#include <SDL_image.h>
#include <glm/common.hpp>

#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/scenery/world_painter.h"
#include "engine/view/camera_picture.h"
#include "engine/view/easel.h"
#include "engine/view/element_walk.h"
#include "engine/view/input.h"
#include "engine/view/mark_board.h"
#include "engine/view/overlay.h"
#include "engine/view/painter.h"
#include "engine/view/rehearsal.h"
#include "engine/view/stage.h"
#include "engine/view/window.h"

namespace ambervine {

View::View(Scenes& scenes, const Stage& stage, Input& input, const Clock& clock, Icons& icons)
    : _scenes(scenes),
      _stage(stage),
      _input(input),
      _icons(icons),
      _touches(scenes, input, clock),
      _overlay(std::make_unique<Overlay>()),
      _marks(std::make_unique<MarkBoard>(stage, clock)),
      _rehearsal(std::make_unique<Rehearsal>()) {
  // In points, such as 1707x960: so the trials also play on a desktop's screen.
  if (const char* screen = std::getenv("AMBERVINE_SCREEN")) {
    // Text that can't be read leaves the default of 540x960, and a lone number sets just the
    // width. An open window replaces this size in ReadEvents.
    std::sscanf(screen, "%fx%f", &_size.x, &_size.y);
  }
}

View::~View() {
  // Members go in reverse order, so the window would be gone before the overlay, which was opened
  // on its SDL window and renderer. It has to let go of them here, while both still exist.
  _overlay->Close();
}

bool View::HasWindow() const {
  return _window != nullptr;
}

SDL_Window* View::DesktopWindow() const {
  return _window ? _window->window : nullptr;
}

bool View::IsMinimized() const {
  return _window && (SDL_GetWindowFlags(_window->window) & SDL_WINDOW_MINIMIZED) != 0;
}

bool View::HasDisplay() {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  std::string driver = SDL_GetCurrentVideoDriver();
  // SDL can start these drivers without a desktop, so a successful start alone doesn't prove that
  // a window could be seen.
  bool isSeen =
      driver != "dummy" && driver != "offscreen" && driver != "evdev" && driver != "KMSDRM";
  // Else it stays started for the window: that takes long.
  if (!isSeen) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return isSeen;
}

void View::KeepScreenOn() {
  if (HasWindow()) SDL_DisableScreenSaver();
}

bool View::OpenWindow(const std::string& title) {
  auto window = std::make_unique<Window>(_icons);
  if (!window->Open(title, _size)) return false;
  // Kept only once it is open: after a failure HasWindow stays as it was, and the local window's
  // destructor clears away what had been made.
  _window = std::move(window);
  _title = title;
  _overlay->Open(_window->window, _window->renderer);
  return true;
}

void View::ShowNotice(const std::string& text) {
  // Kept without a window too, since Title() answers it.
  _notice = text;
  if (!_window) return;
  SDL_SetWindowTitle(_window->window, text.c_str());
  SDL_FlashWindow(_window->window, SDL_FLASH_UNTIL_FOCUSED);
}

void View::HideNotice() {
  if (_notice.empty()) return;
  _notice.clear();
  if (!_window) return;
  SDL_SetWindowTitle(_window->window, _title.c_str());
  SDL_FlashWindow(_window->window, SDL_FLASH_CANCEL);
}

void View::OpenPage(const std::string& address) {
  if (!address.starts_with("https://") && !address.starts_with("http://")) return;
  Log::Info("Opening " + address);
  if (_window && SDL_OpenURL(address.c_str()) != 0) Log::Warning(SDL_GetError());
}

void View::CopyText(const std::string& text) {
  // SDL's clipboard belongs to its video part, and this static method has no window to ask whether
  // that runs.
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

static bool IsForFullScreen(const SDL_KeyboardEvent& key) {
  const bool isWanted = key.keysym.sym == SDLK_F11 ||
                        (key.keysym.sym == SDLK_RETURN && (key.keysym.mod & KMOD_ALT) != 0);
  // A held key repeats, and would switch back and forth.
  return isWanted && key.repeat == 0;
}

/// (0, 0): it is none.
static Vector2 WayOfArrow(SDL_Keycode key) {
  // Points count downwards from the top, so up is -1.
  if (key == SDLK_LEFT || key == SDLK_RIGHT) return {key == SDLK_LEFT ? -1 : 1, 0};
  if (key == SDLK_UP || key == SDLK_DOWN) return {0, key == SDLK_UP ? -1 : 1};
  return {0, 0};
}

void View::ReadEvents() {
  SDL_Event event;
  while (_window && SDL_PollEvent(&event)) {
    // What the overlay takes goes no further, so a click on its panels doesn't also reach the
    // game.
    if (_overlay->Handle(event)) continue;
    switch (event.type) {
      case SDL_QUIT:
        _isClosing = true;
        break;
      case SDL_MOUSEBUTTONDOWN:
        // SDL also makes mouse events out of touches. They are left out, since the finger events
        // below already report the same touch.
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) {
          _input.Press(_window->ToPoint(event.button.x, event.button.y));
        }
        break;
      case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID) {
          _input.MoveTo(_window->ToPoint(event.motion.x, event.motion.y));
        }
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) {
          _input.Release();
        }
        if (event.button.button == SDL_BUTTON_MIDDLE) _input.Release(Input::MouseButton::Middle);
        if (event.button.button == SDL_BUTTON_RIGHT) _input.Release(Input::MouseButton::Right);
        break;
      case SDL_MOUSEWHEEL:
        _input.TurnWheel(event.wheel.preciseY);
        break;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP: {
        int width = 0, height = 0;
        SDL_GetWindowSize(_window->window, &width, &height);
        // SDL gives a finger's place as a share of the window, while ToPoint wants window units:
        // 0.5 in a window 800 wide becomes 400.
        Vector2 place =
            _window->ToPoint(static_cast<int>(event.tfinger.x * static_cast<float>(width)),
                             static_cast<int>(event.tfinger.y * static_cast<float>(height)));
        // Brings SDL's 64-bit id into an int, the same one for a finger's press, moves and
        // release: 1234 becomes 235.
        int id = 1 + static_cast<int>(event.tfinger.fingerId % 1000);
        if (event.type == SDL_FINGERDOWN) _input.Press(place, id);
        if (event.type == SDL_FINGERMOTION) _input.MoveTo(place, id);
        if (event.type == SDL_FINGERUP) _input.Release(id);
        break;
      }
      case SDL_KEYDOWN:
        // The order of these cases matters. Return and Escape are below 0x80 too, so Alt+Return
        // and Escape must be caught before the last case, or they would also arrive as plain keys.
        if (IsForFullScreen(event.key)) {
          _window->ToggleFullScreen();
        } else if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK) {
          _input.PressBack();
        } else if (Vector2 way = WayOfArrow(event.key.keysym.sym); way != Vector2(0, 0)) {
          // Repeats are let through here, unlike for the keys below.
          _input.PressArrow(way);
        } else if (event.key.keysym.sym == SDLK_KP_ENTER && event.key.repeat == 0) {
          // The keypad's Enter has a code far above 0x80, so it is passed on as the Return key's
          // character.
          _input.PressKey('\r');
        } else if (event.key.keysym.sym < 0x80 && event.key.repeat == 0) {
          const bool isShifted = (event.key.keysym.mod & KMOD_SHIFT) != 0;
          // Below 0x80 SDL's key codes are ASCII characters without Shift: Shift and A still give
          // 'a'. Shift is looked at for Tab alone.
          const char key = static_cast<char>(event.key.keysym.sym);
          _input.PressKey(key == '\t' && isShifted ? Input::kBackTab : key);
        }
        break;
      case SDL_KEYUP:
        // Runs for other keys too, with (0, 0) as the way.
        _input.ReleaseArrow(WayOfArrow(event.key.keysym.sym));
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) _scenes.NotifyFocus(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) _scenes.NotifyFocus(false);
        // A window that was as large as the screen is "restored" too.
        if (IsMinimized() != _wasMinimized) _scenes.NotifyPause(_wasMinimized = IsMinimized());
        break;
      default:
        break;
    }
  }
  // After the events, so that a resize among them counts in this same frame. Without a window the
  // size stays as SetShape or the constructor left it.
  if (_window) _size = _window->Fit();
  if (Ref<Camera> camera = MainCamera()) camera->screenSize = _size;
  _input.BeginFrame();
  if (_touches.TakeWheel(_size)) _input.UseWheel();
}

Ref<Element> View::ElementAt(const Vector2& point) const {
  return _touches.ElementAt(point, _size);
}

void View::SetShape(const Vector2& size, float top, float bottom, float left, float right) {
  _size = size;
  _hiddenStart = {left, top};
  _hiddenEnd = {right, bottom};
}

void View::ShowAsOn(const Device& device) {
  // A screen of 1080x2400 pixels with a notch of 90 has 2 pixels a point: it becomes 540x1200
  // points with 45 hidden at the top.
  Fitting fitting(device.pixels);
  SetShape(fitting.size, device.top / fitting.scale, device.bottom / fitting.scale,
           device.left / fitting.scale, device.right / fitting.scale);
}

Ref<Camera> View::MainCamera() const {
  return _stage.MainCamera();
}

void View::Paint(Painter& painter, WorldPainter& world, bool isOnlyPicture) const {
  const std::vector<SeenElement> seen = ElementWalk::Through(_scenes, _size);
  std::vector<Rehearsal::Screen> screens;
  // Cuts the elements into runs with the same root, one screen a run: roots A, A, B give two
  // screens. Elements of one root must therefore follow one another in the walk.
  for (auto from = seen.begin(); from != seen.end();) {
    auto to = std::find_if(from, seen.end(),
                           [&](const SeenElement& one) { return one.root != from->root; });
    const Rehearsal::Screen screen(from, to);
    // A picture takes every screen and leaves the window's rehearsal alone. For the window, a
    // screen is drawn in this frame only if Prepare agrees.
    if (isOnlyPicture || _rehearsal->Prepare(screen, painter)) screens.push_back(screen);
    from = to;
  }
  auto reset = [&] {
    painter.SetOpacity(1);
    painter.SetPlace(1, {0, 0});
    painter.SetClip({{0, 0}, _size});
  };
  // Prepare was handed the painter, so its opacity, place and clip are set anew before anything is
  // drawn, and again at the end for whoever paints next.
  reset();
  if (Ref<Camera> camera = MainCamera()) {
    // Set again here because SetShape may have changed the size since ReadEvents, and a picture
    // can be asked for without it.
    camera->screenSize = _size;
    // TimeLeft is asked after the screens have been prepared.
    world.Draw(_stage, *camera, isOnlyPicture ? 1 : _rehearsal->TimeLeft());
    // Must come before the marks and the interface, or a world drawn at half size would be copied
    // over them. A picture may have no window, so it skips this.
    if (!isOnlyPicture) _window->ShowWorld();
    _marks->Draw(painter, *camera, isOnlyPicture);
  } else {
    // BeginDrawing darkens just the margins, so without a camera this has to cover the last frame.
    painter.FillRect({{0, 0}, _size}, background);
  }
  for (const Rehearsal::Screen& screen : screens) Rehearsal::Draw(screen, painter);
  reset();
}

void View::Draw() {
  // Done before the check for a window, so these pictures are also drawn without one.
  for (Camera* camera : _stage.Cameras()) {
    if (camera->picture) camera->picture->Draw(_stage, *camera, _size.y);
  }
  if (!_window) return;
  _window->BeginDrawing();
  _rehearsal->BeginFrame();
  Paint(*_window->painter, *_window->world, false);
  _window->painter->EndFrame();
  // Gives the overlay the whole window, margins included, instead of the screen's area.
  SDL_RenderSetViewport(_window->renderer, nullptr);
  _overlay->Draw();
  SDL_RenderPresent(_window->renderer);
}

namespace {

/// Half as large, each pixel the mean of four.
SDL_Surface* Shrink(SDL_Surface* large) {
  SDL_Surface* small =
      SDL_CreateRGBSurfaceWithFormat(0, large->w / 2, large->h / 2, 32, SDL_PIXELFORMAT_ARGB8888);
  // An odd last row or column is dropped: 1081 pixels become 540.
  for (int y = 0; y < small->h; ++y) {
    auto* above = static_cast<Uint8*>(large->pixels) + 2 * y * large->pitch;
    auto* below = above + large->pitch;
    auto* target = static_cast<Uint8*>(small->pixels) + y * small->pitch;
    for (int x = 0; x < small->w * 4; ++x) {
      // x counts bytes, four to a pixel. Byte 5 is the second channel of small pixel 1 and comes
      // from bytes 9 and 13, the same channel of large pixels 2 and 3.
      int from = (x / 4) * 8 + x % 4;
      // Adding 2 rounds to the nearest: a sum of 43 gives 11, not 10.
      target[x] = static_cast<Uint8>(
          (above[from] + above[from + 4] + below[from] + below[from + 4] + 2) / 4);
    }
  }
  // The large surface is used up here; the caller goes on with the small one.
  SDL_FreeSurface(large);
  return small;
}

}  // namespace

bool View::SavePicture(const Path& file, float scale) {
  // Without a scale, 540x960 points are drawn as 1080x1920 pixels and shrunk to 540x960, which
  // smooths the edges.
  float drawn = scale > 0 ? scale : 2;
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(_size.x * drawn),
                                                        static_cast<int>(_size.y * drawn), 32,
                                                        SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  {
    // The block ends the easel and both painters before the renderer and surface they draw on are
    // destroyed.
    Easel easel(renderer, surface);
    Painter painter(easel, drawn, _icons);
    WorldPainter world(easel, drawn, WorldPainter::kEndless);
    Paint(painter, world, true);
    // SDL may hold drawing back in a batch; this puts it into the surface before that is read.
    SDL_RenderFlush(renderer);
  }
  SDL_DestroyRenderer(renderer);
  // Only after the renderer is gone, since Shrink frees the surface it drew on.
  if (scale <= 0) surface = Shrink(surface);
  std::error_code error;
  // A failure here isn't reported by itself: the writing below then fails and is logged.
  if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), error);
  bool isSaved = IMG_SavePNG(surface, file.c_str()) == 0;
  if (!isSaved) Log::Error("The picture can't be written: " + std::string(SDL_GetError()));
  SDL_FreeSurface(surface);
  return isSaved;
}

}  // namespace ambervine
