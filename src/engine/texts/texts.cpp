/*
 * Loads one sheet from each JSON file of a folder and looks a text up in two steps, first the
 * sheet and then the key. What is found goes through the current language, then the source
 * language, and at last falls back to the key itself. The sheets are filled in the constructor
 * alone; after that only the language changes.
 */
#include "engine/texts/texts.h"

#include <set>

#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine {

Texts::Texts(const Path& folder) {
  std::error_code error;
  // A directory lists its files in no fixed order; the set sorts them.
  std::set<Path> files;
  for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
    if (file.path().extension() == ".json") files.insert(file.path());
  }
  for (const Path& file : files) {
    try {
      // The right side runs first, so a file that throws leaves no empty sheet behind.
      _sheets[file.stem().string()] = FromJson<Sheet>(ReadFile(file).value_or(""));
    } catch (const JsonError& wrong) {
      Log::Error("The texts of " + file.string() + " can't be read: " + wrong.what());
    }
  }
}

const Texts::Entry* Texts::Find(std::string_view key, std::string_view sheet) const {
  const Sheet* found = _sheets.Find(sheet);
  return found ? found->Find(key) : nullptr;
}

std::string Texts::InLanguage(const Entry& entry, std::string_view key) const {
  if (const std::string* text = entry.Find(Language())) return *text;
  if (const std::string* text = entry.Find(kSourceLanguage)) return *text;
  return std::string(key);
}

std::string Texts::Get(std::string_view key, std::string_view sheet) const {
  const Entry* entry = Find(key, sheet);
  return entry ? InLanguage(*entry, key) : std::string(key);
}

std::string Texts::Get(std::string_view key) const {
  // The first sheet with the key wins, even if only a later one has it in the current language.
  for (const auto& [name, sheet] : _sheets) {
    if (const Entry* entry = sheet.Find(key)) return InLanguage(*entry, key);
  }
  return std::string(key);
}

bool Texts::Has(std::string_view key, std::string_view sheet) const {
  return Find(key, sheet) != nullptr;
}

bool Texts::SwitchLanguage(std::string_view code) {
  for (const auto& [name, sheet] : _sheets) {
    for (const auto& [key, entry] : sheet) {
      // One entry in the language is enough; keys without it fall back in `InLanguage`.
      if (!entry.contains(code)) continue;
      _language.Set(std::string(code));
      return true;
    }
  }
  return false;
}

std::vector<std::string> Texts::MissingTranslations() const {
  std::vector<std::string> missing;
  for (const auto& [name, sheet] : _sheets) {
    // Seeded, so that a sheet that never uses the source language is still reported.
    std::set<std::string> languages{std::string(kSourceLanguage)};
    for (const auto& [key, entry] : sheet) {
      for (const auto& [language, text] : entry) languages.insert(language);
    }
    for (const auto& [key, entry] : sheet) {
      for (const std::string& language : languages) {
        if (!entry.contains(language)) missing.push_back(name + "." + key + ": " + language);
      }
    }
  }
  return missing;
}

}  // namespace ambervine
