/*
 * Checks where an asset comes from when it is asked for by name: a downloaded bundle answers
 * before the built-in atlas, and content files are reached by their path. The fixture fills a
 * temporary content folder and starts the services; a test then lists bundles in the static model,
 * lets a task download them and asks again. Handed-out assets are counted per bundle, so the
 * requests made decide how many releases succeed. The repository tests do without that task and
 * initialize a bundle themselves.
 */
#include <gtest/gtest.h>

#include "core/assets/asset_manager.h"
#include "core/assets/bundle_repositories.h"
#include "core/assets/task_load_bundles.h"
#include "engine/base/log.h"
#include "engine/crypto/crypto.h"
#include "engine/engine.h"
#include "engine/objects/templates.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "kernel/bus/events.h"
#include "kernel/data/assertion_system.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::core {
namespace {

struct Plain final : Component {};

class AssetProviders : public testing::Test {
 protected:
  // Members are built before this body runs, so the engine already points at the content folder
  // while it is being filled. The files are written before the services start.
  AssetProviders() {
    // The value beside a sprite's name is either its icon or the path of a picture without the
    // extension: "coin" keeps its text as the icon, while "map" leads to the bytes of
    // menus/map.png.
    WriteFile(content / "atlases/icons.json",
              R"({"coin": "coin", "rice": "🍚", "map": "menus/map"})");
    WriteFile(content / "menus/map.png", "\x89PNG of a map");
    WriteFile(content / "menus/lunch.json", R"({"dish": 1})");
    WriteBundle("Icons-Android", {{"folder/icons/Coin.png", "\x89PNG of a coin"},
                                  {"folder/story.txt", "Once upon a time"}});
    engine.Services().Install<kernel::DIMessageBusInstaller>();
    engine.Services().Install<kernel::DiAssertionSystemInstaller>();
    engine.Services().Install<kernel::DITaskManagerInstaller>();
    engine.Services().Instance<IAnalyticsProvider>(analytics);
    engine.Services().Single<kernel::GameStaticModel>();
    engine.Services().Install(DIBundleInstaller{{.BuildAtlases = {"icons"}}});
    engine.Services().Start();
    provider = &engine.Services().Get<IAssetProvider>();
  }
  void WriteBundle(const std::string& name,
                   const std::vector<std::pair<std::string, std::string>>& files) {
    // JSON holds text, and a byte such as 0x89 is not valid UTF-8 by itself, so the contents go in
    // as Base64.
    Table<std::string, std::string> bundle;
    for (const auto& [path, bytes] : files) bundle[path] = crypto::ToBase64(bytes);
    WriteFile(content / "Bundles/Build/Android" / name, ToJson(bundle));
  }
  // Call it before DownloadBundles, which lists Icons-Android itself when the model is still
  // empty. The default url needs no server: such a bundle is found where WriteBundle puts it.
  void ListBundle(const std::string& name, const std::string& hash,
                  const std::string& url = "http://LOCAL") {
    auto model = std::make_shared<kernel::BundleModel>();
    model->name = name;
    model->url = url;
    model->hash = hash;
    engine.Services().Get<kernel::GameStaticModel>().bundles.Put(name, model);
  }
  void DownloadBundles() {
    if (engine.Services().Get<kernel::GameStaticModel>().bundles.empty()) {
      ListBundle("Icons-Android", "0123");
    }
    // A new task for each call, so a test can download twice from the same list. IsCompleted also
    // becomes true after a failed fetch, so the wait ends either way.
    auto& task = engine.scenes.Lasting().Create("bundles").Add<TaskLoadBundles>();
    task.showText = [this](const std::string& text) { shown = text; };
    engine.routines.Start(task.DownloadBundles());
    EXPECT_TRUE(engine.RunUntil([&] { return task.IsCompleted; }));
  }

  // The order matters: content is derived from folder, the engine takes both paths, and as members
  // die in reverse order the analytics and the folder outlive the engine that uses them.
  LogCapture log;
  TemporaryFolder folder;
  Path content = folder.GetPath() / "content";
  AnalyticsRecorder analytics;
  Engine engine{{.dataFolder = folder.GetPath(), .contentFolder = content}};
  IAssetProvider* provider;
  std::string shown;  // while it downloads
};

TEST_F(AssetProviders, LookInBundlesThenAtlasesThenFiles) {
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("coin")->icon, "coin");
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("map")->bytes, "\x89PNG of a map");
  EXPECT_EQ(provider->ProvideResourceByName<TextAsset>("coin"), nullptr) << "it is a sprite";
  EXPECT_EQ(provider->ProvideResourceByName<TextAsset>("menus/lunch")->text, R"({"dish": 1})");
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("nothing"), nullptr);

  DownloadBundles();
  // The same name gave the atlas's icon above; now the bundle goes first. It is found as "coin"
  // although the bundle has folder/icons/Coin.png, because folder, extension and case do not
  // count.
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("coin")->bytes, "\x89PNG of a coin");
  EXPECT_EQ(provider->ProvideResourceByName<TextAsset>("Story")->text, "Once upon a time");
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("rice")->icon, "🍚");

  // Two assets were handed out; the bundle closes with the second release.
  EXPECT_TRUE(provider->UnloadResource("icons-android"));
  EXPECT_TRUE(provider->UnloadResource("Icons-Android(Clone)"));
  EXPECT_FALSE(provider->UnloadResource("icons-android"));
}

// The scene's end gives back the coin, while the story was asked for with MANUAL and keeps its
// count. Two were handed out and the event releases one, which leaves exactly one release to do by
// hand.
TEST_F(AssetProviders, TheEndOfASceneReleasesWhatItWasGiven) {
  DownloadBundles();
  EXPECT_TRUE(provider->ProvideResourceByName<Picture>("coin"));
  EXPECT_FALSE(provider->ProvideResourceByName<SoundClip>("coin")) << "counts for nothing";
  EXPECT_TRUE(provider->ProvideResourceByName<TextAsset>("story", false, CleanType::MANUAL));
  engine.Services().Get<kernel::IMessageBus>().Notify(kernel::ExitSceneEvent());
  EXPECT_TRUE(provider->UnloadResource("icons-android")) << "the story stays until now";
  EXPECT_FALSE(provider->UnloadResource("icons-android"));

  EXPECT_TRUE(provider->ProvideResourceByName<TextAsset>("story", false, CleanType::MANUAL));
  EXPECT_TRUE(provider->UnloadResource("story")) << "under the name that it was asked for";
  EXPECT_FALSE(provider->UnloadResource("story"));
}

/// Both are known by a word that is no hash.
TEST_F(AssetProviders, OneBundleIsNeverTakenForAnother) {
  WriteBundle("Texts-Android", {{"song.txt", "La la"}, {"hat.template", "People/Hat"}});
  // A listed url names the folder, and the file in it has the bundle's name. A repository created
  // directly gets the full address instead.
  std::string address = "file://" + (content / "Bundles/Build/Android").string();
  ListBundle("Icons-Android", "v1", address);
  ListBundle("Texts-Android", "v1", address);
  DownloadBundles();
  EXPECT_TRUE(provider->ProvideResourceByName<TextAsset>("story"));
  EXPECT_TRUE(provider->ProvideResourceByName<TextAsset>("song"));
  EXPECT_EQ(provider->ProvideResourceByName<TemplateAsset>("hat")->templatePath, "People/Hat");
  EXPECT_FALSE(provider->ProvideResourceByName<TemplateAsset>("nothing"));
}

TEST(BundleModel, ItsHashHasAllDigits) {
  const std::string zeros(28, '0');
  // A hash is written in lower case and filled with zeros to 32 digits: "00AbcD" has six digits
  // and gets 26 more in front, which equals 28 zeros and "abcd". Other characters, a space or a
  // 33rd digit rule the text out.
  const std::pair<std::string, std::string> cases[] = {{"0123", zeros + "0123"},
                                                       {"00AbcD", zeros + "abcd"},
                                                       {"", ""},
                                                       {"v1", ""},
                                                       {std::string(33, '1'), ""},
                                                       {"12 34", ""}};
  for (const auto& [text, hash] : cases) {
    kernel::BundleModel model;
    model.hash = text;
    EXPECT_EQ(model.HASH(), hash) << text;
  }
}

TEST_F(AssetProviders, AnAtlasOfTheSceneIsAskedByName) {
  auto& manager = engine.Services().Get<AssetManager>();
  EXPECT_EQ(manager.ProvideSpriteFromAtlasByName("rice"), nullptr);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#AssetManager# Atlas is not created!"));

  auto& atlas = engine.scenes.Lasting().Create("atlas").Add<Atlas>();
  // Two sprites under one name: the first one added is the one found.
  for (const char* emoji : {"🍙", "🍘"}) {
    atlas.AddSprite("rice", std::make_shared<Picture>(Picture{"rice", "", emoji}));
  }
  atlas.Setup();
  manager.atlasProvider = std::make_unique<FromAtlasProvider>(atlas);
  EXPECT_EQ(manager.ProvideSpriteFromAtlasByName("rice")->icon, "🍙");
  EXPECT_EQ(manager.ProvideSpriteFromAtlasByName("coin"), nullptr);
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("rice")->icon, "🍚");
}

TEST_F(AssetProviders, ABundleThatCannotBeFetchedIsTriedAgain) {
  Path file = content / "Bundles/Build/Android/Icons-Android";
  std::string bundle = *ReadFile(file);
  std::filesystem::remove(file);
  DownloadBundles();
  EXPECT_EQ(shown, "Error no such file");
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("coin")->icon, "coin");
  WriteFile(file, bundle);
  DownloadBundles();
  EXPECT_EQ(shown, "Downloading: Icons-Android : " + std::to_string(bundle.size()));
  EXPECT_EQ(provider->ProvideResourceByName<Picture>("coin")->icon, "");
}

TEST_F(AssetProviders, ARepositoryServesOneBundle) {
  auto& root = engine.scenes.Lasting().Create("root").Add<Plain>();
  auto repositories = engine.Services().Make<BundleRepositories>();
  std::string address = "file://" + (content / "Bundles/Build/Android/").string();
  int errors = 0, followed = 0;
  auto create = [&](const std::string& name) {
    return repositories->CreateNewBundleRepositoryWithConfig(
        {.monoB = root,
         .bundleName = name,
         .url = address + name,
         .hash = name,
         .taskOnError = [&](std::exception_ptr) { ++errors; }});
  };
  // Then runs after success and taskOnError after failure, so one good and one missing file leave
  // both counters at 1.
  create("Icons-Android")->InitializeRepositoryTask()->Then([&] { ++followed; })->Run();
  create("missing")->InitializeRepositoryTask()->Then([&] { ++followed; })->Run();
  // The name is already taken by the repository created above, even though its file does not
  // exist.
  EXPECT_EQ(create("missing"), nullptr);
  engine.RunFor(0.1);
  EXPECT_EQ(errors, 1);
  EXPECT_EQ(followed, 1);
  EXPECT_TRUE(repositories->IsRepositoryInitializated("Icons-Android"));
  EXPECT_FALSE(repositories->IsRepositoryInitializated("missing"));
  EXPECT_EQ(repositories->GetResourceFromBundle<TextAsset>("Icons-Android", "story")->text,
            "Once upon a time");
  EXPECT_TRUE(
      repositories->GetResourceFromBundle<Picture>("Icons-Android", "folder/icons/coin.png"));
  EXPECT_TRUE(repositories->GetResourcesFromBundle<Picture>("missing").empty());
}

// Counts its creation and its destruction upwards, so a hat that came and went leaves 2 and cannot
// pass for one that never lived.
struct Hat final : Component {
  explicit Hat(int& worn) : worn(worn) {}
  void OnCreate() override { ++worn; }
  void OnDestroy() override { ++worn; }
  int& worn;
};

// A bundle's template file holds just the name of a template registered with the engine, and the
// repository hands out that registered object without building it.
TEST_F(AssetProviders, ABundleNamesTemplatesOfTheProgram) {
  int worn = 0;
  engine.templates.Register("People/Cook", [&](SceneObject& cook) { cook.Add<Hat>(worn); });
  engine.templates.Register("People/Guest", [&](SceneObject& guest) {
    guest.Add<Plain>();
    // The hat sits on a child, so the guest is not among the templates with a Hat: that search
    // looks at the root object's own components.
    guest.AddChild("Head").Add<Hat>(worn);
  });
  // Ghost names a template that is not registered, cook ends in a line break that has to be
  // trimmed, and story names a template but is a text file.
  WriteBundle("People-Android", {{"people/guest.template", "People/Guest"},
                                 {"people/ghost.template", "People/Ghost"},
                                 {"people/cook.template", "People/Cook\n"},
                                 {"people/story.txt", "People/Cook"}});
  auto repositories = engine.Services().Make<BundleRepositories>();
  auto withHats = [&] {
    return repositories->GetResourcesFromBundleWithComponent<Hat>("People-Android");
  };
  EXPECT_TRUE(withHats().empty()) << "not there yet";
  Path file = content / "Bundles/Build/Android/People-Android";
  repositories
      ->CreateNewBundleRepositoryWithConfig(
          {.monoB = engine.scenes.Lasting().Create("root").Add<Plain>(),
           .bundleName = "People-Android",
           .url = "file://" + file.string(),
           .hash = "people"})
      ->InitializeRepositoryTask()
      ->Run();
  engine.RunFor(0.1);
  const Template* cook = engine.templates.Find("People/Cook");
  EXPECT_EQ(repositories->GetResourceFromBundle("People-Android", "cook"), cook);
  for (const char* name : {"story", "ghost", "nobody"}) {
    EXPECT_EQ(repositories->GetResourceFromBundle("People-Android", name), nullptr) << name;
  }
  EXPECT_EQ(withHats(), std::vector{cook});
  engine.RunFor(0.1);
  EXPECT_EQ(worn, 0) << "nobody has come to life";
  EXPECT_FALSE(engine.scenes.FindByName("Cook", Inactive::Include));
}

}  // namespace
}  // namespace ambervine::core
