#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/ref.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Component;
}

namespace ambervine::core {

/// Work with follow-ups. It runs once.
class Promise : public std::enable_shared_from_this<Promise> {
 public:
  virtual ~Promise() = default;
  virtual void Run() = 0;
  /// Runs the action after the work and the earlier follow-ups, unless the work fails.
  virtual std::shared_ptr<Promise> Then(std::function<void()> thenAction) = 0;
};

/// Works at once, on the caller's thread.
class MicroTask : public Promise {
 public:
  using Action = std::function<void()>;
  using ErrorAction = std::function<void(std::exception_ptr)>;

  MicroTask() = default;
  MicroTask(Action taskToRun, ErrorAction taskOnError);

  void Run() override { SafeExecution(); }
  std::shared_ptr<Promise> Then(Action thenAction) override;
  /// An error that the error action throws leaves it, and then nothing is forgotten.
  virtual void SafeExecution();
  virtual void Dispose();

 protected:
  friend class MicroTaskFactory;
  void CallOnError(std::exception_ptr error);
  void SetWork(Action taskToRun) { _taskToRun = {std::move(taskToRun)}; }

  std::vector<Action> _taskToRun;  // the work, then the follow-ups
  std::vector<ErrorAction> _taskOnError;
};

/// Works on a thread of its own: what it touches must be safe there.
class AsyncMicroTask final : public MicroTask {
 public:
  using MicroTask::MicroTask;
  void Run() override;
};

/// Works over several frames, on a component. The routine reports a failure through the error
/// action that it is given.
class CoroutineMicroTask final : public MicroTask {
 public:
  using Work = std::function<Routine(ErrorAction)>;

  explicit CoroutineMicroTask(Component& component, Work work = {}, ErrorAction onError = {});
  std::shared_ptr<Promise> Then(Action thenAction) override;
  void SafeExecution() override;
  void Dispose() override;

 private:
  friend class MicroTaskFactory;
  void SetWork(Work work) { _work = std::move(work); }
  static Routine Drive(std::shared_ptr<CoroutineMicroTask> task);

  Ref<Component> _component;
  Work _work;
  std::vector<Action> _thenActions;
  bool _fail = false;
};

class MicroTaskFactory {
 public:
  using Action = MicroTask::Action;
  using ErrorAction = MicroTask::ErrorAction;

  // Without an error action, a failure leaves `Run` as "task failed".
  static std::shared_ptr<MicroTask> CreateMicroTask(Action taskToRun, ErrorAction onError = {});
  static std::shared_ptr<AsyncMicroTask> CreateAsyncMicroTask(Action taskToRun,
                                                              ErrorAction onError = {});
  static std::shared_ptr<CoroutineMicroTask> CreateCoroutineMicroTask(
      Component& component, CoroutineMicroTask::Work taskToRun, ErrorAction onError = {});
  /// Gives a task its work, and what follows an error after all that does so already.
  template <class T, class Work>
  static std::shared_ptr<T> PopulateTask(std::shared_ptr<T> task, Work taskToRun,
                                         ErrorAction onError = {}) {
    task->SetWork(std::move(taskToRun));
    task->_taskOnError.push_back(onError ? std::move(onError) : ErrorAction(DefaultErrorAction));
    return task;
  }
  [[noreturn]] static void DefaultErrorAction(std::exception_ptr error);
};

}  // namespace ambervine::core
