#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/observable.h"
#include "engine/base/table.h"
#include "engine/storage/files.h"

namespace ambervine {

/// The texts that players read, by key and sheet, in the current language. Each sheet is a file
/// `content/texts/<SHEET>.json` that holds every language of a key side by side:
///
///     {"CM_HOUR": {"EN": "hour", "ES": "hora"}, ...}
class Texts {
 public:
  static constexpr std::string_view kSourceLanguage = "EN";

  /// Reads all sheets of the folder. What can't be read is logged and left out.
  explicit Texts(const Path& folder);

  /// The text of a key. One without a translation is given in English, and a key that is missing as
  /// itself, so that it is seen.
  std::string Get(std::string_view key, std::string_view sheet) const;
  /// The same from the first sheet that has the key.
  std::string Get(std::string_view key) const;
  bool Has(std::string_view key, std::string_view sheet) const;

  /// The code of the current language, such as "EN" or "ZH_TW".
  const std::string& Language() const { return _language.Value(); }
  /// Answers false, and changes nothing, when no sheet has the language.
  bool SwitchLanguage(std::string_view code);
  /// Calls at once with the current language and then at every switch.
  [[nodiscard]] Subscription OnLanguage(std::function<void(const std::string&)> handler) {
    return _language.Subscribe(std::move(handler));
  }

  /// Keys that lack one of the languages that their sheet has, as "SHEET.KEY: ES".
  std::vector<std::string> MissingTranslations() const;

 private:
  using Entry = Table<std::string, std::string>;  // language to text
  using Sheet = Table<std::string, Entry>;
  const Entry* Find(std::string_view key, std::string_view sheet) const;
  std::string InLanguage(const Entry& entry, std::string_view key) const;

  Table<std::string, Sheet> _sheets;
  Observable<std::string> _language{std::string(kSourceLanguage)};
};

}  // namespace ambervine
