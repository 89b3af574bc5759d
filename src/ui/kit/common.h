#pragma once

#include <string>
#include <vector>

#include "ui/effects/particle_receivers.h"
#include "ui/kit/button.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

// Small widgets that many screens show. Each sets all of itself; empty texts take no room.

/// A picture with a word or a number.
class Chip : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& label = Add<Label>("label");
  void Set(std::string picture, std::string text);
  struct Model {
    std::string picture, text;
    std::string look = {};  // worn: "GoodChip"
    State state = State::None;
  };
  void Fill(const Model& model);
};

class FactChip final : public Chip {};

/// So many full stars of so many. One that becomes full is seen to.
class Stars final : public Widget {
 public:
  void Set(int full, int all);

 private:
  std::vector<Icon*> _stars;
  Inject<Tweens> _tweens;
};

/// What something has, and what that becomes. A gain flies to its number.
class AttributeLine final : public Widget, public IParticlesAttributeReceiverWidget {
 public:
  struct Model {
    std::string picture, name, value;
    std::string change = {};
    std::string changeLook = {};  // worn: "CostChange"
    std::string id = {}, family = {};
    std::string upgraded = {};  // the value, once the gain has arrived
    float iconWidth = 0;
    std::string bigPicture = {};  // pale, behind the value
  };
  Icon& big = Add<Icon>("big");
  Icon& icon = Add<Icon>("icon");
  Label& name = Add<Label>("name");
  Label& value = Add<Label>("value");
  Label& change = Add<Label>("change");
  void Fill(const Model& model);

  eParticleEffectType ParticleType() const override { return eParticleEffectType::ATTRIBUTE; }
  const std::string& AttributeID() const override { return _id; }
  const std::string& AttributeFamily() const override { return _family; }
  Vector2 GetFinishPosition() const override;
  void OnUpgraded() override;

 private:
  std::string _id, _family, _upgraded;
  Inject<Tweens> _tweens;
};

/// What a person is good or bad at.
class TraitLine final : public Widget {
 public:
  struct Model {
    std::string picture, name, value;
    bool isBad = false;
    std::string look = {};  // worn: "TraitEpic"
  };
  Icon& icon = Add<Icon>("icon");
  Label& name = Add<Label>("name");
  Label& value = Add<Label>("value");
  void Fill(const Model& model);
};

/// The one thing that is missing, with the way there.
class NeedLine final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& text = Add<Label>("text");
  TextButton& go = Add<TextButton>("go");
  /// Without a word there is no way.
  void Set(std::string picture, std::string need, std::string goWord);
};

/// How a sheet begins: a picture, a name and a few words about it. In the style, its parts are the
/// screen's own.
class SheetHead final : public Widget {
 public:
  Icon& picture = Add<Icon>("picture");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& description = words.Add<Label>("description");
  void Set(std::string itsPicture, std::string itsName, std::string itsDescription = {});

 protected:
  bool OnlyGroups() const override { return true; }
};

/// Stands where a list is empty.
class EmptyNote final : public Widget {
 public:
  Icon& picture = Add<Icon>("picture");
  Label& note = Add<Label>("note");
  TextButton& back = Add<TextButton>("back");
  void Set(std::string itsPicture, std::string itsNote, std::string backWord = {});
};

}  // namespace ambervine::ui
