#pragma once

#include <map>
#include <string>

namespace ambervine {

/// How a person looks, by the names of the people's drawing data. Whoever owns a person gives this
/// to the figure that draws it; what it does shows in the pose.
struct PersonLook {
  std::string body;                                // the clothes: "waiter"
  std::string skin;                                // "peach"
  std::string hair;                                // a colour: "chestnut"
  std::map<std::string, std::string> complements;  // by category: "hair" is "long"
  friend bool operator==(const PersonLook&, const PersonLook&) = default;
};

}  // namespace ambervine
