/*
 * Builds the record of a refused building operation. RefusalOf copies the code and time, takes the
 * text from MessageOf, and fills in only the ids that fit the code. The other fields keep their
 * defaults, so success is false, the resource lists are empty and xp is 0.
 */
#include "rules/buildings/building_operation_record.h"

#include "kernel/server/error_codes.h"

namespace ambervine::rules {

using kernel::ErrorCodes;

// The type is the template's id. Some texts name only one of the two ids, and which ids the record
// carries is decided separately in RefusalOf, so a new code may need a change in both places.
static std::string MessageOf(int errorCode, const std::string& id, const std::string& type) {
  switch (errorCode) {
    case ErrorCodes::BuildingsNoResources:
      return "Not enough resource to build " + id + " with template " + type;
    case ErrorCodes::BuildingsInvalidOperation:
      return "Invalid operation over " + id + " with template " + type;
    case ErrorCodes::BuildingsInvalidDefinition:
      return "Building construction definition with template " + type + " is invalid.";
    case ErrorCodes::BuildingsMainBuildingMissing:
      return "Missing main building to build " + id + " with template " + type;
    case ErrorCodes::BuildingsInvalidMainBuildingLevel:
      return "Main building level requirement not met by " + id + " with template " + type;
    case ErrorCodes::BuildingsMaxQuantityReached:
      return "Max amount of buildings of type " + type + " when building " + id;
    case ErrorCodes::BuildingsMaxLevelReached:
      return "Building " + id + " with template " + type + " has reached max level.";
    case ErrorCodes::BuildingsInvalidTemplateId:
      return "Missing template with id " + type;
    case ErrorCodes::BuildingsNoProduction:
      return "Building " + id + " with template " + type + " has no production defined.";
    case ErrorCodes::BuildingsInvalidInstanceId:
      return "Missing instance with id " + id;
    case ErrorCodes::BuildingsInvalidId:
      return "Id " + id + " is not valid for new buildings. It should contain at least a letter.";
    case ErrorCodes::BuildingUsedId:
      return "Id " + id + " is already in use by another building. Use unique Ids.";
    case ErrorCodes::BuildingStateInvalid:
      return "Building " + id + " with template " + type +
             " is in a state where the operation can't be performed.";
    case ErrorCodes::BuildingsWorkerNotAvailable:
      return "Building " + id + " with template " + type +
             " needs a worker but there is none available.";
    default:
      // An unlisted code gets an empty text; RefusalOf still keeps the code itself.
      return {};
  }
}

BuildingOperationRecord RefusalOf(int errorCode, int time, const std::string& buildingId,
                                  const std::string& templateId) {
  BuildingOperationRecord record;
  record.time = time;
  record.errorCode = errorCode;
  record.message = MessageOf(errorCode, buildingId, templateId);
  // BuildingsInvalidTemplateId leaves the building's id empty, BuildingUsedId leaves the
  // template's id empty, and a code in neither group, such as BuildingsNoResources, keeps both.
  bool isOfTemplate = errorCode == ErrorCodes::BuildingsInvalidTemplateId;
  bool isOfBuilding = errorCode == ErrorCodes::BuildingsInvalidInstanceId ||
                      errorCode == ErrorCodes::BuildingsInvalidId ||
                      errorCode == ErrorCodes::BuildingUsedId;
  if (!isOfTemplate) record.buildingDataId = buildingId;
  if (!isOfBuilding) record.buildingTemplateId = templateId;
  return record;
}

}  // namespace ambervine::rules
