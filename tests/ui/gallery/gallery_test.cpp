/*
 * Shows every screen of the gallery in several languages, sizes and devices and collects what
 * looks wrong. Each round sets the language, the numbers and the device, then shows one screen
 * after another, lets a frame lay it out and walks through its elements. FaultOf judges an element
 * by itself, while the test compares the texts of a screen with each other. The faults are
 * gathered as sentences, so that one run tells them all. The looks that no screen has worn are
 * checked last, once everything has been shown.
 */
#include "ui/gallery/gallery.h"

#include <algorithm>
#include <cmath>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/view/element_walk.h"
#include "engine/view/fonts.h"
#include "ui/kit/button.h"
#include "ui/kit/kit_installer.h"
#include "ui/kit/pages.h"
#include "ui/kit/scroll_lock.h"
#include "ui/kit/scroll_row.h"

namespace ambervine::ui {
namespace {

// The least length of a button's shorter side on the screen.
constexpr float kLeastTarget = 48;

bool MovesAbout(const Widget& widget) {
  // The search begins with the parent, so a list that itself sticks out of the screen isn't
  // excused by its own clipping.
  for (const Widget* around = widget.Whole(); around; around = around->Whole()) {
    if (around->clipsChildren || dynamic_cast<const Pages*>(around)) return true;
  }
  return false;
}

/// A list that ends with a whole entry looks complete, unless arrows say that it goes on.
bool HidesMore(const Scroll& scroll) {
  const int axis = scroll.isSideways ? 0 : 1;
  // A position is that of the centre, so half the size is taken off to get the edge where the part
  // begins.
  auto start = [&](const Widget& part) { return (part.position - part.size / 2.0f)[axis]; };
  auto hasArrows = [](const Widget* part) {
    return dynamic_cast<const ScrollLockAndHideElements*>(part) != nullptr;
  };
  // Nothing can be hidden if there is nothing to scroll, and rows and lists with arrows beside
  // them are let off. A list that can scroll is expected to lie in another widget, whose parts are
  // searched for the arrows.
  if (scroll.Range() == 0 || dynamic_cast<const ScrollRow*>(scroll.Whole()) ||
      std::ranges::any_of(scroll.Whole()->Parts(), hasArrows)) {
    return false;
  }
  constexpr float kLeast = 16;  // points on each side, which tell that an entry is cut
  for (const Widget* list : scroll.Parts()) {
    for (const Widget* entry : list->Parts()) {
      // How much of the entry lies before the end of the list. With a list of 200 and an entry of
      // 80 that begins at 150, 50 are seen; that is more than 16 and less than 64, so the cut is
      // plain. If it began at 190, only 10 would be seen, which is too little to notice.
      const float seen = scroll.size[axis] - start(*list) - start(*entry);
      if (entry->IsShown() && seen > kLeast && seen < entry->size[axis] - kLeast) return false;
    }
  }
  return true;
}

/// What is wrong with an element of a screen, or nothing.
std::string FaultOf(const SeenElement& seen, const Rect& safe) {
  auto* widget = dynamic_cast<const Widget*>(seen.element);
  if (!widget) return "";
  auto* label = dynamic_cast<const Label*>(widget);
  auto* handler = dynamic_cast<const IPointerHandler*>(widget);
  Rect place = seen.OnScreen();
  if (label && !label->text.empty()) {
    // The pads of the look are taken off, because the text has only the room between them.
    const TextLines& lines = label->LinesFor(seen.rect.size.x - label->GetLook().Pads().x);
    if (lines.IsCut()) return "is cut: " + label->text;
    std::string missing = Fonts::Missing(label->text);
    if (!missing.empty()) return "lacks the letters " + missing;
    // A text that isn't found shows its key, so a key on the screen means that this language has
    // no words for it.
    if (label->text.starts_with("UI_")) return "lacks the words of " + label->text;
  }
  if (auto* scroll = dynamic_cast<const Scroll*>(widget); scroll && HidesMore(*scroll)) {
    return "hides that it goes on, since no entry is cut at its end";
  }
  bool isButton = dynamic_cast<const Button*>(handler) != nullptr;
  // The small allowance keeps rounding from failing a button of just the right size.
  if (isButton && std::min(place.size.x, place.size.y) < kLeastTarget - 0.01f) {
    return "is too small to press";
  }
  // Other elements, such as pictures, may reach beyond the safe area.
  bool mustBeSeen = isButton || (label && !label->text.empty());
  Rect visible = place.Overlap(safe);
  bool coversAll = visible.size == safe.size;  // what catches touches beside a popup
  // A point is allowed for rounding: a button 100 wide passes with 99.5 visible and fails with
  // 98.5.
  bool isOutside =
      !coversAll && (visible.size.x < place.size.x - 1 || visible.size.y < place.size.y - 1);
  if (mustBeSeen && isOutside && !MovesAbout(*widget)) return "is outside the screen";
  return "";
}

/// Whether a text lies on another one, as all do in a screen without looks.
bool IsOn(const Rect& text, const Rect& other) {
  Vector2 common = text.Overlap(other).size;
  // The smaller width and the smaller height, which may come from different texts. For 100x20 and
  // 40x30 this is 40x20 = 800, so they must share more than 400.
  Vector2 least = glm::min(text.size, other.size);
  return common.x * common.y > least.x * least.y / 2;
}

std::string PathOf(const SceneObject& object) {
  // Climbs to the root first, so the path reads from the outermost object down to this one.
  Ref<SceneObject> parent = object.Parent();
  return (parent ? PathOf(*parent) + "/" : "") + object.Name();
}

TEST(TheGallery, ShowsEveryScreenWhole) {
  LogCapture log;
  Engine engine;
  engine.Services().Install<KitInstaller>();
  engine.scenes.Register("Gallery", {Gallery::Build});
  engine.scenes.Load("Gallery", LoadMode::Replace);
  Gallery& gallery = *engine.scenes.FindAll<Gallery>().at(0);
  std::vector<std::string> faults;
  const struct {
    const char* language;
    bool isHuge;
    View::Device device;
  } kRounds[] = {{"EN", false, {}},
                 {"ES", true, {}},
                 {"EN", true, {{1080, 2340}, 96, 48}},
                 {"ES", false, {{1536, 2048}}},
                 {"ES", false, {{1920, 1080}}},
                 {"EN", false, {{2340, 1080}, 0, 48, 96, 96}}};
  for (const auto& [language, isHuge, device] : kRounds) {
    engine.texts.SwitchLanguage(language);
    // The flag is static and would outlast the test; the last round leaves it false.
    Gallery::hasHugeNumbers = isHuge;
    engine.view.ShowAsOn(device);
    const Vector2 size = engine.view.Size();
    const std::string round = " (" + std::string(language) + ", " +
                              std::to_string(std::lround(size.x)) + "x" +
                              std::to_string(std::lround(size.y)) + "): ";
    for (int i = 0; i < gallery.Count(); ++i) {
      gallery.Show(i);
      // Places and sizes are known only after a frame.
      engine.Frame();
      std::vector<std::pair<std::string, Rect>> texts;
      for (const SeenElement& seen : ElementWalk::Through(engine.scenes, engine.view.Size())) {
        std::string fault = FaultOf(seen, engine.view.SafeArea());
        auto* label = dynamic_cast<const Label*>(seen.element);
        if (label && !label->text.empty() && !MovesAbout(*label)) {
          // A text is compared with those met before it, so each pair is looked at once. An
          // overlap takes the place of any fault found above, which leaves one fault for each
          // element.
          for (const auto& [text, place] : texts) {
            if (IsOn(seen.OnScreen(), place)) fault = "lies on the text " + text;
          }
          texts.emplace_back(label->text, seen.OnScreen());
        }
        if (fault.empty()) continue;
        faults.push_back(gallery.NameOf(i) + round + PathOf(seen.element->Object()) + " " + fault);
      }
    }
  }
  EXPECT_THAT(faults, testing::IsEmpty());
  EXPECT_EQ(log.Count(LogLevel::Error), 0);

  // The common looks wait for the screens that will wear them.
  auto common = LoadContent<Value>(engine.assets, "style/theme");
  std::string unused;
  for (const std::string& name : engine.Services().Get<Style>().Unused()) {
    // Only names that the common theme doesn't have count as unused.
    if (common[name].IsNone()) unused += name + "\n";
  }
  EXPECT_EQ(unused, "") << "nobody wears this";
}

}  // namespace
}  // namespace ambervine::ui
