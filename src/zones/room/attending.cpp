/*
 * Keeps one record for each job, with its waiter, its client and how far they are. `Attend` files
 * the record and then starts or resumes the job; later changes of state come from outside through
 * `SetState`, as from a desk that listens to its job. Records are found by person or by job, and
 * their order in the vector, the newest at the back, decides which one counts.
 */
#include "zones/room/attending.h"

#include <algorithm>

#include "engine/base/log.h"

namespace ambervine::zones {

const ZoneAttendingSubController::PeopleAttending* ZoneAttendingSubController::FindRecord(
    int personId) const {
  // Searched from the back, so that the newest record wins. Waiters and clients are compared
  // alike, which takes ids that don't overlap between them.
  auto found =
      std::find_if(_peopleByJob.rbegin(), _peopleByJob.rend(), [&](const PeopleAttending& record) {
        return record.clientId == personId || record.waiterId == personId;
      });
  return found == _peopleByJob.rend() ? nullptr : &*found;
}

const ZoneAttendingSubController::PeopleAttending* ZoneAttendingSubController::FindRecord(
    const TimedJobController& job) const {
  auto found =
      std::find_if(_peopleByJob.begin(), _peopleByJob.end(),
                   [&](const PeopleAttending& record) { return record.job.get() == &job; });
  return found == _peopleByJob.end() ? nullptr : &*found;
}

ZoneAttendingSubController::PeopleAttending* ZoneAttendingSubController::FindRecord(
    const TimedJobController& job) {
  return const_cast<PeopleAttending*>(std::as_const(*this).FindRecord(job));
}

eZoneAttendingState ZoneAttendingSubController::GetCurrentState(int personId) const {
  const PeopleAttending* record = FindRecord(personId);
  return record ? record->currentState : eZoneAttendingState::NONE;
}

ZoneAttendingSubController::Job ZoneAttendingSubController::Find(int personId) const {
  const PeopleAttending* record = FindRecord(personId);
  return record ? record->job : nullptr;
}

ZoneAttendingSubController::Job ZoneAttendingSubController::FindFirst(
    eZoneAttendingState state) const {
  auto record = std::ranges::find(_peopleByJob, state, &PeopleAttending::currentState);
  return record == _peopleByJob.end() ? nullptr : record->job;
}

std::vector<ZoneAttendingSubController::Job> ZoneAttendingSubController::FindAll(
    eZoneAttendingState state) const {
  // The jobs are copied out, so a caller may remove or replace records while going through the
  // result.
  std::vector<Job> jobs;
  for (const PeopleAttending& record : _peopleByJob) {
    if (record.currentState == state) jobs.push_back(record.job);
  }
  return jobs;
}

int ZoneAttendingSubController::GetWaiterForJob(const TimedJobController& job) const {
  const PeopleAttending* record = FindRecord(job);
  return record ? record->waiterId : NO_PEOPLE_ID;
}

int ZoneAttendingSubController::GetClientForJob(const TimedJobController& job) const {
  const PeopleAttending* record = FindRecord(job);
  return record ? record->clientId : NO_PEOPLE_ID;
}

void ZoneAttendingSubController::Attend(int waiterId, int clientId, bool isInstant,
                                        const std::function<Job()>& make) {
  // No record at all also reads as NONE. Only then is `make` called; a client with a paused job
  // keeps that job and its progress.
  const bool isNew = GetCurrentState(clientId) == eZoneAttendingState::NONE;
  const Job job = isNew ? make() : Find(clientId);
  // The record has to stand before the job starts or resumes, because a listener may look it up at
  // once. `AddJob` leaves the state at NONE, so `SetState` must follow it.
  AddJob(job, waiterId, clientId);
  SetState(*job, eZoneAttendingState::BEING_ATTENDED);
  if (isNew) {
    job->Start();
  } else {
    job->Resume();
  }
  // Comes last, so that a state set on finishing isn't overwritten by BEING_ATTENDED.
  if (isInstant) job->Finish();
}

void ZoneAttendingSubController::AddJob(const Job& job, int waiterId, int clientId) {
  // Erasing and appending also moves a resumed job to the back, where it counts as the newest.
  std::erase_if(_peopleByJob, [&](const PeopleAttending& record) { return record.job == job; });
  _peopleByJob.push_back({job, waiterId, clientId});
}

void ZoneAttendingSubController::SetState(const TimedJobController& job,
                                          eZoneAttendingState state) {
  if (PeopleAttending* record = FindRecord(job)) {
    record->currentState = state;
  } else {
    Log::Error("Tried to change state for attending job but it wasn't found");
  }
}

void ZoneAttendingSubController::RemoveWaiterFromJob(const TimedJobController& job) {
  if (PeopleAttending* record = FindRecord(job)) record->waiterId = NO_PEOPLE_ID;
}

void ZoneAttendingSubController::RemoveAttendingForClient(int clientId) {
  Job job = Find(clientId);
  if (!job) return;
  // Cancelled while the record still exists; otherwise a listener's `SetState` would find nothing
  // and log an error.
  if (job->IsWorking()) job->Cancel();
  std::erase_if(_peopleByJob, [&](const PeopleAttending& record) { return record.job == job; });
}

void ZoneAttendingSubController::PauseAttendingFromWaiter(int waiterId) {
  Job job = Find(waiterId);
  // The record isn't touched here: the job's listener marks it PAUSED and clears the waiter, as
  // the desk does in `OnJobPaused`.
  if (job && !job->IsFinished()) job->Pause();
}

}  // namespace ambervine::zones
