#pragma once

#include <string>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine::tutorial {

class Targetable;

/// The objects that scripts find by a key of their own.
class TargetableService final {
 public:
  /// The first object keeps a key, as long as it is there.
  void Register(const std::string& keyId, Targetable& targetable);
  void Unregister(const std::string& keyId) { _targetables.erase(keyId); }
  /// None when nobody has the key.
  Ref<Targetable> GetTarget(const std::string& keyId) const;
  bool HasTarget(const std::string& keyId) const { return GetTarget(keyId) != nullptr; }

 private:
  Table<std::string, Ref<Targetable>> _targetables;
};

/// Gives its object a key for scripts.
class Targetable final : public Component {
 public:
  explicit Targetable(std::string keyId = "", bool autoRegister = true)
      : _keyId(std::move(keyId)), _autoRegister(autoRegister) {}

  const std::string& KeyId() const { return _keyId; }
  void SetKey(const std::string& keyId);
  void Register();
  void UnRegister();

  void OnInject() override;

 private:
  std::string _keyId;
  bool _autoRegister;
  Inject<TargetableService> _service;
};

}  // namespace ambervine::tutorial
