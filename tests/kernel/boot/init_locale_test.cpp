/*
 * Runs TaskInitLocale twice with different languages and checks that the first choice stays.
 */
#include <cstdlib>
#include <string>
#include <utility>

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/kernel_tasks.h"

namespace ambervine::kernel {

/// Players' builds go by the device, and those of developers by what is forced.
TEST(InitLocale, ChoosesTheLanguageAtTheFirstStartOnly) {
  // The text is copied because setenv may invalidate what getenv returned.
  const char* usual = std::getenv("LC_ALL");
  const std::string before = usual ? usual : "";
  KernelSettings settings;
  Engine engine;
  engine.Services().Install<DITaskManagerInstaller>();
  engine.Services().Instance(settings);
  auto& task = engine.scenes.Lasting().Create("locale").Add<TaskInitLocale>();
  using enum KernelSettings::LANGUAGE_CODE;
  // The forced language and the device's change together, so the result is the same whichever of
  // them the build goes by: ES in the first round, and still ES in the second, which offers
  // English.
  for (auto [forced, device] : {std::pair(ES, "es_ES.UTF-8"), {EN, "en_GB.UTF-8"}}) {
    settings.forcedLanguage = forced;
    setenv("LC_ALL", device, 1);
    task.WaitDependencies();
    EXPECT_TRUE(task.IsCompleted);
    EXPECT_EQ(engine.texts.Language(), "ES");
  }
  usual ? setenv("LC_ALL", before.c_str(), 1) : unsetenv("LC_ALL");
}

}  // namespace ambervine::kernel
