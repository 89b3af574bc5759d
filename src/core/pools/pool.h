#pragma once

#include "core/pools/object_pool.h"

namespace ambervine::core {

/// An object pool for those who know its objects by a component of type T.
template <class T>
class Pool final : public ObjectPool {
 public:
  /// Takes back what is lent, and fills up to `initialElements`; each call does so.
  void Initialize() {
    FreeAll();
    Expand(initialElements - static_cast<int>(pooledElements.size()));
  }
  Ref<T> Provide() { return ObjectPool::Provide()->template Get<T>(); }
  bool Free(const Ref<T>& one) { return one && ObjectPool::Free(one->Object()); }
  bool Register(const Ref<T>& one) { return ObjectPool::Register(one->Object()); }
  bool Unregister(const Ref<T>& one) { return one && ObjectPool::Unregister(one->Object()); }
  PoolElement* Find(const Ref<T>& one) { return one ? ObjectPool::Find(one->Object()) : nullptr; }
  Ref<T> Expand() { return ObjectPool::Expand()->template Get<T>(); }
  void Expand(int amount) { ObjectPool::Expand(amount); }
};

}  // namespace ambervine::core
