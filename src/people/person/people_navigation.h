#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "people/person/people_view.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::people {

/// Walks and turns one person. The end of a walk, with the turn that follows it, and of a look
/// reaches the person's behaviour as an event.
class PeopleNavigationSubController final : public Referable,
                                            public shell::INavigationEventsListener {
 public:
  static constexpr const char* NAVIGATION_COMPLETED_EVENT = "NAVIGATION_COMPLETED";

  explicit PeopleNavigationSubController(PeopleController& people) : _people(people) {}

  /// Ends the walk for good.
  void Dispose();
  void BindView(IPeopleView& view);
  void UnbindView(IPeopleView& view);

  /// One at a time; a new one takes the place of the old one.
  void AddExternalEventsListener(IPeopleNavigationEventsListener& listener) {
    _externalListener = &listener;
  }
  void RemoveExternalEventsListener() { _externalListener = nullptr; }
  bool IsListener(const IPeopleNavigationEventsListener& listener) const {
    return _externalListener == &listener;
  }

  // Without a view these do nothing.
  void Stop();
  void Teleport(const Vector3& worldPoint, const Quaternion& rotation);
  void MoveTo(const Vector3& worldPoint);
  /// Turns there after the arrival.
  void MoveTo(const Vector3& worldPoint, const Quaternion& rotation);
  /// Without looking for a way.
  void MoveThrough(const std::vector<Vector3>& path);
  void Look(const Vector3& forward);
  void Look(const Quaternion& rotation);
  /// Turns at the view's speed, and tells only the external listener.
  Tween Rotate(const Quaternion& rotation);

  void OnNavigationCompleted() override;
  void OnNavigationSegmentCompleted(const Vector3& directionNextPoint) override;
  void OnNavigationError(const std::string& errorMessage) override;

 private:
  IPeopleView* View() const;
  Tween Turn(const Quaternion& rotation);
  void GoTo(const Vector3& worldPoint);

  PeopleController& _people;
  IPeopleNavigationEventsListener* _externalListener = nullptr;
  bool _hasToLookInDirection = false;
  Quaternion _finalRotation{1, 0, 0, 0};
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::people
