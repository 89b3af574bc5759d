#pragma once

namespace ambervine::tutorial {

/// What a tutorial needs and brings. It is bound under the tutorial's id, in the order in which
/// tutorials are tried:
///
///     container.Single<NewTutorialParkingComponent,
///     TutorialComponent>().WithId("NEW_TUT_PARKING");
class TutorialComponent {
 public:
  virtual ~TutorialComponent() = default;
  virtual bool ShouldStart() const = 0;
  /// Whether it counts as done without being played.
  virtual bool ShouldBeCompleted() const { return false; }
  /// Before its script begins.
  virtual void OnStart() {}
  /// Before it counts as completed.
  virtual void OnComplete() {}
};

}  // namespace ambervine::tutorial
