/*
 * Draws pictures, plain areas, shapes and light either through SDL's renderer or, when a surface
 * with familiar pixels is at hand, with loops that write straight into its memory. `_surface`
 * decides which: `Make` turns pixels into a texture or into rows multiplied by their opacity, and
 * the copying methods take the matching path. Callers give places relative to the screen; the
 * loops add its corner and cut to `_clip`. SDL may still hold drawing back in a queue, so a loop
 * flushes before it touches the surface, or the order of drawing would be lost.
 */
#include "engine/view/easel.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

#include <SDL.h>

#include "engine/scenery/canvas.h"
#include "engine/view/pixel_rows.h"

namespace ambervine {

namespace {

using pixels::Parts;

SDL_Color ToBytes(Color color) {
  auto byte = [](float part) {
    return static_cast<Uint8>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
  };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

/// Whether its pixels are 0xAARRGGBB, or without the opacity.
bool IsFamiliar(const SDL_Surface* surface) {
  // The loops treat a pixel as one 32-bit number, so a surface in any other format, or none, is
  // left to SDL.
  return surface && (surface->format->format == SDL_PIXELFORMAT_ARGB8888 ||
                     surface->format->format == SDL_PIXELFORMAT_RGB888);
}

// The pixels above are already multiplied by their opacity, so one multiplication by the tint
// colours them and fades them as well. Opaque white would change nothing and skips that step.
void MixInk(std::uint32_t* below, const std::uint32_t* above, int count, const Ink& ink) {
  const std::uint32_t color = Multiplied(ink.color);
  auto mix = [&](const auto& with) {
    if (color == 0xffffffff) return pixels::MixRow(below, above, count, with);
    const Parts tint = pixels::Load(color, color);
    pixels::MixRow(below, above, count, [&](Parts under, Parts over) {
      return with(under, pixels::Scaled(over, tint));
    });
  };
  ink.mixing == Mixing::Add ? mix(pixels::Added()) : mix(pixels::Over());
}

/// Which two neighbours a point lies between, when so many are stretched.
struct Neighbours {
  // Measures from pixel middles. Two pixels stretched to four have a scale of 0.5: point 1 lies at
  // 0.25, between 0 and 1 with a part of 64; point 3 lies at 1.25, past the last middle, so both
  // neighbours are 1 and the part is 0.
  Neighbours(int at, float scale, int count) {
    float place = std::max(0.0f, (static_cast<float>(at) + 0.5f) * scale - 0.5f);
    first = std::min(static_cast<int>(place), count - 1);
    second = std::min(first + 1, count - 1);
    part = static_cast<std::uint16_t>((place - static_cast<float>(first)) * 256);
    if (second == first) part = 0;
  }
  int first, second;
  std::uint16_t part;  // of the second one, of 256
};

}  // namespace

void Print::Destroy::operator()(SDL_Texture* texture) const {
  SDL_DestroyTexture(texture);
}

Easel::Easel(SDL_Renderer* renderer, SDL_Surface* surface)
    : _renderer(renderer), _surface(IsFamiliar(surface) ? surface : nullptr) {
  SDL_RendererInfo info;
  SDL_Window* window = SDL_RenderGetWindow(renderer);
  // Only a software renderer draws on the window's surface. With a graphics card that surface must
  // not even be asked for, as SDL doesn't let it be mixed with the renderer.
  if (window && SDL_GetRendererInfo(renderer, &info) == 0 && info.flags & SDL_RENDERER_SOFTWARE) {
    _hasWindow = IsFamiliar(SDL_GetWindowSurface(window));
  }
  if (_hasWindow) _surface = SDL_GetWindowSurface(window);
  // Until the first frame begins, the whole surface is the screen.
  if (_surface) Begin({0, 0, _surface->w, _surface->h});
}

// Fetches the window's surface anew, because SDL replaces it when the window changes its size and
// the old pointer is then invalid. It also resets the clip, so a clip lasts for one frame at the
// most.
void Easel::Begin(const SDL_Rect& screen) {
  if (_hasWindow) _surface = SDL_GetWindowSurface(SDL_RenderGetWindow(_renderer));
  SDL_RenderSetViewport(_renderer, &screen);
  _screen = {screen.x, screen.y, screen.x + screen.w, screen.y + screen.h};
  // The loops write without asking SDL, so the screen must not reach beyond the memory of the
  // surface.
  if (_surface) {
    _screen.right = std::min(_screen.right, _surface->w);
    _screen.bottom = std::min(_screen.bottom, _surface->h);
  }
  SetClip({0, 0, screen.w, screen.h});
}

// Takes the clip relative to the screen, as SDL does with its viewport, and keeps a second one on
// the surface for the loops. With a screen from 10 to 110, a clip at 95 that is 20 wide becomes
// 105 to 110. If nothing is left, right may be less than left; `Visible` then gives a size that
// isn't above 0.
void Easel::SetClip(const SDL_Rect& clip) {
  SDL_RenderSetClipRect(_renderer, &clip);
  int left = _screen.left + clip.x, top = _screen.top + clip.y;
  _clip = {std::max({0, _screen.left, left}), std::max({0, _screen.top, top}),
           std::min(_screen.right, left + clip.w), std::min(_screen.bottom, top + clip.h)};
}

// Goes over the pixels once, multiplies them by their opacity and notes for each row the span with
// anything to see and the longest opaque run. The copying loops skip or copy whole stretches by
// these notes.
Print::Print(Pixels pixels)
    : _width(pixels.width),
      _height(pixels.height),
      _pixels(std::move(pixels.argb)),
      _rows(pixels.height) {
  std::uint32_t* pixel = _pixels.data();
  for (Row& row : _rows) {
    // A row without anything to see keeps its left at the width and its right at 0, so that every
    // copy finds it empty.
    row.left = _width;
    int solid = 0;  // so many up to here
    for (int x = 0; x < _width; ++x, ++pixel) {
      std::uint32_t opacity = *pixel >> 24;
      solid = opacity == 255 ? solid + 1 : 0;
      if (opacity < 255) {
        // Opacity is set to full before the multiplication, or it would be multiplied by itself.
        // Half-clear red, 0x80ff0000, becomes about 0x80800000.
        std::uint32_t gray = opacity * 0x010101;
        *pixel = pixels::First(pixels::Scaled(pixels::Load(*pixel | 0xff000000, 0),
                                              pixels::Load(opacity << 24 | gray, 0)));
      }
      if (opacity == 0) continue;
      row.left = std::min(row.left, x);
      row.right = x + 1;
      // Only a longer run replaces the noted one, so of equal runs the first stays. Opaque pixels
      // at 2, 3 and 4 give a run from 2 up to, but without, 5.
      if (solid > row.solidRight - row.solidLeft) {
        row.solidLeft = x + 1 - solid;
        row.solidRight = x + 1;
      }
    }
  }
}

Print Easel::Make(Pixels pixels) const {
  // Empty pictures go this way even with a card, since SDL can't create a texture without a size.
  if (_surface || pixels.width <= 0 || pixels.height <= 0) return Print(std::move(pixels));
  Print print;
  print._width = pixels.width;
  print._height = pixels.height;
  print._texture.reset(SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888,
                                         SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height));
  // These pixels are not multiplied by their opacity: SDL's blending does that when the texture is
  // drawn.
  SDL_UpdateTexture(print._texture.get(), nullptr, pixels.argb.data(), pixels.width * 4);
  SDL_SetTextureScaleMode(print._texture.get(), SDL_ScaleModeLinear);
  return print;
}

// The pitch counts bytes and may be more than four times the width, so the row is added before the
// cast and the column after it.
std::uint32_t* Easel::PixelsAt(int x, int y) const {
  return reinterpret_cast<std::uint32_t*>(static_cast<Uint8*>(_surface->pixels) +
                                          y * _surface->pitch) +
         x;
}

// Takes an area on the surface, not on the screen. Width or height comes out at 0 or below when
// nothing is visible, which callers have to check before they write.
SDL_Rect Easel::Visible(const SDL_Rect& area) const {
  int left = std::max(_clip.left, area.x), top = std::max(_clip.top, area.y);
  return {left, top, std::min(_clip.right, area.x + area.w) - left,
          std::min(_clip.bottom, area.y + area.h) - top};
}

void Easel::Copy(const Print& print, const SDL_FRect& to, Ink ink) {
  CopyPart(print, {0, 0, print._width, print._height}, to, ink);
}

// The part must lie within the print, as its rows are looked up directly.
void Easel::CopyPart(const Print& print, const SDL_Rect& from, const SDL_FRect& to, Ink ink) {
  SDL_Color color = ToBytes(ink.color);
  if (from.w <= 0 || from.h <= 0 || color.a == 0) return;
  if (SDL_Texture* texture = print._texture.get()) {
    // Tint and blending belong to the texture and stay on it, so they are set before each copy.
    SDL_SetTextureColorMod(texture, color.r, color.g, color.b);
    SDL_SetTextureAlphaMod(texture, color.a);
    SDL_SetTextureBlendMode(texture,
                            ink.mixing == Mixing::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
    SDL_RenderCopyF(_renderer, texture, &from, &to);
    return;
  }
  auto round = [](float value) { return static_cast<int>(std::lround(value)); };
  // Place and size are rounded apart from each other, so a size doesn't change while a picture
  // moves by fractions. One 10 wide and drawn 10.4 wide still takes the quicker path without
  // stretching.
  SDL_Rect target{_screen.left + round(to.x), _screen.top + round(to.y), round(to.w), round(to.h)};
  SDL_Rect seen = Visible(target);
  if (seen.w <= 0 || seen.h <= 0) return;
  SDL_RenderFlush(_renderer);  // what it was asked to draw before
  if (target.w == from.w && target.h == from.h) {
    CopyWhole(print, from, target, seen, ink);
  } else {
    CopyStretched(print, from, target, seen, ink);
  }
}

void Easel::CopyWhole(const Print& print, const SDL_Rect& from, const SDL_Rect& target,
                      const SDL_Rect& seen, const Ink& ink) const {
  // Opaque pixels may replace what is below only if the ink neither tints, fades nor adds.
  bool canHide = ink.mixing == Mixing::Over && ink.color == Color();
  int shift = target.x - from.x;  // from a column of the picture to one of the surface
  for (int y = seen.y; y < seen.y + seen.h; ++y) {
    int row = from.y + y - target.y;
    const Print::Row& drawn = print._rows[row];
    // The span of the row is moved onto the surface and cut to what is visible; an empty row ends
    // up with its first column at or after its end.
    int first = std::max(seen.x, drawn.left + shift);
    int end = std::min(seen.x + seen.w, drawn.right + shift);
    if (first >= end) continue;
    std::uint32_t* below = PixelsAt(first, y);
    const std::uint32_t* above =
        &print._pixels[static_cast<std::size_t>(row) * print._width + first - shift];
    if (!canHide) {
      MixInk(below, above, end - first, ink);
      continue;
    }
    // Cuts the opaque run to the stretch drawn here, counted from its start. With a stretch from
    // 10 to 20 and a run from 5 to 15, pixels 0 to 5 are copied and the rest is mixed. Without a
    // run both ends are equal and all is mixed.
    int solidFirst = std::clamp(drawn.solidLeft + shift, first, end) - first;
    int solidEnd = std::clamp(drawn.solidRight + shift, first, end) - first;
    pixels::MixRow(below, above, solidFirst, pixels::Over());
    std::copy(above + solidFirst, above + solidEnd, below + solidFirst);
    pixels::MixRow(below + solidEnd, above + solidEnd, end - first - solidEnd, pixels::Over());
  }
}

/// Each pixel is the mean of the four next to its place.
void Easel::CopyStretched(const Print& print, const SDL_Rect& from, const SDL_Rect& target,
                          const SDL_Rect& seen, const Ink& ink) const {
  struct Column {
    Parts parts;  // of the first neighbour, and of the next
    int first;
  };
  // Kept between calls to spare allocations, and shared by all easels, so two threads must not
  // stretch at once.
  static std::vector<Column> columns;
  static std::vector<std::uint32_t> means, row;
  columns.clear();
  // The columns are the same for every row, so their neighbours and weights are worked out once.
  // The weights of a pair add up to 256, and 255 * 256 is 65280, which still fits into 16 bits.
  for (int x = seen.x; x < seen.x + seen.w; ++x) {
    Neighbours at(x - target.x, static_cast<float>(from.w) / static_cast<float>(target.w), from.w);
    std::uint16_t rest = 256 - at.part;
    columns.push_back(
        Column{Parts{rest, rest, rest, rest, at.part, at.part, at.part, at.part}, at.first});
  }
  means.resize(from.w + 1);  // the last one has no neighbour: its part is 0
  row.resize(seen.w);
  bool canHide = ink.mixing == Mixing::Over && ink.color == Color();
  float down = static_cast<float>(from.h) / static_cast<float>(target.h);
  for (int y = seen.y; y < seen.y + seen.h; ++y) {
    Neighbours at(y - target.y, down, from.h);
    const Print::Row &upper = print._rows[from.y + at.first],
                     &lower = print._rows[from.y + at.second];
    // Only where something is drawn.
    int left = std::min(upper.left, lower.left) - from.x;
    int right = std::max(upper.right, lower.right) - from.x;
    // A column also shows the pixel after its first neighbour, hence the one less. If only picture
    // columns 4 and 5 hold something, those with a first neighbour of 3, 4 or 5 are drawn. The
    // search works because first neighbours never decrease from left to right.
    auto begin = std::ranges::lower_bound(columns, left - 1, {}, &Column::first);
    auto end = std::ranges::lower_bound(begin, columns.end(), right, {}, &Column::first);
    if (begin >= end) continue;
    // The picture columns that these surface columns need, with the second neighbour of the last
    // one unless the part ends there.
    const int first = begin->first, count = std::min(from.w, (end - 1)->first + 2) - first;
    auto isSolid = [&](const Print::Row& one) {
      return one.solidLeft <= from.x + first && one.solidRight >= from.x + first + count;
    };
    // Means of opaque pixels are opaque, so the result can go straight to the surface. A part one
    // row high is left out: its result must stay in `row` for the following lines.
    bool hides = canHide && from.h > 1 && isSolid(upper) && isSolid(lower);
    std::uint32_t* below = PixelsAt(seen.x + static_cast<int>(begin - columns.begin()), y);
    // With a single picture row all lines look alike, so it is stretched once and only mixed again
    // after that.
    if (from.h > 1 || y == seen.y) {
      auto start = [&](int line) {
        return &print._pixels[static_cast<std::size_t>(from.y + line) * print._width + from.x +
                              first];
      };
      // First the two picture rows are joined into `means`, at their own column numbers, so that
      // `first` can index it below; then neighbours within it are joined.
      std::copy_n(start(at.first), count, means.begin() + first);
      if (at.part > 0) {
        pixels::MixRow(means.data() + first, start(at.second), count, [&](Parts one, Parts other) {
          return pixels::Between(one, other, at.part);
        });
      }
      std::uint32_t* to = hides ? below : row.data();
      auto between = [](const Column& column) {
        return pixels::LoadPair(&means[column.first]) * column.parts;
      };
      auto column = begin;
      for (; end - column >= 2; column += 2, to += 2) {
        pixels::StorePair(to, pixels::SumsOfHalves(between(column[0]), between(column[1])) >> 8);
      }
      // An odd last pixel is paired with zeros, so nothing is written past the end.
      if (column != end) *to = pixels::First(pixels::SumsOfHalves(between(*column), Parts{}) >> 8);
    }
    if (!hides) MixInk(below, row.data(), static_cast<int>(end - begin), ink);
  }
}

// Both easels must draw on surfaces. It starts at the other's upper left pixel and heeds only the
// screen, not the clip.
void Easel::CopyDoubled(const Easel& half) {
  const int width = std::min(_screen.right - _screen.left, 2 * half._surface->w);
  const int height = std::min(_screen.bottom - _screen.top, 2 * half._surface->h);
  if (width <= 0) return;
  SDL_RenderFlush(_renderer);
  // The other's queue must reach its surface before that is read.
  SDL_RenderFlush(half._renderer);
  for (int y = 0; y < height; ++y) {
    std::uint32_t* to = PixelsAt(_screen.left, _screen.top + y);
    // The row above was doubled a moment ago and is simply repeated.
    if (y % 2 == 1) {
      std::copy_n(PixelsAt(_screen.left, _screen.top + y - 1), width, to);
      continue;
    }
    const std::uint32_t* from = half.PixelsAt(0, y / 2);
    for (int x = 0; x < width / 2; ++x) to[2 * x] = to[2 * x + 1] = from[x];
    // With a width of 5 the pairs fill 0 to 3, and the third pixel fills the last place alone.
    if (width % 2 == 1) to[width - 1] = from[width / 2];
  }
}

void Easel::Fill(const SDL_Rect& area, Color color) {
  std::uint32_t pixel = Multiplied(color);
  if (area.w <= 0 || area.h <= 0 || pixel >> 24 == 0) return;
  if (!_surface) {
    // SDL gets the plain colour, as it multiplies by the opacity itself.
    auto [r, g, b, a] = ToBytes(color);
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(_renderer, r, g, b, a);
    SDL_RenderFillRect(_renderer, &area);
    return;
  }
  SDL_Rect seen = Visible({_screen.left + area.x, _screen.top + area.y, area.w, area.h});
  if (seen.w <= 0 || seen.h <= 0) return;
  SDL_RenderFlush(_renderer);
  const Parts both = pixels::Load(pixel, pixel);
  for (int y = seen.y; y < seen.y + seen.h; ++y) {
    std::uint32_t* below = PixelsAt(seen.x, y);
    if (pixel >> 24 == 255) {
      std::fill_n(below, seen.w, pixel);
    } else {
      // The row stands in for the second picture too, but its pixels are ignored there in favour
      // of the one colour.
      pixels::MixRow(below, below, seen.w,
                     [&](Parts under, Parts) { return pixels::Over()(under, both); });
    }
  }
}

// Leaves the drawing to SDL even without a card, as a fan of triangles with a fading border. A fan
// from the first corner covers the shape only if it is convex.
void Easel::FillShape(std::span<const Vector2> corners, Color color) {
  const int count = static_cast<int>(corners.size());
  if (count < 3) return;
  static std::vector<SDL_Vertex> vertices;
  static std::vector<int> indices;
  vertices.clear();
  indices.clear();
  float around = 0;  // above 0 when the corners go round clockwise
  auto corner = [&](int i) { return corners[static_cast<std::size_t>((i + count) % count)]; };
  for (int i = 0; i < count; ++i) {
    around += corner(i).x * corner(i + 1).y - corner(i + 1).x * corner(i).y;
  }
  auto outwards = [&](int i) {  // from the side that begins there
    // Turns the side by a quarter. In the square (0,0), (10,0), (10,10), (0,10) the sum is 200 and
    // the upper side gives (0,-1), which points out. Two equal corners have no direction and give
    // zero instead of a division by it.
    Vector2 along = corner(i + 1) - corner(i);
    float length = std::hypot(along.x, along.y);
    if (length == 0) return Vector2(0);
    return Vector2(along.y, -along.x) * ((around > 0 ? 1 : -1) / length);
  };
  // The edge fades within a pixel, half of it inside.
  constexpr float kHalf = 0.5f, kSharpest = 0.25f;
  // The outer colour differs only in opacity, or the edge would darken while it fades.
  const SDL_Color full = ToBytes(color), none{full.r, full.g, full.b, 0};
  for (int i = 0; i < count; ++i) {
    Vector2 before = outwards(i - 1), after = outwards(i), both = before + after;
    // Makes the border half a pixel wide on both sides of a corner: at a right angle the spread is
    // 1 and the corner moves by 0.5 along each axis. Sharp corners bring the spread close to 0, so
    // a lower bound keeps them from shooting far out.
    float spread = 1 + before.x * after.x + before.y * after.y;
    Vector2 away = both * (kHalf / std::max(spread, kSharpest));
    Vector2 inner = corner(i) - away, outer = corner(i) + away;
    vertices.push_back({{inner.x, inner.y}, full, {0, 0}});
    vertices.push_back({{outer.x, outer.y}, none, {0, 0}});
  }
  for (int i = 0; i < count; ++i) {
    int here = 2 * i, next = 2 * ((i + 1) % count);
    // Even vertices are inner ones and odd ones outer. Four corners give the fan 0, 2, 4 and 0, 4,
    // 6, and each side adds two triangles for its border.
    if (i > 1) indices.insert(indices.end(), {0, here - 2, here});
    indices.insert(indices.end(), {here, here + 1, next, next, here + 1, next + 1});
  }
  SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
  SDL_RenderGeometry(_renderer, nullptr, vertices.data(), static_cast<int>(vertices.size()),
                     indices.data(), static_cast<int>(indices.size()));
}

void Easel::Shade(const Shades& shades) {
  int size = shades.size;
  if (!_surface) {  // the card passes from the middle of one pixel to the next
    Pixels corners{shades.columns, shades.rows, {}};
    for (Color corner : shades.corners) corners.argb.push_back(Multiplied(corner));
    Print print = Make(std::move(corners));
    // Half a cell further left and up, the middle of each texture pixel falls on its corner: with
    // cells of 16 the first pixel covers -8 to 8 around it.
    SDL_FRect area{static_cast<float>(shades.left) - static_cast<float>(size) / 2,
                   static_cast<float>(shades.top) - static_cast<float>(size) / 2,
                   static_cast<float>(shades.columns * size),
                   static_cast<float>(shades.rows * size)};
    SDL_SetTextureBlendMode(print._texture.get(), SDL_BLENDMODE_MOD);
    SDL_RenderCopyF(_renderer, print._texture.get(), nullptr, &area);
    return;
  }
  SDL_RenderFlush(_renderer);
  // The parts of a colour, 256 for all light.
  using Fine [[gnu::vector_size(16)]] = float;
  constexpr float kOne = 1 << 15;  // in steps so small that they can be added up
  constexpr int kAlike = 2;        // rows: light changes slowly
  std::vector<Fine> corners;
  for (const Color& corner : shades.corners) {
    auto part = [](float value) { return std::clamp(value, 0.0f, 1.0f) * kOne; };
    // In the order of the surface's bytes. Full light for the fourth part leaves the opacity there
    // as it is.
    corners.push_back(Fine{part(corner.b), part(corner.g), part(corner.r), kOne});
  }
  auto toParts = [](Fine fine) {  // twice
    using Whole [[gnu::vector_size(16)]] = std::int32_t;
    Whole whole = __builtin_convertvector(fine, Whole);
    // A falling step wraps round in 16 bits and still adds up rightly: -100 becomes 65436, and
    // 32768 plus that gives 32668.
    auto part = [&](int i) { return static_cast<std::uint16_t>(whole[i]); };
    return Parts{part(0), part(1), part(2), part(3), part(0), part(1), part(2), part(3)};
  };
  int left = _screen.left + shades.left, top = _screen.top + shades.top;
  SDL_Rect seen = Visible({left, top, (shades.columns - 1) * size, (shades.rows - 1) * size});
  // Has room to spare, because the last pair of a row may reach one pixel past its end.
  std::vector<Parts> light(std::max(0, seen.w) / 2 + 2);  // for two pixels each
  for (int y = seen.y; y < seen.y + seen.h; ++y) {
    int below = (y - top) / kAlike * kAlike, row = below / size;
    float down = static_cast<float>(below - row * size) / static_cast<float>(size);
    const Fine* upper = &corners[static_cast<std::size_t>(row) * shades.columns];
    const Fine* lower = upper + shades.columns;
    auto at = [&](int column) { return upper[column] + (lower[column] - upper[column]) * down; };
    // The second row of a pair reuses `light` as it is; the first visible row must fill it even if
    // it is a second one.
    for (int x = seen.x; x < seen.x + seen.w && (y == seen.y || below == y - top);) {
      int column = (x - left) / size, start = left + column * size;
      int end = std::min(start + size, seen.x + seen.w);
      Fine step = (at(column + 1) - at(column)) / static_cast<float>(size);
      Parts both = toParts(at(column) + step * static_cast<float>(x - start));
      Parts more = toParts(step);
      // The second half is one pixel ahead of the first, and from then on both move by two.
      both += more * Parts{0, 0, 0, 0, 1, 1, 1, 1};
      more *= 2;
      for (; x < end; x += 2, both += more) {
        // From steps of 32768 to 256 for full light, which leaves a pixel unchanged in the mixing
        // below.
        Parts whole = both >> 7;
        std::memcpy(reinterpret_cast<std::uint16_t*>(light.data()) + 4 * (x - seen.x), &whole,
                    sizeof whole);
      }
      // Pairs overshoot a cell of odd width by one pixel. Going back to its end lets the next cell
      // overwrite that one.
      x = end;
    }
    const Parts* next = light.data();
    std::uint32_t* pixel = PixelsAt(seen.x, y);
    pixels::MixRow(pixel, pixel, seen.w,
                   [&](Parts under, Parts) { return (under * *next++) >> 8; });
  }
}

}  // namespace ambervine
