/*
 * Feeds mouse events into SDL's queue and checks who hears of them, the game's input or a layer
 * drawn with ImGui on top. Whoever gets the press keeps the touch until the release, even if the
 * layer appears in between. The place in the event decides, and not where ImGui last believed the
 * pointer to be, which a hook sets separately here.
 */
#include "engine/view/overlay.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <imgui.h>
#include <imgui_internal.h>

#include "engine/engine.h"

namespace ambervine {
namespace {

/// Something for developers in the upper left corner.
struct Corner final : Overlay::Layer {
  bool isShown = false;
  int presses = 0;
  bool IsShown() const override { return isShown; }
  void Draw() override {
    ImGui::SetNextWindowPos({0, 0});
    ImGui::SetNextWindowSize({100, 100});
    ImGui::Begin("Corner", nullptr, ImGuiWindowFlags_NoDecoration);
    // Large enough that (50, 50) lies on the button, while (200, 200) is outside the window.
    if (ImGui::Button("Press", {80, 80})) ++presses;
    ImGui::End();
  }
};

void Send(Uint32 type, int x, int y) {
  SDL_Event event{};
  event.type = type;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = x;
  event.button.y = y;
  // SDL copies the event into its queue, so a local one will do.
  SDL_PushEvent(&event);
}

TEST(Overlay, KeepsItsTouchesFromTheGameAndNoOthers) {
  Engine engine;
  Corner corner;
  Overlay& overlay = engine.view.GetOverlay();
  overlay.SetLayer(&corner);
  ASSERT_TRUE(engine.view.OpenWindow("Test"));
  ImGuiContextHook hook;  // a display that isn't there has no mouse
  hook.Type = ImGuiContextHookType_NewFramePre;
  hook.Callback = [](ImGuiContext*, ImGuiContextHook*) { ImGui::GetIO().MousePos = {50, 50}; };
  ImGui::AddContextHook(ImGui::GetCurrentContext(), &hook);
  auto send = [&](Uint32 type, int place = 50) {
    Send(type, place, place);
    // Runs several frames, so that the event is fetched and ImGui has time to react to it.
    engine.RunFor(0.1);
  };

  send(SDL_MOUSEBUTTONDOWN);
  EXPECT_TRUE(engine.input.IsHeld());
  // The press went to the game, so the button that turns up under the finger must not take the
  // release for a press of its own.
  corner.isShown = true;  // under the finger
  engine.RunFor(0.1);
  send(SDL_MOUSEBUTTONUP);
  EXPECT_FALSE(engine.input.IsHeld()) << "the game hears of the end, too";
  EXPECT_EQ(corner.presses, 0);

  send(SDL_MOUSEBUTTONDOWN);
  EXPECT_FALSE(engine.input.IsHeld());
  EXPECT_EQ(overlay.HeldPoint(), Vector2(50, 50));
  send(SDL_MOUSEBUTTONUP);
  EXPECT_FALSE(overlay.HeldPoint());
  EXPECT_EQ(corner.presses, 1);

  // The hook still puts ImGui's pointer at (50, 50), over the window, but the event is beside it
  // and belongs to the game.
  send(SDL_MOUSEBUTTONDOWN, 200);  // a finger, which jumps
  EXPECT_TRUE(engine.input.IsHeld());
  send(SDL_MOUSEBUTTONUP, 200);
  hook.Callback = [](ImGuiContext*, ImGuiContextHook*) { ImGui::GetIO().MousePos = {200, 200}; };
  // ImGui keeps a copy of each hook, so changing the callback alone has no effect. The new hook
  // runs after the old one and overwrites the position.
  ImGui::AddContextHook(ImGui::GetCurrentContext(), &hook);  // the last one counts
  engine.RunFor(0.1);
  send(SDL_MOUSEBUTTONDOWN);
  EXPECT_FALSE(engine.input.IsHeld()) << "the pointer was on the game before";
  send(SDL_MOUSEBUTTONUP);
  // The corner is destroyed before the engine, being declared after it, so the overlay must let go
  // of it first.
  overlay.SetLayer(nullptr);
}

}  // namespace
}  // namespace ambervine
