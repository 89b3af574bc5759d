#pragma once

#include <string_view>

#include "engine/records/values.h"

namespace ambervine {

class Assets;

namespace detail {
bool ReadContent(Assets& assets, std::string_view path, const ValueKind& kind, void* value);
}

/// What a content file says: a record, a list or table of them, or a pointer to one that may be
/// more than its declared type. When the file is absent or wrong, the log tells where, and the
/// answer is an empty T.
///
///     _settings = LoadContent<OvenSettings>(*_assets, "production/oven");
template <class T>
T LoadContent(Assets& assets, std::string_view path) {
  T value{};
  if (!detail::ReadContent(assets, path, KindOf<T>(), &value)) return T{};
  return value;
}

}  // namespace ambervine
