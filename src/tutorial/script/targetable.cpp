/*
 * Maps keys to the components that carry them, so scripts can find an object whatever its name is.
 * Components register themselves, on injection or when a key is set, and doomed objects count as
 * absent both when a key is claimed and when it is looked up.
 */
#include "tutorial/script/targetable.h"

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"

namespace ambervine::tutorial {

void TargetableService::Register(const std::string& keyId, Targetable& targetable) {
  // A new key gets an empty holder here, which the next line fills. Registering the same component
  // twice changes nothing and logs nothing.
  Ref<Targetable>& holder = _targetables[keyId];
  if (!holder || holder->Object().IsDoomed()) holder = targetable;
  if (holder.Get() == &targetable) return;
  Log::Error(targetable.Object().Name() + " is trying to register the id " + keyId +
             ", but it's already registered to " + holder->Object().Name());
}

Ref<Targetable> TargetableService::GetTarget(const std::string& keyId) const {
  const Ref<Targetable>* found = _targetables.Find(keyId);
  return found && *found && !(*found)->Object().IsDoomed() ? *found : nullptr;
}

void Targetable::SetKey(const std::string& keyId) {
  _keyId = keyId;
  Register();
}

void Targetable::Register() {
  if (!_keyId.empty()) _service->Register(_keyId, *this);
}

void Targetable::UnRegister() {
  if (!_keyId.empty()) _service->Unregister(_keyId);
}

void Targetable::OnInject() {
  if (_autoRegister) Register();
}

}  // namespace ambervine::tutorial
