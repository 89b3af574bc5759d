#include "liveops/purchases/in_game_system.h"

#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "kernel/data/records/shop_records.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/requests/shop_calls.h"

namespace ambervine::liveops {

void InGameSystem::Purchase(const kernel::InGameStaticModel& pack, const std::string& context,
                            OnPurchase onPurchase) {
  if (_result == PURCHASE_RESULT::IN_PROCESS) return;
  auto call = _calls->Create<kernel::CallInGame>();
  if (!call) return onPurchase(_result = PURCHASE_RESULT::ERROR);
  _result = PURCHASE_RESULT::IN_PROCESS;
  call->inGame(pack.id);
  auto end = [self = Ref(this), onPurchase = std::move(onPurchase)](PURCHASE_RESULT result) {
    if (!self) return;
    self->_result = result;
    onPurchase(result);
  };
  call->Call(
      [self = Ref(this), pack, context, end](kernel::CallBase&) {
        if (self) self->Report(pack, context);
        end(PURCHASE_RESULT::SUCCESS);
      },
      [end](kernel::CallBase&) { end(PURCHASE_RESULT::ERROR); });
}

void InGameSystem::Report(const kernel::InGameStaticModel& pack, const std::string& context) const {
  using EType = core::ResourceEvent::EType;
  _analytics->SendEvent(core::DesignEvent(pack.id, {}, {context, "InGame"}));
  _analytics->SendEvent(core::ResourceEvent(EType::Substraction, context, pack.id,
                                            static_cast<float>(pack.amount), pack.resource));
  _analytics->SendEvent(core::ResourceEvent(EType::Addition, context, pack.id,
                                            static_cast<float>(pack.amount_result),
                                            pack.result_resource));
}

}  // namespace ambervine::liveops
