/*
 * Keeps save documents that lost, in numbered files beside the save file; a higher number is a
 * later one. The numbers are read from the folder each time, so no count has to be stored. `Keep`
 * adds a file and removes the oldest, and `Read` returns the documents from the newest to the
 * oldest.
 */
#include "kernel/save/replaced_saves.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "engine/base/log.h"
#include "kernel/save/save_encoders.h"

namespace ambervine::kernel {

static constexpr std::string_view kMark = ".replaced";

Path ReplacedSaves::FileOf(int number) const {
  Path file = _saveFile;
  file += std::string(kMark) + std::to_string(number);
  return file;
}

std::vector<int> ReplacedSaves::Numbers() const {
  std::vector<int> numbers;
  std::string start = _saveFile.filename().string() + std::string(kMark);
  std::error_code error;
  for (const auto& entry : std::filesystem::directory_iterator(_saveFile.parent_path(), error)) {
    std::string name = entry.path().filename().string();
    const char* end = name.data() + name.size();
    int number = 0;
    if (!name.starts_with(start)) continue;
    // The number must reach the end of the name: "save.replaced12" gives 12, "save.replaced12.bak"
    // is passed over.
    auto [last, problem] = std::from_chars(name.data() + start.size(), end, number);
    if (problem == std::errc() && last == end) numbers.push_back(number);
  }
  std::sort(numbers.begin(), numbers.end(), std::greater<>());
  return numbers;
}

void ReplacedSaves::Keep(const std::string& document) const {
  auto kept = Read();
  // A document that is kept already is not written again, so repeats don't push out others.
  if (std::find(kept.begin(), kept.end(), document) != kept.end()) return;
  std::vector<int> numbers = Numbers();
  // One above the highest, not the first gap, so that the order of the numbers stays the order of
  // age.
  Path file = FileOf(numbers.empty() ? 1 : numbers.front() + 1);
  // If the write fails, the older files stay.
  if (!WriteFile(file, _encoder.EncodeData(document))) return;
  Log::Info("#Save# The save that was replaced is kept in " + file.string());
  std::error_code error;
  // `numbers` doesn't hold the new file, hence the `- 1`. With 7, 6, 5, 4 and 3 there, 8 is
  // written, and index 4 removes 3.
  for (std::size_t i = kMost - 1; i < numbers.size(); ++i) {
    std::filesystem::remove(FileOf(numbers[i]), error);
  }
}

std::vector<std::string> ReplacedSaves::Read() const {
  std::vector<std::string> documents;
  for (int number : Numbers()) {
    auto bytes = ReadFile(FileOf(number));
    if (!bytes) continue;
    try {
      documents.push_back(_encoder.DecodeData(*bytes));
    } catch (const std::runtime_error&) {
      documents.push_back(PlainDataEncoder().DecodeData(*bytes));  // never enciphered, perhaps
    }
  }
  return documents;
}

}  // namespace ambervine::kernel
