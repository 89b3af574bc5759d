#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/container/inject.h"

namespace ambervine {
class Assets;
class Random;
}  // namespace ambervine

namespace ambervine::people {

enum class eCulture { Spanish = 0, English = 1 };
ENUM_NAMES(eCulture, Spanish, English);
enum class eNameGender { Male = 0, Female = 1, Both = 2 };

class INamesService {
 public:
  virtual ~INamesService() = default;
  /// First name and surname.
  virtual std::string GenerateName(eNameGender gender, eCulture culture) = 0;
  /// As people call themselves on the net: "@" and something made of the name.
  virtual std::string GenerateNickName(eNameGender gender, eCulture culture,
                                       const std::string& regularName) = 0;
};

/// Draws from the lists in `content/Ambervine/Names/`, which have a name on each line.
class NamesService final : public INamesService {
 public:
  std::string GenerateName(eNameGender gender, eCulture culture) override;
  std::string GenerateNickName(eNameGender gender, eCulture culture,
                               const std::string& regularName) override;

 private:
  /// An entry of the list; empty when it has none.
  std::string Draw(eCulture culture, const char* list);
  const std::vector<std::string>& ListAt(const std::string& path);

  std::map<std::string, std::vector<std::string>> _lists;  // those that were needed, by path
  Inject<Assets> _assets;
  Inject<Random> _random;
};

}  // namespace ambervine::people
