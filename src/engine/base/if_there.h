#pragma once

#include <utility>

#include "engine/base/ref.h"

namespace ambervine {

/// For an answer that may come when the asker has gone: the call-back runs only while he is there.
///
///     _store->Buy(id, IfThere(this, [this](int code) { Show(code); }));
template <class T, class CallBack>
auto IfThere(T* asker, CallBack callBack) {
  return [asker = Ref<T>(asker), callBack = std::move(callBack)](auto&&... answer) {
    if (asker) callBack(std::forward<decltype(answer)>(answer)...);
  };
}

}  // namespace ambervine
