/*
 * Lays ImGui windows over the running game through SDL's renderer, and decides for input whether
 * it belongs to them or to the game. Open must come before anything is drawn, and Close undoes it;
 * without a renderer, drawing and pointer tests do nothing. In a frame, Handle takes the events
 * first, then Draw builds the panels and the layer and hands ImGui's triangles to Render. A press
 * decides who gets the moves and the release after it: _held keeps a press that landed here,
 * _isGameHeld one that went to the game.
 */
#include "engine/view/overlay.h"

#include <algorithm>
#include <cstdint>
#include <filesystem>
#include <utility>

#include <SDL.h>
#include <backends/imgui_impl_sdl.h>
#include <imgui.h>
#include <imgui_internal.h>

#include "engine/base/log.h"

namespace ambervine {

namespace {

/// One with the arrows of what opens and closes. Without it the built-in one serves.
void AddFont() {
  constexpr const char* kFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
  // Pairs of first and last letter, ended by a zero. It is static because ImGui keeps the pointer
  // and reads it only when the font atlas is built, after this function has returned.
  static constexpr ImWchar kLetters[] = {0x20, 0xFF, 0x25A0, 0x25FF, 0};
  if (!std::filesystem::exists(kFont)) return;
  ImGui::GetIO().Fonts->AddFontFromFileTTF(kFont, Overlay::kFontSize, nullptr, kLetters);
}

// Asking for the pixels builds the atlas, so fonts must have been added before. A pixel takes 4
// bytes, hence the pitch of 4 * width.
SDL_Texture* MakeFontTexture(SDL_Renderer* renderer) {
  unsigned char* pixels = nullptr;
  int width = 0, height = 0;
  ImGui::GetIO().Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
  SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888,
                                           SDL_TEXTUREACCESS_STATIC, width, height);
  SDL_UpdateTexture(texture, nullptr, pixels, 4 * width);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  return texture;
}

void Render(SDL_Renderer* renderer, const ImDrawData& data) {
  for (int n = 0; n < data.CmdListsCount; ++n) {
    const ImDrawList& list = *data.CmdLists[n];
    for (const ImDrawCmd& command : list.CmdBuffer) {
      // ImGui gives left, top, right and bottom, SDL wants a size: 10, 20, 110, 60 becomes 100 by
      // 40 at 10, 20.
      SDL_Rect clip{static_cast<int>(command.ClipRect.x), static_cast<int>(command.ClipRect.y),
                    static_cast<int>(command.ClipRect.z - command.ClipRect.x),
                    static_cast<int>(command.ClipRect.w - command.ClipRect.y)};
      if (clip.w <= 0 || clip.h <= 0) continue;
      SDL_RenderSetClipRect(renderer, &clip);
      const ImDrawVert* vertices = list.VtxBuffer.Data + command.VtxOffset;
      // The indices count from the command's own first vertex, so the start of the vertices and
      // their number are both shifted by VtxOffset.
      SDL_RenderGeometryRaw(renderer, static_cast<SDL_Texture*>(command.GetTexID()),
                            &vertices->pos.x, sizeof(ImDrawVert),
                            reinterpret_cast<const SDL_Color*>(&vertices->col), sizeof(ImDrawVert),
                            &vertices->uv.x, sizeof(ImDrawVert),
                            list.VtxBuffer.Size - static_cast<int>(command.VtxOffset),
                            list.IdxBuffer.Data + command.IdxOffset,
                            static_cast<int>(command.ElemCount), sizeof(ImDrawIdx));
    }
  }
  // Otherwise the clip of the last command would cut off what the renderer draws next.
  SDL_RenderSetClipRect(renderer, nullptr);
}

}  // namespace

void Overlay::Open(SDL_Window* window, SDL_Renderer* renderer) {
  _renderer = renderer;
  ImGui::CreateContext();
  // ImGui then writes no file with the places of its windows.
  ImGui::GetIO().IniFilename = nullptr;
  AddFont();
  ImGui_ImplSDL2_InitForSDLRenderer(window);
  ImGui::GetIO().Fonts->SetTexID(MakeFontTexture(renderer));
}

// May be called again, as the destructor does. The texture goes first, since its pointer is kept
// in the context that is destroyed below.
void Overlay::Close() {
  if (!_renderer) return;
  SDL_DestroyTexture(static_cast<SDL_Texture*>(ImGui::GetIO().Fonts->TexID));
  ImGui_ImplSDL2_Shutdown();
  ImGui::DestroyContext();
  _renderer = nullptr;
}

/// A finger jumps: where the pointer was in the last frame says nothing of where it presses.
bool Overlay::IsCovered(const Vector2& point) const {
  if (!_renderer || !IsOpen()) return false;
  if (_layer && _layer->IsShown() && _layer->Covers(point)) return true;
  return std::ranges::any_of(ImGui::GetCurrentContext()->Windows, [&](const ImGuiWindow* window) {
    return window->Active && !window->Hidden && window->Rect().Contains({point.x, point.y});
  });
}

bool Overlay::Handle(const SDL_Event& event) {
  if (_opensWithKey && event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F1) {
    // The key works without a renderer too, and ImGui never hears of it.
    _isVisible = !_isVisible;
    return true;
  }
  bool isOpen = _renderer && IsOpen();
  if (isOpen) ImGui_ImplSDL2_ProcessEvent(&event);
  bool isMeant = isOpen && ImGui::GetIO().WantCaptureMouse;
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      isMeant = IsCovered(Vector2(event.button.x, event.button.y));
      if (event.button.button != SDL_BUTTON_LEFT) return isMeant;
      // Remembered until the release, so that moves and Draw know whose press it is.
      _isGameHeld = !isMeant;
      if (isMeant) _held = Vector2(event.button.x, event.button.y);
      return isMeant;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) return isMeant;
      _isGameHeld =
          false;  // who has heard of the press hears of its end, whatever opened meanwhile
      // Answers whether the press began here, and forgets it in the same step.
      return std::exchange(_held, std::nullopt).has_value();
    case SDL_MOUSEMOTION:
      if (_held) _held = Vector2(event.motion.x, event.motion.y);
      // A drag stays with whoever got the press: one begun on a panel is kept from the game even
      // outside of it, and one begun on the game goes on across a panel.
      return _held || (isMeant && !_isGameHeld);
    case SDL_MOUSEWHEEL:
      return isMeant;
    case SDL_KEYDOWN:
      return isOpen && ImGui::GetIO().WantTextInput;
    default:
      return false;
  }
}

void Overlay::Draw() {
  if (!_renderer) return;
  if (!IsOpen()) return ImGui::ClearActiveID();  // nothing stays pressed until it opens again
  ImGui_ImplSDL2_NewFrame();
  // Handle has told ImGui of the game's press as well, so the button is cleared before the frame
  // begins.
  if (_isGameHeld) ImGui::GetIO().MouseDown[0] = false;
  ImGui::NewFrame();
  if (_isVisible) DrawPanels();
  // If the layer fails midway, windows it has begun may still be open, and they must be ended
  // before Render.
  if (_layer && _layer->IsShown() && !Guarded("The developers' layer", [&] { _layer->Draw(); })) {
    ImGui::ErrorCheckEndFrameRecover(nullptr);
  }
  ImGui::Render();
  Render(_renderer, *ImGui::GetDrawData());
}

void Overlay::DrawPanels() {
  const auto panels = _panels;  // one may add or remove others
  for (std::size_t i = 0; i < panels.size(); ++i) {
    const auto& [name, draw] = panels[i];
    // A panel drawn earlier in this loop may have removed this one, and what its function refers
    // to may be gone.
    if (!Has(name)) continue;
    // The first panel is open, below the titles of the others.
    std::size_t row = i == 0 ? panels.size() - 1 : i - 1;
    // With three panels the rows are 2, 0 and 1, so they stand at 108, 60 and 84. Once means that
    // a window moved by hand stays where it was put.
    ImGui::SetNextWindowPos({20, 60 + 24 * static_cast<float>(row)}, ImGuiCond_Once);
    ImGui::SetNextWindowSize({380, 420}, ImGuiCond_Once);
    ImGui::SetNextWindowCollapsed(i > 0, ImGuiCond_Once);
    if (ImGui::Begin(name.c_str()) && !Guarded("The panel " + name, draw)) {
      ImGui::ErrorCheckEndWindowRecover(nullptr);  // what the panel has begun and not ended
    }
    // ImGui wants End after Begin even when Begin answered false, as for a collapsed window.
    ImGui::End();
  }
}

}  // namespace ambervine
