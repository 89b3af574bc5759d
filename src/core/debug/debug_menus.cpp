/*
 * Draws the developers' pages: samples of the controls, the record of server calls, and the
 * player's identity and resources. `ScrolledEditorMenu` frames them: `Enable` marks a page as new,
 * then `DrawEditor` draws the head, opens a scrolling child and has `DrawContent` fill it. The
 * pages are drawn anew each frame, so a control takes the present value of a field and returns the
 * next one, and whatever is open or typed lives in the menu objects. A page with its own `Enable`
 * must call the base, or it reopens where it was last scrolled to.
 */
#include "core/debug/debug_menus.h"

#include <ranges>

#include <imgui.h>

#include "core/debug/game_editor_ui.h"
#include "kernel/boot/kernel.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/server_call_debug.h"
#include "kernel/settings/debug_settings.h"
#include "kernel/user/user_calls.h"

namespace ambervine::core {

using UI = GameEditorUI;

void ScrolledEditorMenu::DrawEditor() {
  // Outside the child window, so it doesn't scroll with the content.
  DrawHead();
  ImGui::BeginChild("scroll");
  // Acts on the window being drawn, so it has to come after `BeginChild`. Once per opening is
  // enough; in every frame it would hold the page at the top.
  if (_isNew) ImGui::SetScrollY(0);
  _isNew = false;
  DrawContent();
  ImGui::EndChild();
}

void TestUIGameEditorMenu::Enable() {
  ScrolledEditorMenu::Enable();
  // Only the first opening sets it; later ones keep the choice.
  if (_name.empty()) _name = _values.front();
  _isIndexOpen = _isNameOpen = _isCollapsibleOpen = false;
}

void TestUIGameEditorMenu::DrawHead() {
  UI::Box("Current SceneController");
  // The kernel is optional, and it may have no current scene. Both cases show an empty line.
  const kernel::SceneModel* scene = _kernel ? _kernel->currentScene() : nullptr;
  ImGui::TextWrapped("%s", scene ? scene->sceneControllerName.c_str() : "");
  UI::Box("Test Settings");
}

void TestUIGameEditorMenu::DrawContent() {
  if (ImGui::Button("TestUI2")) _editor->PushMenu("TestUI2");
  UI::StartBox();
  _toggle = UI::Toggle("Toggle", _toggle);
  UI::SeparatorThin();
  _int = UI::IntField("IntField", _int);
  UI::SeparatorMedium();
  _float = UI::FloatField("FloatField", _float);
  UI::SeparatorWide();
  _text = UI::TextField("TextField", _text);
  UI::EndBox();
  bool isOpen = UI::StartCollapse("Collapsible", _isCollapsibleOpen);
  if (isOpen) {
    _index = UI::ListPicker("ListPickerInt", _index, _values, _isIndexOpen);
    _name = UI::ListPicker("ListPickerStr", _name, _values, _isNameOpen);
  }
  UI::EndCollapse();
  _isCollapsibleOpen = isOpen;
}

void TestUIGameEditorMenu2::DrawHead() {
  UI::Box("Test Settings 2");
}

void TestUIGameEditorMenu2::DrawContent() {
  _text = UI::TextField("IntField", _text);
  UI::BackButton(*_editor);
}

void CoreServerGameEditorMenu::Enable() {
  ScrolledEditorMenu::Enable();
  _echoText = "Not sent";
}

void CoreServerGameEditorMenu::DrawContent() {
  if (ImGui::Button("Echo")) {
    // Set before sending, so that an answer has the last word even if its callback ran at once.
    _echoText = "Sent, not replied";
    _calls.Send<kernel::CallEcho>([](auto& call) { call.voice("Echo test string"); },
                                  [this](kernel::CallEcho&) { _echoText = "echo success"; },
                                  [this](const kernel::CallBase&) { _echoText = "echo fail"; });
  }
  ImGui::SameLine();
  ImGui::TextWrapped("%s", _echoText.c_str());
  // These settings are optional too. `DrawPractice` uses them unchecked and must only be called
  // behind this test.
  if (_practice) DrawPractice();
  DrawCalls();
}

void CoreServerGameEditorMenu::DrawPractice() const {
  UI::SeparatorThin();
  _practice->SendDelay = UI::FloatField("SendDelay", _practice->SendDelay);
  _practice->ReceiveDelay = UI::FloatField("ReceiveDelay", _practice->ReceiveDelay);
  _practice->ForceCallReply = UI::Toggle("ForceCallReply", _practice->ForceCallReply);
  _practice->ForcedCallReplyContent =
      UI::TextField("ForcedCallReplyContent", _practice->ForcedCallReplyContent);
}

void CoreServerGameEditorMenu::DrawCalls() {
  UI::SeparatorThin();
  if (ImGui::Button("Clear")) _record->Clear();
  // The latest entries of the record come first.
  for (const auto& call : std::views::reverse(_record->calls)) {
    // Titles repeat when a route is called again with the same codes. The entry's address keeps
    // the ImGui ids of such rows apart.
    ImGui::PushID(call.get());
    const std::string about = call->route + "  " + std::to_string(call->response_code) + "  " +
                              std::to_string(call->resultCode) + "/" +
                              std::to_string(call->errorCode);
    // One shared pointer remembers the open call, so at most one stays open: opening another
    // replaces it, and the earlier row closes when it is next drawn. Since it shares ownership,
    // the entry lives on even after the record is cleared.
    const bool wasOpen = _shown == call;
    const bool isOpen = UI::StartCollapse(about, wasOpen);
    if (isOpen) {
      ImGui::TextWrapped("%.1f s  %s", static_cast<double>(call->time), call->url.c_str());
      ImGui::TextWrapped("%s", call->call.c_str());
      ImGui::TextWrapped("%s", call->response.c_str());
    }
    UI::EndCollapse();
    ImGui::PopID();
    // Written only on a change. Otherwise each closed row would reset the choice made in another.
    if (isOpen != wasOpen) _shown = isOpen ? call : nullptr;
  }
}

void PlayerInfoGameEditorMenu::Enable() {
  ScrolledEditorMenu::Enable();
  // Typed text that wasn't used is dropped when the page opens again.
  _newLocalUserId = _gameData->LocalUserId();
}

void PlayerInfoGameEditorMenu::LogInAs(const std::string& userId) {
  // The id has to be in place before the event goes out, because the login that follows it uses
  // this id.
  _gameData->SetLocalUserId(userId);
  _messageBus->Notify(kernel::SyncErrorEvent(0));
}

void PlayerInfoGameEditorMenu::DrawContent() {
  if (ImGui::Button("Register")) LogInAs("");
  ImGui::SameLine();
  if (ImGui::Button("Relogin")) LogInAs(_newLocalUserId);
  _newLocalUserId = UI::TextField("LocalUserId", _newLocalUserId);
  ImGui::TextWrapped("ID: %s", _user->id_user.c_str());
  _areResourcesOpen = UI::StartCollapse("Resources", _areResourcesOpen);
  if (_areResourcesOpen) {
    // Goes over the resources of the game data, not those of the user, so one he has no entry for
    // is listed with 0.
    for (const auto& [id, resource] : _gameData->resources) {
      const Observable<int>* amount = _user->resources.Find(id);
      ImGui::TextWrapped("%s %d", id.c_str(), amount ? amount->Value() : 0);
    }
  }
  UI::EndCollapse();
}

}  // namespace ambervine::core
