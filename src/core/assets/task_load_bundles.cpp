/*
 * Fetches the bundles of one platform, one after the other in order of priority, and records the
 * results in the preferences. There the name of a bundle leads to the hash last fetched, and the
 * name of an asset leads to its bundle, which is what FromBundleProvider looks up.
 */
#include "core/assets/task_load_bundles.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/engine.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::core {

Routine TaskLoadBundles::DownloadBundles() {
  std::vector<std::shared_ptr<kernel::BundleModel>> wanted;
  for (const auto& [id, model] : _gameModel->bundles) {
    // The id is lowered but platform is not, so platform has to be in small letters.
    if (StringExtensions::ToLower(id).ends_with(platform)) wanted.push_back(model);
  }
  // Low numbers come first; equal ones keep the order of the table.
  std::stable_sort(wanted.begin(), wanted.end(),
                   [](const auto& a, const auto& b) { return a->priority < b->priority; });
  for (const auto& model : wanted) {
    // The noted hash is the current one, so this bundle was fetched before and its assets are
    // already noted.
    if (_preferences->GetText(model->name) == model->hash) continue;
    std::string url = model->URL();
    if (StringExtensions::ToLower(url).find("local") != std::string::npos) {
      url = "file://" + (_engine->assets.Folder() / "Bundles/Build/Android" / model->name).string();
    }
    auto request = _bundles->Fetch(url, model->HASH(), model->CRC());
    do {
      Show("Downloading: " + model->name + " : " + std::to_string(request->Arrived()));
      co_await NextFrame();
    } while (!request->isDone);
    if (!request->bundle) {  // the next start tries again
      Show("Error " + request->error);
      continue;
    }
    _preferences->SetText(model->name, model->hash);
    for (const std::string& path : request->bundle->AssetNames()) {
      // Small letters, because FromBundleProvider lowers an asset's name before it asks. If two
      // bundles hold the same name, the one handled last wins.
      _preferences->SetText(StringExtensions::ToLower(AssetBundle::BareName(path)), model->name);
    }
  }
  Complete();
}

}  // namespace ambervine::core
