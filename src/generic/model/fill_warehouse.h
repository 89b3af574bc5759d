#pragma once

#include "kernel/data/data_warehouse.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::generic {

/// Registers a model for each record, under the record's id, and links those that wait for it.
/// `make` takes the record; null for one that can't have a model.
template <class T, class TRecord, class Make>
void FillWarehouse(kernel::IWarehouse<T>& warehouse, const kernel::RecordTable<TRecord>& records,
                   const Make& make) {
  for (const auto& [key, record] : records) {
    std::shared_ptr<T> model = record ? make(record) : nullptr;
    if (!model) continue;
    if constexpr (requires { record->id; }) {
      warehouse.Register(record->id, std::move(model));
    } else {
      warehouse.Register(key, std::move(model));
    }
  }
  warehouse.ResolvePending();
}

/// The same for models of a record and its template. The game data report a template that they
/// lack.
///
///     FillWarehouse(*_items, _playerData->items, *_gameData, &GameStaticModel::GetItem,
///                   Factory<Item>());
template <class T, class TRecord, class TTemplate, class TFactory>
void FillWarehouse(kernel::IWarehouse<T>& warehouse, const kernel::RecordTable<TRecord>& records,
                   const kernel::GameStaticModel& data,
                   std::shared_ptr<TTemplate> (kernel::GameStaticModel::*find)(const std::string&)
                       const,
                   const TFactory& factory) {
  FillWarehouse(warehouse, records, [&](const std::shared_ptr<TRecord>& record) {
    const std::string* id;
    if constexpr (requires { record->templateId; }) {
      id = &record->templateId;
    } else {
      id = &record->template_id;
    }
    // The main character is blank before a login.
    auto itsTemplate = id->empty() ? nullptr : (data.*find)(*id);
    return std::shared_ptr<T>(itsTemplate ? factory.Create(itsTemplate, record) : nullptr);
  });
}

}  // namespace ambervine::generic
