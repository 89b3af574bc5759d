#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/value.h"
#include "ui/kit/look.h"

namespace ambervine {
class Assets;
}

namespace ambervine::ui {

/// The names that a widget's looks come from, the most special one last. Widgets with the same
/// names share them.
class StyleNames {
 public:
  const std::vector<std::string>& All() const { return _names; }

 private:
  friend class Style;
  std::vector<std::string> _names;
  std::unique_ptr<Look> _looks[2][6][2];  // on a wide screen, by state, and while pressed
};

/// How the interface looks: the files of `content/style/`. An entry is for a class of widgets, for
/// a part of one ("ZoneMenu.name"), or for whatever wears it.
class Style {
 public:
  /// There is room for the town beside a list. Entries say under "wide" what then differs.
  static bool IsWide(const Vector2& screen);

  /// Adds the entries of a file.
  void Add(const Value& file);

  /// The names of a part of a widget, which has those of the owner. The class, the part and the
  /// worn entry may each be empty.
  StyleNames& NamesOf(const StyleNames* owner, std::string_view part, std::string_view type,
                      std::string_view worn);
  const Look& LookOf(StyleNames& names, State state, bool isPressed);
  /// Looks are for a screen of this size from now on.
  void SetScreen(const Vector2& size) { _isWide = IsWide(size); }
  /// A colour by its name or code, with or without an opacity: "leaf", "#FFFFFF/40".
  Color ColorOf(std::string_view name);

  /// Entries that no widget has used so far.
  std::vector<std::string> Unused();

 private:
  void Load();
  void AddName(const std::string& name, std::vector<std::string>& names);
  void Apply(const Value& members, Look& look);
  void Set(const std::string& member, const Value& value, Look& look);

  Inject<Assets> _assets;
  bool _isLoaded = false;
  bool _isWide = false;
  std::map<std::string, Color, std::less<>> _colours;
  std::map<std::string, Value, std::less<>> _types, _entries;
  std::set<std::string, std::less<>> _used;
  std::map<std::tuple<const StyleNames*, std::string, std::string, std::string>,
           std::unique_ptr<StyleNames>>
      _names;
};

}  // namespace ambervine::ui
