#pragma once

#include <string>
#include <utility>
#include <vector>

#include "ui/cards/big_card.h"
#include "ui/kit/background_parallax.h"
#include "ui/shop/chest.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Assets;
}
namespace ambervine::core {
class IMusicService;
}
namespace ambervine::kernel {
struct GachaPrizesModel;
}
namespace ambervine::shell {
class GameSounds;
}

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::ui {

class ParticleEffectsService;
class UIGachasService;

/// Cards come out of a chest, one at a time, and grow by what was won.
class ChestOpening final : public AmbervineMenu {
 public:
  Signal<> onSeenAllCards;
  Box& ground = Add<Box>("ground");
  BackgroundParallax& stars = Add<BackgroundParallax>("stars");  // behind a legendary card
  Box& glow = Add<Box>("glow");
  Box& core = Add<Box>("core");
  Label& count = Add<Label>("count");
  BigCard& card = Add<BigCard>("card");
  Label& badge = Add<Label>("badge");
  Label& won = Add<Label>("won");
  Chest& chest = Add<Chest>("chest");
  TextButton& next = Add<TextButton>("next");

  ChestOpening();
  /// The first card comes with the menu. There must be one.
  void SetData(GachaOpenUIModel model);
  /// The next card, or the end. Does nothing while a card is leaving.
  void Refresh();
  void OnAndroidBackButtonClicked() override {
    if (!IsTransitioning()) onSeenAllCards.Notify();
  }

 protected:
  void PostShow() override;
  void PreHide() override;

 private:
  void ShowNext();
  /// As it was before.
  void ShowCard();
  /// Lets it grow.
  void Reveal();
  /// Of a rare one.
  void Celebrate();
  Tween FillBar(float progress, int from, int to, int neededCards);
  Tween LevelUp(const GachaItemUIModel& reached);
  void Recycle();
  Tween Fade(float opacity, double seconds);
  const GachaItemBigAnimatedUIModel& Current() const { return _model.cards[_current]; }

  GachaOpenUIModel _model;
  std::size_t _current = 0;
  Tween _reveal, _hide;
  ElementGroup& _cardGroup = card.Object().Add<ElementGroup>();
  Inject<Assets> _assets;
  Inject<core::IMusicService> _music{Need::Optional};
  Inject<shell::GameSounds> _sounds{Need::Optional};
  Inject<ParticleEffectsService> _particles{Need::Optional};
  Inject<Texts> _texts;
};

class GachaOpenMenuController final : public TurnsMenuController<ChestOpening, GachaOpenUIModel> {
 public:
  /// Does nothing when there is no card among the prizes. While one chest is open, others wait, and
  /// so they all do in a lesson.
  void ShowMenu(const std::vector<kernel::GachaPrizesModel>& prizes, const std::string& chestId);

 protected:
  void SubscribeToEventsInternal() override;
  void Fill(GachaOpenUIModel model) override { menu->SetData(std::move(model)); }
  bool CanCome() const override;

 private:
  Inject<UIGachasService> _models;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

}  // namespace ambervine::ui
