/*
 * Expands the compact drawings of the "people" content into lists of bodies and complements, and
 * answers lookups in them by id, group or fit. The lookups go through Groups(), which builds the
 * lists on first use and leaves them alone afterwards, so the pointers handed out stay good while
 * the repository keeps its groups. Each group has its own bodies, but the same complements under
 * ids of its own. Skins are a separate list of records, searched by id.
 */
#include "people/appearance/appearance_catalogue.h"

#include <algorithm>
#include <set>
#include <utility>

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/value.h"

namespace ambervine::people {

RECORD_FIELDS(PeopleRandomizerSkinComplementOverride, category, variant, complement)
RECORD_FIELDS(PeopleRandomizerSkin, id, group, variant, body, complementOverrides)

namespace {

constexpr const char* kDefaultGroup = "default";

// A text other than the two words, such as an empty one, gives ANY, which means that the drawing
// suits both.
eGender ToGender(const Value& name) {
  std::string text = name.AsText();
  return text == "male" ? eGender::MALE : text == "female" ? eGender::FEMALE : eGender::ANY;
}

std::string GroupOf(const Value& body) {
  std::string group = body["group"].AsText();
  return group.empty() ? kDefaultGroup : group;
}

/// The clothes of the drawings in each colour of skin, for each gender that wears them.
void AddBodies(const Value& drawings, PeopleRandomizerGroup& group) {
  for (const auto& [clothes, body] : drawings["bodies"].Members()) {
    if (GroupOf(body) != group.id) continue;
    eGender only = ToGender(body["gender"]);
    std::map<std::string, std::string> face;
    for (const auto& [type, variant] : body["face"].Members()) face[type] = variant.AsText();
    for (eGender gender : {eGender::MALE, eGender::FEMALE}) {
      // Clothes without a gender are made for both. With skins "s1" and "s2", "coat" gives
      // coat_m_s1, coat_m_s2, coat_f_s1 and coat_f_s2; if it is "male", just the first two.
      if (only != eGender::ANY && only != gender) continue;
      for (const auto& [skin, color] : drawings["skins"].Members()) {
        group.bodies.push_back({.id = clothes + (gender == eGender::MALE ? "_m_" : "_f_") + skin,
                                .variant = clothes,
                                .groupId = group.id,
                                .peopleType = body["people"].AsText(),
                                .gender = gender,
                                .skinColor = skin,
                                .hairColor = body["hair"].AsText(),
                                .face = face});
      }
    }
  }
}

/// Hair in each of its colours; the rest takes its colours from the person. All groups have the
/// same.
void AddCategories(const Value& drawings, PeopleRandomizerGroup& group) {
  // The complements are repeated for each group, so the group's id goes in front to keep their ids
  // apart. Hair "bob" in "red" is "hair_bob_red" in the default group and "guard_hair_bob_red" in
  // a group "guard".
  const std::string prefix = group.id == kDefaultGroup ? "" : group.id + "_";
  for (const auto& [type, complements] : drawings["complements"].Members()) {
    // This is reported but not left out: the category is still added below.
    if (drawings["layers"][type].IsNone()) Log::Error("Unexpected category = " + type);
    PeopleRandomizerCategory& category = group.categories[type];
    category.type = type;
    category.skipChance = static_cast<float>(drawings["skipChances"][type].AsDouble());
    for (const auto& [variant, parts] : complements.Members()) {
      // Other types get a single complement with an empty colour, which Fits accepts for whatever
      // colour is wanted. Hair needs group.hairColors to be filled already; with an empty list
      // there would be no hair at all.
      auto colors = type == "hair" ? group.hairColors : std::vector<std::string>{""};
      for (const std::string& color : colors) {
        auto complement = std::make_unique<PeopleRandomizerComplement>(PeopleRandomizerComplement{
            .id = prefix + type + "_" + variant + (color.empty() ? "" : "_" + color),
            .variant = variant,
            .groupId = group.id,
            .categoryType = type,
            .gender = ToGender(drawings["genders"][variant]),
            .color = color});
        // The group owns the complement and the category merely points to it. As it lies on the
        // heap, its address stays the same when the vectors grow or the group is moved into
        // _groups. The pointer has to be taken before the move on the next line.
        category.complements.push_back(complement.get());
        group.complements.push_back(std::move(complement));
      }
    }
  }
}

// ANY on either side fits, so a request that leaves the gender open takes either, and a part for
// both suits anyone.
bool Fits(eGender wanted, eGender gender) {
  return wanted == eGender::ANY || gender == eGender::ANY || wanted == gender;
}
// The two sides differ: "a" means any colour just on the side of the part. A part in "a" fits a
// wanted "red", but a wanted "a" doesn't fit a part in "red".
bool Fits(const std::string& wanted, const std::string& color) {
  return wanted.empty() || color.empty() || color == "a" || wanted == color;
}

}  // namespace

// Const for the callers, though it fills the mutable _groups on the first call. The default group
// is in the set from the start, so the list can't be empty afterwards and the content isn't read
// again, even if no body names a group.
const std::vector<PeopleRandomizerGroup>& PeopleRandomizerRepository::Groups() const {
  if (_groups.empty()) {
    const Value drawings = LoadContent<Value>(*_assets, "people");
    std::set<std::string> ids{kDefaultGroup};
    for (const auto& [clothes, body] : drawings["bodies"].Members()) ids.insert(GroupOf(body));
    for (const std::string& id : ids) {
      PeopleRandomizerGroup group{.id = id};
      // The colours have to be there before AddCategories, which makes one hair complement for
      // each of them.
      for (const auto& [color, value] : drawings["hairColors"].Members()) {
        group.hairColors.push_back(color);
      }
      AddBodies(drawings, group);
      AddCategories(drawings, group);
      _groups.push_back(std::move(group));
    }
  }
  return _groups;
}

const PeopleRandomizerGroup* PeopleRandomizerRepository::FindGroup(const std::string& id) const {
  auto found = std::ranges::find(Groups(), id, &PeopleRandomizerGroup::id);
  return found == Groups().end() ? nullptr : &*found;
}

std::vector<const PeopleRandomizerCategory*> PeopleRandomizerRepository::GetCategories(
    const std::string& groupId) const {
  std::vector<const PeopleRandomizerCategory*> categories;
  if (const auto* group = FindGroup(groupId)) {
    for (const auto& [type, category] : group->categories) categories.push_back(&category);
  }
  return categories;
}

const std::vector<std::string>& PeopleRandomizerRepository::GetHairColors(
    const std::string& groupId) const {
  // The result is a reference, so an unknown group needs an empty list that outlives the call.
  static const std::vector<std::string> none;
  const auto* group = FindGroup(groupId);
  return group ? group->hairColors : none;
}

const PeopleRandomizerBody* PeopleRandomizerRepository::GetBody(const std::string& id) const {
  // The groups are searched in turn, so a skin may name a body outside the person's own group.
  for (const auto& group : Groups()) {
    auto found = std::ranges::find(group.bodies, id, &PeopleRandomizerBody::id);
    if (found != group.bodies.end()) return &*found;
  }
  return nullptr;
}

PeopleRandomizerRepository::Bodies PeopleRandomizerRepository::GetBodiesForGroup(
    const std::string& groupId) const {
  Bodies bodies;
  if (const auto* group = FindGroup(groupId)) {
    for (const auto& body : group->bodies) bodies.push_back(&body);
  }
  return bodies;
}

PeopleRandomizerRepository::Bodies PeopleRandomizerRepository::GetBodiesForPeopleType(
    const std::string& peopleType, const std::string& groupId) const {
  Bodies bodies = GetBodiesForGroup(groupId);
  // The type has to match exactly: an empty one asks for bodies without a type, not for all of
  // them.
  std::erase_if(bodies, [&](const auto* body) { return body->peopleType != peopleType; });
  return bodies;
}

PeopleRandomizerRepository::Complements PeopleRandomizerRepository::GetComplements(
    const std::string& groupId) const {
  Complements complements;
  if (const auto* group = FindGroup(groupId)) {
    for (const auto& complement : group->complements) complements.push_back(complement.get());
  }
  return complements;
}

const PeopleRandomizerComplement* PeopleRandomizerRepository::GetComplement(
    const std::string& id) const {
  for (const auto& group : Groups()) {
    for (const auto& complement : group.complements) {
      if (complement->id == id) return complement.get();
    }
  }
  return nullptr;
}

// AddBodies puts the male bodies of some clothes before the female ones, so for clothes that suit
// both, ANY and an empty colour give the male body in the first skin.
const PeopleRandomizerBody* PeopleRandomizerRepository::GetBodyVariant(
    const std::string& groupId, const std::string& variant, eGender gender,
    const std::string& skinColor) const {
  for (const auto* body : GetBodiesForGroup(groupId)) {
    if (body->variant == variant && Fits(gender, body->gender) &&
        Fits(skinColor, body->skinColor)) {
      return body;
    }
  }
  Log::Error("#RANDOMIZER# could not find any body with groupId = " + groupId + ", variant = " +
             variant + ", gender = " + std::string(NameOf(gender)) + ", skinColor = " + skinColor);
  return nullptr;
}

const PeopleRandomizerComplement* PeopleRandomizerRepository::GetComplementVariant(
    const std::string& groupId, const std::string& categoryType, const std::string& variant,
    eGender gender, const std::string& color) const {
  const PeopleRandomizerComplement* other = nullptr;
  for (const auto* complement : GetComplements(groupId)) {
    if (complement->variant != variant || complement->categoryType != categoryType) continue;
    if (Fits(gender, complement->gender) && Fits(color, complement->color)) return complement;
    // The first complement of the right category and variant is kept in case none fits. If "bob"
    // is wanted in "blue" and exists in "brown" and "red", the brown one is returned after the
    // error is logged; null is left for a variant that the category doesn't have in this group.
    if (!other) other = complement;
  }
  Log::Error("#RANDOMIZER# could not find any complement with groupId = " + groupId +
             ", categoryType = " + categoryType + ", variant = " + variant +
             ", gender = " + std::string(NameOf(gender)) + ", color = " + color);
  return other;
}

std::vector<std::string> PeopleRandomizerSkinsRepository::Skins() const {
  std::vector<std::string> ids;
  for (const auto& skin : *_skins) ids.push_back(skin.id);
  return ids;
}

const PeopleRandomizerSkin* PeopleRandomizerSkinsRepository::GetSkin(const std::string& id) const {
  // The result points into the injected list, so it is good as long as that list isn't changed.
  auto found = std::ranges::find(*_skins, id, &PeopleRandomizerSkin::id);
  if (found != _skins->end()) return &*found;
  Log::Error("#RANDOMIZER# could not find skin with id = " + id);
  return nullptr;
}

}  // namespace ambervine::people
