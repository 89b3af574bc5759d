/*
 * Drives one simulated player through repeated starts on the same data folder, with random damage
 * before each. A round breaks things, notes the money in the newest copy that can still be read,
 * starts a test server and the application, and checks that the game holds no less than that copy.
 * Then it plays a little, so that there are new copies to break next time. The amount of money is
 * the link between rounds: _history gives the zone levels that belong to each amount. Content is
 * mended after the round, while saves and server records stay as they are.
 */
#include <algorithm>
#include <chrono>
#include <map>
#include <optional>

#include <gtest/gtest.h>

#include "app/application.h"
#include "app/ending.h"
#include "economy/currencies/currency_service.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/records/value.h"
#include "game/system/game_system.h"
#include "kernel/data/game_static_model.h"
#include "kernel/save/replaced_saves.h"
#include "kernel/save/save_encoders.h"
#include "kernel/save/save_settings.h"
#include "kernel/server/core_server_settings.h"
#include "server/database.h"
#include "server/test_server.h"
#include "ui/player.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

using server::Fault;

using Levels = std::map<std::string, int>;

/// One player through many starts. Between them something breaks: the save, the server's records,
/// the clocks, the game data, the way to the server.
///
/// Money only ever grows, by whole steps, so that an amount names the moment at which the player
/// had it, and with it the levels that his zones had then.
class Trial {
 public:
  // The content is copied because rounds write into it. The seed fixes the sequence of random
  // draws, so a failing run can be drawn again.
  explicit Trial(std::uint64_t seed) : _random(seed) {
    Assets assets(FindContentFolder());
    _save = LoadContent<kernel::SaveSettings>(assets, "settings/save");
    _key = LoadContent<kernel::CoreServerSettings>(assets, "settings/server").serverHash();
    std::filesystem::copy(FindContentFolder(), _content, std::filesystem::copy_options::recursive);
  }

  void Round() {
    std::string what;
    Break(what);
    SCOPED_TRACE("start " + std::to_string(++_starts) + ":" + what);
    // This must come after the damage, to count just what survived it, and before the server and
    // the application start, since both may write to the same files.
    std::optional<double> newest = MoneyOfNewestCopy();
    {
      LogCapture log;
      // The server asks for the time through the lambda, so it gets whatever Break has put into
      // _serverTime for this start.
      server::TestServer server({.database = _data / "server.sqlite",
                                 .contentFolder = _content,
                                 .signingKey = _key,
                                 .now = [this] { return _serverTime; },
                                 .bringsPlayersBack = true});
      // The addresses are known once the server exists, and they must be in the content before the
      // engine is built on that folder.
      WriteSettings(server);
      if (_isServerDown) {
        for (const char* route : {"Save/SaveData", "Save/LoadData", "bucket"}) {
          server.SetFault(route, Fault::ErrorStatus);
        }
      }
      Engine engine({.dataFolder = _data, .contentFolder = _content});
      // The player's own clock is off by up to about eleven and a half days in either direction,
      // independently of the server's.
      engine.wallClock.Shift(std::chrono::seconds(_random.Range(-1'000'000, 1'000'000)));
      Application application(engine);
      application.Start();
      if (WaitForGame(engine)) {
        Compare(engine, newest);
        Play(engine);
      } else {
        // A start may fail only when the content was broken; a damaged save, lost records or an
        // absent server are no excuse. Broken content may still start, so the reverse is not
        // demanded.
        EXPECT_TRUE(_isContentBroken) << ErrorsOf(log);
        ++_refused;
      }
    }
    // Mending waits until the block above has closed, when the application, the engine and the
    // server are gone.
    Mend();
  }

  int Refused() const { return _refused; }
  int Compared() const { return _compared; }

 private:
  // The upper end of Range is excluded, so Happens(20) is true for the draws 0 to 19, which is 20
  // of 100.
  bool Happens(int percent) { return _random.Range(0, 100) < percent; }

  static std::string ErrorsOf(const LogCapture& log) {
    std::string errors;
    for (const auto& entry : log.Entries()) {
      if (entry.level == LogLevel::Error) errors += entry.message + "\n";
    }
    return errors;
  }

  static bool WaitForGame(Engine& engine) {
    ui::Player player(engine);
    return engine.RunUntil(
        [&] {
          // The welcome menu would keep the game from playing, so its button is looked for, but
          // just on each sixteenth frame.
          bool looks = engine.clock.FrameNumber() % 16 == 0;
          if (looks && player.CanTap("WelcomeMenu/claim")) player.Tap("WelcomeMenu/claim");
          auto game = engine.scenes.FindAll<game::GameSystem>();
          return !game.empty() && game[0]->IsPlaying();
        },
        12);
  }

  void WriteSettings(const server::TestServer& server) {
    Path file = _content / "settings/server.json";
    auto settings = FromJson<Value>(*ReadFile(file));
    Value addresses;
    addresses.Set("4", server.Address());  // localhost
    settings.Set("serverList", std::move(addresses));
    settings.Set("_S3BucketURL", server.BucketAddress());
    settings.Set("_geoIpURL", server.GeoIpAddress());
    WriteFile(file, ToJson(settings));
  }

  // Damage

  void BreakFile(const Path& file) {
    // A missing or empty file is left alone: there is nothing to break, and the draws below need a
    // size above zero.
    std::string bytes = ReadFile(file).value_or("");
    if (bytes.empty()) return;
    int size = static_cast<int>(bytes.size());
    switch (_random.Range(0, 4)) {
      case 0:
        std::filesystem::remove(file);
        return;
      case 1:
        // The new size is below the old one, so at least one byte is lost and perhaps the whole
        // content.
        bytes.resize(static_cast<std::size_t>(_random.Range(0, size)));
        break;
      case 2:
        // The mask 1 + i is never zero, so each step changes the byte it hits. A byte hit by the
        // first two steps is off by 1 ^ 2 = 3.
        for (int i = 0; i < 40; ++i) bytes[_random.Range(0, size)] ^= 1 + i;
        break;
      default:
        bytes = "nonsense";
    }
    WriteFile(file, bytes);
  }

  void BreakContent(std::string& what) {
    const char* files[] = {"zones", "zones", "cities", "resources", "zonesProgress"};
    std::string name = files[_random.Range(0, static_cast<int>(std::size(files)))];
    Path file = _content / ("game/" + name + ".json");
    std::string text = *ReadFile(file);
    // The whole text is kept before the damage, for Mend to write back.
    _mended.emplace_back(file, text);
    _isContentBroken = true;
    if (Happens(50)) {
      // The comma stands one behind the brace that find returns. Without a match, npos + 1 wraps
      // to 0 and the first character goes instead.
      text.erase(text.find("},") + 1, 1);
      what += " a comma of " + name;
    } else {
      // Takes the first full line after the middle, together with the line break before it. Where
      // that line ends too near the end of the file, or has no end, the text stays whole.
      auto start = text.find('\n', text.size() / 2), end = text.find('\n', start + 1);
      if (end < text.size() - 3) text.erase(start, end - start);
      what += " a line of " + name;
    }
    WriteFile(file, text);
  }

  // The kinds of damage are drawn independently, so one start can suffer several or none. Their
  // names gather in the text that a failure shows.
  void Break(std::string& what) {
    _isServerDown = Happens(20);
    if (_isServerDown) what += " no way to the server";
    if (Happens(25)) {
      what += " the save";
      BreakFile(SaveFile());
    }
    if (Happens(15)) {
      what += " the server's records";
      BreakFile(_data / "server.sqlite");
    }
    if (Happens(20)) BreakContent(what);
    // Without a fault the server's clock gains 100 with each start. Round counts the start after
    // this call, so the first has 1'700'000'000 and the third 1'700'000'200.
    _serverTime = 1'700'000'000 + _starts * 100;
    if (Happens(20)) {
      const int times[] = {-5, 0, 1'000, 2'000'000'000, std::numeric_limits<int>::max()};
      _serverTime = times[_random.Range(0, 5)];
      what += " the server's clock";
    }
  }

  void Mend() {
    for (const auto& [file, text] : _mended) WriteFile(file, text);
    _mended.clear();
    _isContentBroken = false;
  }

  // What is left

  Path SaveFile() const {
    Path file = _data;
    // Unlike /, += adds no separator and does not let a path with a leading slash replace _data.
    file += _save.localSaveFilePath;
    return file;
  }

  /// What the player had by the newest copy that is whole and within reach.
  std::optional<double> MoneyOfNewestCopy() {
    kernel::AESDataEncoder encoder(_save.encodeKey, _save.encodeSalt);
    std::vector<std::string> copies = kernel::ReplacedSaves(SaveFile(), encoder).Read();
    try {
      // A save that cannot be decoded throws and is left out of the candidates.
      copies.push_back(encoder.DecodeData(ReadFile(SaveFile()).value_or("")));
    } catch (const std::runtime_error&) {
    }
    if (!_isServerDown) copies.push_back(ServersCopy());
    std::optional<double> money;
    std::int64_t newest = 0;
    for (const std::string& text : copies) {
      Value document;
      try {
        document = FromJson<Value>(text);
      } catch (const JsonError&) {
        continue;
      }
      // The cap keeps a timestamp from the far future from outranking the other copies. The time
      // stands in for the sequence where a document has none.
      std::int64_t time = std::min<std::int64_t>(document["timestamp"].AsInt(),
                                                 kernel::GamePersistentModelBase::kLatestTime);
      std::int64_t sequence = document["sequence"].AsInt(time);
      // The first readable copy is taken whatever its sequence; after that a tie goes to the later
      // one in the list. With sequences 7, 9 and 9 the third gives the money, and the server's
      // copy comes last.
      if (money && sequence < newest) continue;
      newest = sequence;
      money = document["currency"]["money"]["amount"].AsDouble();
    }
    return money;
  }

  std::string ServersCopy() {
    Path records = _data / "server.sqlite", probe = _folder.GetPath() / "probe.sqlite";
    std::error_code error;
    // SQLite keeps recent changes in the -wal file beside the database, so the parts are copied
    // together. Reading the copy leaves the real records untouched before the start. Old probe
    // files go first because copy does not overwrite, and a part that is missing merely sets the
    // error code.
    for (const char* part : {"", "-wal", "-shm"}) {
      std::filesystem::remove(probe.string() + part, error);
      std::filesystem::copy(records.string() + part, probe.string() + part, error);
    }
    LogCapture log;
    server::Database database(probe);
    return kernel::ZipWrapper::DecompressToString(
        database.FindSave(_playerId, _save.remoteSaveFilePath).value_or(""));
  }

  // The game

  static auto& MoneyOf(Engine& engine) {
    return engine.scenes.Find("Game")
        ->Services()
        .Get<economy::ICurrencyService>()
        .MoneyController();
  }
  // The pointers belong to the running game scene. They must be fetched again after a restart, as
  // Play does in each step.
  static std::vector<zones::AmbervineZoneController*> ZonesOf(Engine& engine) {
    std::vector<zones::AmbervineZoneController*> zones;
    for (auto* zone : engine.scenes.Find("Game")->Services().Get<zones::IZonesSystem>().All()) {
      if (auto* ours = dynamic_cast<zones::AmbervineZoneController*>(zone)) zones.push_back(ours);
    }
    return zones;
  }

  void Compare(Engine& engine, std::optional<double> newest) {
    // The id is taken before the early return because ServersCopy needs it in the next round, even
    // if this one compares nothing.
    _playerId = engine.Services().Get<kernel::GameStaticModel>().LocalUserId();
    if (!newest || _isContentBroken) return;
    ++_compared;
    double money = MoneyOf(engine).GetAmount();
    EXPECT_GE(money, *newest);
    for (const auto* zone : ZonesOf(engine)) {
      const std::string& id = zone->Model().id;
      // A copy with 1'003'000 demands at least the levels noted for that amount. An amount or zone
      // without a note counts as level 0.
      EXPECT_GE(zone->Model().level, _history[*newest][id]) << id;
    }
  }

  void Play(Engine& engine) {
    double before = MoneyOf(engine).GetAmount();
    Levels levels = _history[before];
    for (int i = _random.Range(1, 4); i > 0; --i) {
      if (!WaitForGame(engine)) return;  // it may have started over with another copy
      // Another amount means that another copy was loaded, so the levels noted for that one apply
      // from here.
      if (MoneyOf(engine).GetAmount() != before) levels = _history[MoneyOf(engine).GetAmount()];
      auto zones = ZonesOf(engine);
      if (!zones.empty()) {
        auto* zone = zones[_random.Range(0, static_cast<int>(zones.size()))];
        if (zone->CanBeUpgraded()) zone->BuildInstantly();
      }
      for (const auto* zone : zones) {
        int& level = levels[zone->Model().id];
        level = std::max(level, zone->Model().level);
      }
      // The trial's own counter grows, not the loaded amount, so no amount is used twice. If
      // 1'005'000 was reached and a copy with 1'002'000 came back, the next is still 1'006'000.
      _money += 1000;
      MoneyOf(engine).SetAmount(_money);
      before = _money;
      // The note is made before the save is asked for, so a copy written from that save finds its
      // levels here.
      _history[_money] = levels;
      auto& running = *engine.scenes.FindAll<game::GameSystem>()[0];
      Happens(50) ? running.SaveNow() : running.SaveSoon();
      engine.RunFor(0.2);
    }
    if (Happens(70)) Ending::Quit(engine);  // else it is killed
  }

  // The folder is declared first because the two paths below are initialized from it.
  TemporaryFolder _folder;
  Path _content = _folder.GetPath() / "content", _data = _folder.GetPath() / "data";
  Random _random;
  kernel::SaveSettings _save;
  std::string _key, _playerId;
  int _serverTime = 0;
  bool _isServerDown = false, _isContentBroken = false;
  std::vector<std::pair<Path, std::string>> _mended;  // files of the content, as they were
  // Amounts serve as keys by exact comparison, which holds for doubles because they are whole
  // numbers in steps of 1000.
  std::map<double, Levels> _history;
  double _money = 1'000'000;
  int _starts = 0, _refused = 0, _compared = 0;
};

/// `tools/damage-saves` makes 300 starts of it.
TEST(Damage, NeverCostsThePlayerWhatACopyStillHolds) {
  const char* wanted = std::getenv("AMBERVINE_STARTS");
  const char* seed = std::getenv("AMBERVINE_SEED");
  int starts = wanted ? std::atoi(wanted) : 8;
  Trial trial(seed ? std::strtoull(seed, nullptr, 10) : 1);
  // The loop stops at the first failure, since later starts would build on a state that is already
  // wrong.
  for (int i = 0; i < starts && !testing::Test::HasFailure(); ++i) trial.Round();
  std::printf("%d starts: %d compared with what was left, %d refused with a message\n", starts,
              trial.Compared(), trial.Refused());
}

}  // namespace
}  // namespace ambervine::app
