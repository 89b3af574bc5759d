#pragma once

#include <memory>
#include <string>
#include <utility>

#include "engine/base/ref.h"
#include "engine/storage/files.h"
#include "engine/view/camera.h"
#include "engine/view/touches.h"

struct SDL_Window;

namespace ambervine {

class Clock;
class Icons;
class Input;
class MarkBoard;
class Overlay;
class Rehearsal;
class Scenes;
class Stage;
class WorldPainter;

/// Shows the scenes: the world through the first active camera, the interface over it. With a
/// window it also feeds the input. Without one it draws only when a picture is asked for, and what
/// cameras draw into pictures of their own.
class View {
 public:
  /// The screen has at least so many points. Taller or wider windows show more, up to the most.
  static constexpr float kWidth = 540, kHeight = 960, kMostWidth = 3600, kMostHeight = 1200;
  /// As on a phone; a display need not know how large it is.
  static constexpr float kPointsPerInch = 200;

  View(Scenes& scenes, const Stage& stage, Input& input, const Clock& clock, Icons& icons);
  ~View();
  View(const View&) = delete;
  View& operator=(const View&) = delete;

  Vector2 Size() const { return _size; }
  /// The part of the screen that no notch and no round corner hides.
  Rect SafeArea() const { return {_hiddenStart, _size - _hiddenStart - _hiddenEnd}; }
  /// For a device that tells it, and for tests. A window brings its own size.
  void SetShape(const Vector2& size, float top = 0, float bottom = 0, float left = 0,
                float right = 0);

  /// A device's screen. What a notch and round corners hide at its edges is measured in pixels,
  /// too.
  struct Device {
    Vector2 pixels{kWidth, kHeight};
    float top = 0, bottom = 0, left = 0, right = 0;
  };
  /// A window then opens in that shape.
  void ShowAsOn(const Device& device);

  static bool HasDisplay();
  /// Answers false when there is no display.
  bool OpenWindow(const std::string& title);
  bool HasWindow() const;
  /// For what the desktop does with it. Null without one.
  SDL_Window* DesktopWindow() const;
  /// Nothing of the window is to be seen: the game rests.
  bool IsMinimized() const;
  /// The player wants to leave.
  bool IsClosing() const { return _isClosing; }
  void Close() { _isClosing = true; }

  /// The player only watches now and then: the screen stays on while the window is open.
  void KeepScreenOn();

  /// Asks for a look at the window: it flashes, and its title is the notice until that is hidden.
  void ShowNotice(const std::string& text);
  void HideNotice();
  /// Of the window, with or without one.
  const std::string& Title() const { return _notice.empty() ? _title : _notice; }

  /// Opens a page in the player's browser; without a window it only says so.
  void OpenPage(const std::string& address);

  /// Puts a text where the player can paste it from.
  static void CopyText(const std::string& text);

  /// Writes what is to be seen now as a PNG file, also without a display. With a scale, that many
  /// pixels make a point, and edges are as on a screen; else they are smoother.
  bool SavePicture(const Path& file, float scale = 0);

  /// Off: for now nobody looks or touches, so late updates are left out, which place what is seen.
  bool isWatched = true;

  Color background{0.52f, 0.74f, 0.68f, 1};
  Ref<Camera> MainCamera() const;
  /// The topmost element at a point that catches touches, or none.
  Ref<Element> ElementAt(const Vector2& point) const;
  /// Whether a press there may still mean what stood there a moment ago.
  bool IsHasty(const Vector2& point) { return _touches.IsHasty(point, _size); }
  bool IsOverInterface(const Vector2& point) const { return ElementAt(point) != nullptr; }
  /// From now on it decides which objects hear of touches.
  void SetPointerFilter(Ref<IPointerFilter> filter) { _touches.SetFilter(std::move(filter)); }
  /// What lies over the world, such as prices and moods.
  MarkBoard& Marks() { return *_marks; }
  /// The developers' panels; F1 opens them for developers.
  Overlay& GetOverlay() { return *_overlay; }

  // The frame, in the order in which the engine calls it.
  void ReadEvents();
  void SendPointers() { _touches.Send(_size); }
  void Draw();

 private:
  struct Window;
  void Paint(Painter& painter, WorldPainter& world, bool isOnlyPicture) const;

  Scenes& _scenes;
  const Stage& _stage;
  Input& _input;
  Icons& _icons;
  Touches _touches;
  std::unique_ptr<Overlay> _overlay;
  std::unique_ptr<MarkBoard> _marks;
  std::unique_ptr<Rehearsal> _rehearsal;
  std::unique_ptr<Window> _window;
  Vector2 _size{kWidth, kHeight};
  Vector2 _hiddenStart{0, 0}, _hiddenEnd{0, 0};  // at the left and the top, and opposite
  std::string _title, _notice;
  bool _isClosing = false;
  bool _wasMinimized = false;
};

}  // namespace ambervine
