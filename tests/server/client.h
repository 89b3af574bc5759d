/*
 * Builds a complete client in an engine of its own, points it at a TestServer and logs it in. The
 * constructor fills the settings, installs and starts the services, and then adds the login task
 * and listens for login errors. LogIn runs the engine until that task completes or an error code
 * arrives, while Get and Make hand the tests the client's services and calls.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/engine.h"
#include "kernel/analytics_recorder.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/boot/task.h"
#include "kernel/bus/events.h"
#include "kernel/data/assertion_system.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/login/task_login_or_register.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/server_installer.h"
#include "kernel/server/string_cipher.h"
#include "kernel/settings/debug_settings.h"
#include "kernel/settings/game_settings.h"
#include "kernel/user/user_controller.h"
#include "server/test_server.h"

namespace ambervine::server {

/// The client's whole server stack in an engine of its own, and what it says on the bus. It logs in
/// to a server whose `signingKey` is "key".
class Client {
 public:
  Client(const TestServer& server, Path dataFolder)
      : engine({.dataFolder = std::move(dataFolder)}) {
    kernel::CoreServerSettings settings;
    settings.serverList[kernel::CoreServerSettings::eSelectedServer::localhost] = server.Address();
    settings._S3BucketURL = server.BucketAddress();
    settings._geoIpURL = server.GeoIpAddress();
    settings._timeoutSeconds = 10;
    settings._signingPassPhrase = "phrase";
    // The signing key is kept encrypted with the pass phrase above, so the two settings must
    // change together.
    settings._serverHash = kernel::StringCipher::Encrypt("key", "phrase");
    Container& services = engine.Services();
    services.Install<kernel::DIMessageBusInstaller>();
    services.Install<kernel::DITaskManagerInstaller>();
    services.Install<kernel::DiAssertionSystemInstaller>();
    services.Install(kernel::DICoreServerInstaller{settings});
    services.Keep(kernel::WebCallJsonEngineSettings());
    services.Keep(kernel::KernelSettings());
    services.Keep(kernel::GameSettings());
    services.Single<kernel::GameStaticModel>();
    services.Single<kernel::GameDynamicModel>();
    services.Instance<core::IAnalyticsProvider>(analytics);
    SceneObject& root = engine.scenes.Lasting().Create("client");
    services.Install(kernel::DIUserControllerInstaller{root.Add<kernel::UserController>()});
    services.Start();
    login = root.Add<kernel::TaskLoginOrRegister>();
    auto& bus = services.Get<kernel::IMessageBus>();
    subscriptions.push_back(bus.Subscribe<kernel::LoginErrorEvent>(
        [this](const kernel::LoginErrorEvent& event) { loginError = event.errorCode; }));
  }
  // Ends on an error code as well as on success. A code left from an earlier try would end the
  // wait early, so a test sets loginError back to -1 before it logs in again.
  bool LogIn() {
    login->WaitDependencies();
    return engine.RunUntil([this] { return login->IsCompleted || loginError != -1; }, 30) &&
           login->IsCompleted;
  }
  template <class T>
  T& Get() {
    return engine.Services().Get<T>();
  }
  template <class T>
  std::shared_ptr<T> Make() {
    return Get<kernel::CallFactory>().Create<T>();
  }

  // Declared before the engine and so destroyed after it, because the services refer to it. The
  // subscriptions come after the engine and go before it.
  AnalyticsRecorder analytics;
  Engine engine;
  Ref<kernel::TaskLoginOrRegister> login;
  std::vector<Subscription> subscriptions;
  int loginError = -1;
};

}  // namespace ambervine::server
