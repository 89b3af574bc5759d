#pragma once

#include <string>
#include <vector>

namespace ambervine::rules {

/// How an operation of the rules ended.
struct OperationRecord {
  int time = 0;  // of the rules' clock
  bool success = false;
  std::string message;  // why it was refused
  int errorCode = 0;    // see `kernel::ErrorCodes`
  friend bool operator==(const OperationRecord&, const OperationRecord&) = default;
};

struct BuildingOperationRecord : OperationRecord {
  std::string buildingDataId;
  std::string buildingTemplateId;
  // What was spent, given back, produced or removed, by the same index.
  std::vector<std::string> resources;
  std::vector<int> amounts;
  int xp = 0;  // what the player has earned
  friend bool operator==(const BuildingOperationRecord&, const BuildingOperationRecord&) = default;
};

/// The record of a refusal. It names only the ids that its code is about.
BuildingOperationRecord RefusalOf(int errorCode, int time, const std::string& buildingId,
                                  const std::string& templateId);

}  // namespace ambervine::rules
