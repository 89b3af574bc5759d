/*
 * Keeps a single note in the preferences of the gem purchase under way, so that an interrupted one
 * can be recognised later. Write comes before the request, and Erase when the matter is settled;
 * Unfinished compares the noted gems with those the player has now.
 */
#include "liveops/purchases/gem_purchase_note.h"

#include "economy/currencies/gems_controller.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::liveops {

RECORD_FIELDS(GemPurchaseNote::Purchase, userId, type, id, amount, gems, requestId)

namespace {
constexpr const char* kKey = "GemPurchase";
}

std::string GemPurchaseNote::Write(const std::string& type, const std::string& id, int amount) {
  // The old note stays as it is, with the gems from before the first attempt. A purchase of
  // something else overwrites it.
  if (auto last = Read(); last && last->type == type && last->id == id) return last->requestId;
  Purchase purchase{.userId = _user->id_user,
                    .type = type,
                    .id = id,
                    .amount = amount,
                    .gems = _gems->GetAmount(),
                    .requestId = kernel::CallBase::NewRequestId()};
  _preferences->SetText(kKey, ToJson(purchase));
  _preferences->Save();
  return purchase.requestId;
}

void GemPurchaseNote::Erase() {
  _preferences->Delete(kKey);
}

void GemPurchaseNote::OnFailed(const kernel::CallBase& failed) {
  if (failed.result != kernel::CallBase::RESULT_FATAL_ERROR) Erase();
}

std::optional<GemPurchaseNote::Purchase> GemPurchaseNote::Read() const {
  std::string text = _preferences->GetText(kKey);
  if (text.empty()) return std::nullopt;
  Purchase purchase;
  try {
    FillFromJson(text, purchase);
  } catch (const JsonError& error) {
    Log::Error(std::string("The note of a purchase can't be read: ") + error.what());
    return std::nullopt;
  }
  // Another user's note counts as none, but isn't deleted.
  return purchase.userId == _user->id_user ? std::optional(purchase) : std::nullopt;
}

std::optional<GemPurchaseNote::Purchase> GemPurchaseNote::Unfinished() const {
  auto purchase = Read();
  // With 100 gems noted and an amount of 30, exactly 70 now means paid; any other number gives no
  // purchase.
  bool isPaid = purchase && _gems->GetAmount() == purchase->gems - purchase->amount;
  return isPaid ? purchase : std::nullopt;
}

}  // namespace ambervine::liveops
