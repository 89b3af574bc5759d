#pragma once

#include <string>
#include <utility>

namespace ambervine::people {

/// What all people of a kind have in common.
struct PeopleStaticModel {
  std::string id;
  std::string type;  // the name of an eAmbervinePeopleType; it chooses the view
};

/// One person's data. Each kind of person adds its own.
class PeopleModel {
 public:
  PeopleModel(int id, PeopleStaticModel data) : id(id), staticModel(std::move(data)) {}
  virtual ~PeopleModel() = default;

  const int id;  // never saved: who is restored gets a new one
  const PeopleStaticModel staticModel;
};

}  // namespace ambervine::people
