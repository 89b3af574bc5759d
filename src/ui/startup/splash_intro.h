#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/container/inject.h"
#include "kernel/boot/task.h"
#include "ui/kit/canvas.h"
#include "ui/kit/drawing.h"
#include "ui/kit/label.h"

namespace ambervine {
class Clock;
class Preferences;
}  // namespace ambervine

namespace ambervine::ui {

/// The very first thing that is seen: the little nigiri jumps onto its plate.
class SplashIntro final : public Canvas {
 public:
  static constexpr float kSeconds = 1.8f, kFade = 0.25f;

  /// It may look like another entry of the style.
  explicit SplashIntro(std::string_view look = {});
  /// Plays, and gives way to what lies below, whatever becomes of who has started it.
  void Play();
  /// Stands as it does so many seconds after its beginning.
  void StandAt(float seconds) { _seconds = seconds; }
  void OnUpdate() override;

 protected:
  void OnPlaced() override;

 private:
  Box& _ground = Add<Box>("ground");
  Box& _glow = Add<Box>("glow");
  Box& _plate = Add<Box>("plate");
  Drawing& _mascot = Add<Drawing>("mascot");
  Label& _name = Add<Label>("name");
  Ref<ElementGroup> _group = Object().Add<ElementGroup>();
  Inject<Clock> _clock;
  float _seconds = 0;  // since it began
  bool _isPlaying = false;
};

/// Plays the intro that the preferences name, else the usual one, and completes when it has ended.
class TaskSplashAnimation final : public kernel::Task {
 public:
  static constexpr const char* kActiveSplashID = "ActiveSplashID";
  /// The id "" is for the usual one. Only the one that will play is to be seen.
  void AddIntro(const std::string& id, SplashIntro& intro);
  void DoStart() override;

 private:
  Ref<SplashIntro> Chosen() const;
  Routine PlayAndWait();
  std::map<std::string, Ref<SplashIntro>> _intros;
  Inject<Preferences> _preferences;
};

}  // namespace ambervine::ui
