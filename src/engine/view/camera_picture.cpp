/*
 * Renders a stage in software into pixels that the picture itself holds. The canvas draws straight
 * into that memory, so both are kept between frames and replaced together when the size or scale
 * changes.
 */
#include "engine/view/camera_picture.h"

#include <algorithm>

#include <SDL.h>

#include "engine/scenery/world_painter.h"
#include "engine/view/camera.h"

namespace ambervine {

struct CameraPicture::Canvas {
  template <class T>
  using Owned = std::unique_ptr<T, void (*)(T*)>;

  Canvas(Pixels& pixels, float scale)
      : surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels.argb.data(), pixels.width, pixels.height,
                                                   32, 4 * pixels.width, SDL_PIXELFORMAT_ARGB8888),
                SDL_FreeSurface),
        renderer(SDL_CreateSoftwareRenderer(surface.get()), SDL_DestroyRenderer),
        easel(renderer.get(), surface.get()),
        world(easel, scale, WorldPainter::kEndless),
        scale(scale) {}

  // The order matters: each member up to `world` is built from those before it, and they are
  // destroyed in reverse.
  Owned<SDL_Surface> surface;
  Owned<SDL_Renderer> renderer;
  Easel easel;
  WorldPainter world;
  float scale;  // pixels a point
};

CameraPicture::CameraPicture() = default;
CameraPicture::~CameraPicture() = default;

void CameraPicture::Draw(const Stage& stage, Camera& camera, float screenHeight) {
  if (width <= 0 || height <= 0) return;
  float scale = static_cast<float>(height) / screenHeight;
  if (!_canvas || _canvas->scale != scale || _seen.width != width || _seen.height != height) {
    // Goes first, because its surface points into the pixels that are replaced next.
    _canvas.reset();
    _seen = {width, height, std::vector<std::uint32_t>(std::size_t(width) * std::size_t(height))};
    _canvas = std::make_unique<Canvas>(_seen, scale);
  }
  std::ranges::fill(_seen.argb, 0);
  // In points: 256 by 512 pixels at scale 0.5 are 512 by 1024.
  camera.screenSize = Vector2(width, height) / scale;
  _canvas->world.Draw(stage, camera);
  // SDL may queue drawing commands; this carries them out before the pixels are read.
  SDL_RenderFlush(_canvas->renderer.get());
}

}  // namespace ambervine
