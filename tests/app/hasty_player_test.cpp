/*
 * Plays the guided game with random taps through several starts on one data folder and collects
 * whatever a careless player must not meet: logged errors, a lesson that never ends, gems lost
 * unasked, and purchases from a button that has only just appeared. Play repeats TapSomething,
 * which picks a place and taps it; Wait runs the frames between and records the buttons on screen,
 * from which the next place and the age of a price button are taken.
 */
#include <chrono>
#include <cstdlib>
#include <map>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "app/guided_game.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/random.h"
#include "engine/storage/files.h"
#include "ui/kit/buy_button.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine::app {
namespace {

/// A new player who reads nothing: he taps where a hand does, on any button, on places and beside
/// them, often several times. Whatever asks before it takes his gems gets no answer but "No".
class HastyPlayer {
 public:
  explicit HastyPlayer(std::uint64_t seed) : _random(seed) {}

  // Each call is a new start on the same folder. The wall clock is moved on by the whole seconds
  // already played, so after a first run of 1.5 minutes the next begins at least 90 seconds later.
  // The game lives only as long as the call, and _game with it.
  void Play(double minutes) {
    GuidedGame game(_folder.GetPath());
    _game = &game;
    game.engine.wallClock.Shift(std::chrono::seconds(static_cast<int>(_seconds)));
    game.Start();
    _money = Money();
    for (const double end = _seconds + minutes * 60; _seconds < end;) TapSomething();
    for (const auto& entry : game.log.Entries()) {
      if (entry.level == LogLevel::Error) faults.push_back(entry.message);
    }
    // The keys are addresses of buttons that go with this game; a button of the next one could get
    // the same address and inherit its age.
    _shown.clear();
  }

  std::vector<std::string> faults;
  int bought = 0;

 private:
  /// A button with a price, since it is where it is.
  struct Shown {
    Vector2 place{0, 0};
    double since = 0;
    std::int64_t frame = 0;
  };

  double Money() { return _game->Get<economy::ICurrencyService>().MoneyController().GetAmount(); }
  bool Happens(int percent) { return _random.Range(0, 100) < percent; }

  void Wait(double seconds) {
    Engine& engine = _game->engine;
    for (const double end = _seconds + seconds; _seconds < end; _seconds += Clock::kFixedStep) {
      engine.Frame();
      _buttons.clear();
      const Vector2 screen = engine.view.Size();
      for (const SeenElement& seen :
           ElementWalk::Through(engine.scenes, screen, ElementWalk::Purpose::Touch)) {
        auto* button = dynamic_cast<ui::Button*>(seen.element);
        const Rect place = seen.OnScreen();
        if (!button || seen.opacity < 0.5f || !Rect{{0, 0}, screen}.Contains(place.Center()))
          continue;
        _buttons.push_back(place.Center());
        if (!dynamic_cast<ui::BuyButton*>(button)) continue;
        Shown& shown = _shown[button];
        // A button counts as new if the last walk did not see it or if it has left its recorded
        // centre. Last seen in frame 10 and back in 12, it is new, as 10 + 1 < 12; while it slides
        // in, its age keeps starting again.
        const bool isNew =
            shown.frame + 1 < engine.clock.FrameNumber() || !place.Contains(shown.place);
        if (isNew) shown = {place.Center(), _seconds};
        shown.frame = engine.clock.FrameNumber();
      }
      WatchLesson();
    }
  }
  void WatchLesson() {
    constexpr double kLongest = 150;  // seconds in which he learns nothing
    if (std::string now = _game->Lesson(); now != _lesson) {
      _lesson = now;
      _lessonSince = _seconds;
    }
    if (_lesson.empty() || _seconds < _lessonSince + kLongest) return;
    faults.push_back("he is caught in " + _lesson);
    // Starting the count again gives one fault for each further 150 seconds, not one for each
    // frame.
    _lessonSince = _seconds;
  }

  // With a hand and buttons on screen, the hand gets 70% of the taps, a button 0.3 x 70 = 21%, and
  // the other 9% go to a zone or a random point.
  Vector2 ChoosePlace() {
    if (auto hand = _game->HandsPlace(); hand && Happens(70)) return *hand;
    if (!_buttons.empty() && Happens(70)) {
      return _buttons[static_cast<std::size_t>(
          _random.Range(0, static_cast<int>(_buttons.size())))];
    }
    auto zones = _game->Get<zones::IZonesSystem>().All();
    auto* zone = dynamic_cast<zones::AmbervineZoneController*>(
        zones[static_cast<std::size_t>(_random.Range(0, static_cast<int>(zones.size())))]);
    if (zone && zone->AmbervineView() && Happens(70)) {
      return _game->Get<world::CameraService>().Camera().WorldToScreen(
          zone->AmbervineView()->Object().Position());
    }
    return {_random.Range(20.0f, View::kWidth - 20), _random.Range(90.0f, View::kHeight - 20)};
  }
  void TapSomething() {
    if (_game->player.CanTap("TwoButtonsGenericPopup/decline")) {
      _game->player.Tap("TwoButtonsGenericPopup/decline");
    }
    if (_game->IsSeen("ScreenPointer/trail")) _game->Follow();
    const bool isGuided = _game->HandsPlace().has_value();
    const Vector2 place = ChoosePlace();
    Wait(_random.Range(0.05f, 0.35f));
    // The place stays the same for the whole burst, so later taps hit whatever has meanwhile come
    // under the finger.
    for (int taps = Happens(30) ? _random.Range(2, 5) : 1; taps > 0; --taps) {
      Tap(place, isGuided);
      Wait(_random.Range(0.08f, 0.3f));
    }
  }
  void Tap(Vector2 place, bool isGuided) {
    Ref<Element> hit = _game->engine.view.ElementAt(place);
    auto button = hit ? hit->Object().GetInParents<ui::BuyButton>() : nullptr;
    const double shownFor = button ? _seconds - _shown[button.Get()].since : 0;
    // Gems, money and the button's age are read before the tap, since the tap may change them all.
    const int gems = _game->Get<economy::ICurrencyService>().GetGems();
    _money = Money();
    _game->engine.input.Tap(place);
    Wait(0.05);
    // He declines each question, so a larger loss was never agreed to. From 100 gems, 90 left
    // still passes and 89 is a fault.
    if (_game->Get<economy::ICurrencyService>().GetGems() < gems - kSmallSum) {
      faults.push_back("gems went without a question");
    }
    if (!button || Money() >= _money) return;
    ++bought;
    if (shownFor < kSeen && !isGuided) {
      faults.push_back("bought after " + std::to_string(shownFor) +
                       " s: " + NameOf(button->Object()));
    }
  }
  static std::string NameOf(const SceneObject& object) {
    Ref<SceneObject> parent = object.Parent();
    return (parent ? NameOf(*parent) + "/" : "") + object.Name();
  }

  static constexpr double kSeen = 0.4;  // seconds; it slides into its place before
  static constexpr int kSmallSum = 10;  // gems

  TemporaryFolder _folder;
  Random _random;
  GuidedGame* _game = nullptr;
  double _seconds = 0, _money = 0;
  std::map<const ui::Button*, Shown> _shown;
  std::vector<Vector2> _buttons;
  std::string _lesson;
  double _lessonSince = 0;
};

TEST(AHastyPlayer, LearnsAndBuysNothingByMistake) {
  const char* seed = std::getenv("AMBERVINE_SEED");
  HastyPlayer player(seed ? std::strtoull(seed, nullptr, 10) : 4);
  for (double minutes : {1.5, 2.0, 4.0}) player.Play(minutes);  // the program is killed in between
  EXPECT_THAT(player.faults, testing::IsEmpty());
  // Without a single purchase, the checks on buying would pass without having tested anything.
  EXPECT_GT(player.bought, 0);
}

}  // namespace
}  // namespace ambervine::app
