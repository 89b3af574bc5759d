#pragma once

#include <string>

#include "kernel/boot/task.h"

namespace ambervine {
class Scenes;
class Texts;
class Tweens;
class Assets;
}  // namespace ambervine

namespace ambervine::core {
class AnalyticsJournal;
}

namespace ambervine::kernel {

class IWebCallEngine;
class Kernel;
class RestartManager;
class UserModel;
struct KernelSettings;

// Ready-made steps that scenes combine into their start-up, enter, exit and restart groups. Each
// completes at once unless it says otherwise.

/// Enters the initial scene and waits until the switch has ended.
class TaskEnterInitialScene final : public Task {
 public:
  void DoStart() override;

 private:
  Routine EnterAndWait();
  Inject<Kernel> _kernel;
  Inject<KernelSettings> _settings;
};

/// Enters a scene by its name or, without one, by its id.
class TaskEnterScene final : public Task {
 public:
  int sceneId = 0;
  std::string sceneName;
  void DoStart() override;

 private:
  Inject<Kernel> _kernel;
  Inject<KernelSettings> _settings;
};

/// Unloads a scene behind the fading splash screen, and waits for it.
class TaskUnloadScene final : public Task {
 public:
  std::string sceneName;
  void DoStart() override;

 private:
  Routine Unload();
  Routine CleanUp();
  Inject<Scenes> _scenes;
  Inject<Tweens> _tweens;
  Inject<Assets> _assets;
};

/// Waits so many seconds of game time.
class TaskWait final : public Task {
 public:
  float secondsToWait = 0;
  void DoStart() override;

 private:
  Routine Wait();
};

/// Chooses the texts' language, once.
class TaskInitLocale final : public Task {
 public:
  static constexpr const char* TURKISH_ID = "tr-TR";
  static constexpr const char* ENGLISH_AMERICAN_ID = "en-US";
  void DoStart() override;

 private:
  std::string ChooseLanguage() const;
  Inject<KernelSettings> _kernelSettings;
  Inject<Texts> _texts;
};

class TaskRestart : public Task {
 public:
  void DoStart() override;

 private:
  Inject<RestartManager> _restartManager;
};

class TaskEnableInactivityCheck final : public Task {
 public:
  void DoStart() override;

 private:
  Inject<RestartManager> _restartManager;
};

class TaskStartKernel final : public Task {
 public:
  void DoStart() override;

 private:
  Inject<Kernel> _kernel;
};

class TaskStopKernel final : public Task {
 public:
  void DoStart() override;

 private:
  Inject<Kernel> _kernel;
};

class TaskStopWebCallEngine final : public Task {
 public:
  void DoStart() override;

 private:
  Inject<IWebCallEngine> _webEngine;
};

/// Tells the crash reporter whose game it watches.
class TaskSetCrashReporterUserID final : public Task {
 public:
  void DoStart() override;

 private:
  Inject<UserModel> _userModel;
  Inject<core::AnalyticsJournal> _services;
};

}  // namespace ambervine::kernel
