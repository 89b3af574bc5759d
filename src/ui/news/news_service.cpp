/*
 * Remembers which elements are new to the player, in two saved lists of ids: those waiting to be
 * seen and those seen. An id counts as new only while it is in the first and not in the second.
 */
#include "ui/news/news_service.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"

namespace ambervine::ui {

RECORD_FIELDS(NewsSaveModel, pendingToSee, alreadySeen)

namespace {
bool Has(const std::vector<std::string>& ids, const std::string& id) {
  return std::ranges::find(ids, id) != ids.end();
}
}  // namespace

bool NewsService::IsNew(const std::string& id) const {
  return Has(_news.pendingToSee, id) && !Has(_news.alreadySeen, id);
}

void NewsService::RegisterAsNew(const std::string& id) {
  if (Has(_news.pendingToSee, id)) return;
  _news.pendingToSee.push_back(id);
  Log::Info("#Debug# Element " + id + " flagged as new");
}

void NewsService::SetAsSeen(const std::string& id) {
  if (Has(_news.alreadySeen, id)) return;
  std::erase(_news.pendingToSee, id);
  _news.alreadySeen.push_back(id);
  Log::Info("#Debug# Element " + id + " flagged as seen, no longer new.");
}

// Once off both lists, the id can be registered as new again, which a seen one can't become.
void NewsService::Forget(const std::string& id) {
  SetAsSeen(id);
  std::erase(_news.pendingToSee, id);
  std::erase(_news.alreadySeen, id);
  Log::Info("#Debug# Element " + id + " removed from news history.");
}

void NewsService::LoadSaveModel(const Value& saved) {
  NewsSaveModel loaded;
  FillFromSaved(saved, loaded);
  // Adds to what is there already. The seen ones come second, so an id saved in both lists ends up
  // as seen.
  for (const std::string& id : loaded.pendingToSee) RegisterAsNew(id);
  for (const std::string& id : loaded.alreadySeen) SetAsSeen(id);
}

Value NewsService::GenerateSaveModel() const {
  return ToValue(_news);
}

}  // namespace ambervine::ui
