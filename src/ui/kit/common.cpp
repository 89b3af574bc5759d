#include "ui/kit/common.h"

#include <algorithm>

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
    _stars[i]->SetShown(i < all);
    _stars[i]->state = i < full ? State::None : State::Disabled;
  }
}

void AttributeLine::Fill(const Model& model) {
  Show(icon, model.picture);
  Show(name, model.name);
  Show(value, model.value);
  Show(change, model.change);
  change.Wear(model.changeLook);
}

void TraitLine::Fill(const Model& model) {
  Show(icon, model.picture);
  Show(name, model.name);
  Show(value, model.value);
  value.Wear(model.isBad ? "BadText" : "");
}

void NeedLine::Set(std::string picture, std::string need, std::string goWord) {
  Show(icon, std::move(picture));
  Show(text, std::move(need));
  go.SetShown(!goWord.empty());
  go.Set("", std::move(goWord));
}

void EmptyNote::Set(std::string itsPicture, std::string itsNote, std::string backWord) {
  Show(picture, std::move(itsPicture));
  Show(note, std::move(itsNote));
  back.SetShown(!backWord.empty());
  back.Set("", std::move(backWord));
}

}  // namespace ambervine::ui
