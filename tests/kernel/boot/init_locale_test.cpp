#include <gtest/gtest.h>

#include "engine/engine.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/kernel_tasks.h"

namespace ambervine::kernel {

TEST(InitLocale, ChoosesTheLanguageAtTheFirstStartOnly) {
  KernelSettings settings{.forcedLanguage = KernelSettings::LANGUAGE_CODE::ES};
  Engine engine;
  engine.Services().Install<DITaskManagerInstaller>();
  engine.Services().Instance(settings);
  auto& task = engine.scenes.Lasting().Create("locale").Add<TaskInitLocale>();
  for (auto forced : {KernelSettings::LANGUAGE_CODE::ES, KernelSettings::LANGUAGE_CODE::EN}) {
    settings.forcedLanguage = forced;
    task.WaitDependencies();
    EXPECT_TRUE(task.IsCompleted);
    EXPECT_EQ(engine.texts.Language(), "ES");
  }
}

}  // namespace ambervine::kernel
