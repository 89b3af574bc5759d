#pragma once

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/base/log.h"
#include "engine/base/type_key.h"
#include "engine/container/factory.h"
#include "kernel/server/call_base.h"

namespace ambervine::kernel {

/// Makes fresh requests of the registered types. A game may replace a type by one of its own.
class CallFactory {
 public:
  using Creator = std::function<std::shared_ptr<CallBase>()>;

  void Add(TypeKey type, Creator creator, bool ignoreOverwrite = false) {
    if (_factories.contains(type) && !ignoreOverwrite) {
      Log::Warning("Overwriting call: CallFactory already contains " + std::string(type->name) +
                   " registered call type.");
    }
    _factories[type] = std::move(creator);
  }

  /// A new request, or null, with an error in the log, for a type that nobody registered.
  template <class T>
  std::shared_ptr<T> Create() const {
    auto found = _factories.find(KeyOf<T>());
    if (found == _factories.end()) {
      Log::Error("CallFactory::Create doesn't contains definition for " +
                 std::string(KeyOf<T>()->name));
      return nullptr;
    }
    return std::static_pointer_cast<T>(found->second());
  }

 private:
  std::unordered_map<TypeKey, Creator> _factories;
};

/// Registers the request type T in the factory when its container starts: bind it with `AtOnce`.
/// `Instead` is the type that T takes the place of.
template <class T, class Instead = T>
class CallCreator final : public Initializable {
  static_assert(std::is_base_of_v<Instead, T>);

 public:
  void Initialize() override {
    _callFactory->Add(
        KeyOf<Instead>(), [this] { return CreateCall(); }, !std::is_same_v<T, Instead>);
  }
  std::shared_ptr<CallBase> CreateCall() const {
    std::shared_ptr<T> call = _calls.Create();
    call->OnInject();
    return call;
  }

 private:
  Inject<CallFactory> _callFactory;
  Factory<T> _calls;
};

}  // namespace ambervine::kernel
