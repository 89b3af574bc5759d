#pragma once

#include <string>
#include <vector>

namespace ambervine::core {

class GameEditor;

/// The controls of the editor's menus. Each draws where the menu is, and answers the value after
/// what the finger has done to it; the caller stores it.
struct GameEditorUI {
  static inline float toggleSize = 10;  // pixels between a toggle's edge and its mark

  static void Box(const std::string& text);
  /// A frame around what is drawn until `EndBox`.
  static void StartBox();
  static void EndBox();
  static void SeparatorWide();
  static void SeparatorMedium();
  static void SeparatorThin();
  static std::string TextField(const std::string& label, std::string value);
  /// What can't be read as a number leaves the old one, also below.
  static int IntField(const std::string& label, int value);
  static float FloatField(const std::string& label, float value);
  static bool Toggle(const std::string& label, bool value);
  /// A part that opens. Draw what is in it only when this answers true, and call `EndCollapse` in
  /// any case.
  static bool StartCollapse(const std::string& label, bool isOpen);
  static void EndCollapse();
  static int ListPicker(const std::string& label, int current,
                        const std::vector<std::string>& names, bool& isOpen);
  static std::string ListPicker(const std::string& label, const std::string& current,
                                const std::vector<std::string>& names, bool& isOpen);
  static float Slider(const std::string& label, float value, float least, float most);
  /// Answers whether it was pressed.
  static bool BackButton(GameEditor& editor);

  // What the fields show, and read.
  static std::string WriteFloat(float value);  // "3.0", ".5": no zero before the point
  static int ReadInt(std::string text, int old);
  static float ReadFloat(std::string text, float old);
};

}  // namespace ambervine::core
