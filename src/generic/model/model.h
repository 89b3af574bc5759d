#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/mvc/model.h"
#include "engine/base/table.h"
#include "rules/numbers.h"

namespace ambervine::generic {

/// A model over a record that others hold, too: what they change there shows here at once.
template <class TRecord>
class RecordModel : public core::IModel {
 public:
  explicit RecordModel(std::shared_ptr<TRecord> data) : _data(std::move(data)) {}

  TRecord& Data() const { return *_data; }
  const std::shared_ptr<TRecord>& SharedData() const { return _data; }
  void AssociateWith(std::shared_ptr<TRecord> data) { _data = std::move(data); }
  std::string GetId() const override { return _data->id; }
  void SetId(const std::string& id) override { _data->id = id; }

 private:
  std::shared_ptr<TRecord> _data;
};

/// One of the player's things: his record of it, and the template of the game data that says what
/// it is.
///
///     class ChestModel final : public TemplateModel<ChestStaticModel, ChestDynamicModel> {
template <class TTemplate, class TRecord>
class TemplateModel : public RecordModel<TRecord> {
 public:
  TemplateModel(std::shared_ptr<TTemplate> itsTemplate, std::shared_ptr<TRecord> data)
      : RecordModel<TRecord>(std::move(data)), _template(std::move(itsTemplate)) {}

  const TTemplate& Template() const { return *_template; }
  const std::string& TemplateId() const { return _template->id; }

 private:
  std::shared_ptr<TTemplate> _template;
};

/// The entry of a per-level list. Levels outside of it read its first or its last one; an empty
/// list gives nothing.
template <class T>
T AtLevel(const std::vector<T>& list, int level) {
  return rules::EntryAt(list, rules::NearestIndex(list, level));
}

/// The entry of a list of ids; "none" outside of it.
inline std::string IdAt(const std::vector<std::string>& ids, int index) {
  bool isInside = index >= 0 && index < static_cast<int>(ids.size());
  return isInside ? ids[static_cast<std::size_t>(index)] : "none";
}

/// The keys of a record's table, in its order.
template <class T>
std::vector<std::string> KeysOf(const Table<std::string, T>& table) {
  std::vector<std::string> keys;
  for (const auto& [key, value] : table) keys.push_back(key);
  return keys;
}

}  // namespace ambervine::generic
