/*
 * Checks digests, derived keys, ciphers and encodings against known values, an independent library
 * and their own inverses. Decoding answers with an empty optional when its input is damaged, so
 * each pair is tried with good and with spoilt bytes. The lengths are chosen around the block
 * sizes, where padding is most easily wrong.
 */
#include "engine/crypto/crypto.h"

#include <gtest/gtest.h>
#include <mcrypt.h>

namespace ambervine::crypto {
namespace {

const std::string kKey = DeriveKey("password", "salt", 1000, 32);

TEST(Crypto, DigestsAndKeysMatchKnownValues) {
  EXPECT_EQ(Md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(ToHex(Sha256("abc")),
            "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(ToHex(DeriveKey("password", "salt", 2, 20)),
            "ea6c014dc72d6f8ccd1ed92ace1d41f0d8de8957");
}

TEST(Crypto, AesUndoesItselfAndRefusesWhatItDidNotMake) {
  std::string vector(16, 'v');
  for (int length : {0, 1, 15, 16, 17, 1000}) {
    std::string plain(length, 'p');
    std::string cipher = EncryptAes(plain, kKey, vector);
    EXPECT_EQ(DecryptAes(cipher, kKey, vector), plain);
    // One byte less is no whole number of 16-byte blocks, so it is refused whatever the key.
    EXPECT_FALSE(DecryptAes(cipher.substr(1), kKey, vector));
  }
  EXPECT_FALSE(DecryptAes("", kKey, vector));
}

// Encrypts with mcrypt, in place, for comparison. It adds no padding itself, so each added byte
// holds the number of bytes added: 31 bytes get one, 33 get 31, and 32 get a whole further block.
std::string Reference(std::string plain, std::string key, std::string vector) {
  std::size_t padding = 32 - plain.size() % 32;
  plain.append(padding, static_cast<char>(padding));
  MCRYPT cipher = mcrypt_module_open(const_cast<char*>("rijndael-256"), nullptr,
                                     const_cast<char*>("cbc"), nullptr);
  mcrypt_generic_init(cipher, key.data(), 32, vector.data());
  mcrypt_generic(cipher, plain.data(), static_cast<int>(plain.size()));
  mcrypt_generic_end(cipher);
  return plain;
}

TEST(Crypto, RijndaelWithLargeBlocksMatchesTheReference) {
  for (int length : {0, 1, 31, 32, 33, 500}) {
    std::string plain = RandomBytes(length), key = RandomBytes(32), vector = RandomBytes(32);
    std::string cipher = EncryptRijndael256(plain, key, vector);
    ASSERT_EQ(ToHex(cipher), ToHex(Reference(plain, key, vector))) << length;
    EXPECT_EQ(DecryptRijndael256(cipher, key, vector), plain);
    cipher.pop_back();
    EXPECT_FALSE(DecryptRijndael256(cipher, key, vector));
  }
}

TEST(Crypto, RijndaelRefusesWrongPadding) {
  std::string vector(32, '\0');
  int refused = 0;
  // Random bytes rarely decrypt to valid padding, about once in 256 times through a last byte of 1
  // alone. A few of the 200 may pass, hence the bound of 190.
  for (int i = 0; i < 200; ++i) refused += !DecryptRijndael256(RandomBytes(32), kKey, vector);
  EXPECT_GT(refused, 190);
}

TEST(Crypto, Base64AndDeflateUndoThemselves) {
  for (int length = 0; length < 50; ++length) {
    std::string bytes = RandomBytes(length);
    EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
    EXPECT_EQ(Inflate(Deflate(bytes)), bytes);
  }
  EXPECT_EQ(ToBase64("any carnal pleas"), "YW55IGNhcm5hbCBwbGVhcw==");
  // In turn: a length that is no multiple of four, padding in the middle, nothing but padding, and
  // a sign outside the alphabet.
  for (const char* wrong : {"YW5", "YW5=YW55", "====", "Y$55"}) EXPECT_FALSE(FromBase64(wrong));

  std::string large(1 << 20, 'a');
  std::string small = Deflate(large);
  EXPECT_EQ(Inflate(small), large);
  // The small text would grow to a mebibyte, so a limit of 1000 bytes must stop it.
  EXPECT_FALSE(Inflate(small, 1000)) << "a small text must not fill the memory";
  EXPECT_FALSE(Inflate(small.substr(0, small.size() - 3)));
  EXPECT_FALSE(Inflate("\xff\xff garbage"));
}

}  // namespace
}  // namespace ambervine::crypto
