#pragma once

#include <string>

#include "engine/scenery/person_look.h"

namespace ambervine {

struct PeopleRecord;

/// Somebody in these clothes: for a seed always the same person.
PersonLook MakeVariedLook(const PeopleRecord& people, const std::string& body, int seed);

}  // namespace ambervine
