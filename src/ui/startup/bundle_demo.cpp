/*
 * Builds a scene that downloads a bundle behind the splash screen and then sets out boxes from it.
 * BuildBundleDemo lists the bundle, registers the templates and wires the objects, with the tester
 * disabled. BundleDemoController runs the download and enables the tester afterwards; from then on
 * the tester adds boxes by the clock and listens to the keys.
 */
#include "ui/startup/bundle_demo.h"

#include <utility>

#include "core/assets/asset_manager.h"
#include "core/assets/task_load_bundles.h"
#include "core/text/string_extensions.h"
#include "engine/assets/asset_bundles.h"
#include "engine/base/clock.h"
#include "engine/objects/scene.h"
#include "engine/objects/templates.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/thing.h"
#include "engine/view/camera.h"
#include "engine/view/input.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_static_model.h"
#include "ui/startup/splash_screen.h"

namespace ambervine::ui {

namespace {

/// Downloads first, behind the splash screen.
class BundleDemoController final : public Component {
 public:
  Ref<SplashScreen> splash;
  Ref<core::TaskLoadBundles> download;
  Ref<AtlasBundleTester> tester;

  void OnStart() override { StartRoutine(Run()); }

 private:
  Routine Run() {
    constexpr double kSeconds = 2;
    splash->Initialize();
    splash->HideInstantly();
    splash->Show();
    co_await Seconds(kSeconds);
    // Must be set before the download starts, or its first texts would not reach the splash
    // screen.
    download->showText = [this](const std::string& text) { splash->ShowDownload(text); };
    co_await download->DownloadBundles();
    co_await Seconds(kSeconds);
    splash->Hide();
    // Only now may boxes be asked for, since the bundle has been through its download.
    tester->SetEnabled(true);
  }
};

void ListBundle(kernel::GameStaticModel& gameData) {
  auto boxes = std::make_shared<kernel::BundleModel>();
  boxes->name = "Boxes-Android";
  boxes->url = "local";
  boxes->hash = "0c91983c3a17e8bede06a285d0689db1";
  gameData.bundles.Put(boxes->name, boxes);
}

}  // namespace

void AtlasBundleTester::OnUpdate() {
  _time += _clock->DeltaTime();
  if (_time > maxTime) Create();
  if (_input->WasKeyPressed('1')) _bus->Notify(kernel::ExitSceneEvent());
  if (_input->WasKeyPressed('2') && !_created.empty()) {
    _assetProvider->UnloadResource(_created.back()->Name());
    _created.pop_back();
  }
}

void AtlasBundleTester::Create() {
  constexpr int kInRow = 5, kBoxes = 3;
  constexpr float kStep = 1.5f;  // metres
  // Reset before the lookup, so a box that is not found is tried again after another maxTime and
  // not in the next frame.
  _time = 0;
  auto found = _assetProvider->ProvideResourceByName<TemplateAsset>(std::string(NameOf(asset)));
  const Template* box = found ? _templates->Find(found->templatePath) : nullptr;
  if (!box) return;
  // Counted before the new box joins the parent, so the first one gets number 0.
  const int number = parent->ChildCount();
  SceneObject& made = box->Instantiate(*parent);
  // Rows of five, centred on x. Number 0 stands at x = -3, z = -1.5; number 7 has column 2 and row
  // 1 and stands at 0, 0.
  made.SetLocalPosition({kStep * static_cast<float>(number % kInRow - kInRow / 2), 0,
                         kStep * static_cast<float>(number / kInRow - 1)});
  _created.emplace_back(made);
  // Goes round the kinds: after Barrel (2) comes 3 % 3 = 0, Crate. kBoxes must match the number of
  // values in eBox.
  asset = static_cast<eBox>((static_cast<int>(asset) + 1) % kBoxes);
}

void BuildBundleDemo(Scene& scene) {
  Container& services = scene.Services();
  services.Install<core::DIBundleInstaller>();
  ListBundle(services.Get<kernel::GameStaticModel>());
  for (const std::string box : {"Crate", "Parcel", "Barrel"}) {
    // The maker runs later, so it holds its own copy of the name, while the ModelMaker is held by
    // reference and must outlive it.
    services.Get<Templates>().Register("Boxes/" + box, [box, &models = services.Get<ModelMaker>()](
                                                           SceneObject& root) {
      root.Add<Thing>(models.Make(
          {.color = "woodlight", .trim = "leaf", .prop = core::StringExtensions::ToLower(box)}));
    });
  }
  scene.Create("Ground").Add<Meadow>();
  Camera& camera = scene.Create("Camera").Add<Camera>();
  camera.orthographicSize = 6;
  camera.LookAt({0, 0, 0});

  auto& controller = scene.Create("Controller").Add<BundleDemoController>();
  // The controller uses these references unchecked once it starts, so all three must be set here.
  controller.splash = scene.Create("SplashScreen").Add<SplashScreen>();
  controller.download = scene.Create("Download").Add<core::TaskLoadBundles>();
  controller.tester = scene.Create("Tester").Add<AtlasBundleTester>();
  controller.tester->parent = scene.Create("Boxes");
  controller.tester->SetEnabled(false);
}

}  // namespace ambervine::ui
