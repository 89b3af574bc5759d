#pragma once

#include <memory>
#include <string_view>

#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "kernel/data/game_static_model.h"
#include "kernel/data/record_table_fields.h"

namespace ambervine::kernel {

/// What `GAME_TABLE` says: how the game data read and empty a table, and how services find it.
struct GameTableType {
  std::string_view name;
  void (*describe)(RecordBuilder<GameStaticModel>& record);
  void (*bind)(Container& container);
  void (*clear)(GameStaticModel& data);
};
/// Before the game data are first used. Answers true, for initialisers.
bool RegisterGameTable(const GameTableType& type);

/// The table of a `GAME_TABLE`; made on first use.
template <class Tag>
typename Tag::Type& GameTableOf(GameStaticModel& data) {
  std::shared_ptr<void>& held = data.FindTable(Tag::kName);
  if (!held) held = std::make_shared<typename Tag::Type>();
  return *static_cast<typename Tag::Type*>(held.get());
}
template <class Tag>
typename Tag::Type& BoundGameTable(Container& container) {
  return GameTableOf<Tag>(container.Get<GameStaticModel>());
}

template <class Tag>
const bool isGameTableRegistered = RegisterGameTable(
    {Tag::kName,
     [](RecordBuilder<GameStaticModel>& record) {
       record.Member<typename Tag::Type, &GameTableOf<Tag>>(Tag::kName);
     },
     [](Container& container) {
       container.Part<typename Tag::Type, &BoundGameTable<Tag>>(std::string(Tag::kName));
     },
     [](GameStaticModel& data) { GameTableOf<Tag>(data).clear(); }});

}  // namespace ambervine::kernel

/// Says, in a .cpp file, that the game data have a table of such rows under this name. Whoever
/// reads it asks for
///
///     Inject<kernel::GameTable<CropStaticModel>> _crops{"crops"};
///
/// and finds a row, or null, with `_crops->Get(id)`.
#define GAME_TABLE(Row, name) GAME_DATA(::ambervine::kernel::GameTable<Row>, name)

/// The same for a part of the game data that isn't a table of records.
#define GAME_DATA(T, name)                                          \
  namespace {                                                       \
  struct GameTable_##name {                                         \
    using Type = T;                                                 \
    static constexpr const char* kName = #name;                     \
  };                                                                \
  [[maybe_unused]] const bool isKnown_##name =                      \
      ::ambervine::kernel::isGameTableRegistered<GameTable_##name>; \
  }
