/*
 * Fills small widgets from plain values or models, and makes a star or a value jump when it has
 * gained. The two Show helpers tie visibility to content, so a widget that is filled again with
 * less hides what it showed before. AttributeLine also keeps what it needs for a gain that arrives
 * after Fill.
 */
#include "ui/kit/common.h"

#include <algorithm>

#include "engine/view/view.h"
#include "ui/kit/motions.h"

namespace ambervine::ui {

namespace {

void Show(Label& label, std::string text) {
  label.text = std::move(text);
  label.SetShown(!label.text.empty());
}

void Show(Icon& icon, std::string picture) {
  icon.picture = std::move(picture);
  icon.SetShown(!icon.picture.empty());
}

}  // namespace

void Chip::Set(std::string picture, std::string text) {
  Show(icon, std::move(picture));
  Show(label, std::move(text));
}

void Chip::Fill(const Model& model) {
  Set(model.picture, model.text);
  Wear(model.look);
  state = model.state;
}

void Stars::Set(int full, int all) {
  while (static_cast<int>(_stars.size()) < all) _stars.push_back(&Add<Icon>("star"));
  for (int i = 0; i < static_cast<int>(_stars.size()); ++i) {
    Icon& star = *_stars[i];
    // Read before the lines below overwrite it. After Set(1, 3), Set(2, 3) makes the second star
    // jump; one that wasn't on show as empty doesn't.
    bool wasEmpty = star.IsShown() && star.state == State::Disabled;
    star.SetShown(i < all);
    star.state = i < full ? State::None : State::Disabled;
    if (wasEmpty && i < full && i < all) Jump(*_tweens, star);
  }
}

void AttributeLine::Fill(const Model& model) {
  Show(big, model.bigPicture);
  Show(icon, model.picture);
  icon.width = model.iconWidth;
  Show(name, model.name);
  Show(value, model.value);
  Show(change, model.change);
  change.Wear(model.changeLook);
  _id = model.id;
  _family = model.family;
  _upgraded = model.upgraded;
}

Vector2 AttributeLine::GetFinishPosition() const {
  const Label& end = value.IsShown() ? value : change;  // it had none yet
  return end.GetRect({View::kWidth, View::kHeight}).Center();
}

void AttributeLine::OnUpgraded() {
  // Comes before the jump, as the value may have been hidden until now. Without an upgraded text
  // the old one stays, but still jumps.
  if (!_upgraded.empty()) Show(value, _upgraded);
  Jump(*_tweens, value, 1.4f, 0.15);
}

void TraitLine::Fill(const Model& model) {
  Show(icon, model.picture);
  Show(name, model.name);
  Show(value, model.value);
  // Set for good traits as well, or a line filled again would stay marked as bad.
  value.Wear(model.isBad ? "BadText" : "");
  Wear(model.look);
}

void NeedLine::Set(std::string picture, std::string need, std::string goWord) {
  Show(icon, std::move(picture));
  Show(text, std::move(need));
  // Asked before the next line moves the word away.
  go.SetShown(!goWord.empty());
  go.Set("", std::move(goWord));
}

void SheetHead::Set(std::string itsPicture, std::string itsName, std::string itsDescription) {
  Show(picture, std::move(itsPicture));
  Show(name, std::move(itsName));
  Show(description, std::move(itsDescription));
}

void EmptyNote::Set(std::string itsPicture, std::string itsNote, std::string backWord) {
  Show(picture, std::move(itsPicture));
  Show(note, std::move(itsNote));
  back.SetShown(!backWord.empty());
  back.Set("", std::move(backWord));
}

}  // namespace ambervine::ui
