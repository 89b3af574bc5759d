#pragma once

#include <cstdint>
#include <cstring>

// Work on rows of pixels, 0xAARRGGBB, that are multiplied by their opacity: a few at a time.
namespace ambervine::pixels {

/// The four parts of two pixels side by side, from blue to opacity.
using Parts [[gnu::vector_size(16)]] = std::uint16_t;
using Bytes [[gnu::vector_size(16)]] = std::uint8_t;

inline Parts FirstHalf(Bytes four) {
  return reinterpret_cast<Parts>(__builtin_shufflevector(four, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19,
                                                         4, 20, 5, 21, 6, 22, 7, 23));
}
inline Parts SecondHalf(Bytes four) {
  return reinterpret_cast<Parts>(__builtin_shufflevector(four, Bytes{}, 8, 24, 9, 25, 10, 26, 11,
                                                         27, 12, 28, 13, 29, 14, 30, 15, 31));
}
inline Bytes Joined(Parts first, Parts second) {
  return __builtin_shufflevector(reinterpret_cast<Bytes>(first), reinterpret_cast<Bytes>(second), 0,
                                 2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30);
}

inline Parts Load(std::uint32_t left, std::uint32_t right) {
  using Pixels [[gnu::vector_size(16)]] = std::uint32_t;
  return FirstHalf(reinterpret_cast<Bytes>(Pixels{left, right, 0, 0}));
}
inline std::uint32_t First(Parts parts) {
  using Pixels [[gnu::vector_size(16)]] = std::uint32_t;
  return reinterpret_cast<Pixels>(Joined(parts, parts))[0];
}

/// Bytes multiplied as fractions of 255.
inline Parts Scaled(Parts one, Parts other) {
  Parts product = one * other + 128;
  return (product + (product >> 8)) >> 8;
}
inline Parts OpacityOf(Parts parts) {
  return __builtin_shufflevector(parts, parts, 3, 3, 3, 3, 7, 7, 7, 7);
}

/// Two pixels that lie side by side.
inline Parts LoadPair(const std::uint32_t* pixels) {
  using Pairs [[gnu::vector_size(16)]] = std::uint64_t;
  std::uint64_t pair = 0;
  std::memcpy(&pair, pixels, sizeof pair);
  return FirstHalf(reinterpret_cast<Bytes>(Pairs{pair, 0}));
}
inline void StorePair(std::uint32_t* pixels, Parts parts) {
  const Bytes joined = Joined(parts, parts);
  std::memcpy(pixels, &joined, sizeof joined / 2);
}
/// Both halves of each, added up.
inline Parts SumsOfHalves(Parts one, Parts other) {
  return __builtin_shufflevector(one, other, 0, 1, 2, 3, 8, 9, 10, 11) +
         __builtin_shufflevector(one, other, 4, 5, 6, 7, 12, 13, 14, 15);
}

inline Parts Swapped(Parts parts) {
  return __builtin_shufflevector(parts, parts, 4, 5, 6, 7, 0, 1, 2, 3);
}

struct Over {
  Parts operator()(Parts below, Parts above) const {
    return above + Scaled(below, 255 - OpacityOf(above));
  }
};
struct Added {
  Parts operator()(Parts below, Parts above) const {
    Parts sum = below + above;
    return sum > 255 ? Parts{} + 255 : sum;
  }
};

/// Brings each pixel together with the one below it, from left to right.
template <class Mix>
void MixRow(std::uint32_t* below, const std::uint32_t* above, int count, Mix&& mix) {
  for (; count >= 4; count -= 4, below += 4, above += 4) {
    Bytes under, over;
    std::memcpy(&under, below, sizeof under);
    std::memcpy(&over, above, sizeof over);
    Parts first = mix(FirstHalf(under), FirstHalf(over));
    under = Joined(first, mix(SecondHalf(under), SecondHalf(over)));
    std::memcpy(below, &under, sizeof under);
  }
  for (; count > 0; count -= 2, below += 2, above += 2) {
    bool isLast = count == 1;
    Parts mixed = mix(Load(below[0], isLast ? 0 : below[1]), Load(above[0], isLast ? 0 : above[1]));
    below[0] = First(mixed);
    if (!isLast) below[1] = First(Swapped(mixed));
  }
}

/// Goes from one pixel to the next ones evenly: 0 is the first, 256 the second.
inline Parts Between(Parts first, Parts second, std::uint16_t part) {
  return (first * static_cast<std::uint16_t>(256 - part) + second * part + 128) >> 8;
}

}  // namespace ambervine::pixels
