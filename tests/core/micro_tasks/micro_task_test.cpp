/*
 * Checks the three kinds of micro task: work done at once, on a thread, and in a routine that
 * spans several frames. Each has its follow-ups or its error action run once the work has ended.
 */
#include "core/micro_tasks/micro_task.h"

#include <atomic>
#include <thread>

#include <gtest/gtest.h>

#include "engine/engine.h"

namespace ambervine::core {
namespace {

TEST(MicroTasks, FollowUpsRunInOrderUnlessTheWorkFails) {
  std::string text;
  auto good = MicroTaskFactory::CreateMicroTask([&] { text += "work "; });
  good->Then([&] { text += "first "; })->Then([&] { text += "second "; });
  good->Run();
  // A second run does nothing: the text below holds each word once.
  good->Run();
  EXPECT_EQ(text, "work first second ");

  // With an error action the exception stays inside Run and the follow-ups are skipped; without
  // one, as in the last case, it leaves Run.
  auto bad = MicroTaskFactory::CreateMicroTask([] { throw std::runtime_error("no"); },
                                               [&](std::exception_ptr) { text += "error "; });
  bad->Then([&] { text += "never "; });
  bad->Run();
  EXPECT_EQ(text, "work first second error ");
  EXPECT_THROW(MicroTaskFactory::CreateMicroTask([] { throw std::runtime_error("no"); })->Run(),
               std::runtime_error);
}

TEST(MicroTasks, AThreadDoesTheWork) {
  std::atomic<bool> isDone = false;
  std::thread::id worker;
  MicroTaskFactory::CreateAsyncMicroTask([&] {
    // Must come before the atomic flag is set: whoever reads true from the flag may then read the
    // id without a data race.
    worker = std::this_thread::get_id();
    isDone = true;
  })->Run();
  while (!isDone) std::this_thread::yield();
  EXPECT_NE(worker, std::this_thread::get_id());
}

struct Plain final : Component {};

enum class End { Good, Reported, Thrown };

Routine Wait(MicroTask::ErrorAction onError, End end) {
  co_await Seconds(0.1);
  // Reporting counts as a failure even with a null exception and a routine that ends normally.
  if (end == End::Reported) onError(nullptr);
  if (end == End::Thrown) throw std::runtime_error("no");
}

TEST(MicroTasks, ARoutineMayTakeItsTime) {
  Engine engine;
  Component& component = engine.scenes.Lasting().Create("root").Add<Plain>();
  std::string text;
  for (End end : {End::Good, End::Reported, End::Thrown}) {
    auto task = MicroTaskFactory::CreateCoroutineMicroTask(
        component, [end](MicroTask::ErrorAction onError) { return Wait(onError, end); },
        [&](std::exception_ptr) { text += "error "; });
    task->Run();
    // A follow-up added after Run still counts, since the routine first waits 0.1 seconds.
    task->Then([&] { text += "then "; });
    // Outlasts that wait, so each task ends before the next begins and the order of the words is
    // fixed.
    engine.RunFor(0.2);
  }
  EXPECT_EQ(text, "then error error ");
}

}  // namespace
}  // namespace ambervine::core
