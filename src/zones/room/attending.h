#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine::zones {

/// How far a waiter has come with a client.
enum class eZoneAttendingState {
  NONE = 0,
  BEING_ATTENDED = 1,
  PAUSED = 2,  // the waiter has left
  FINISHED = 3,
  CANCELED = 4,
  FAILED = 5,  // starts again
};

class IZoneAttendingSubController {
 public:
  virtual ~IZoneAttendingSubController() = default;
  /// Of the job that this client, or this waiter, is part of.
  virtual eZoneAttendingState GetCurrentState(int personId) const = 0;
};

/// Who serves whom at a desk or a table: a record for each job. Somebody can be in an old record
/// and in a new one; the newest counts.
class ZoneAttendingSubController : public IZoneAttendingSubController {
 public:
  static constexpr int NO_PEOPLE_ID = -1;
  using Job = std::shared_ptr<TimedJobController>;

  eZoneAttendingState GetCurrentState(int personId) const override;
  /// Without a person the record whose waiter has left.
  Job Find(int personId) const;
  /// The oldest one; null when none is in that state.
  Job FindFirst(eZoneAttendingState state) const;
  std::vector<Job> FindAll(eZoneAttendingState state) const;
  int GetWaiterForJob(const TimedJobController& job) const;
  int GetClientForJob(const TimedJobController& job) const;

  /// Begins a job that is made for the client, or goes on with the one that he has. An instant one
  /// ends at once.
  void Attend(int waiterId, int clientId, bool isInstant, const std::function<Job()>& make);
  /// Replaces the record that the job has.
  void AddJob(const Job& job, int waiterId, int clientId);
  void SetState(const TimedJobController& job, eZoneAttendingState state);
  void RemoveWaiterFromJob(const TimedJobController& job);
  /// What isn't finished by then is cancelled.
  virtual void RemoveAttendingForClient(int clientId);
  void PauseAttendingFromWaiter(int waiterId);
  virtual void Dispose() { _peopleByJob.clear(); }

 private:
  struct PeopleAttending {
    Job job;
    int waiterId = NO_PEOPLE_ID;
    int clientId = NO_PEOPLE_ID;
    eZoneAttendingState currentState = eZoneAttendingState::NONE;
  };
  const PeopleAttending* FindRecord(int personId) const;
  PeopleAttending* FindRecord(const TimedJobController& job);
  const PeopleAttending* FindRecord(const TimedJobController& job) const;

  std::vector<PeopleAttending> _peopleByJob;  // the oldest first
};

}  // namespace ambervine::zones
