/*
 * Reads the style files and works out how widgets look. Add sorts a file into colours, types and
 * entries; NamesOf lists the names whose entries apply to a widget, the most general first; LookOf
 * lays those entries over one another in that order, so that later ones win. Lists and looks are
 * kept once made and don't notice entries added afterwards, so a file has to be in before a widget
 * that needs it is dressed.
 */
#include "ui/kit/style.h"

#include <algorithm>
#include <charconv>

#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/view/wide.h"

namespace ambervine::ui {

namespace {

// In the order of State, whose number is the index here. None needs no word: the entry's own
// members are its look.
constexpr const char* kStates[] = {"", "disabled", "expensive", "selected", "locked", "done"};

float Number(const Value& value) {
  return static_cast<float>(value.AsDouble());
}

Vector2 Pair(const Value& value) {
  return value.Items().size() == 2 ? Vector2(Number(value.Items()[0]), Number(value.Items()[1]))
                                   : Vector2(0, 0);
}

// Four numbers are taken as they stand and two are repeated, so [8, 4] gives 8, 4, 8, 4. A list of
// three falls through to Pair and gives zeros.
std::array<float, 4> Pads(const Value& value) {
  const auto& sides = value.Items();
  if (sides.size() == 4) {
    return {Number(sides[0]), Number(sides[1]), Number(sides[2]), Number(sides[3])};
  }
  Vector2 pair = sides.empty() ? Vector2(Number(value)) : Pair(value);
  return {pair.x, pair.y, pair.x, pair.y};
}

// An unknown word is logged and read as the first in the list, so the order there decides the
// fallback: a misspelt place becomes "start". The list can't be empty.
template <class T>
T OneOf(const Value& value, std::initializer_list<std::pair<const char*, T>> names) {
  for (const auto& [name, meant] : names) {
    if (value.AsText() == name) return meant;
  }
  Log::Error("#STYLE# Unknown word " + value.AsText());
  return names.begin()->second;
}

using Place = Look::Place;
Place PlaceOf(const Value& value) {
  return OneOf<Place>(value, {{"start", Place::Start},
                              {"center", Place::Center},
                              {"end", Place::End},
                              {"stretch", Place::Stretch}});
}

}  // namespace

bool Style::IsWide(const Vector2& screen) {
  return screen.x >= kWideScreen;
}

void Style::Load() {
  // Set before the files are read, because Add calls Load in turn and would otherwise start over
  // without end.
  if (std::exchange(_isLoaded, true)) return;
  for (const std::string& path : _assets->List("style")) Add(LoadContent<Value>(*_assets, path));
}

void Style::Add(const Value& file) {
  Load();
  for (const auto& [name, colour] : file["colours"].Members()) {
    _colours[name] = ColorOf(colour.AsText());
  }
  for (const auto& [name, type] : file["types"].Members()) _types[name] = type;
  for (const auto& [name, entry] : file.Members()) {
    if (name == "colours" || name == "types") continue;
    // The first entry of a name stays, while a later colour or type replaces the earlier one.
    if (!_entries.emplace(name, entry).second) Log::Error("#STYLE# Two entries for " + name);
  }
}

// "#FFFFFF/40" is split at the slash: the base gives white with an alpha of 1, and the rest makes
// that 0.4. The opacity multiplies, so a named colour that already has 0.4 comes to 0.2 with
// "/50".
Color Style::ColorOf(std::string_view name) {
  Load();
  auto slash = name.find('/');
  std::string_view base = name.substr(0, slash);
  Color color;
  if (auto found = _colours.find(base); found != _colours.end()) {
    color = found->second;
  } else {
    unsigned code = 0;
    // All six digits must be read: at "#12345G" the reading stops early, so the code counts as
    // unknown and turns white.
    bool isCode = base.size() == 7 && base[0] == '#' &&
                  std::from_chars(base.data() + 1, base.data() + 7, code, 16).ptr == base.end();
    if (!isCode) {
      Log::Error("#STYLE# Unknown colour " + std::string(name));
      code = 0xFFFFFF;
    }
    auto part = [&](int shift) { return static_cast<float>(code >> shift & 255) / 255; };
    color = {part(16), part(8), part(0), 1};
  }
  if (slash != std::string_view::npos) {
    int percent = 100;
    std::from_chars(name.data() + slash + 1, name.data() + name.size(), percent);
    color.a *= static_cast<float>(percent) / 100;
  }
  return color;
}

/// What an entry is like comes before it. A name may have entries for its parts only.
void Style::AddName(const std::string& name, std::vector<std::string>& names) {
  if (std::ranges::find(names, name) != names.end()) return;
  auto entry = _entries.find(name);
  if (entry != _entries.end()) {
    _used.insert(name);
    std::string like = entry->second["like"].AsText();
    if (like == name) return Log::Error("#STYLE# Like itself: " + name);
    if (!like.empty()) {
      // In the sorted map, names with this prefix begin exactly here if there are any, so looking
      // at one is enough.
      auto part = _entries.lower_bound(like + ".");
      bool hasParts = part != _entries.end() && part->first.starts_with(like + ".");
      if (!hasParts && !_entries.contains(like)) {
        Log::Error("#STYLE# " + name + " is like " + like + ", which has no entry");
      }
      AddName(like, names);
    }
  }
  // Goes in even without an entry, since NamesOf builds the names of parts from it, such as
  // "ZoneMenu.name". LookOf passes over names that have none.
  if (std::ranges::find(names, name) == names.end()) names.push_back(name);
}

// For an owner with the names Button and TextButton, the part "label" and the type Label, the list
// is Label, Button.label, TextButton.label, then what is worn. Each list is held by pointer, so
// the reference stays good and can serve as the owner in later keys.
StyleNames& Style::NamesOf(const StyleNames* owner, std::string_view part, std::string_view type,
                           std::string_view worn) {
  Load();
  auto& made = _names[{owner, std::string(part), std::string(type), std::string(worn)}];
  if (made) return *made;
  made = std::make_unique<StyleNames>();
  if (!type.empty()) AddName(std::string(type), made->_names);
  if (owner && !part.empty()) {
    for (const std::string& name : owner->_names) {
      AddName(name + "." + std::string(part), made->_names);
    }
  }
  if (!worn.empty()) {
    if (!_entries.contains(worn)) Log::Error("#STYLE# Nothing to wear named " + std::string(worn));
    AddName(std::string(worn), made->_names);
  }
  return *made;
}

const Look& Style::LookOf(StyleNames& names, State state, bool isPressed) {
  auto& look = names._looks[_isWide][static_cast<int>(state)][isPressed];
  if (look) return *look;
  look = std::make_unique<Look>();
  auto applyAll = [&](const char* part) {
    for (const std::string& name : names._names) {
      auto entry = _entries.find(name);
      if (entry == _entries.end()) continue;
      Apply(*part ? entry->second[part] : entry->second, *look);
      // Comes straight after its own entry, so a later name still overrides it: with a wide gap of
      // 12 in the first and a plain gap of 8 in the second, a wide screen gets 8.
      if (_isWide && !*part) Apply(entry->second["wide"], *look);
    }
  };
  // The plain members of all entries come before any state, and the press comes last. So
  // "disabled" in a general entry overrides the plain members of a special one.
  applyAll("");
  if (state != State::None) applyAll(kStates[static_cast<int>(state)]);
  if (isPressed) applyAll("pressed");
  return *look;
}

void Style::Apply(const Value& members, Look& look) {
  // The type goes first so that the entry's own members can override it, wherever "type" stands
  // among them.
  if (const Value& type = members["type"]; !type.IsNone()) {
    auto found = _types.find(type.AsText());
    if (found == _types.end()) {
      Log::Error("#STYLE# Unknown type " + type.AsText());
    } else {
      for (const auto& [member, value] : found->second.Members()) Set(member, value, look);
    }
  }
  for (const auto& [member, value] : members.Members()) {
    bool isForItself = member == "type" || member == "like" || member == "wide" ||
                       member == "pressed" ||
                       std::ranges::find(kStates, member) != std::end(kStates);
    if (!isForItself) Set(member, value, look);
  }
}

void Style::Set(const std::string& member, const Value& value, Look& look) {
  using Setter = void (*)(Style&, const Value&, Look&);
// The lambdas capture nothing, so they convert to function pointers; the style is handed in for
// ColorOf. A read with commas inside braces needs parentheses of its own, or the preprocessor
// would split it.
#define SETTER(name, read)                                                                 \
  {                                                                                        \
#name, [](Style& style, const Value& value, Look& look) { (void)style; look.name = read; } \
  }
  static const std::map<std::string, Setter, std::less<>> setters = {
      SETTER(flow, (OneOf<Look::Flow>(value, {{"stack", Look::Flow::Stack},
                                              {"column", Look::Flow::Column},
                                              {"row", Look::Flow::Row},
                                              {"grid", Look::Flow::Grid}}))),
      SETTER(pad, Pads(value)),
      SETTER(gap, Number(value)),
      SETTER(columns, std::max(0, static_cast<int>(value.AsInt()))),
      SETTER(across, PlaceOf(value)),
      SETTER(along, PlaceOf(value)),
      SETTER(size, Pair(value)),
      SETTER(least, Pair(value)),
      SETTER(most, Number(value)),
      SETTER(grow, Number(value)),
      SETTER(steady, value.AsBool()),
      SETTER(at, value.IsNone() ? std::nullopt : std::optional(Pair(value))),
      SETTER(shift, Pair(value)),
      SETTER(ofWindow, value.AsBool()),
      SETTER(fill, style.ColorOf(value.AsText())),
      SETTER(edge, style.ColorOf(value.AsText())),
      SETTER(lip, style.ColorOf(value.AsText())),
      SETTER(gloss, style.ColorOf(value.AsText())),
      SETTER(radius, Number(value)),
      SETTER(edgeWidth, Number(value)),
      SETTER(lipHeight, Number(value)),
      SETTER(sink, Number(value)),
      SETTER(shadow, Number(value)),
      SETTER(text, Number(value)),
      SETTER(strong, value.AsBool()),
      SETTER(grey, value.AsBool()),
      SETTER(color, style.ColorOf(value.AsText())),
      SETTER(shade, style.ColorOf(value.AsText())),
      SETTER(lines, std::max(1, static_cast<int>(value.AsInt()))),
      SETTER(textAlign, (OneOf<Align>(value, {{"left", Align::Left},
                                              {"center", Align::Center},
                                              {"right", Align::Right}}))),
      SETTER(icon, value.AsText()),
      SETTER(opacity, Number(value)),
      SETTER(enter, (OneOf<Look::Enter>(value, {{"none", Look::Enter::None},
                                                {"rise", Look::Enter::Rise},
                                                {"drop", Look::Enter::Drop},
                                                {"pop", Look::Enter::Pop}}))),
      SETTER(delay, Number(value)),
  };
#undef SETTER
  auto setter = setters.find(member);
  if (setter == setters.end()) return Log::Error("#STYLE# Unknown member " + member);
  setter->second(*this, value, look);
}

// An entry counts as used once its name is in some list, even if no look was made from it. The
// answer means little before the widgets have been dressed.
std::vector<std::string> Style::Unused() {
  Load();
  std::vector<std::string> unused;
  for (const auto& [name, entry] : _entries) {
    if (!_used.contains(name)) unused.push_back(name);
  }
  return unused;
}

}  // namespace ambervine::ui
