/*
 * Turns the command line into Options, or into the status with which the program ends. getopt_long
 * splits the arguments, the Read overloads check the values that have a form to keep, and the
 * first bad one stops the reading with a message. Defaults that depend on other options are filled
 * in after the loop, so the order of the arguments doesn't matter to them.
 */
#include "app/options.h"

#include <cstdio>

#include <getopt.h>

#include "app/simulated_device.h"
#include "engine/texts/reading.h"

namespace ambervine::app {

namespace {

constexpr const char* kHelp = R"(Ambervine: run restaurants that grow city by city.

  --headless      run without a window, as fast as the machine can
  --minutes N     how long, in minutes of game time (headless only; 2)
  --trial         let a simple player build up the city, and print how it fares each minute
                    (headless only)
  --festival      he does so at the festival
  --seed N        for everything that is left to chance (headless 1, else another every time)
  --picture FILE  where the headless run leaves its last picture (ambervine.png in the data folder)
  --data FOLDER   where saves and preferences live (headless: nowhere, unless you say where)
  --screen WxH[,TOP[,BOTTOM[,LEFT[,RIGHT]]]]
                  as on a device with so many pixels, of which a notch and round corners hide
                    some, such as 1125x2436,132,102; or as on a device of
                    content/settings/devices.json, such as Tablet or LongPhone,LandscapeLeft
  --scene NAME    open a developers' scene instead of the game: Gallery, FSMDemo,
                    StageDemo, WalkDemo, BundleDemo or Template, a small game with data of its own
  --developer     let F1 open the developers' panels, as it does in a build for developers
  --store         let the shop sell packs for money, too, which nobody pays
  --log           also write what goes as it should, not only warnings and errors
  --help          show this

F11 or Alt+Enter fills the screen, and goes back.
In a build for developers, holding still for a second opens their editor.
)";

// For numbers from zero up: a negative one is refused after it has been read, and so is NaN, which
// fails the comparison.
template <class T>
bool Read(const char* text, T& value) {
  return ReadNumber(text, value) && value >= T{};
}

/// "1125x2436,132,102", or "Tablet"
bool Read(const char* text, View::Device& device) {
  // The list of devices is asked first, so a name found there wins over the reading as numbers.
  if (auto named = FindDevice(text)) {
    device = *named;
    return true;
  }
  int length = 0;
  float &width = device.pixels.x, &height = device.pixels.y;
  constexpr float kMost = 100'000;
  // %n stores how many characters were read and isn't counted in the result, hence 2 for two
  // numbers. "1125x2436,132,102" gives 1125 and 2436 and a length of 9, so the rest is ",132,102".
  if (std::sscanf(text, "%fx%f%n", &width, &height, &length) != 2) return false;
  const char* rest = text + length;
  // The margins may stop after any of them: with ",132,102" the top becomes 132, the bottom 102,
  // and left and right keep their defaults. The negated comparison refuses NaN as well as negative
  // numbers.
  for (float* hidden : {&device.top, &device.bottom, &device.left, &device.right}) {
    if (*rest == '\0') break;
    if (std::sscanf(rest, ",%f%n", hidden, &length) != 1 || !(*hidden >= 0)) return false;
    rest += length;
  }
  // Text left over makes the whole value bad. Margins that face each other must together stay
  // below half of the screen, so that a usable middle remains: 132 + 102 = 234 is well below 2436
  // / 2 = 1218. The upper bound on the size also keeps infinity out.
  return *rest == '\0' && width >= 1 && width < kMost && height >= 1 && height < kMost &&
         device.top + device.bottom < height / 2 && device.left + device.right < width / 2;
}

}  // namespace

std::optional<Options> ReadOptions(int count, char** arguments, int& status) {
  // The letters are just labels for the switch below. As the list of short options is empty, -m
  // isn't accepted in place of --minutes. The entry of zeros ends the table for getopt_long.
  const option known[] = {
      {"headless", no_argument, nullptr, 'x'},    {"minutes", required_argument, nullptr, 'm'},
      {"seed", required_argument, nullptr, 's'},  {"picture", required_argument, nullptr, 'p'},
      {"data", required_argument, nullptr, 'd'},  {"screen", required_argument, nullptr, 'r'},
      {"scene", required_argument, nullptr, 'o'}, {"trial", no_argument, nullptr, 't'},
      {"developer", no_argument, nullptr, 'v'},   {"store", no_argument, nullptr, 'b'},
      {"log", no_argument, nullptr, 'l'},         {"festival", no_argument, nullptr, 'f'},
      {"help", no_argument, nullptr, 'h'},        {nullptr, 0, nullptr, 0},
  };
  Options options;
  // The status for wrong usage, set beforehand so that the error returns needn't mention it. Help
  // is the exception and sets 0.
  status = 2;
  for (int name = 0; (name = getopt_long(count, arguments, "", known, nullptr)) != -1;) {
    bool isGood = true;
    switch (name) {
      case 'x':
        options.isHeadless = true;
        break;
      case 'm':
        isGood = Read(optarg, options.minutes);
        break;
      case 'f':
        options.isFestival = true;
        break;
      case 't':
        options.isTrial = true;
        break;
      case 's':
        // emplace makes the value first and Read fills it in place. A value that is half read does
        // no harm, because a failure discards the options as a whole.
        isGood = Read(optarg, options.seed.emplace());
        break;
      case 'p':
        options.picture = optarg;
        break;
      case 'd':
        options.dataFolder = optarg;
        break;
      case 'r':
        isGood = Read(optarg, options.device.emplace());
        break;
      case 'o':
        options.scene = optarg;
        break;
      case 'v':
        options.isDeveloper = true;
        break;
      case 'b':
        options.hasStore = true;
        break;
      case 'l':
        options.lowestPrinted = LogLevel::Info;
        break;
      case 'h':
        status = 0;
        std::fputs(kHelp, stdout);
        return std::nullopt;
      default:  // getopt has said what is wrong
        return std::nullopt;
    }
    // Checked once for all cases; optarg still points to the value of the option just read.
    if (!isGood) {
      std::fprintf(stderr, "ambervine: \"%s\" does not fit here\n", optarg);
      return std::nullopt;
    }
  }
  // After the loop optind is the index of the first argument that is no option, so a stray word is
  // reported rather than ignored.
  if (optind < count) {
    std::fprintf(stderr, "ambervine: unknown argument \"%s\"; see --help\n", arguments[optind]);
    return std::nullopt;
  }
  // With "--data saves" and no --picture this gives saves/ambervine.png. Without --data the
  // picture goes to the user's data folder, even for a headless run that keeps its saves
  // elsewhere.
  if (options.picture.empty()) {
    options.picture =
        (options.dataFolder.empty() ? UserDataFolder() : options.dataFolder) / "ambervine.png";
  }
  return options;
}

}  // namespace ambervine::app
