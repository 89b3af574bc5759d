/*
 * Makes up names and nicknames by drawing random lines from text lists. Draw turns a culture and a
 * list name into a path, ListAt loads that list once and keeps it in `_lists`, and the generators
 * put the drawn pieces together. A missing or empty list yields empty text rather than a failure.
 */
#include "people/names/names_service.h"

#include <algorithm>
#include <utility>

#include "core/text/string_extensions.h"
#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/texts/reading.h"

namespace ambervine::people {

namespace {

void ReplaceAll(std::string& text, std::string_view token, std::string_view by) {
  // The search goes on behind the inserted text, so a replacement that contains the token itself
  // cannot loop for ever.
  for (std::size_t at = 0; (at = text.find(token, at)) != std::string::npos; at += by.size()) {
    text.replace(at, token.size(), by);
  }
}

}  // namespace

const std::vector<std::string>& NamesService::ListAt(const std::string& path) {
  // The entry is made before loading, so a missing file leaves an empty list behind and is logged
  // once, not at each draw. Map entries stay in place, so returned references outlast later
  // insertions.
  auto [list, isNew] = _lists.try_emplace(path);
  if (!isNew) return list->second;
  auto file = _assets->Load<TextAsset>(path);
  if (!file) Log::Error("Unable to load text file at path " + path);
  const std::string text = file ? file->text : "";
  for (std::string_view line : Split(text, "\n")) {
    // Files with Windows line ends would otherwise leave a carriage return in each name.
    if (line.ends_with('\r')) line.remove_suffix(1);
    if (!line.empty()) list->second.emplace_back(line);
  }
  return list->second;
}

std::string NamesService::Draw(eCulture culture, const char* list) {
  // English and "surnames" give "Ambervine/Names/english_surnames".
  std::string path = "Ambervine/Names/" +
                     core::StringExtensions::ToLower(std::string(NameOf(culture))) + "_" + list;
  const std::vector<std::string>& entries = ListAt(path);
  return entries.empty() ? "" : _random->Pick(entries);
}

std::string NamesService::GenerateName(eNameGender gender, eCulture culture) {
  if (gender == eNameGender::Both) {
    gender = _random->Range(0, 100) < 50 ? eNameGender::Female : eNameGender::Male;
  }
  std::string name = Draw(culture, gender == eNameGender::Female ? "female_names" : "male_names");
  return name + " " + Draw(culture, "surnames");
}

std::string NamesService::GenerateNickName(eNameGender gender, eCulture culture,
                                           const std::string& regularName) {
  auto words = Split(regularName, " ");
  // A name of one word gets an empty second one, so that `words[1]` exists.
  words.resize(std::max<std::size_t>(words.size(), 2));
  std::string twoDigits = std::to_string(_random->Range(60, 99));
  std::string year = std::to_string(_random->Range(1960, 2023));
  std::string text = "@" + Draw(culture, "nickname_formats");
  // Both is not drawn for here, as it is in GenerateName: it takes the male list.
  const char* nicknames = gender == eNameGender::Female ? "female_nicknames" : "male_nicknames";
  std::string nick0 = Draw(culture, nicknames), nick1 = Draw(culture, nicknames);
  std::string joined = regularName;
  std::ranges::replace(joined, ' ', '_');
  // The format "{N}{R2}" with "Ana Gil" and 75 becomes "@Ana_Gil75".
  ReplaceAll(text, "{R2}", twoDigits);
  ReplaceAll(text, "{R4}", year);
  ReplaceAll(text, "{N1}", words[0]);
  ReplaceAll(text, "{N2}", words[1]);
  ReplaceAll(text, "{N}", joined);
  ReplaceAll(text, "{0}", nick0);
  ReplaceAll(text, "{1}", nick1);
  return text;
}

}  // namespace ambervine::people
