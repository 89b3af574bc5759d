#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"
#include "zones/timed_jobs/timed_job_controller.h"
#include "zones/zone/zone_model.h"

namespace ambervine::zones {

// What is saved of the zones of the game. Kinds of other domains derive records of their own.

struct AmbervineZoneSaveModel : ZoneSaveModel {
  std::unique_ptr<TimedJobSaveModel> timedJob =
      std::make_unique<TimedJobSaveModel>();  // null when nothing is being done
};
RECORD(AmbervineZoneSaveModel);

struct EmployeeZoneSaveModel : AmbervineZoneSaveModel {
  std::vector<int> employeeIds;  // always empty: employees are saved by themselves
};
RECORD(EmployeeZoneSaveModel);

/// What a storage orders again by itself.
struct SmartStorageSaveModel {
  Table<std::string, int> items;  // the amounts to keep, by item
};
RECORD(SmartStorageSaveModel);

struct WarehouseZoneSaveModel : AmbervineZoneSaveModel {
  Table<std::string, int> storageSaveModel;  // amounts by item
  std::unique_ptr<SmartStorageSaveModel> smartStorage;
};
RECORD(WarehouseZoneSaveModel);

}  // namespace ambervine::zones
