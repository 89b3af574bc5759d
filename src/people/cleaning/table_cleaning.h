#pragma once

#include "people/cleaning/cleanable_element.h"

namespace ambervine::zones {
class IZonesSystem;
class TableZoneController;
}  // namespace ambervine::zones

namespace ambervine::people {

class EmployeeController;
class IEmployeesSystem;

/// A table's seat gets dirty and clean as its table says.
class TableCleanableElementModel final : public CleanableElementModel {
 public:
  using CleanableElementModel::CleanableElementModel;
  /// None, with an error in the log, when it isn't there.
  Ref<zones::TableZoneController> Table() const;
  std::string ViewType() const override;
  float DirtProbability() const override;
  float CleaningTime() const override;

 private:
  Inject<zones::IZonesSystem> _zones;
};

/// A table's seat is cleaned by the waiter whom the table has booked for it. His traits may make
/// him quicker, finish at once, or begin again.
class ZoneCleanableElementController final : public CleanableElementController {
 public:
  explicit ZoneCleanableElementController(std::unique_ptr<TableCleanableElementModel> model);

 protected:
  std::shared_ptr<zones::ITimedJobSpeedFactorService> MakeSpeedFactor() override;
  void TickInternal(float deltaTime) override;
  void OnCleaningProcessStarted(zones::TimedJobController& process) override;
  void OnCleaningProcessFinished() override;
  void OnCleaningProcessCanceled() override { _hasFailed = false; }

 private:
  /// Null, with an error in the log, when nobody is booked.
  const EmployeeController* Cleaner() const;
  bool TryTrait(const char* effectId) const;

  const TableCleanableElementModel& _tableModel;
  bool _hasFailed = false;  // it is done again
  Inject<IEmployeesSystem> _employees;
};

}  // namespace ambervine::people
