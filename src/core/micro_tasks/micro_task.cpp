/*
 * Runs a piece of work with its follow-ups and sends what they throw to the error actions. The
 * plain task does so within `Run`, the async one on a detached thread, and the coroutine one in a
 * routine of its component. The factory builds each task empty and then fills it, so it must be
 * populated before `Run`. Both later forms hold a shared pointer to the task while they work,
 * which is why tasks must be owned by one.
 */
#include "core/micro_tasks/micro_task.h"

#include <stdexcept>
#include <thread>

#include "engine/base/log.h"
#include "engine/objects/component.h"

namespace ambervine::core {

MicroTask::MicroTask(Action taskToRun, ErrorAction taskOnError)
    : _taskToRun{std::move(taskToRun)}, _taskOnError{std::move(taskOnError)} {}

std::shared_ptr<Promise> MicroTask::Then(Action thenAction) {
  _taskToRun.push_back(std::move(thenAction));
  return shared_from_this();
}

// Goes through a copy, so an action may change the list. One that throws keeps the later ones from
// running.
void MicroTask::CallOnError(std::exception_ptr error) {
  for (const ErrorAction& action : std::vector<ErrorAction>(_taskOnError)) {
    if (action) action(error);
  }
}

void MicroTask::SafeExecution() {
  try {
    // The copy fixes what runs: a follow-up added by a running action isn't reached, and `Dispose`
    // then drops it. The first action that throws ends the loop.
    for (const Action& action : std::vector<Action>(_taskToRun)) {
      if (action) action();
    }
  } catch (...) {
    CallOnError(std::current_exception());
  }
  Dispose();
}

void MicroTask::Dispose() {
  _taskToRun.clear();
  _taskOnError.clear();
}

void AsyncMicroTask::Run() {
  auto self = std::static_pointer_cast<AsyncMicroTask>(shared_from_this());
  std::thread([self] {
    try {
      self->SafeExecution();
    } catch (...) {  // only this thread ends
      LogCaughtException("A micro task");
    }
  }).detach();
}

CoroutineMicroTask::CoroutineMicroTask(Component& component, Work work, ErrorAction onError)
    : _component(component), _work(std::move(work)) {
  // Stands first, so the failure is noted even if a later error action throws.
  _taskOnError.push_back([this](std::exception_ptr) { _fail = true; });
  if (onError) _taskOnError.push_back(std::move(onError));
}

std::shared_ptr<Promise> CoroutineMicroTask::Then(Action thenAction) {
  // Kept apart from the work, because `Drive` must look at `_fail` between the two: work can
  // report a failure without throwing.
  _thenActions.push_back(std::move(thenAction));
  return shared_from_this();
}

void CoroutineMicroTask::SafeExecution() {
  if (!_component) {
    return CallOnError(std::make_exception_ptr(std::runtime_error("the component is gone")));
  }
  _component->StartRoutine(Drive(std::static_pointer_cast<CoroutineMicroTask>(shared_from_this())));
}

// Static, with the task as a parameter: the routine's frame holds that pointer and keeps the task
// alive across frames.
Routine CoroutineMicroTask::Drive(std::shared_ptr<CoroutineMicroTask> task) {
  ErrorAction onError = [task](std::exception_ptr error) { task->CallOnError(error); };
  std::exception_ptr thrown;
  try {
    if (task->_work) co_await task->_work(onError);
    if (!task->_fail) {
      for (const Action& action : std::vector<Action>(task->_thenActions)) {
        if (action) action();
      }
    }
  } catch (...) {
    thrown = std::current_exception();
  }
  if (thrown) onError(thrown);
  task->Dispose();
}

void CoroutineMicroTask::Dispose() {
  MicroTask::Dispose();
  // Once this is empty, another `Run` only reaches the cleared error actions and does nothing.
  _component = nullptr;
}

std::shared_ptr<MicroTask> MicroTaskFactory::CreateMicroTask(Action taskToRun,
                                                             ErrorAction onError) {
  return PopulateTask(std::make_shared<MicroTask>(), std::move(taskToRun), std::move(onError));
}

std::shared_ptr<AsyncMicroTask> MicroTaskFactory::CreateAsyncMicroTask(Action taskToRun,
                                                                       ErrorAction onError) {
  return PopulateTask(std::make_shared<AsyncMicroTask>(), std::move(taskToRun), std::move(onError));
}

std::shared_ptr<CoroutineMicroTask> MicroTaskFactory::CreateCoroutineMicroTask(
    Component& component, CoroutineMicroTask::Work taskToRun, ErrorAction onError) {
  return PopulateTask(std::make_shared<CoroutineMicroTask>(component), std::move(taskToRun),
                      std::move(onError));
}

void MicroTaskFactory::DefaultErrorAction(std::exception_ptr) {
  throw std::runtime_error("task failed");
}

}  // namespace ambervine::core
