/*
 * Buys a pack for a resource of the game with a single server call. Purchase writes a note, sends
 * the request under the note's id, and on success reports to analytics and marks the note as
 * received before it tells the caller. The result field doubles as the lock: it is IN_PROCESS from
 * the start until the answer.
 */
#include "liveops/purchases/in_game_system.h"

#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "economy/currencies/currency_service.h"
#include "kernel/data/records/shop_records.h"
#include "liveops/purchases/purchase_notes.h"
#include "liveops/purchases/shop_calls.h"

namespace ambervine::liveops {

void InGameSystem::Purchase(const kernel::InGameStaticModel& pack, const std::string& context,
                            OnPurchase onPurchase) {
  // The call-back of an ignored request isn't run.
  if (_result == PURCHASE_RESULT::IN_PROCESS) return;
  _result = PURCHASE_RESULT::IN_PROCESS;
  _pack = pack;
  // The result is set first, so the call-back may start the next purchase.
  auto end = [this, onPurchase = std::move(onPurchase)](PURCHASE_RESULT result) {
    _result = result;
    onPurchase(result);
  };
  // The note counts gems only: a price of 50 gems is noted as 50, and a price of 300 in another
  // resource as 0.
  bool costsGems = pack.resource == economy::ICurrencyService::GEMS_CURRENCY;
  std::string requestId = _notes->Write(kPaidType, pack.id, costsGems ? pack.amount : 0);
  _calls.Send<CallInGame>(
      [&](auto& call) {
        call.requestId = requestId;
        call.inGame(pack.id);
      },
      [this, requestId, pack, context, end](auto&) {
        Report(pack, context);
        _notes->Receive(requestId);
        end(PURCHASE_RESULT::SUCCESS);
      },
      [this, requestId, end](const kernel::CallBase& failed) {
        // Whether the note is kept, and with it the request id for another try, depends on the
        // kind of failure.
        _notes->OnFailed(requestId, failed);
        end(PURCHASE_RESULT::ERROR);
      });
}

// Both amounts go out as the pack states them; the event type tells what was spent from what was
// gained.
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
