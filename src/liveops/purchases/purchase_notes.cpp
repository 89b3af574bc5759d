/*
 * Keeps a journal of purchase requests in the preferences and the ids of the received ones in the
 * save. Write comes before a request, and Receive or OnFailed after its answer. A note counts as
 * unanswered if it belongs to the current user, isn't under way and isn't among the received; such
 * a note is found for another try and lends its id to it. Loading a save starts the memory afresh,
 * merges in the stored notes and drops those that the save knows as received.
 */
#include "liveops/purchases/purchase_notes.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "kernel/server/call_base.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::liveops {

RECORD_FIELDS(PurchaseNote, requestId, userId, type, id, gems, time)

namespace {
constexpr const char* kKey = "Purchases";
constexpr const char* kReceived = "received";
constexpr std::size_t kMostReceived = 200;  // the server remembers no more answers
}  // namespace

std::string PurchaseNotes::Write(const std::string& type, const std::string& id, int gems) {
  ReadNotes();
  auto isSame = [&](const PurchaseNote& note) {
    // A request under way doesn't match, so a second purchase of the same pack meanwhile gets an
    // id of its own. After a failure without an answer the old note matches, and keeps its gems
    // and time.
    return note.type == type && note.id == id && IsUnanswered(note);
  };
  auto found = std::ranges::find_if(_notes, isSame);
  if (found == _notes.end()) {
    _notes.push_back({.requestId = kernel::CallBase::NewRequestId(),
                      .userId = _user->id_user,
                      .type = type,
                      .id = id,
                      .gems = gems,
                      .time = _serverTime->GetServerTimestamp()});
    found = _notes.end() - 1;
    // Stored before the id is returned, and so before the caller can send anything under it.
    Store();
  }
  _underWay.insert(found->requestId);
  return found->requestId;
}

void PurchaseNotes::Receive(const std::string& requestId) {
  _underWay.erase(requestId);
  _received.push_back(requestId);
}

void PurchaseNotes::OnFailed(const std::string& requestId, const kernel::CallBase& failed) {
  // Any other result is the server's answer, so the note can go. After a fatal error the note
  // stays and merely stops being under way, which lets FindUnanswered and Write pick it up.
  if (failed.result != kernel::CallBase::RESULT_FATAL_ERROR) return Erase(requestId);
  _underWay.erase(requestId);
}

void PurchaseNotes::Erase(const std::string& requestId) {
  _underWay.erase(requestId);
  std::erase_if(_notes, [&](const PurchaseNote& note) { return note.requestId == requestId; });
  Store();
}

void PurchaseNotes::Postpone(const std::string& requestId) {
  // Moves the note to the end and keeps the order of the rest: postponing a in a, b, c gives b, c,
  // a. The new order isn't stored by itself.
  std::ranges::stable_partition(
      _notes, [&](const PurchaseNote& note) { return note.requestId != requestId; });
}

bool PurchaseNotes::IsUnanswered(const PurchaseNote& note) const {
  return note.userId == _user->id_user && !_underWay.contains(note.requestId) &&
         std::ranges::count(_received, note.requestId) == 0;
}

bool PurchaseNotes::IsUnanswered(const std::string& requestId) const {
  return std::ranges::any_of(_notes, [&](const PurchaseNote& note) {
    return note.requestId == requestId && IsUnanswered(note);
  });
}

// The pointer leads into the list of notes and holds only until that list changes.
const PurchaseNote* PurchaseNotes::FindUnanswered() {
  ReadNotes();
  auto found =
      std::ranges::find_if(_notes, [this](const PurchaseNote& note) { return IsUnanswered(note); });
  return found == _notes.end() ? nullptr : &*found;
}

void PurchaseNotes::ReadNotes() {
  // While the preferences can't be read yet the flag stays set, so a later call tries again.
  if (!_areSomeUnread || _preferences->IsUnread()) return;
  _areSomeUnread = false;
  std::vector<PurchaseNote> stored;
  try {
    std::string text = _preferences->GetText(kKey);
    if (!text.empty()) FillFromJson(text, stored);
  } catch (const JsonError& error) {
    Log::Error(std::string("The notes of purchases can't be read: ") + error.what());
  }
  // Older notes go to the front and are found first; those written in the meantime stay behind
  // them.
  _notes.insert(_notes.begin(), stored.begin(), stored.end());
}

void PurchaseNotes::Store() const {
  if (_areSomeUnread) return;  // these would replace them
  _preferences->SetText(kKey, ToJson(_notes));
  _preferences->Save();
}

// The save

Value PurchaseNotes::GenerateSaveModel() const {
  Value saved, received = Value::List();
  for (const std::string& id : _received) received.Append(id);
  saved.Set(kReceived, std::move(received));
  return saved;
}

/// Only now the notes of what he has received go: had the last save not been written, he would need
/// them again. The save still tells of them, should they come back with older preferences.
void PurchaseNotes::LoadSaveModel(const Value& saved) {
  _notes.clear();
  _received.clear();
  _underWay.clear();
  _areSomeUnread = true;
  ReadNotes();
  const auto& received = saved[kReceived].Items();
  for (std::size_t i = 0; i < received.size(); ++i) {
    // Keeps the last 200: of 250 ids, those from index 50 on. The sum avoids size() - 200, which
    // would wrap around for shorter lists.
    if (i + kMostReceived >= received.size()) _received.push_back(received[i].AsText());
  }
  auto isReceived = [this](const PurchaseNote& note) {
    return std::ranges::count(_received, note.requestId) > 0;
  };
  // If the preferences are still unread, nothing is erased here, and IsUnanswered passes over the
  // received notes by their ids instead.
  if (std::erase_if(_notes, isReceived) > 0) Store();
}

}  // namespace ambervine::liveops
