/*
 * Keeps a list of named actions that each build one screen, and shows one at a time in a scene
 * with sample services. Build only fills the list. Show then runs an entry's action, at the start,
 * for the space bar or for SavePictures, which goes through the whole list. A screen is thus made
 * anew whenever it is shown.
 */
#include "ui/gallery/gallery.h"

#include "core/text/string_extensions.h"
#include "engine/engine.h"
#include "liveops/ads/videos_system.h"
#include "shell/numbers/prettifier_service.h"
#include "tutorial/tutorial_ports.h"
#include "ui/families.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {

namespace {

/// Everything can be paid.
struct SampleCurrencies final : UICurrencyService {
  bool HasEnoughCurrency(const std::string&, double) const override { return true; }
  std::string GetResourceIcon(const std::string& resourceId) const override {
    // Case doesn't matter: "gems" gives the gem too. An id that isn't named here gives the coin.
    std::string id = core::StringExtensions::ToUpper(resourceId);
    return id == "GEMS" ? "gem" : id == "RESEARCH_TOKENS" ? "microscope" : "coin";
  }
};

struct SampleVideos final : liveops::IVideosSystem {
  bool HasVideo() const override { return true; }
  bool HasFilm() const override { return Gallery::hasFilms; }
};

}  // namespace

void Gallery::Build(Scene& scene) {
  auto& gallery = scene.Create("Gallery").Add<Gallery>();
  scene.Services().Single<SampleCurrencies, UICurrencyService>();
  scene.Services().Single<SampleVideos, liveops::IVideosSystem>();
  scene.Services().Single<shell::PrettifierService>();
  scene.Services().Defaults<tutorial::ITutorialsSystem>();
  // These only add entries. No screen is built before Show, and by then the services above are
  // there.
  for (auto* add :
       {AddGeneralScreens, AddWidgets, AddZoneScreens, AddProductScreens, AddAmountScreens,
        AddKitchenScreens, AddStaffScreens, AddStorageScreens, AddFarmScreens, AddOrderScreens,
        AddResearchScreens, AddQuestScreens, AddDialogScreens, AddShopScreens, AddSaleScreens,
        AddGiftScreens, AddCardScreens}) {
    add(gallery);
  }
}

Canvas& Gallery::Show(int index) {
  if (_shown) {
    _shown->SetActive(false);
    _shown->Destroy();
  }
  _index = index;
  // Reset before the action runs, as a sample that needs films sets it to true itself. Later it
  // would undo that.
  hasFilms = false;
  Canvas& canvas = _entries.at(static_cast<std::size_t>(index)).show(Object().GetScene());
  _shown = canvas.Object();
  canvas.Arrange();
  return canvas;
}

void Gallery::OnStart() {
  // A screen that somebody has asked for already stays.
  if (!_shown && !_entries.empty()) Show(0);
}

void Gallery::OnUpdate() {
  if (_input->WasKeyPressed(' ')) Show((_index + 1) % Count());
}

void Gallery::SavePictures(Engine& engine, const Path& folder, float scale) {
  auto galleries = engine.scenes.FindAll<Gallery>();
  if (galleries.empty()) return;
  for (int i = 0; i < galleries[0]->Count(); ++i) {
    galleries[0]->Show(i);
    engine.RunFor(0.3);  // what opens with a movement is there then
    engine.view.SavePicture(folder / (galleries[0]->NameOf(i) + ".png"), scale);
  }
}

}  // namespace ambervine::ui
