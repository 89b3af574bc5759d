/*
 * Draws the editor's controls with Dear ImGui, which keeps no values of its own here: a control
 * takes the current value, draws itself at the cursor and returns the value to pass in next frame.
 * Number fields are text fields whose text is filtered and parsed, with the old number as the
 * fallback. Framed controls sit between StartBox and EndBox, and both these and the collapse calls
 * must be paired, because they change ImGui's group and indent stacks.
 */
#include "core/debug/game_editor_ui.h"

#include <algorithm>
#include <cfloat>
#include <string_view>

#include <imgui.h>
#include <imgui_stdlib.h>

#include "core/debug/game_editor.h"
#include "engine/texts/reading.h"

namespace ambervine::core {

namespace {

constexpr float kInBox = 4;  // pixels between a box and what is in it
constexpr int kMostDecimals = 7;

// The Dummy reserves the strip in the layout and becomes the last item, so its rectangle is the
// one to fill.
void Separator(float height) {
  ImGui::Dummy({ImGui::GetContentRegionAvail().x, height});
  ImGui::GetWindowDrawList()->AddRectFilled(ImGui::GetItemRectMin(), ImGui::GetItemRectMax(),
                                            ImGui::GetColorU32(ImGuiCol_Border));
}

/// Begins a row; its control comes next, and takes the rest of the width.
void StartRow(const std::string& label) {
  ImGui::AlignTextToFramePadding();
  ImGui::TextUnformatted(label.c_str());
  ImGui::SameLine();
  // A negative width is measured from the right edge, so the smallest one reaches right up to it;
  // 0 would mean the default width.
  ImGui::SetNextItemWidth(-FLT_MIN);
}

bool ButtonFromLeft(const std::string& caption) {
  ImGui::PushStyleVar(ImGuiStyleVar_ButtonTextAlign, {0, 0.5f});
  // Stops short of the right edge by the box's inner gap, so the button doesn't touch the frame
  // that EndBox draws.
  bool isPressed = ImGui::Button(caption.c_str(), {ImGui::GetContentRegionAvail().x - kInBox, 0});
  ImGui::PopStyleVar();
  return isPressed;
}

template <class T>
T NumberIn(std::string text, std::string_view letters, T old) {
  // Drops every character that can't belong to such a number, so "12px" is read as 12.
  std::erase_if(text, [&](char letter) { return letters.find(letter) == std::string_view::npos; });
  ReadNumber(text, old);
  return old;
}

}  // namespace

void GameEditorUI::StartBox() {
  // The group makes everything drawn until EndBox count as one item, whose rectangle EndBox then
  // measures.
  ImGui::BeginGroup();
  ImGui::Dummy({0, 0});
  ImGui::Indent(kInBox);
}

void GameEditorUI::EndBox() {
  ImGui::Unindent(kInBox);
  ImGui::Dummy({0, 0});
  ImGui::EndGroup();
  // The height comes from the group but the right edge from the window, so boxes are equally wide
  // whatever they hold. The content region is relative to the window, hence the added window
  // position.
  ImVec2 end{ImGui::GetWindowPos().x + ImGui::GetWindowContentRegionMax().x,
             ImGui::GetItemRectMax().y};
  ImGui::GetWindowDrawList()->AddRect(ImGui::GetItemRectMin(), end,
                                      ImGui::GetColorU32(ImGuiCol_Border));
}

void GameEditorUI::Box(const std::string& text) {
  StartBox();
  // The text is passed as an argument, so a percent sign in it isn't taken for a format.
  ImGui::TextWrapped("%s", text.c_str());
  EndBox();
}

void GameEditorUI::SeparatorWide() {
  Separator(16);
}

void GameEditorUI::SeparatorMedium() {
  Separator(10);
}

void GameEditorUI::SeparatorThin() {
  Separator(6);
}

std::string GameEditorUI::TextField(const std::string& label, std::string value) {
  StartRow(label);
  // What follows "##" isn't shown but still identifies the field, so fields in the same ID scope
  // need different labels.
  ImGui::InputText(("##" + label).c_str(), &value);
  return value;
}

int GameEditorUI::ReadInt(std::string text, int old) {
  return NumberIn(std::move(text), "-0123456789", old);
}

float GameEditorUI::ReadFloat(std::string text, float old) {
  return NumberIn(std::move(text), "-.0123456789", old);
}

// Starts from the shortest digits that read back as the same float, then makes sure there is a
// point and drops a lone zero before it: 3 gives "3.0", 0.5 gives ".5" and -0.25 gives "-.25".
std::string GameEditorUI::WriteFloat(float value) {
  char digits[64];
  auto fixed = std::chars_format::fixed;
  std::string text(digits, std::to_chars(digits, std::end(digits), value, fixed).ptr);
  std::size_t point = text.find('.');
  if (point == std::string::npos) {
    point = text.size();
    text += ".0";
  } else if (text.size() > point + 1 + kMostDecimals) {
    // Too many decimals are rounded to seven, then trailing zeros go, but one digit after the
    // point stays: 0.00000001 becomes "0.0000000", then "0.0" and finally ".0".
    text.assign(digits, std::to_chars(digits, std::end(digits), value, fixed, kMostDecimals).ptr);
    text.erase(std::max(text.find_last_not_of('0'), point + 1) + 1);
  }
  // The zero must be the only digit before the point, so "10.5" keeps its own.
  bool isBelowOne = point > 0 && text[point - 1] == '0' && (point == 1 || text[point - 2] == '-');
  if (isBelowOne) text.erase(point - 1, 1);
  return text;
}

int GameEditorUI::IntField(const std::string& label, int value) {
  return ReadInt(TextField(label, std::to_string(value)), value);
}

float GameEditorUI::FloatField(const std::string& label, float value) {
  std::string shown = WriteFloat(value);
  std::string text = TextField(label, shown);
  // Untouched text returns the value itself, since the shown text may be rounded: 0.12345679 is
  // shown as ".1234568" and would change by merely being displayed.
  return text == shown ? value : ReadFloat(std::move(text), value);
}

bool GameEditorUI::Toggle(const std::string& label, bool value) {
  StartRow(label);
  ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, {toggleSize, toggleSize});
  ImGui::Checkbox(("##" + label).c_str(), &value);
  ImGui::PopStyleVar();
  return value;
}

bool GameEditorUI::StartCollapse(const std::string& label, bool isOpen) {
  StartBox();
  // ImGui takes the ID only from "###" on, so the button stays the same one when its arrow
  // changes.
  if (ButtonFromLeft((isOpen ? "▼ " : "▷ ") + label + "###" + label)) isOpen = !isOpen;
  ImGui::Indent(12);
  return isOpen;
}

void GameEditorUI::EndCollapse() {
  ImGui::Unindent(12);
  EndBox();
}

int GameEditorUI::ListPicker(const std::string& label, int current,
                             const std::vector<std::string>& names, bool& isOpen) {
  int count = static_cast<int>(names.size());
  // An index outside the list falls back to the first name; an empty list draws nothing and gives
  // 0.
  if (current < 0 || current >= count) current = 0;
  if (names.empty()) return current;
  ImGui::PushID(label.c_str());
  StartBox();
  StartRow(label);
  if (ImGui::Button((names[current] + "###current").c_str())) isOpen = !isOpen;
  // The mark stays on the entry that was current when the loop began. A pick closes the list,
  // which ends the loop after this row's PopID, so the ID stack stays balanced.
  for (int i = 0, shown = current; isOpen && i < count; ++i) {
    // The row number in the ID keeps equal names apart.
    ImGui::PushID(i);
    ImGui::AlignTextToFramePadding();
    ImGui::TextUnformatted(i == shown ? " > " : " - ");
    ImGui::SameLine();
    if (ButtonFromLeft(names[i])) {
      current = i;
      isOpen = false;
    }
    ImGui::PopID();
  }
  EndBox();
  ImGui::PopID();
  return current;
}

std::string GameEditorUI::ListPicker(const std::string& label, const std::string& current,
                                     const std::vector<std::string>& names, bool& isOpen) {
  if (names.empty()) return current;
  auto found = std::ranges::find(names, current);
  // A name that isn't in the list counts as the first one, which is then returned even without a
  // press.
  int index = found == names.end() ? 0 : static_cast<int>(found - names.begin());
  return names[ListPicker(label, index, names, isOpen)];
}

float GameEditorUI::Slider(const std::string& label, float value, float least, float most) {
  StartBox();
  ImGui::TextUnformatted(label.c_str());
  ImGui::SameLine(0.8f * ImGui::GetWindowWidth());
  ImGui::Text("%.3f", static_cast<double>(value));
  ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x - kInBox);
  // The empty format leaves the bar without a number, as the value already stands above it.
  ImGui::SliderFloat(("##" + label).c_str(), &value, least, most, "");
  EndBox();
  return value;
}

bool GameEditorUI::BackButton(GameEditor& editor) {
  if (!ImGui::Button("Back")) return false;
  editor.PopMenu();
  return true;
}

}  // namespace ambervine::core
