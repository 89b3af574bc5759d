#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine {

// How people are drawn: `content/people.json`. Lengths are twelfths of a person's height. x goes
// ahead, the way he looks, and y up.

/// One of the shapes, in one colour.
struct PersonPartRecord {
  std::vector<float> ellipse;             // middle, radii
  std::vector<float> line, limb;          // both ends, width; a limb's ends are round
  std::vector<float> box;                 // lower corner, size, radius of the corners
  std::vector<std::vector<float>> shape;  // convex
  std::string color;  // "skin", "hair", "clothes", "trousers", "accent", or as in looks
  float light = 1, opacity = 1;
  std::string view;          // "front" or "back": seen only from there
  bool fixed = false;        // x goes to the right whichever way he looks
  std::vector<float> shift;  // likewise, to the right and up
  std::string follows;       // counts from this hand: "ahead" or "behind"
};
RECORD(PersonPartRecord);

/// Somebody's clothes, which show the job.
struct PersonBodyRecord {
  std::string people;  // who wears it
  std::string clothes, trousers, accent;
  std::string hat;
  std::string gender;  // empty: everybody
  std::vector<std::string> parts;
  // Of somebody in particular, who always looks the same.
  std::string hair;                      // its colour
  Table<std::string, std::string> face;  // a complement of each category
};
RECORD(PersonBodyRecord);

struct PersonComplementRecord {
  std::vector<PersonPartRecord> behind;  // the head's other parts
  std::vector<PersonPartRecord> parts;
};
RECORD(PersonComplementRecord);

/// Both of a pair at each step: places, for lists that are shorter again from their start.
struct PersonLimbsRecord {
  std::vector<std::vector<float>> ahead, behind;
};
RECORD(PersonLimbsRecord);

/// Eight steps that repeat.
struct PersonPoseRecord {
  float hip = 3;
  float lean = 0;
  float seat = 0;  // metres by which it lifts him
  std::vector<float> rise;
  PersonLimbsRecord feet;
  std::vector<PersonPartRecord> legs;  // instead of feet, for those who sit
  PersonLimbsRecord hands;
  std::vector<PersonPartRecord> held, tool;
  std::vector<float> load;  // middle and height of what he carries
  std::vector<std::string> mood;
};
RECORD(PersonPoseRecord);

/// Which poses an animation has, standing and on the way.
struct PersonAnimationRecord {
  std::string pose = "stand", moving = "walk";
};
RECORD(PersonAnimationRecord);

/// Somebody whom an icon shows.
struct PersonHeadRecord {
  std::string body, skin, hair;
  Table<std::string, std::string> face;  // a complement of each category
};
RECORD(PersonHeadRecord);

struct PeopleRecord {
  Table<std::string, std::string> skins, hairColors;
  std::string shoes;
  Table<std::string, PersonBodyRecord> bodies;
  std::vector<PersonPartRecord> torso;
  Table<std::string, std::vector<PersonPartRecord>> clothes, hats;
  Table<std::string, int> layers;           // of the complements' categories: the lowest first
  Table<std::string, float> skipChances;    // that a person has none of a category
  Table<std::string, std::string> genders;  // of complements that only one has
  Table<std::string, Table<std::string, PersonComplementRecord>> complements;
  Table<std::string, std::vector<PersonPartRecord>> moods;
  Table<std::string, PersonPoseRecord> poses;
  Table<std::string, PersonAnimationRecord> animations;
  Table<std::string, PersonHeadRecord> heads;
};
RECORD(PeopleRecord);

}  // namespace ambervine
