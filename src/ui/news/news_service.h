/*
 * Holds the ids of news in two lists, those still to be seen and those already seen, inside one
 * struct that is also declared as a record for saving. Callers change the lists by id and read
 * them through const references, which reflect later changes too.
 */
#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/records/record.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::ui {

struct NewsSaveModel {
  std::vector<std::string> pendingToSee;  // in the order in which they became new
  std::vector<std::string> alreadySeen;
};
RECORD(NewsSaveModel);

class NewsService final : public INewsService, public core::IGameService, public core::ISavePart {
 public:
  // Drops whatever was loaded before, so a save has to be loaded after this call.
  void Initialize() override { _news = {}; }
  void Dispose() override { _news = {}; }

  bool IsNew(const std::string& id) const override;
  void RegisterAsNew(const std::string& id) override;
  void SetAsSeen(const std::string& id) override;
  void Forget(const std::string& id) override;

  // In the order in which they came.
  const std::vector<std::string>& PendingToSee() const { return _news.pendingToSee; }
  const std::vector<std::string>& AlreadySeen() const { return _news.alreadySeen; }

  void LoadSaveModel(const Value& saved) override;
  Value GenerateSaveModel() const override;

 private:
  NewsSaveModel _news;
};

}  // namespace ambervine::ui
