#include "liveops/purchases/gem_purchase_note.h"

#include "economy/currencies/gems_controller.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::liveops {

RECORD_FIELDS(GemPurchaseNote::Purchase, userId, type, id, amount, gems)

namespace {
constexpr const char* kKey = "GemPurchase";
}

void GemPurchaseNote::Write(const std::string& type, const std::string& id, int amount) {
  Purchase purchase{_user->id_user, type, id, amount, static_cast<int>(_gems->GetAmount())};
  _preferences->SetText(kKey, ToJson(purchase));
  _preferences->Save();
}

void GemPurchaseNote::Erase() {
  _preferences->Delete(kKey);
}

void GemPurchaseNote::OnFailed(const kernel::CallBase& failed) {
  if (failed.result != kernel::CallBase::RESULT_FATAL_ERROR) Erase();
}

std::optional<GemPurchaseNote::Purchase> GemPurchaseNote::Unfinished() const {
  std::string text = _preferences->GetText(kKey);
  if (text.empty()) return std::nullopt;
  Purchase purchase;
  try {
    FillFromJson(text, purchase);
  } catch (const JsonError& error) {
    Log::Error(std::string("The note of a purchase can't be read: ") + error.what());
    return std::nullopt;
  }
  bool isPaid = purchase.userId == _user->id_user &&
                static_cast<int>(_gems->GetAmount()) == purchase.gems - purchase.amount;
  return isPaid ? std::optional(purchase) : std::nullopt;
}

}  // namespace ambervine::liveops
