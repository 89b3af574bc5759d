#pragma once

#include "kernel/boot/task.h"

namespace ambervine::liveops {
class INativeInAppSystem;
class SalesUseCases;
}  // namespace ambervine::liveops

namespace ambervine::tutorial {
class ITutorialProgressService;
}

namespace ambervine::ui {

class IProblemNotificationsService;
class ISalariesUIService;
class ISalesMenu;
class NotificationsService;

// What greets the player once the game runs. Each completes when he has closed what it opened.

class EnableNotificationsTask final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<NotificationsService> _notices;
  Inject<IProblemNotificationsService> _problems;
};

/// The first offer that runs; a new player sees none.
class TaskTryShowSalesMenu final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<liveops::INativeInAppSystem> _store;
  Inject<liveops::SalesUseCases> _sales;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<ISalesMenu> _menu;
};

/// Somebody of the staff whose salary is due. From now on that may also come up later.
class TaskTryShowUnpaymentPopupAndEnableShow final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<ISalariesUIService> _salaries;
};

}  // namespace ambervine::ui
