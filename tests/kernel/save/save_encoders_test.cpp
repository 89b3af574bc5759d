/*
 * Checks the encrypted and the compressed form of a save against fixed texts, and then that a file
 * is whole however its writer ends. For the latter a child process saves without pause until it is
 * killed, and the parent decodes what it finds and compares it with the document that belongs to
 * its number.
 */
#include "kernel/save/save_encoders.h"

#include <csignal>

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/crypto/crypto.h"
#include "engine/storage/file_writer.h"
#include "engine/storage/files.h"

namespace ambervine::kernel {
namespace {

// The accented letter takes more than one byte in UTF-8, so the text also shows that bytes pass
// unchanged.
const std::string kText = R"({"timestamp":1000,"name":"Café"})";

TEST(SaveFile, IsTheOneThatOtherToolsMake) {
  // openssl enc -aes-256-cbc, with key and vector from another PBKDF2
  std::string file =
      *crypto::FromBase64("JHOX3ZSOtxECX152BVI9hZ+38GNcUlGB1FE1RuxJkP3JmvzcUAnIkxprzVgfo4OY");
  AESDataEncoder encoder("Zf3NuW8cYp5GaQ1kBt6h", "tewksbarn");
  EXPECT_EQ(encoder.DecodeData(file), kText);
  EXPECT_EQ(encoder.EncodeData(kText), file);
  // The padding adds at least one byte up to a multiple of 16: an empty text takes 16 bytes and
  // one of 16 letters takes 32.
  EXPECT_EQ(encoder.EncodeData("").size(), 16u);
  EXPECT_EQ(encoder.EncodeData("sixteen letters!").size(), 32u);
  // One byte less is no multiple of 16 and can't be decoded.
  EXPECT_THROW(encoder.DecodeData(file.substr(1)), std::runtime_error);
}

TEST(SaveFile, TravelsCompressed) {
  EXPECT_EQ(ZipWrapper::DecompressToString("q1YqycxNLS5JzC1QsjI0MDDQUcpLzE1VslJyTkw7vFKpFgA="),
            kText);
  EXPECT_EQ(ZipWrapper::DecompressToString(ZipWrapper::CompressString("")), "");
  // A text that isn't compressed comes back as it is.
  EXPECT_EQ(ZipWrapper::DecompressToString(kText), kText);
}

/// Kills a process that does nothing but save. `tools/kill-saves` does it a thousand times.
TEST(SaveFile, IsWholeWheneverTheProgramIsKilled) {
  const char* wanted = std::getenv("AMBERVINE_KILLS");
  int kills = wanted ? std::atoi(wanted) : 30;
  TemporaryFolder folder;
  Path file = folder.GetPath() / "Save/LocalSave.json", unfinished = file.string() + ".new";
  AESDataEncoder encoder("password", "salt");
  // The number in front lets the parent rebuild the whole document for comparison, and the length
  // makes a write take long enough to be interrupted.
  auto documentOf = [](int number) { return std::to_string(number) + std::string(300000, 'x'); };
  // The first writer may die before it finishes anything, and even then there must be a file to
  // read.
  ASSERT_TRUE(WriteFile(file, encoder.EncodeData(documentOf(0))));
  Random random;
  int saves = 0, cut = 0;
  for (int kill = 0; kill < kills; ++kill) {
    pid_t writer = fork();
    if (writer == 0) {
      FileWriter files;
      // The child has no way out of this loop, so it can't run on into the rest of the test; only
      // the kill ends it.
      for (int number = saves;; ++number) {
        files.Write(file,
                    [&encoder, text = documentOf(number)] { return encoder.EncodeData(text); });
      }
    }
    while (!std::filesystem::exists(unfinished)) usleep(50);  // on a busy machine that takes long
    // Waits up to 12 milliseconds more, so that the kills fall on different points of a write.
    usleep(random.Range(0, 12000));
    ::kill(writer, SIGKILL);
    // The process must be gone before its files are examined.
    waitpid(writer, nullptr, 0);
    // Counts a write that was cut off, and removes its remains, since the next round takes this
    // file as the sign that its writer is at work.
    cut += std::filesystem::remove(unfinished);
    std::string text = encoder.DecodeData(ReadFile(file).value());
    saves = std::atoi(text.c_str());
    ASSERT_EQ(text, documentOf(saves)) << "after " << kill << " kills";
  }
  std::printf("%d kills, %d of them in the middle of a write; all saves were whole\n", kills, cut);
}

}  // namespace
}  // namespace ambervine::kernel
