#pragma once

#include <functional>
#include <string>

#include <gtest/gtest.h>

#include "generic/model/task_init_warehouses.h"
#include "server/client.h"

namespace ambervine::generic {

/// A player of the template's data, logged in to a server that has them, with some of the modules.
class Resident {
 public:
  template <class... Installers>
  explicit Resident(const server::TestServer& server, Installers... modules)
      : client(server, _folder.GetPath()), town(Open(modules...)) {
    FillWarehouses();
  }
  /// As every start does after the login.
  void FillWarehouses() {
    client.engine.scenes.Main().Create("start").Add<TaskInitWarehouses>().DoStart();
  }
  kernel::UserModel& User() { return client.Get<kernel::UserModel>(); }
  kernel::GameDynamicModel& Data() { return client.Get<kernel::GameDynamicModel>(); }
  int Amount(const std::string& resource) { return User().resources[resource].Value(); }

  /// The error code that an operation ends with; 0 for a success, and -100 when it never ends.
  int Ask(const std::function<void(std::function<void()> succeed, std::function<void(int)> fail)>&
              operation) {
    std::vector<int> ends;
    operation([&] { ends.push_back(0); }, [&](int errorCode) { ends.push_back(errorCode); });
    client.engine.RunUntil([&] { return !ends.empty(); }, 10);
    client.engine.RunFor(0.1);
    EXPECT_EQ(ends.size(), 1u);
    return ends.empty() ? -100 : ends.front();
  }

 private:
  template <class... Installers>
  Container& Open(Installers... modules) {
    client.engine.Services().Install<DIWarehousesInstaller>();
    EXPECT_TRUE(client.LogIn());
    client.engine.scenes.Register(
        "town", {[=](Scene& scene) { (scene.Services().Install(modules), ...); }});
    return client.engine.scenes.Load("town", LoadMode::Replace)->Services();
  }

  TemporaryFolder _folder;

 public:
  server::Client client;
  Container& town;
};

}  // namespace ambervine::generic
