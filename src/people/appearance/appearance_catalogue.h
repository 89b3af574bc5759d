#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "people/appearance/people_appearance.h"

namespace ambervine {
class Assets;
}

namespace ambervine::people {

// What people are put together from: a body (the clothes, for one gender and one colour of skin),
// and a complement or none of each category.

struct PeopleRandomizerBody {
  std::string id;
  std::string variant;  // the clothes
  std::string groupId;
  std::string peopleType;
  eGender gender = eGender::ANY;
  std::string skinColor;  // "a": any
  // A body of somebody in particular has a face of its own.
  std::string hairColor;
  std::map<std::string, std::string> face;  // variants of complements, by category
};

struct PeopleRandomizerComplement {
  std::string id;
  std::string variant;
  std::string groupId;
  std::string categoryType;
  eGender gender = eGender::ANY;
  std::string color;  // empty: goes with all; "a": any
};

struct PeopleRandomizerCategory {
  std::string type;
  float skipChance = 0;  // from 0 to 1
  std::vector<const PeopleRandomizerComplement*> complements;
};

/// One list of parts. Ordinary people are of the group "default"; a body of `content/people.json`
/// may name another one, which chance never draws for them.
struct PeopleRandomizerGroup {
  std::string id;
  std::vector<std::string> hairColors;
  std::vector<PeopleRandomizerBody> bodies;
  Table<std::string, PeopleRandomizerCategory> categories;
  std::vector<std::unique_ptr<PeopleRandomizerComplement>> complements;
};

/// Parts are found by their ids, which are unique, or by group. What isn't there gives null or
/// nothing.
class PeopleRandomizerRepository {
 public:
  using Bodies = std::vector<const PeopleRandomizerBody*>;
  using Complements = std::vector<const PeopleRandomizerComplement*>;

  std::vector<const PeopleRandomizerCategory*> GetCategories(const std::string& groupId) const;
  const std::vector<std::string>& GetHairColors(const std::string& groupId) const;
  const PeopleRandomizerBody* GetBody(const std::string& id) const;
  Bodies GetBodiesForGroup(const std::string& groupId) const;
  Bodies GetBodiesForPeopleType(const std::string& peopleType, const std::string& groupId) const;
  const PeopleRandomizerComplement* GetComplement(const std::string& id) const;
  Complements GetComplements(const std::string& groupId) const;

  // The first that fits. An empty colour and the gender ANY ask for nothing.
  const PeopleRandomizerBody* GetBodyVariant(const std::string& groupId, const std::string& variant,
                                             eGender gender, const std::string& skinColor) const;
  /// One of another gender or colour when none fits.
  const PeopleRandomizerComplement* GetComplementVariant(const std::string& groupId,
                                                         const std::string& categoryType,
                                                         const std::string& variant, eGender gender,
                                                         const std::string& color) const;

 private:
  const std::vector<PeopleRandomizerGroup>& Groups() const;
  const PeopleRandomizerGroup* FindGroup(const std::string& id) const;

  Inject<Assets> _assets;
  mutable std::vector<PeopleRandomizerGroup> _groups;  // read on first use
};

struct PeopleRandomizerSkinComplementOverride {
  std::string category;
  // With neither, the person has nothing of this category.
  std::string variant;
  std::string complement;  // an id
};
RECORD(PeopleRandomizerSkinComplementOverride);

/// A disguise: other clothes, or other complements.
struct PeopleRandomizerSkin {
  std::string id;
  std::string group = "default";
  // With neither, the body stays.
  std::string variant;
  std::string body;  // an id
  std::vector<PeopleRandomizerSkinComplementOverride> complementOverrides;
};
RECORD(PeopleRandomizerSkin);

class PeopleRandomizerSkinsRepository {
 public:
  /// The ids, in the order of the content.
  std::vector<std::string> Skins() const;
  /// Null, with an error in the log, when there is none.
  const PeopleRandomizerSkin* GetSkin(const std::string& id) const;

 private:
  Inject<std::vector<PeopleRandomizerSkin>> _skins;
};

}  // namespace ambervine::people
