#pragma once

#include <string>
#include <vector>

#include "engine/storage/files.h"

namespace ambervine::kernel {

class ISaveDataEncoder;

/// The last few save documents that lost against another copy, kept beside the save file and
/// written like it: whoever renames one to the save file has it back.
class ReplacedSaves {
 public:
  static constexpr std::size_t kMost = 5;

  ReplacedSaves(Path saveFile, const ISaveDataEncoder& encoder)
      : _saveFile(std::move(saveFile)), _encoder(encoder) {}

  void Keep(const std::string& document) const;
  /// The documents that can be deciphered, the last one first.
  std::vector<std::string> Read() const;

 private:
  std::vector<int> Numbers() const;
  Path FileOf(int number) const;

  Path _saveFile;
  const ISaveDataEncoder& _encoder;
};

}  // namespace ambervine::kernel
