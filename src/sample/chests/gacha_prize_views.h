/*
 * Declares the views that each show one prize of a chest. The base class holds the prize and fixes
 * the order of the steps, while the subclasses decide what each step shows: an icon with an
 * amount, or a portrait alone.
 */
#pragma once

#include "kernel/data/records/gacha_prizes_model.h"
#include "ui/kit/drawing.h"
#include "ui/kit/label.h"

namespace ambervine {
// The names are enough for the Inject members below; the source file includes the full types.
class PeopleArtist;
}
namespace ambervine::kernel {
class GameStaticModel;
}
namespace ambervine::ui {
class PortraitsService;
}

namespace ambervine::sample {

/// A prize of a chest.
class GachaPrizeView : public ui::Widget {
 public:
  void Setup(const kernel::GachaPrizesModel& prize);
  // Works on the prize that is already in model, so Setup has to come first; Setup calls it
  // itself.
  void Show();

 protected:
  virtual void SetupJson() = 0;
  virtual void SetupValue() = 0;
  virtual void SetupHighlitght() = 0;
  kernel::GachaPrizesModel model;
};

/// So much of a resource.
class IconGachaView final : public GachaPrizeView {
 public:
  ui::Icon& imgHolder = Add<ui::Icon>("imgHolder");
  ui::Label& valueText = Add<ui::Label>("valueText");

 protected:
  void SetupJson() override;
  void SetupValue() override { valueText.text = std::to_string(model.value); }
  void SetupHighlitght() override;

 private:
  Inject<kernel::GameStaticModel> _gameData;
};

/// Somebody who joins the player.
class CharacterGachaView final : public GachaPrizeView {
 public:
  ui::Portrait& character = Add<ui::Portrait>("character");

 protected:
  void SetupJson() override;
  // This step and the next are pure in the base class, so they must be defined even though this
  // view has no label or highlight to fill.
  void SetupValue() override {}
  void SetupHighlitght() override {}

 private:
  Inject<Assets> _assets;
  Inject<PeopleArtist> _artist;
  Inject<ui::PortraitsService> _portraits;
};

}  // namespace ambervine::sample
