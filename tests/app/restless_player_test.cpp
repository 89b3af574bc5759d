/*
 * Plays the game with random but seeded input and reports where it gets stuck. A step may first
 * disturb the game, through a build, a held answer or a new window shape, and then looks for a
 * button that would really hear a tap. Each round ends with the way home or, while a lesson runs,
 * with getting on in it. A failure to move on is kept as text with the open menus and the last
 * steps, and the tests expect no such text.
 */
#include <algorithm>
#include <cstdlib>
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "app/content_with_gems.h"
#include "app/guided_game.h"
#include "app/start.h"
#include "engine/base/random.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "liveops/purchases/purchase_service.h"
#include "tutorial/tutorial_ports.h"
#include "ui/kit/button.h"
#include "ui/travel/travel_ui_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_build_use_case.h"

namespace ambervine::app {
namespace {

int NumberFrom(const char* variable, int otherwise) {
  const char* text = std::getenv(variable);
  return text ? std::atoi(text) : otherwise;
}

/// Presses whatever can be pressed, while builds end, boxes open, the disk is full, and answers
/// come late or never. There must always be something to press, and the back key must lead home.
class RestlessPlayer {
 public:
  // The seed decides the row of draws, so the same number repeats them; without one it is 1.
  // Engine and door are only referred to and must outlive the player.
  RestlessPlayer(Engine& engine, server::FaultyDoor& door)
      : _engine(engine), _door(door), _random(NumberFrom("AMBERVINE_SEED", 1)) {}

  // Play and Learn look at this between rounds only, so a single round can add several before the
  // run stops.
  std::vector<std::string> faults;

  /// So many times he gets lost and goes home.
  void Play(int rounds) {
    for (int round = 0; round < rounds && faults.empty(); ++round) {
      for (int presses = _random.Range(5, 30); presses > 0; --presses) Step();
      GoHome();
    }
  }
  /// As soon as he may. Until then he learns.
  void LeaveForTheFestival(GuidedGame& game) {
    constexpr double kLongest = 600;  // seconds
    Note("to the festival");
    for (double time = 0; !game.player.CanTap("MainMenu/event"); time += 0.3) {
      if (time > kLongest) return Complain("there was no way to the festival");
      if (!game.Follow() && game.Lesson().empty()) game.Hurry();
      _engine.RunFor(0.3);
    }
    game.player.Tap("MainMenu/event");
    game.player.Tap("RotatingEventsMenu/travel");
    Arrive(true);
  }
  /// What he has done there counts for his first quests.
  void ComeHomeFromTheFestival(GuidedGame& game) {
    // Chance may have sent him home already while he played (case 6 in LetSomethingHappen), so he
    // travels only if he is still there.
    if (IsAtFestival()) {
      Travel();
      Arrive(false);
    }
    for (int i = 0; i < 50 && !game.Knows("EMPLOYEE") && faults.empty(); ++i) {
      if (!game.Lesson().empty()) {
        GoOn(game);
      } else if (game.Knows("MISSIONS")) {
        game.FulfilQuests();
        game.ClaimQuests();
      } else {
        game.Hurry();
      }
      _engine.RunFor(1);
    }
    if (!game.Knows("EMPLOYEE")) Complain("he never learnt to hire");
  }
  /// The same in a lesson, in which a hand shows what to press. Afterwards he learns on.
  void Learn(GuidedGame& game, int rounds) {
    // The guide stays set from here on and changes the other methods: no journeys by chance, no
    // new builds during a lesson, GoHome gives way to a lesson, and PressSomething may follow the
    // hand. Play would run under these rules afterwards, so the tests call Learn last.
    _guide = &game;
    for (int round = 0; round < rounds && faults.empty(); ++round) {
      for (int presses = _random.Range(5, 30); presses > 0; --presses) {
        // In 30 of 100 presses he ignores the hand. In the others Step fills in only when Follow
        // finds nothing to do.
        if (Happens(30) || !game.Follow()) Step();
      }
      game.Lesson().empty() ? GoHome() : GoOn(game);
    }
  }

 private:
  void Step() {
    if (Happens(20)) LetSomethingHappen();
    if (Happens(10)) ChangeWindow();
    if (Happens(20)) PressKeys();
    PressSomething();
  }
  template <class T>
  T* Find() {
    // Null as long as the Game scene is absent or not yet playing. GoHome takes that for a journey
    // under way; other callers must check, or have just found another service there.
    Ref<Scene> game = _engine.scenes.Find("Game");
    return game && IsPlaying(*game) ? &game->Services().Get<T>() : nullptr;
  }
  static bool IsPlaying(Scene& game) { return game.Services().Get<shell::IGameRoot>().IsPlaying(); }
  // Draws 0 to 99, so 20 is true for 0 to 19.
  bool Happens(int percent) { return _random.Range(0, 100) < percent; }
  template <class List>
  auto& AnyOf(List& list) {
    // The list must not be empty, since the index is drawn without a check: with 3 entries it is
    // 0, 1 or 2. The result refers into the list.
    return list[static_cast<std::size_t>(_random.Range(0, static_cast<int>(list.size())))];
  }
  /// He drags its edges, whatever is open.
  void ChangeWindow() {
    const std::vector<float> widths{540, 1100, 1280, 1707, 2276};
    const float width = AnyOf(widths);
    Note(std::to_string(static_cast<int>(width)) + " wide");
    _engine.view.SetShape({width, 960});
  }
  void PressKeys() {
    std::string keys{'\r', ' ', '\t', Input::kBackTab};
    for (int presses = _random.Range(1, 6); presses > 0; --presses) {
      Note("(a key)");
      _engine.input.PressKey(AnyOf(keys));
      _engine.RunFor(_random.Range(0.02f, 0.6f));
    }
  }
  void Note(const std::string& what) {
    constexpr std::size_t kRemembered = 25;
    _trail.push_back(what);
    if (_trail.size() > kRemembered) _trail.pop_front();
  }
  void Complain(const std::string& what) {
    std::string fault = what + ", with open:";
    if (auto* screens = Find<ui::AmbervineUISystem>()) {
      for (const auto& menu : screens->MenusStack()) fault += " " + menu->Object().Name();
    }
    fault += "; before:";
    for (const std::string& step : _trail) fault += " " + step;
    faults.push_back(fault);
  }
  static std::string NameOf(const SceneObject& object) {
    Ref<SceneObject> parent = object.Parent();
    return (parent ? NameOf(*parent) + "/" : "") + object.Name();
  }

  /// Somewhere on a button that hears of it.
  std::optional<Vector2> FindButton() {
    const Vector2 screen = _engine.view.Size();
    // Gathers the buttons in use, then draws from them until one passes the test of a real tap. An
    // empty result means that none did at the point drawn for it, so PressSomething looks again a
    // moment later.
    auto seen = ElementWalk::Through(_engine.scenes, screen, ElementWalk::Purpose::Touch);
    std::vector<const SeenElement*> buttons;
    for (const SeenElement& one : seen) {
      if (one.isInteractable && dynamic_cast<ui::Button*>(one.element)) buttons.push_back(&one);
    }
    auto* filter = Find<ui::FilteredInputModule>();
    while (!buttons.empty()) {
      auto& chosen = AnyOf(buttons);
      const Rect rect = chosen->OnScreen();
      const Vector2 place = Happens(50) ? rect.Center()
                                        : rect.position + Vector2(rect.size.x * _random.Value(),
                                                                  rect.size.y * _random.Value());
      const SceneObject& object = chosen->element->Object();
      Ref<Element> hit =
          Rect{{0, 0}, screen}.Contains(place) ? _engine.view.ElementAt(place) : nullptr;
      // The tap may land on something inside the button, so the nearest button upwards from the
      // hit counts. If that is another one or none, the chosen button wouldn't hear it.
      Ref<ui::Button> heard = hit ? hit->Object().GetInParents<ui::Button>() : nullptr;
      if (heard.Get() == chosen->element && (!filter || filter->IsClickable(object))) {
        Note(NameOf(object));
        return place;
      }
      // The refused one goes by way of the last place. The list shrinks each time, so the loop
      // ends.
      std::swap(chosen, buttons.back());
      buttons.pop_back();
    }
    return std::nullopt;
  }
  std::optional<Vector2> FindPlace() {
    auto* zones = Find<zones::IZonesSystem>();
    if (!zones) return std::nullopt;
    auto all = zones->All();
    auto* zone = dynamic_cast<zones::AmbervineZoneController*>(AnyOf(all));
    if (!zone || !zone->AmbervineView()) return std::nullopt;
    Note("at " + zone->Model().id);
    return Find<world::CameraService>()->Camera().WorldToScreen(
        zone->AmbervineView()->Object().Position());
  }

  void PressSomething() {
    constexpr double kLongestRest = 20;  // seconds; a curtain may be down
    for (double rest = 0; rest < kLongestRest; rest += 0.25) {
      // A button must be found even when a zone is tapped in its stead, so a screen without one
      // doesn't count as playable unless the hand leads on.
      if (auto button = FindButton()) {
        auto place = Happens(20) ? FindPlace() : std::nullopt;
        for (int taps = Happens(15) ? 2 : 1; taps > 0; --taps) {
          _engine.input.Tap(place.value_or(*button));
          _engine.RunFor(_random.Range(0.02f, 0.6f));
        }
        if (Happens(10)) _engine.input.PressBack();
        return;
      }
      if (_guide && _guide->Follow()) return;
      // The screen may be waiting for an answer that a disturbance holds back, and that wait would
      // otherwise be reported as a fault.
      LetAnswersCome();
      _engine.RunFor(0.25);
    }
    Complain("there was nothing to press");
  }

  void GoHome() {
    constexpr double kLongest = 20, kLongestJourney = 120;
    LetAnswersCome();
    ui::Player player(_engine);
    Note("home");
    double journey = 0;
    for (double time = 0; !player.IsHome(); time += 0.5) {
      if (_guide && !_guide->Lesson().empty()) return GoOn(*_guide);
      if (time > kLongest) return Complain("there was no way home");
      auto* screens = Find<ui::AmbervineUISystem>();
      if (!screens) {
        // A journey has its own limit of 120 seconds. The 20 seconds for finding home start afresh
        // after it, so a slow journey doesn't use them up.
        time = 0;
        journey += 0.5;
        if (player.CanTap("WelcomeMenu/claim")) player.Tap("WelcomeMenu/claim");
        if (journey > kLongestJourney) return Complain("a journey never ended");
      } else if (player.CanTap("OneButtonGenericPopup/accept")) {
        player.Tap("OneButtonGenericPopup/accept");
      } else if (time > 0 && player.CanTap("TwoButtonsGenericPopup/accept")) {
        player.Tap("TwoButtonsGenericPopup/accept");  // he leaves without his changes
      } else if (screens->TopMostMenu()) {
        _engine.input.PressBack();
      } else {
        _engine.input.Tap({3, 3});  // a lesson has begun, and somebody speaks
      }
      _engine.RunFor(0.5);
    }
  }

  void GoOn(GuidedGame& game) {
    constexpr double kLongest = 200;  // seconds
    LetAnswersCome();
    const std::string lesson = game.Lesson();
    const bool isByKeys = Happens(50);
    Note("on with " + lesson + (isByKeys ? " by keys" : ""));
    // Done as soon as the lesson differs, be it the next one or none. Keys or hand were chosen
    // once and hold until then.
    for (double time = 0; game.Lesson() == lesson; time += 0.3) {
      if (time > kLongest) return Complain("the lesson didn't go on");
      if (game.player.CanTap("OneButtonGenericPopup/accept")) {
        game.player.Tap("OneButtonGenericPopup/accept");
      } else if (!isByKeys) {
        game.Follow();
      } else if (Happens(5)) {
        _engine.input.PressBack();
      } else {
        _engine.input.PressKey(Happens(10) ? '\t' : '\r');
      }
      _engine.RunFor(0.3);
    }
  }

  void LetAnswersCome() {
    _door.HoldAnswers(false);
    _engine.http.SetWaitsForReplies(true);
  }
  void LetSomethingHappen() {
    auto* zones = Find<zones::IZonesSystem>();
    // Zones prove that the game is playing, so the lookups below are used without a check.
    if (!zones) return;
    // Draws 0 to 7. Step calls this in 20 of 100 steps, so a box comes about once in 40 steps, and
    // a journey, which needs another 15 of 100, about once in 267.
    switch (_random.Range(0, 8)) {
      case 0:
      case 1:
        return ChangeABuild(*zones);
      case 2: {
        Note("(a box)");
        kernel::GachaPrizesModel card;
        card.json = "TOKEN_CARD_RUNNER";
        card.value = 1;
        return Find<liveops::IPurchaseScreens>()->OpenChest({card}, "GEM_CHEST");
      }
      case 3: {
        Note("(a full disk)");
        auto& bus = _engine.Services().Get<kernel::IMessageBusGlobalSubscriber>();
        // No disk is filled; only the message of a failed save goes out. The empty text follows
        // shortly, so the game meets the error and what comes after it.
        bus.Notify(kernel::LocalSaveEvent("LocalSave.json: No space left on device"));
        _engine.RunFor(_random.Range(0.02f, 0.3f));
        return bus.Notify(kernel::LocalSaveEvent(""));
      }
      case 4:
        Note("(late answers)");
        _engine.http.SetWaitsForReplies(false);
        return _door.HoldAnswers(true);
      case 5:
        return LetAnswersCome();
      case 6:
        if (_guide || !Happens(15)) return;
        return Travel();
      default:
        Note("(a lost answer)");
        for (const char* route : {"User/UsePremiumName", "Spin/Launch", "InGame/Purchase"}) {
          _door.SetFault(route, Happens(50) ? server::Fault::LostReply : server::Fault::None, 1);
        }
    }
  }
  bool IsAtFestival() {
    auto* cities = Find<world::CitySystem>();
    return cities && cities->IsEvent();
  }
  void Travel() {
    Note("(a journey)");
    // Held answers could keep the journey from ending. The game must be playing, as the service
    // below is used unchecked; both callers have seen to that.
    LetAnswersCome();
    const bool isAway = IsAtFestival();
    auto& travel = *Find<ui::TravelUIService>();
    isAway ? travel.TravelToMainCity() : travel.TravelToNextCity(true);
  }
  void Arrive(bool atFestival) {
    constexpr double kLongest = 60;  // seconds
    ui::Player player(_engine);
    // Home alone isn't enough: just after the start he can still be at home in the city he leaves.
    // IsAtFestival alone isn't either, as it is false while nothing plays.
    for (double time = 0; !player.IsHome() || IsAtFestival() != atFestival; time += 0.5) {
      if (time > kLongest) return Complain("a journey never ended");
      if (player.CanTap("WelcomeMenu/claim")) player.Tap("WelcomeMenu/claim");
      _engine.RunFor(0.5);
    }
  }
  void ChangeABuild(zones::IZonesSystem& zones) {
    for (zones::ZoneController* zone : zones.All()) {
      // Ends at most one build, the first that passes the toss. With two under way both are spared
      // in 0.4 * 0.4, or 16 of 100 cases, and then a new one may begin.
      if (!zone->Build->IsBuilding() || !Happens(60)) continue;
      Note("(built " + zone->Model().id + ")");
      return zone->Build->FinishBuildingProcess(false);
    }
    if (_guide && !_guide->Lesson().empty()) return;  // there no player can begin one
    auto all = zones.All();
    const std::string& id = AnyOf(all)->Model().id;
    if (Find<zones::ZoneBuildUseCase>()->LevelUpZone(id)) Note("(builds " + id + ")");
  }

  Engine& _engine;
  server::FaultyDoor& _door;
  Random _random;
  GuidedGame* _guide = nullptr;
  std::deque<std::string> _trail;
};

// One starting point. The name becomes part of the test's name, so it must be unique and made of
// letters, digits or underscores.
struct Trial {
  const char* name;
  const char* save;
  bool isAtFestival = false;
};

int Rounds() {
  return NumberFrom("AMBERVINE_ROUNDS", 2);
}

class ARestlessPlayer : public testing::TestWithParam<Trial> {};

TEST_P(ARestlessPlayer, AlwaysFindsHome) {
  constexpr double kThursday = 72, kFriday = 96;  // hours after the first start of a test
  TemporaryFolder folder;
  const Trial& trial = GetParam();
  PutSave(folder.GetPath(), PlayedSave(trial.save));
  ContentWithGems content(3000);
  // This first game is a temporary and gone at the end of the statement, before the next one opens
  // the same folder a day later.
  if (trial.isAtFestival) Start(folder.GetPath(), kThursday, content.GetPath()).Arrive();
  Start start = Start::WithDoor(folder.GetPath(), kFriday, content.GetPath());
  start.Arrive();
  if (trial.isAtFestival) {
    start.Get<ui::TravelUIService>().TravelToEventCity();
    // Waits until home is gone, or the city he leaves could pass for the one he arrives in.
    start.player.WaitUntil([&] { return !start.player.IsHome(); }, 10);
    start.Arrive();
  }
  start.Get<economy::ICurrencyService>().MoneyController().AddAmount(1e6);
  RestlessPlayer player(start.engine, *start.door);
  player.Play(Rounds());
  EXPECT_THAT(player.faults, testing::IsEmpty());
  start.engine.scenes.NotifyQuit();
}

INSTANTIATE_TEST_SUITE_P(
    Everywhere, ARestlessPlayer,
    testing::Values(Trial{.name = "Beginner", .save = "vantry-8-minutes"},
                    Trial{.name = "Grower", .save = "vantry-40-minutes"},
                    Trial{.name = "Leaver", .save = "vantry-113-minutes"},
                    Trial{.name = "Newcomer", .save = "pellavy-55-minutes"},
                    Trial{.name = "Visitor", .save = "vantry-113-minutes", .isAtFestival = true}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(ARestlessLearner, GoesOnAllTheSame) {
  TemporaryFolder folder;
  std::optional<server::FaultyDoor> door;
  GuidedGame game(folder.GetPath());
  // Fills door, which is dereferenced below, and comes before Start, so that the first requests
  // meet it too.
  PutDoor(game.engine, door);
  game.Start();
  RestlessPlayer player(game.engine, *door);
  player.Learn(game, Rounds());
  EXPECT_THAT(player.faults, testing::IsEmpty());
  game.engine.scenes.NotifyQuit();
}

TEST(ARestlessBeginner, LearnsOnWhenHeComesHomeFromTheFestival) {
  constexpr int kSeconds = 180, kHoursToFriday = 96;
  TemporaryFolder folder;
  {
    GuidedGame game(folder.GetPath());
    game.Start();
    // Three minutes of lessons, then he quits. The second game opens the same folder and goes on
    // from there, four days later.
    while (game.engine.clock.Time() < kSeconds) {
      game.Follow();
      game.engine.RunFor(0.3);
    }
    game.engine.scenes.NotifyQuit();
  }
  std::optional<server::FaultyDoor> door;
  GuidedGame game(folder.GetPath());
  game.engine.wallClock.Shift(std::chrono::hours(kHoursToFriday));
  PutDoor(game.engine, door);
  game.Start();
  RestlessPlayer player(game.engine, *door);
  player.LeaveForTheFestival(game);
  player.Play(Rounds());
  player.ComeHomeFromTheFestival(game);
  player.Learn(game, Rounds());
  EXPECT_THAT(player.faults, testing::IsEmpty());
  game.engine.scenes.NotifyQuit();
}

}  // namespace
}  // namespace ambervine::app
