#pragma once

#include <string>

#include "engine/base/enum_names.h"

namespace ambervine::people {

enum class eCulture { Spanish = 0, English = 1 };
ENUM_NAMES(eCulture, Spanish, English);
enum class eNameGender { Male = 0, Female = 1, Both = 2 };

class INamesService {
 public:
  virtual ~INamesService() = default;
  virtual std::string GenerateName(eNameGender gender, eCulture culture) = 0;
  /// As people call themselves on the net: "@" and something made of the name.
  virtual std::string GenerateNickName(eNameGender gender, eCulture culture,
                                       const std::string& regularName) = 0;
};

}  // namespace ambervine::people
