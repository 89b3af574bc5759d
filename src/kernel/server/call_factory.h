#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/type_key.h"
#include "engine/container/container.h"
#include "kernel/server/call_base.h"

namespace ambervine::kernel {

/// Makes the requests of one type.
class ICallCreator {
 public:
  virtual ~ICallCreator() = default;
  virtual std::shared_ptr<CallBase> CreateCall(Container& application) const = 0;
};

/// Makes fresh requests of the registered types; see `BindCalls`, and `Calls` for sending them. A
/// game may replace a type by one of its own.
///
/// A reply may come after the city has gone, and what it brings must not be lost. So a request
/// finds the services of the application only: what the city wants of a reply, a call-back takes.
class CallFactory {
 public:
  void Add(TypeKey type, const ICallCreator& creator, bool ignoreOverwrite = false);
  /// The creator that it took the place of counts again.
  void Remove(TypeKey type, const ICallCreator& creator);

  /// A new request, or null, with an error in the log, for a type that nobody registered.
  std::shared_ptr<CallBase> Create(TypeKey type) const;
  template <class T>
  std::shared_ptr<T> Create() const {
    return std::static_pointer_cast<T>(Create(KeyOf<T>()));
  }

 private:
  Inject<Container> _application;
  std::unordered_map<TypeKey, std::vector<const ICallCreator*>> _creators;  // the last one counts
};

/// Registers the request type T in the factory while its container lives. `Instead` is the type
/// that T takes the place of.
template <class T, class Instead = T>
class CallCreator final : public ICallCreator, public Initializable, public Disposable {
  static_assert(std::is_base_of_v<Instead, T>);

 public:
  void Initialize() override {
    _callFactory->Add(KeyOf<Instead>(), *this, !std::is_same_v<T, Instead>);
  }
  void Dispose() override { _callFactory->Remove(KeyOf<Instead>(), *this); }
  std::shared_ptr<CallBase> CreateCall(Container& application) const override {
    return application.Make<T>();
  }

 private:
  Inject<CallFactory> _callFactory;
};

/// Binds the requests of a domain; a line of its installer.
template <class... Requests>
void BindCalls(Container& container) {
  (container.Single<CallCreator<Requests>>(), ...);
}

}  // namespace ambervine::kernel
