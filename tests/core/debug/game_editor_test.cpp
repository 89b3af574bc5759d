/*
 * Drives the in-game developer menu as a finger would, then reads back the text that ImGui was
 * given to draw. Menus are wrapped so that their text lands in one string of the fixture, and
 * buttons are found by their ImGui IDs. Server calls end in a holder, and the test answers them
 * itself. A press shows once frames have run, so Open comes before Press, and Read runs a frame of
 * its own.
 */
#include "core/debug/game_editor.h"

#include <initializer_list>
#include <string>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <imgui.h>
#include <imgui_internal.h>

#include "core/debug/debug_menus.h"
#include "core/debug/game_editor_ui.h"
#include "engine/engine.h"
#include "engine/view/camera.h"
#include "kernel/analytics_recorder.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/security_signer.h"
#include "kernel/server/server_call_debug.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/settings/debug_settings.h"
#include "kernel/settings/game_settings.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"

namespace ambervine::core {
namespace {

using testing::HasSubstr;
using testing::Not;

// Keeps the call instead of sending it, so it stays unanswered until the test sets a result and
// calls ProcessResult. A later call replaces the one held.
struct EchoWire final : kernel::IWebCallEngine {
  std::shared_ptr<kernel::CallBase> call;
  void AddNewCall(std::shared_ptr<kernel::CallBase> sent) override { call = std::move(sent); }
  void InitEngine() override {}
  void Stop() override {}
};

/// Keeps the texts that a menu has shown last.
struct ReadMenu final : IGameEditorMenu {
  ReadMenu(std::unique_ptr<IGameEditorMenu> itsMenu, std::string& itsText)
      : menu(std::move(itsMenu)), text(itsText) {}
  std::string name() const override { return menu->name(); }
  bool showInMenuBar() const override { return menu->showInMenuBar(); }
  void Enable() override { menu->Enable(); }
  void Disable() override { menu->Disable(); }
  void DrawEditor() override {
    // From here on ImGui copies the text of its widgets into a buffer. It is read before
    // LogFinish, which ends the capture and empties the buffer.
    ImGui::LogToBuffer();
    menu->DrawEditor();
    text = ImGui::GetCurrentContext()->LogBuffer.c_str();
    ImGui::LogFinish();
  }
  std::unique_ptr<IGameEditorMenu> menu;
  std::string& text;
};

/// Developers with a finger on the screen, and a server that answers when the test says so.
class Developers : public testing::Test {
 protected:
  Developers() {
    Container& services = engine.Services();
    services.Install<kernel::DIMessageBusInstaller>();
    services.Instance<kernel::IWebCallEngine>(wire);
    services.Instance<IAnalyticsProvider>(analytics);
    services.Keep(kernel::KernelSettings());
    services.Keep(kernel::GameSettings());
    services.Keep(kernel::CoreServerSettings());
    services.Single<kernel::ServerTimeController>();
    services.Single<kernel::CallFactory>();
    services.Single<kernel::UserModel>();
    services.Single<kernel::GameStaticModel>();
    kernel::BindCalls<kernel::CallEcho>(services);
    services.Single<kernel::ServerCallDebugModel>();
    services.Keep(kernel::WebCallJsonEngineSettings());
    services.Instance(editor);
    services.Start();
    Add<TestUIGameEditorMenu>();
    Add<TestUIGameEditorMenu2>();
    Add<CoreServerGameEditorMenu>();
    Add<PlayerInfoGameEditorMenu>();
  }
  template <class Menu>
  void Add() {
    editor.RegisterMenu(std::make_unique<ReadMenu>(engine.Services().Make<Menu>(), text));
  }
  /// With a window, so that the editor is drawn.
  void Open() {
    ASSERT_TRUE(engine.view.OpenWindow("Developers"));
    editor.isShown = true;
    engine.RunFor(0.1);
  }
  /// What the menu shows now.
  const std::string& Read() {
    // Cleared first, so if no menu is drawn in this frame the text stays empty instead of showing
    // an older one.
    text.clear();
    engine.Frame();
    return text;
  }
  /// The button under these names, from the window inwards.
  void Press(const std::string& window, std::initializer_list<const char*> names) {
    // Builds the ID the way ImGui does, hashing each name with its parent's ID as the seed,
    // beginning with the window's. The activation is queued until the item is drawn again, hence
    // the run afterwards. An ID that no item has does nothing, so a wrong name shows in later
    // checks.
    for (const ImGuiWindow* each : ImGui::GetCurrentContext()->Windows) {
      if (!each->WasActive || std::string(each->Name).find(window) == std::string::npos) continue;
      ImGuiID id = each->ID;
      // In a name with ### the part before it does not count, so "###Collapsible" fits whatever
      // arrow the label shows.
      for (const char* name : names) id = ImHashStr(name, 0, id);
      ImGui::ActivateItem(id);
    }
    engine.RunFor(0.1);
  }
  void PressInBar(const char* name) { Press("Editor bar", {name}); }
  void PressInMenu(std::initializer_list<const char*> names) { Press("scroll", names); }

  // Declared ahead of the engine, which refers to analytics and wire, so that they outlive it. The
  // editor comes last because it is created inside the engine.
  std::string text;
  AnalyticsRecorder analytics;
  EchoWire wire;
  Engine engine;
  GameEditor& editor = engine.scenes.Lasting().Create("Editor").Add<GameEditor>();
};

TEST_F(Developers, HoldStillToOpenTheEditor) {
  // The hold has to last about a second, between 0.9 and 1.1 here. A finger may wander 50 away in
  // the meantime as long as it ends close to its start: 1 is near enough, 2 is not. Three seconds
  // still count as one hold.
  struct {
    const char* what;
    float seconds, wayMeanwhile, wayInTheEnd;
    bool toggles;
  } cases[] = {
      {"too short", 0.9f, 0, 0, false},          {"a second", 1.1f, 0, 0, true},
      {"no longer counts twice", 3, 0, 0, true}, {"moved away", 1.1f, 2, 2, false},
      {"came back", 1.1f, 50, 1, true},
  };
  for (const auto& one : cases) {
    // The editor stays as the last case left it, so a toggle is seen as a change and not as a
    // fixed state.
    bool wasShown = editor.isShown;
    engine.input.Press({100, 100});
    engine.RunFor(one.seconds / 2);
    engine.input.MoveTo({100 + one.wayMeanwhile, 100});
    engine.Frame();
    engine.input.MoveTo({100 + one.wayInTheEnd, 100});
    engine.RunFor(one.seconds / 2);
    engine.input.Release();
    engine.RunFor(0.1);
    EXPECT_EQ(editor.isShown != wasShown, one.toggles) << one.what;
  }
}

TEST_F(Developers, FindTheWayBackThroughTheMenus) {
  Open();
  auto expect = [&](const char* name) {
    IGameEditorMenu* menu = editor.GetCurrentMenu();
    EXPECT_EQ(menu ? menu->name() : "none", name);
  };
  PressInBar("TestUI2");  // it isn't there
  expect("none");
  PressInBar("TestUI");
  expect("TestUI");
  PressInMenu({"TestUI2"});
  expect("TestUI2");
  PressInMenu({"Back"});
  expect("TestUI");
  // The first menu stays: going back does not empty the history.
  editor.PopMenu();
  expect("TestUI");
  PressInBar("CoreServer");
  expect("CoreServer");
  editor.Toggle();
  editor.Toggle();
  expect("CoreServer");
  editor.PopMenu();
  expect("TestUI");
  PressInBar("TestUI");
  expect("none");

  // With no menu open the bar still takes the touch, but the space below it does not. An open menu
  // adds a strip whose right edge lies between 254 and 255.
  EXPECT_TRUE(editor.InGameEditor(500, 44));
  EXPECT_FALSE(editor.InGameEditor(100, 300));
  editor.EnableMenu("Player");
  EXPECT_TRUE(editor.InGameEditor(254, 300));
  EXPECT_FALSE(editor.InGameEditor(255, 300));
  editor.isShown = false;
  EXPECT_FALSE(editor.InGameEditor(500, 44));
}

TEST_F(Developers, SeeLinesInTheWorldForAFrame) {
  // Draws anew in each update, as a line lasts for one frame; once the object is inactive, nothing
  // is left to see.
  struct Way final : Component {
    void OnUpdate() override { Debug::DrawLine({0, 0, 0}, {1, 0, 0}); }
  };
  engine.scenes.Lasting().Create("Camera").Add<Camera>();
  SceneObject& way = engine.scenes.Lasting().Create("Way");
  way.Add<Way>();
  Open();
  auto isSeen = [&] {
    engine.Frame();
    return ImGui::GetBackgroundDrawList()->VtxBuffer.Size > 0;
  };
  EXPECT_TRUE(isSeen());
  way.SetActive(false);
  EXPECT_FALSE(isSeen());
}

TEST_F(Developers, HaveALargerEditorWhereThereIsRoom) {
  editor.settings.desktopUI.menuWidth = 400;
  editor.isShown = true;
  editor.EnableMenu("Player");
  // The same size upright and lying: the desktop width of 400 reaches past x = 300 in the wide
  // shape alone.
  for (const auto& [screen, isCovered] :
       {std::pair{Vector2(960, 1707), false}, {{1707, 960}, true}}) {
    engine.view.SetShape(screen);
    engine.Frame();
    EXPECT_EQ(editor.InGameEditor(300, 300), isCovered);
  }
}

TEST_F(Developers, AskTheServerForAnEcho) {
  Open();
  PressInBar("CoreServer");
  EXPECT_THAT(Read(), HasSubstr("Not sent"));
  for (auto [result, said] : {std::pair{1, "echo success"}, {0, "echo fail"}}) {
    PressInMenu({"Echo"});
    ASSERT_TRUE(wire.call);
    EXPECT_THAT(Read(), HasSubstr("Sent, not replied"));
    wire.call->result = result;
    wire.call->ProcessResult();
    EXPECT_THAT(Read(), HasSubstr(said));
  }
  // The first press closes the menu and the second opens it again, which forgets the last answer.
  PressInBar("CoreServer");
  PressInBar("CoreServer");
  EXPECT_THAT(Read(), HasSubstr("Not sent"));
}

TEST_F(Developers, SeeWhatTheServerWasAsked) {
  auto& record = engine.Services().Get<kernel::ServerCallDebugModel>();
  for (const char* route : {"User/Login", "Quests/Claim"}) {
    // The response is parsed for the menu's row: result 2 and error code 1103 follow the route and
    // code 200 as 2/1103.
    record.Add({.route = route, .call = "asked for " + std::string(route), .response_code = 200})
        ->SetResponse(R"({"result": 2, "errorCode": 1103})");
  }
  Open();
  PressInBar("CoreServer");
  EXPECT_THAT(Read(), HasSubstr("Quests/Claim  200  2/1103"));
  EXPECT_THAT(Read(), Not(HasSubstr("asked for")));
  for (int i = 0; i < 60; ++i) record.Add({.route = "echo"});
  EXPECT_EQ(record.calls.size(), 50u);
  PressInMenu({"Clear"});
  EXPECT_THAT(Read(), Not(HasSubstr("echo  0")));
}

TEST_F(Developers, SeeThePlayerAndBecomeAnother) {
  auto& gameData = engine.Services().Get<kernel::GameStaticModel>();
  gameData.resources.Put("gold", std::make_shared<kernel::ResourceStaticModel>());
  gameData.resources.Put("wood", std::make_shared<kernel::ResourceStaticModel>());
  gameData.SetLocalUserId("u1");
  auto& user = engine.Services().Get<kernel::UserModel>();
  user.id_user = "u1";
  user.resources["gold"].Set(30);
  // Notes the user's ID at the moment of the event. Relogin keeps u1, while Register has to clear
  // it before the event goes out.
  std::string restarts;
  Subscription restart =
      engine.Services()
          .Get<kernel::IMessageBusGlobalSubscriber>()
          .Subscribe<kernel::SyncErrorEvent>([&](const auto& event) {
            restarts += std::to_string(event.ErrorCode) + "/" + gameData.LocalUserId() + " ";
          });
  Open();
  PressInBar("Player");
  EXPECT_THAT(Read(), HasSubstr("ID: u1"));
  EXPECT_THAT(Read(), Not(HasSubstr("gold 30")));
  PressInMenu({"###Resources"});
  EXPECT_THAT(Read(), HasSubstr("gold 30"));
  // The user has no wood, so the row comes from the game's own list of resources and shows 0.
  EXPECT_THAT(Read(), HasSubstr("wood 0"));
  PressInMenu({"Relogin"});
  PressInMenu({"Register"});
  EXPECT_EQ(restarts, "0/u1 0/ ");
}

TEST_F(Developers, TryTheControls) {
  Open();
  PressInBar("TestUI");
  PressInMenu({"###Collapsible"});
  EXPECT_THAT(Read(), HasSubstr("▼ Collapsible"));
  PressInMenu({"ListPickerStr", "###current"});
  EXPECT_THAT(Read(), HasSubstr(" > "));
  PressInMenu({"ListPickerStr", "###current"});
  EXPECT_THAT(Read(), Not(HasSubstr(" > ")));
}

TEST(EditorFields, ReadNumbersAndKeepTheOldOneOtherwise) {
  using UI = GameEditorUI;
  EXPECT_EQ(UI::ReadInt("-12", 5), -12);
  EXPECT_EQ(UI::ReadInt("1a2", 5), 12);
  // Characters that cannot be part of a number are dropped, as in 1a2. What is still no number, or
  // does not fit an int, leaves the old value 5.
  for (const char* wrong : {"", "-", "1-2", "99999999999"}) EXPECT_EQ(UI::ReadInt(wrong, 5), 5);
  EXPECT_EQ(UI::ReadFloat("-2.5x", 1), -2.5f);
  EXPECT_EQ(UI::ReadFloat("2.5.5", 1), 1);
  // At most seven decimals and at least one, without a zero before the point: 0.123456789 is
  // rounded to .1234568, and 1e-9 becomes .0.
  for (auto [value, text] : {std::pair{-2.5f, "-2.5"},
                             {3.0f, "3.0"},
                             {0.1f, ".1"},
                             {0.123456789f, ".1234568"},
                             {-0.5f, "-.5"},
                             {10.0f, "10.0"},
                             {1e-9f, ".0"}}) {
    EXPECT_EQ(UI::WriteFloat(value), text);
  }
}

}  // namespace
}  // namespace ambervine::core
