// Rijndael with a 256-bit block and a 256-bit key. The state is 4 rows by 8 columns, kept column by
// column; rows shift by 0, 1, 3 and 4, and there are 14 rounds.

#include <array>
#include <bit>
#include <cstdint>
#include <stdexcept>

#include "engine/crypto/crypto.h"

namespace ambervine::crypto {

namespace {

constexpr int kBlock = 32;
constexpr int kRounds = 14;
constexpr int kShift[4] = {0, 1, 3, 4};
using State = std::array<std::uint8_t, kBlock>;
using RoundKeys = std::array<State, kRounds + 1>;

// Multiplies by 2 in the field of 256 elements that Rijndael calculates in. A bit that leaves the
// byte is folded back with 0x1b: 0x80 becomes 0x1b.
constexpr std::uint8_t Double(std::uint8_t value) {
  return static_cast<std::uint8_t>((value << 1) ^ (value & 0x80 ? 0x1b : 0));
}

// Adds up the doublings of a that the bits of b select, where adding is XOR: 0x80 times 3 is 0x80
// ^ 0x1b = 0x9b.
constexpr std::uint8_t Multiply(std::uint8_t a, std::uint8_t b) {
  std::uint8_t product = 0;
  for (; b; b >>= 1, a = Double(a)) {
    if (b & 1) product ^= a;
  }
  return product;
}

struct Boxes {
  std::array<std::uint8_t, 256> forward{}, inverse{};
};

// Each step multiplies p by 3 and divides q by 3, so q stays the inverse of p. The powers of 3
// pass through all 255 values but zero before p is 1 again; zero has no inverse and is set by
// hand. The first step gives p = 3 and q = 0xf6, hence forward[3] = 0x7b.
constexpr Boxes MakeBoxes() {
  Boxes boxes;
  std::uint8_t p = 1, q = 1;  // q is the inverse of p in the field
  do {
    p = static_cast<std::uint8_t>(p ^ Double(p));
    q ^= static_cast<std::uint8_t>(q << 1);
    q ^= static_cast<std::uint8_t>(q << 2);
    q ^= static_cast<std::uint8_t>(q << 4);
    if (q & 0x80) q ^= 0x09;
    auto box = static_cast<std::uint8_t>(q ^ std::rotl(q, 1) ^ std::rotl(q, 2) ^ std::rotl(q, 3) ^
                                         std::rotl(q, 4) ^ 0x63);
    boxes.forward[p] = box;
    boxes.inverse[box] = p;
  } while (p != 1);
  boxes.forward[0] = 0x63;
  boxes.inverse[0x63] = 0;
  return boxes;
}

constexpr Boxes kBoxes = MakeBoxes();

// Makes 120 words of 4 bytes, 8 for each of the 15 round keys. The first 8 are the key itself;
// each later one is the word 8 places back, XORed with the word before it, which is altered at
// every fourth place. The key must have 32 bytes, which CheckSizes has made sure of.
RoundKeys ExpandKey(std::string_view key) {
  std::array<std::array<std::uint8_t, 4>, 8 * (kRounds + 1)> words;
  for (int i = 0; i < 32; ++i) words[i / 4][i % 4] = static_cast<std::uint8_t>(key[i]);
  std::uint8_t constant = 1;
  for (std::size_t i = 8; i < words.size(); ++i) {
    auto word = words[i - 1];
    if (i % 8 == 0) {
      word = {static_cast<std::uint8_t>(kBoxes.forward[word[1]] ^ constant),
              kBoxes.forward[word[2]], kBoxes.forward[word[3]], kBoxes.forward[word[0]]};
      // Doubles in the field, not as a plain number: the ninth constant, for word 72, is 0x1b and
      // not 256.
      constant = Double(constant);
    } else if (i % 8 == 4) {
      for (auto& byte : word) byte = kBoxes.forward[byte];
    }
    for (int row = 0; row < 4; ++row) words[i][row] = words[i - 8][row] ^ word[row];
  }
  RoundKeys keys;
  for (int round = 0; round <= kRounds; ++round) {
    for (int i = 0; i < kBlock; ++i) keys[round][i] = words[round * 8 + i / 4][i % 4];
  }
  return keys;
}

void Add(State& state, const State& other) {
  for (int i = 0; i < kBlock; ++i) state[i] ^= other[i];
}

/// Replaces every byte and shifts the rows, to the left (1) or back to the right (-1).
void SubstituteAndShift(State& state, const std::array<std::uint8_t, 256>& box, int direction) {
  State old = state;
  for (int column = 0; column < 8; ++column) {
    for (int row = 0; row < 4; ++row) {
      // The added 8 keeps the column from being negative: on the way back, row 3 of column 0 comes
      // from (0 - 4 + 8) % 8 = 4.
      int from = (column + direction * kShift[row] + 8) % 8;
      state[column * 4 + row] = box[old[from * 4 + row]];
    }
  }
}

// The factors are the first row of a matrix whose further rows are each turned one place to the
// right: 2, 3, 1, 1 is followed by 1, 2, 3, 1. The factors 14, 11, 13, 9 undo that mixing.
void MixColumns(State& state, const std::array<std::uint8_t, 4>& factors) {
  for (int column = 0; column < 8; ++column) {
    std::uint8_t* cell = &state[column * 4];
    std::array<std::uint8_t, 4> old = {cell[0], cell[1], cell[2], cell[3]};
    for (int row = 0; row < 4; ++row) {
      cell[row] = 0;
      for (int i = 0; i < 4; ++i) cell[row] ^= Multiply(old[i], factors[(i - row + 4) % 4]);
    }
  }
}

void EncryptBlock(State& state, const RoundKeys& keys) {
  Add(state, keys[0]);
  for (int round = 1; round <= kRounds; ++round) {
    SubstituteAndShift(state, kBoxes.forward, 1);
    if (round < kRounds) MixColumns(state, {2, 3, 1, 1});
    Add(state, keys[round]);
  }
}

// Undoes the steps of EncryptBlock from the last to the first, so a change of order in one must be
// mirrored in the other. Both leave out the mixing in the last round.
void DecryptBlock(State& state, const RoundKeys& keys) {
  for (int round = kRounds; round > 0; --round) {
    Add(state, keys[round]);
    if (round < kRounds) MixColumns(state, {14, 11, 13, 9});
    SubstituteAndShift(state, kBoxes.inverse, -1);
  }
  Add(state, keys[0]);
}

// Reads the first 32 bytes and ignores the rest, so the callers may pass everything from the
// current block on, but never less than a block.
State ToState(std::string_view bytes) {
  State state;
  for (int i = 0; i < kBlock; ++i) state[i] = static_cast<std::uint8_t>(bytes[i]);
  return state;
}

void CheckSizes(std::string_view key, std::string_view vector) {
  if (key.size() != kBlock || vector.size() != kBlock) {
    throw std::invalid_argument("The key or the vector has a wrong length");
  }
}

}  // namespace

std::string EncryptRijndael256(std::string_view plain, std::string_view key,
                               std::string_view vector) {
  CheckSizes(key, vector);
  RoundKeys keys = ExpandKey(key);
  State previous = ToState(vector);
  std::string padded(plain);
  // Between 1 and 32, never 0, so that decryption always finds padding to remove: 5 bytes get 27
  // bytes of value 27, and 32 bytes get a whole block more.
  std::size_t padding = kBlock - plain.size() % kBlock;
  padded.append(padding, static_cast<char>(padding));
  std::string cipher;
  for (std::size_t at = 0; at < padded.size(); at += kBlock) {
    State state = ToState(std::string_view(padded).substr(at));
    Add(state, previous);
    EncryptBlock(state, keys);
    cipher.append(reinterpret_cast<const char*>(state.data()), kBlock);
    previous = state;
  }
  return cipher;
}

std::optional<std::string> DecryptRijndael256(std::string_view cipher, std::string_view key,
                                              std::string_view vector) {
  CheckSizes(key, vector);
  if (cipher.empty() || cipher.size() % kBlock != 0) return std::nullopt;
  RoundKeys keys = ExpandKey(key);
  State previous = ToState(vector);
  std::string plain;
  for (std::size_t at = 0; at < cipher.size(); at += kBlock) {
    // Kept apart from the state, which is decrypted in place, because the next block needs this
    // cipher text as its previous one.
    State next = ToState(cipher.substr(at));
    State state = next;
    DecryptBlock(state, keys);
    Add(state, previous);
    plain.append(reinterpret_cast<const char*>(state.data()), kBlock);
    previous = next;
  }
  // The text isn't empty here, as empty input was turned down above. The last byte tells how many
  // bytes to cut, and all of them must carry that same value.
  auto padding = static_cast<unsigned char>(plain.back());
  if (padding == 0 || padding > kBlock) return std::nullopt;
  if (!plain.ends_with(std::string(padding, plain.back()))) return std::nullopt;
  plain.resize(plain.size() - padding);
  return plain;
}

}  // namespace ambervine::crypto
