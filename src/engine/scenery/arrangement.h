#pragma once

#include <vector>

#include "engine/scenery/ground_painter.h"
#include "engine/scenery/model.h"

namespace ambervine {

class Drawable;
class Meadow;
class PersonFigure;
class Stage;
class Thing;
struct Material;

/// What stands in the world, sorted for drawing. It is sorted anew only when something has changed.
class Arrangement {
 public:
  struct Standing {
    const Thing* thing = nullptr;
    const Model* model = nullptr;
    const Material* material = nullptr;
    Vector3 place{0, 0, 0};
    bool isCarried = false;
    int depth = 0;  // in the scene's tree
    Bounds GetBounds() const { return model->bounds.MovedBy(place); }
    friend bool operator==(const Standing&, const Standing&) = default;
  };

  /// Answers whether what stands still, or how it is covered, has changed. What somebody carries
  /// is sorted with it, but doesn't count.
  bool Update(const Stage& stage);

  const std::vector<Standing>& Floors() const { return _floors; }    // the lowest first
  const std::vector<Standing>& Things() const { return _things; }    // the farthest first
  const std::vector<Standing>& Driving() const { return _driving; }  // in no order
  const std::vector<const PersonFigure*>& People() const { return _people; }
  GroundScenery Ground() const;
  std::vector<Lamp> Lamps() const;

 private:
  void Sort(std::vector<Standing> standing);

  int _changes = -1;  // of the stage
  std::vector<const Thing*> _all;
  std::vector<Standing> _standing, _floors, _things, _driving;
  std::vector<const PersonFigure*> _people;
  const Meadow* _meadow = nullptr;
  Color _meadowColor;
};

}  // namespace ambervine
