/*
 * Checks how the game gets over the end of a session, once because a newer login has replaced it
 * and once because the player was idle. Both tests end at home again.
 */
#include <gtest/gtest.h>

#include "app/start.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/login/call_user_controller.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/purchase_service.h"

namespace ambervine::app {
namespace {

TEST(Session, ThatAnotherDeviceHasTakenLeavesNobodyWaiting) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  start.WaitUntilHome();
  auto& settings = start.engine.Services().Get<kernel::CoreServerSettings>();
  const std::string mine = settings.session();
  bool isLoggedIn = false;
  start.engine.Services().Get<kernel::CallUserController>().Login([&] { isLoggedIn = true; },
                                                                  nullptr, {});
  start.player.WaitUntil([&] { return isLoggedIn; });
  // The second login has given the server a newer session. Putting the old one back makes this
  // game the device that lost its place, so the purchase must be refused and its success callback
  // fails the test.
  settings.SetSession(mine);
  start.Get<liveops::IPurchaseService>().TryToSpendGems(1, "Builders", "builder",
                                                        [] { ADD_FAILURE() << "it was refused"; });
  start.player.Tap("ConnectionErrorPopup/accept");
  start.WaitUntilHome();
}

TEST(Session, BeginsAnewWhenNobodyHasTouchedItForHours) {
  TemporaryFolder folder;
  Start start(folder.GetPath(), 0);
  ASSERT_TRUE(start.engine.view.OpenWindow("Test"));
  auto& settings = start.engine.Services().Get<kernel::KernelSettings>();
  settings.maxInactivityDuration = 2;
  start.WaitUntilHome();
  auto& user = start.engine.Services().Get<kernel::UserModel>();
  user.isTutorialRunning = true;
  // Twice the limit of 2, so only the running lesson can have kept the game from starting over.
  start.engine.RunFor(4);
  EXPECT_TRUE(start.engine.scenes.IsLoaded("Game")) << "a lesson waits as long as it takes";
  user.isTutorialRunning = false;
  start.player.WaitUntil([&] { return start.engine.scenes.IsLoaded("Splash"); });
  // Raised again, or the new game could be thrown out for idleness before it is home.
  settings.maxInactivityDuration = 60;
  start.WaitUntilHome();
}

}  // namespace
}  // namespace ambervine::app
