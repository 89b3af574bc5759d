/*
 * Gives kit tests an engine with the kit installed, a style to add looks to and helpers for
 * showing, measuring and dragging. Looks have to be added before Show, which lays the screen out
 * in its one frame.
 */
#pragma once

#include <cmath>
#include <sstream>
#include <string>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "ui/kit/kit_installer.h"
#include "ui/menus/screen.h"

namespace ambervine::ui {

/// Shows screens that a test makes, with looks that it adds. Nothing may log an error that it
/// doesn't expect.
class Kit : public testing::Test {
 protected:
  Kit() {
    engine.Services().Install<KitInstaller>();
    style = &engine.Services().Get<Style>();
  }
  ~Kit() override { EXPECT_EQ(log.Count(LogLevel::Error), expectedErrors); }
  template <class T>
  T& Show() {
    T& screen = AddScreen<T>(engine.scenes.Lasting(), "screen");
    screen.Initialize();
    screen.ShowInstantly();
    engine.Frame();
    return screen;
  }
  // Gives x, y, width and height rounded to tenths, so tiny float errors don't matter in a
  // comparison of texts.
  static std::string RectOf(const Widget& widget) {
    Rect rect = widget.GetRect({View::kWidth, View::kHeight});
    std::ostringstream text;
    auto round = [](float value) { return std::round(value * 10) / 10; };
    text << round(rect.position.x) << " " << round(rect.position.y) << " " << round(rect.size.x)
         << " " << round(rect.size.y);
    return text.str();
  }
  // Leaves the finger down: the caller decides when to release.
  void Drag(Vector2 from, Vector2 step, int frames) {
    engine.input.Press(from);
    engine.Frame();
    for (int i = 1; i <= frames; ++i) {
      engine.input.MoveTo(from + step * static_cast<float>(i));
      engine.Frame();
    }
  }
  // Declared before the engine, so it also catches what is logged while the engine is being built.
  LogCapture log;
  int expectedErrors = 0;
  Engine engine;
  Style* style;
};

}  // namespace ambervine::ui
