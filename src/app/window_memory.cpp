/*
 * Chooses the window's shape at the start and keeps it up to date in the preferences. The
 * constructor reads the last one, or works one out from the desktop, and cuts it to the desktop's
 * size. Restore then applies it to the open window, and Watch compares the window with it frame by
 * frame. What has settled goes through Keep into both _shape and the preferences, so that the two
 * agree.
 */
#include "app/window_memory.h"

#include <algorithm>
#include <utility>

#include <SDL.h>

#include "engine/storage/preferences.h"

namespace ambervine::app {

namespace {

constexpr const char* kWidth = "window_width";
constexpr const char* kHeight = "window_height";
constexpr const char* kIsMaximized = "window_is_maximized";
constexpr const char* kIsFullScreen = "window_is_full_screen";

}  // namespace

WindowMemory::WindowMemory(Preferences& preferences)
    : _preferences(preferences),
      _shape{preferences.GetInt(kWidth), preferences.GetInt(kHeight),
             preferences.GetInt(kIsMaximized) != 0, preferences.GetInt(kIsFullScreen) != 0} {
  SDL_Rect desktop{0, 0, 1920, 1080};
  SDL_GetDisplayUsableBounds(0, &desktop);
  // A size that isn't positive counts as none kept.
  if (_shape.width <= 0 || _shape.height <= 0) {
    constexpr int kLow = 900;  // all of such a desktop is needed
    const auto [along, across] = desktop.w < desktop.h ? std::pair(9, 16) : std::pair(16, 9);
    // The height is 88 % of the desktop's, or less where the width would not fit. 1920 by 1080
    // gives min(950, 1080) = 950 and a width of 950 * 16 / 9 = 1688. An upright 1080 by 1920 gives
    // min(1689, 1920) = 1689 and a width of 950.
    _shape.height = std::min(desktop.h * 88 / 100, desktop.w * across / along);
    _shape.width = _shape.height * along / across;
    _shape.isMaximized = std::min(desktop.w, desktop.h) < kLow;
  }
  _shape.width = std::min(_shape.width, desktop.w);  // it may have been on a larger one
  _shape.height = std::min(_shape.height, desktop.h);
}

void WindowMemory::Restore(SDL_Window* window) {
  _window = window;
  // The plain size comes first, so that the window has one to go back to from the two states
  // below.
  SDL_SetWindowSize(_window, _shape.width, _shape.height);
  if (_shape.isMaximized) SDL_MaximizeWindow(_window);
  if (_shape.isFullScreen) SDL_SetWindowFullscreen(_window, SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void WindowMemory::Watch() {
  constexpr int kFramesToSettle = 30;  // one that is maximised has its new size before it says so
  if (!_window) return;
  const Uint32 flags = SDL_GetWindowFlags(_window);
  // A minimised window says nothing about the shape to keep, so the count of frames stands still
  // meanwhile.
  if ((flags & SDL_WINDOW_MINIMIZED) != 0) return;
  Shape now = _shape;
  now.isFullScreen = (flags & SDL_WINDOW_FULLSCREEN) != 0;
  // In full screen the kept answer stays, as it tells what to go back to.
  if (!now.isFullScreen) now.isMaximized = (flags & SDL_WINDOW_MAXIMIZED) != 0;
  // The size is read in the plain state only; otherwise that of the whole desktop would replace
  // it.
  if (!now.isFullScreen && !now.isMaximized) SDL_GetWindowSize(_window, &now.width, &now.height);
  const bool isBack = _seen.isFullScreen && !now.isFullScreen;
  if (isBack && _shape.isMaximized) SDL_MaximizeWindow(_window);  // as it was before
  // Any change starts the count anew, so dragging an edge doesn't write to the preferences in
  // every frame.
  _framesSeen = now == _seen ? _framesSeen + 1 : 0;
  _seen = now;
  // Once kept, now equals _shape, and nothing more is written until the next change.
  if (_framesSeen >= kFramesToSettle && now != _shape) Keep(now);
}

void WindowMemory::Keep(const Shape& shape) {
  _shape = shape;
  _preferences.SetInt(kWidth, shape.width);
  _preferences.SetInt(kHeight, shape.height);
  _preferences.SetInt(kIsMaximized, shape.isMaximized ? 1 : 0);
  _preferences.SetInt(kIsFullScreen, shape.isFullScreen ? 1 : 0);
}

}  // namespace ambervine::app
