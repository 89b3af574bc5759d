/*
 * Reads a small record from JSON files and checks both the value returned and the error logged
 * when content is faulty or absent.
 */
#include "engine/assets/content.h"

#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/record.h"

namespace ambervine {

struct LampSettings {
  // The default also serves as the answer for a file that is refused.
  int power = 40;
};
RECORD(LampSettings);
RECORD_FIELDS(LampSettings, power)

TEST(Content, IsReadStrictlyAndNamesWhatIsWrong) {
  TemporaryFolder folder;
  WriteFile(folder.GetPath() / "lamp.json", R"({"power":60})");
  WriteFile(folder.GetPath() / "typo.json", R"({"power":60,"colour":1})");
  Assets assets(folder.GetPath());
  LogCapture log;
  EXPECT_EQ(LoadContent<LampSettings>(assets, "lamp").power, 60);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);

  // One unknown member rejects the whole file: the valid 60 beside it is dropped and the default
  // 40 comes back.
  EXPECT_EQ(LoadContent<LampSettings>(assets, "typo").power, 40);
  EXPECT_TRUE(log.Has(LogLevel::Error, "The content typo: colour: there is no such member"));
  EXPECT_EQ(LoadContent<std::unique_ptr<LampSettings>>(assets, "none"), nullptr);
  EXPECT_TRUE(log.Has(LogLevel::Error, "There is no content at none"));
}

}  // namespace ambervine
