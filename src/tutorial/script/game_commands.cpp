/*
 * Carries out script commands that change the game's speed, flags, traffic and stock. Parse reads
 * a line into members, with arguments from index 1 on, and Process then applies them, so Parse has
 * to come first. Optional words that are left out keep the members' defaults.
 */
#include "tutorial/script/game_commands.h"

#include "core/text/string_extensions.h"
#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "people/vehicles/vehicle_controller.h"
#include "people/vehicles/vehicles_system.h"
#include "shell/globals/globals_system.h"
#include "tutorial/script/target_finder_service.h"
#include "tutorial/tutorial_ports.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::tutorial {

void TimeScaleCommand::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  if (fields.size() > 1) _scale = ToInt(fields[1], 1);
}

Routine TimeScaleCommand::Process() {
  _clock->SetTimeScale(static_cast<float>(_scale));
  co_return;
}

void FlagsCommand::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  // Flags are stored in upper case, but HasFlag compares as given, so code that asks for one has
  // to write it in upper case.
  _flag = core::StringExtensions::ToUpper(Field(fields, 1));
  if (fields.size() > 2) _action = core::StringExtensions::ToUpper(fields[2]);
}

Routine FlagsCommand::Process() {
  // Any action other than CLEAR sets the flag.
  if (_action == "CLEAR") {
    _flags->ClearFlag(_flag);
  } else {
    _flags->SetFlag(_flag);
  }
  co_return;
}

void SpawnVehicleCommand::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  if (fields.size() > 1) _amount = ToInt(fields[1], 1);
  // A delay that can't be read becomes half a second.
  if (fields.size() > 2 && !TryParseFloat(fields[2], _delay)) _delay = 0.5f;
  if (fields.size() > 3) _spawnAtTransformName = fields[3];
}

Routine SpawnVehicleCommand::Process() {
  for (int i = 0; i < _amount; ++i) {
    Spawn();
    // Waits after the last car too: 3 cars with a delay of 0.5 take 1.5 seconds. An amount of 0 or
    // less brings none.
    co_await Seconds(_delay);
  }
}

void SpawnVehicleCommand::Spawn() const {
  people::VehicleController& vehicle = _vehicles->CreateVehicle(false);
  Ref<SceneObject> place = _finder->FindTarget(_spawnAtTransformName);
  // If the place isn't found, the car stays where CreateVehicle has put it.
  if (place) vehicle.Teleport(place->Position(), place->World().rotation);
}

void AddItemToWarehouseTxtCommand::Parse(const std::string& line) {
  auto fields = GetParsedLine(line);
  if (fields[0] != "ADD_ITEM") return;
  _itemId = Field(fields, 1);
  _itemAmount = _globals->GetInt(Field(fields, 2));
}

Routine AddItemToWarehouseTxtCommand::Process() {
  auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  // Without a warehouse nothing is set, and the command just waits for the next frame.
  if (warehouse) warehouse->SetAmount(_itemId, _itemAmount, false);
  co_await NextFrame();
}

}  // namespace ambervine::tutorial
