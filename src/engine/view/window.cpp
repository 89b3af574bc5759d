/*
 * Keeps an SDL window and fits the game's screen into it, centred, with dark margins where the
 * window is too long or too wide. Open makes the window and renderer; Fit then runs once a frame
 * and rebuilds the painters only when the scale or the way of drawing has changed. The area and
 * scale that it stores are what ToPoint and BeginDrawing work with. Within a frame BeginDrawing
 * comes first, then the world, ShowWorld and the interface.
 */
#include "engine/view/window.h"

#include <algorithm>
#include <filesystem>

#include <glm/common.hpp>

namespace ambervine {

namespace {

bool HasGraphicsCard() {
  std::error_code error;
  for (const char* device : {"/dev/dri", "/dev/nvidiactl", "/dev/dxg"}) {
    // With an error code the test doesn't throw: a path that can't be looked at counts as absent.
    if (std::filesystem::exists(device, error)) return true;
  }
  return false;
}

}  // namespace

// The smaller ratio makes both least sizes fit. A window of 1920x1080 gets 1.125 pixels a point
// and about 1707x960 points; one of 1080x2700 gets 2, and its 1350 points of height are cut to
// 1200. The size is computed from the scale, which must stay declared before it.
Fitting::Fitting(const Vector2& pixels)
    : scale(std::min(pixels.x / View::kWidth, pixels.y / View::kHeight)),
      size(glm::min(pixels / scale, Vector2(View::kMostWidth, View::kMostHeight))) {}

// A software surface for the world alone. Each member is made from those before it, so their order
// counts.
struct View::Window::Half {
  Half(int width, int height)
      : surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGB888)),
        renderer(SDL_CreateSoftwareRenderer(surface)),
        easel(renderer, surface) {}
  ~Half() {
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
  }
  Half(const Half&) = delete;
  Half& operator=(const Half&) = delete;

  SDL_Surface* surface;
  SDL_Renderer* renderer;
  Easel easel;
};

View::Window::Window(Icons& icons) : _icons(icons) {}
View::Window::~Window() {
  // Users go before what they use: painters before easels, the half's easel before the main one,
  // then the renderer, then its window. Open may have failed midway, hence the checks for null.
  painter.reset();
  world.reset();
  half.reset();
  easel.reset();
  if (renderer) SDL_DestroyRenderer(renderer);
  if (window) SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool View::Window::Open(const std::string& title, const Vector2& screen) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  // The hints must stand before the window and renderer are made, as SDL reads them then or later.
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
  if (!HasGraphicsCard()) {  // an imitated one takes three times the time, and 120 MB
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  }
  // These numbers hold if SDL can't tell the desktop's bounds.
  SDL_Rect desktop{0, 0, 1920, 1080};
  SDL_GetDisplayUsableBounds(0, &desktop);
  // Shrinks, but never enlarges: on 800 usable rows a screen of 540x960 opens at about 414x736.
  const float size = std::min(1.0f, static_cast<float>(desktop.h) * 0.92f / screen.y);
  window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                            static_cast<int>(screen.x * size), static_cast<int>(screen.y * size),
                            SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (window) renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
  if (renderer) Fit();
  return renderer != nullptr;
}

Vector2 View::Window::Fit() {
  int width = 0, height = 0;
  // In pixels, which on a dense display are more than the window's own units.
  SDL_GetRendererOutputSize(renderer, &width, &height);
  const Fitting fitting(Vector2(width, height));
  const Vector2 size = fitting.size * fitting.scale;
  const SDL_Rect fittedArea{static_cast<int>((static_cast<float>(width) - size.x) / 2),
                            static_cast<int>((static_cast<float>(height) - size.y) / 2),
                            static_cast<int>(size.x), static_cast<int>(size.y)};
  if (!easel) easel = std::make_unique<Easel>(renderer);
  // Compares with the old area and scale, as does the check for the painter, so both are stored
  // only afterwards.
  FitWorld(fittedArea, fitting.scale);
  if (!painter || fitting.scale != scale) {
    painter = std::make_unique<Painter>(*easel, fitting.scale, _icons);
  }
  area = fittedArea;
  scale = fitting.scale;
  return fitting.size;
}

void View::Window::FitWorld(const SDL_Rect& newArea, float newScale) {
  constexpr int kMostPixels = 2'310'000;  // that one processor draws 60 times a second
  // 1920x1080 has 2,073,600 pixels and is drawn whole; 2560x1440 has 3,686,400 and, without a
  // card, is drawn as 1280x720.
  const bool isHalf = !easel->HasCard() && newArea.w * newArea.h > kMostPixels;
  const bool isSameSize = newArea.w == area.w && newArea.h == area.h;
  // A half has a surface of fixed size, so it must match the area; a whole world needs just the
  // same scale and no half left over.
  if (world && newScale == scale && (isHalf ? half && isSameSize : !half)) return;
  // Before the half, on whose easel it may have been made.
  world.reset();
  // Rounded up, so that doubling still covers an odd last row or column.
  half = isHalf ? std::make_unique<Half>((newArea.w + 1) / 2, (newArea.h + 1) / 2) : nullptr;
  world = isHalf ? std::make_unique<WorldPainter>(half->easel, newScale / 2)
                 : std::make_unique<WorldPainter>(*easel, newScale);
}

Vector2 View::Window::ToPoint(int x, int y) const {
  int width = 1, pixels = 1;
  SDL_GetWindowSize(window, &width, nullptr);
  SDL_GetRendererOutputSize(renderer, &pixels, nullptr);
  float density = static_cast<float>(pixels) / static_cast<float>(width);
  // From window units to pixels, then from the area's corner, then to points. With 2 pixels a
  // unit, an area from 60 on and a scale of 2, x = 300 gives (600 - 60) / 2 = 270. Places in the
  // margins lie outside the screen's size, or below zero.
  return (Vector2(x, y) * density - Vector2(area.x, area.y)) / scale;
}

void View::Window::ToggleFullScreen() {
  const bool fillsScreen = (SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN) != 0;
  // Takes the desktop's own resolution instead of changing the display's mode. The next Fit picks
  // up the new size.
  SDL_SetWindowFullscreen(window, fillsScreen ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void View::Window::BeginDrawing() {
  // The margins are given in the window's pixels, so no viewport or clip from the last frame may
  // be left.
  SDL_RenderSetViewport(renderer, nullptr);
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_SetRenderDrawColor(renderer, 20, 16, 24, 255);
  // The world, or else the background, covers all the rest in each frame.
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer, &width, &height);
  const int right = area.x + area.w, bottom = area.y + area.h;
  const SDL_Rect margins[] = {{0, 0, width, area.y},
                              {0, bottom, width, height - bottom},
                              {0, area.y, area.x, area.h},
                              {right, area.y, width - right, area.h}};
  SDL_RenderFillRects(renderer, margins, 4);
  easel->Begin(area);
  if (half) half->easel.Begin({0, 0, half->surface->w, half->surface->h});
}

void View::Window::ShowWorld() {
  // Without a half the world is already on the main easel.
  if (half) easel->CopyDoubled(half->easel);
}

}  // namespace ambervine
